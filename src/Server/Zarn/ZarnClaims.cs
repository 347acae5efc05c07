using Ovrin2Protocol;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Zarn;

/// <summary>What Zarn gives for stars, for first clears and for coming back.</summary>
[Family]
static class ZarnClaims
{
    /// <summary>Pays the next of a dungeon's three rewards, if its stars reach that.</summary>
    public static StarZarnResponse ForStars(Call call, StarZarnRequest request)
    {
        var row = Tables.ZarnStarReward.GetZarnStarRewardInfo((ZarnCategory)request.ZarnCategory,
            (ZarnLevel)request.ZarnLevel, (ModeType)request.ModeType)
            ?? throw new Refusal(ErrorCode.NotExistZarnTemplate);
        var region = ZarnStages.RegionOf(call, row.m_eZarnCategory);
        var place = request.ZarnLevel - 1;
        var steps = row.Steps();
        var (stars, taken) = row.m_eModeType == ModeType.ZARN_HELL
            ? (region.HellStarList, region.HellStarReceiveCountList)
            : (region.NormalStarList, region.NormalStarReceiveCountList);
        Call.Require(taken[place] < steps.Length, ErrorCode.AlreadyReceivedReward);
        var step = steps[taken[place]++];
        Call.Require(stars[place] >= step.Stars, ErrorCode.InvalidConditions);
        Rewards.Grant(call, step.Type, step.Id, step.Amount);
        return call.Tell(new StarZarnResponse
        {
            NormalReceiveCount = region.NormalStarReceiveCountList[place],
            HellReceiveCount = region.HellStarReceiveCountList[place],
        });
    }

    public static ZarnGetFirstAndRepeadRewardResponse ForClears(Call call, ZarnGetFirstAndRepeadRewardRequest request)
    {
        var stage = ZarnStages.Find(request.ZarnId);
        var kind = (ZarnFirstAndRepeatReward)request.RewardType;
        Call.Require(Enum.IsDefined(kind)
            && request.ZarnCategory == (int)stage.m_eZarnCategory
            && request.ZarnLevel == stage.ClaimLevel()
            && request.ModeType == (int)stage.ClaimMode(), ErrorCode.WrongValue);
        var clears = ClearsOf(call, stage);
        Call.Require(clears.IsClear, ErrorCode.ZarnFirstAndRepeatZarnStageNotPlayYet);
        if (kind == ZarnFirstAndRepeatReward.First)
        {
            Call.Require(!clears.ReceiveFirstReward, ErrorCode.ZarnFirstAndRepeatZarnAlreadyGetFirstReward);
            clears.ReceiveFirstReward = true;
            Rewards.Grant(call, stage.m_eFirstRewardType, stage.m_uFirstRewardTIDRef, stage.m_iFirstRewardValue);
        }
        else
        {
            Call.Require(stage.m_iRepeatNeedValue > 0 && clears.ClearCount >= stage.m_iRepeatNeedValue,
                ErrorCode.ZarnFirstAndRepeatNotEnoughClearCount);
            clears.ClearCount -= stage.m_iRepeatNeedValue;
            Rewards.Grant(call, stage.m_eRepeatRewardType, stage.m_uRepeatRewardTIDRef, stage.m_iRepeatRewardValue);
        }
        return call.Tell(new ZarnGetFirstAndRepeadRewardResponse
        {
            RewardType = request.RewardType, ModeType = request.ModeType,
            ZarnCategory = request.ZarnCategory, ZarnLevel = request.ZarnLevel,
            ZarnId = request.ZarnId, Info = clears,
        });
    }

    /// <summary>The hero's record of a stage, which is begun if there is none.</summary>
    internal static ZarnFirstAndRepeat_Info ClearsOf(Call call, ZarnInfo stage)
    {
        if (call.Hero.InfoList.FirstOrDefault(info => info.ZarnId == stage.m_uID) is not { } clears)
            call.Hero.InfoList.Add(clears = new() { ZarnId = (int)stage.m_uID });
        return clears;
    }

    /// <summary>A cheat: every stage that has been won counts so many wins more.</summary>
    internal static void AddClears(Call call, int count)
    {
        foreach (var clears in call.Hero.ZarnStageInfoMap.Keys.Select(id => ClearsOf(call, ZarnStages.Find(id))))
        {
            clears.IsClear = true;
            clears.ClearCount = Progress.Sum(clears.ClearCount, count);
        }
    }
}
