using Game.UI.Framework;
using Ovrin2Protocol;
using OvrinProtocol;
using Rules.Tables;

namespace Game.Net;

/// <summary>The rewards of quests, achievements and the main quest.</summary>
partial class WebNet
{
    public void ReqCompleteQuest(uint uID) =>
        SendRequest(MsgID.MsgCompleteQuest, new CompleteQuestRequest { QuestId = (int)uID });

    void ResCompleteQuest(CompleteQuestResponse reply)
    {
        var quest = MyHero.UpdateQuestComplete(reply.QuestIdx);
        var rewards = ReplyChanges.TakeUp(reply);
        Bus?.OnRefreshMoney();
        Bus?.OnResCompleteQuest(quest, rewards);
    }

    public void ReqCompleteAchieve(long lIdx) =>
        SendRequest(MsgID.MsgCompleteAchieve, new CompleteAchieveRequest { AchieveIdx = lIdx });

    void ResCompleteAchieve(CompleteAchieveResponse reply)
    {
        var rewards = ReplyChanges.TakeUp(reply);
        Bus?.OnResCompleteAchieve(rewards);
        Bus?.OnRefreshMoney();
    }

    public void ReqCompleteMainQuest(int id) =>
        SendRequest(MsgID.MsgCompleteMainQuest, new CompleteMainQuestRequest { Id = id });

    void ResCompleteMainQuest(CompleteMainQuestResponse reply)
    {
        MessagePopupExtension.RewardDlg(Texts.Rewards, ReplyChanges.TakeUp(reply));
        Bus?.OnResCompleteMainQuest();
        Bus?.OnRefreshMoney();
    }
}
