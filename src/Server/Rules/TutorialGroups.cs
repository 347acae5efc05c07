using OvrinCommon;

namespace Server.Rules;

/// <summary>What a player has learned.</summary>
static class TutorialGroups
{
    public static void Complete(User user, int group)
    {
        if (!user.ClearTutorialGroupList.Contains(group))
            user.ClearTutorialGroupList.Add(group);
    }
}
