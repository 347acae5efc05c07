/*
 * Handles what follows when a hero falls: paying to rise again, giving up the fight, and a
 * one-time consolation in cash. The first two work on the one RunningStage that Runs keeps for the
 * hero: Rise leaves it running and counts in it, while Fail takes it away. Console goes by a flag
 * on the hero instead.
 */
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Stages;

/// <summary>Falling in any battle that <see cref="Runs"/> knows of.</summary>
[Family]
static class Defeats
{
    public static RebirthResponse Rise(Call call, RebirthRequest request)
    {
        var run = call.State<RunningStage>();
        // Story and Zarn runs are told by their stage, raids and daily dungeons by the index of
        // the run. Other contents know no rebirth.
        var isThatRun = run.Content switch
        {
            ContentType.SCENARIO => request.ScenarioID == run.Id,
            ContentType.ZARN => request.ZarnID == run.Id,
            ContentType.RAID => request.RaidIdx == run.Idx,
            ContentType.DAILY => request.DailyInvasionIdIdx == run.Idx,
            _ => false,
        };
        Call.Require(isThatRun && request.ContentType == (int)run.Content, ErrorCode.CannotRebirth);
        // With a limit of 1, a count of 0 passes and the reply says 1; the next try is refused.
        Call.Require(run.Rebirths < DefeatRules.RebirthsIn(run.Content), ErrorCode.NoMoreRebirth);
        Wallet.Pay(call, MoneyType.CASH, DefeatRules.RebirthPrice);
        return call.Tell(new RebirthResponse
        {
            ContentType = request.ContentType, RaidIdx = request.RaidIdx,
            DailyInvasionIdIdx = request.DailyInvasionIdIdx,
            ZarnID = request.ZarnID, ScenarioID = request.ScenarioID, RebirthCnt = ++run.Rebirths,
        });
    }

    /// <summary>The fight is lost. That is never refused: nobody gains by saying so twice.</summary>
    public static ContentsClearFailResponse Fail(Call call, ContentsClearFailRequest request)
    {
        // Null when this fight is not what runs, as on a second report: then nothing is counted,
        // and the reply is the same.
        var run = Runs.TryEnd(call, (ContentType)request.ContentType, request.ContentID, request.ContentIdx);
        if (run is { Content: not ContentType.SCENARIO })
            Progress.Played(call, run.Kind, cleared: false);
        return new();
    }

    public static FirstFailRewardResponse Console(Call call, FirstFailRewardRequest request)
    {
        Call.Require(!call.Hero.GetFirstFailReward, ErrorCode.AlreadyReceivedReward);
        call.Hero.GetFirstFailReward = true;
        Wallet.Earn(call, MoneyType.CASH, DefeatRules.FirstFailCash);
        return call.Tell(new FirstFailRewardResponse());
    }
}
