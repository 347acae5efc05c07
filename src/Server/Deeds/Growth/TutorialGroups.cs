using OvrinCommon;
using Rules.Tables;
using Server.Web;

namespace Server.Deeds;

/// <summary>What a player has learned, and what that earns him.</summary>
static class TutorialGroups
{
    /// <summary>Lessons that are over and not paid yet.</summary>
    sealed class Unpaid
    {
        public HashSet<int> Groups = [];
    }

    /// <summary>Ends a lesson with that step of it, and pays for it, once.</summary>
    public static void Complete(Call call, TutorialInfo step)
    {
        if (call.AccountState<Unpaid>().Groups.Remove(step.m_iGroupID)
            || !call.User.ClearTutorialGroupList.Contains(step.m_iGroupID))
            Wallet.Earn(call, MoneyType.CASH, step.m_iRewardCash);
        Complete(call.User, step.m_iGroupID);
    }

    /// <summary>Ends a lesson along with another request. Its last step is still to come, and pays.</summary>
    public static void CompleteAlong(Call call, int group)
    {
        if (call.User.ClearTutorialGroupList.Contains(group)
            || Tables.Tutorial.Collection.Values.All(step => step.m_iGroupID != group))
            return;
        call.AccountState<Unpaid>().Groups.Add(group);
        Complete(call.User, group);
    }

    /// <summary>Spares the player a lesson.</summary>
    public static void Complete(User user, int group)
    {
        if (!user.ClearTutorialGroupList.Contains(group))
            user.ClearTutorialGroupList.Add(group);
    }

    public static void CompleteAll(User user)
    {
        foreach (var step in Tables.Tutorial.Collection.Values)
            Complete(user, step.m_iGroupID);
    }
}
