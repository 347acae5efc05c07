using Game.App;
using OvrinProtocol;
using Rules.Tables;

namespace Game.Net;

/// <summary>Falling in any kind of stage: rising again, losing, and the consolation for the first time.</summary>
partial class WebNet
{
    /// <summary>Rises again. It names the run in every way; the server reads what belongs to its kind.</summary>
    public void ReqRebirth()
    {
        SendRequest(MsgID.MsgRebirth, new RebirthRequest
        {
            ContentType = (int)Now.GamePlayType,
            DailyInvasionIdIdx = Now.selectedDailyIDX,
            RaidIdx = Now.SelectedRaidIDX,
            ZarnID = (int)Now.CurrentStageID,
            ScenarioID = (int)Now.CurrentStageID,
        });
    }

    void ResRebirth(RebirthResponse reply)
    {
        ReplyChanges.TakeUp(reply);
        Bus?.OnResRebirth();
    }

    /// <param name="contentIdx">The server's index of a raid or a dungeon of the day; 0 for others.</param>
    public void ReqContentsClearFail(ContentType contentType, int contentID, long contentIdx, int playSec) =>
        SendRequest(MsgID.MsgContentsClearFail, new ContentsClearFailRequest
        {
            ContentType = (int)contentType,
            ContentID = contentID,
            ContentIdx = contentIdx,
            PlaySec = playSec,
        });

    void ResContentsClearFail(ContentsClearFailResponse reply) => VezLogManager.Debug("ContentsClearFailRequest 정상 처리");

    public void ReqClearFailInfiniteTower() =>
        SendRequest(MsgID.MsgClearFailInfiniteTower, new ClearFailInfiniteTowerRequest
        {
            StageId = (int)Now.CurrentStageID,
            StartKey = Now.InfiniteTowerStartKey,
            PlaySec = VezTimeManager.Instance.RealPlayTimeInSecond,
        });

    /// <summary>Asks for the consolation of a first defeat, unless the hero has had it.</summary>
    public void ReqFirstFailReward()
    {
        if (!MyHero.IsGetFirstFailReward)
            SendRequest(MsgID.MsgFirstFailReward, new FirstFailRewardRequest());
    }

    void ResFirstFailReward(FirstFailRewardResponse reply)
    {
        ReplyChanges.TakeUp(reply);
        MyHero.IsGetFirstFailReward = true;
        Bus?.OnResFirstFailReward();
    }
}
