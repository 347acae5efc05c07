using Rules.Tables;
using OvrinCommon;

namespace Server.Deeds;

/// <summary>What a player has learned.</summary>
static class TutorialGroups
{
    public static void Complete(User user, int group)
    {
        if (!user.ClearTutorialGroupList.Contains(group))
            user.ClearTutorialGroupList.Add(group);
    }

    public static void CompleteAll(User user)
    {
        foreach (var step in VezTemplateManager.Tutorial.Collection.Values)
            Complete(user, step.m_iGroupID);
    }
}
