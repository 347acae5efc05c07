using Rules.Tables;

namespace Rules.Model;

/// <summary>What screens foretell of raids, rifts and towers, and the server holds to.</summary>
public static class ChallengeRules
{
    /// <summary>Stands where a row names what opens its raid, if nothing does yet.</summary>
    public const uint NotYet = 999;

    /// <summary>The stage of Zarn after which the towers can be entered.</summary>
    public const uint OpensTowers = 11010;

    /// <summary>Free places that the bags must have before a start.</summary>
    public const int RoomForRaid = 4, RoomForRift = 1, RoomForFloor = 2;

    /// <summary>So many wins of a raid bring a reward of their own.</summary>
    public const int ClearsForReward = 5;

    /// <summary>Entries to the rifts that can be bought on one day.</summary>
    public const int DailyBuys = 1;

    /// <summary>The raid that has to be won before this one; 0 for none.</summary>
    public static uint Follows(this RaidInfo raid) => raid.m_eRaidType == RaidType.RANDOM ? 0 : raid.m_uOpenRaidTIDRef;

    /// <summary>What an entry to the rifts costs in cash, while so many can still be bought that day.</summary>
    public static int DailyTicketPrice(int buyCount) => 400 - 200 * buyCount;

    /// <summary>
    /// How often so many falls on a floor have raised a stat: they raise attack, defence and health in turn.
    /// </summary>
    public static int CountAfter(this InfiniteTowerRetryBuff buff, int falls) => (falls + 2 - (int)buff) / 3;

    /// <summary>The share of a stat that so many falls have added.</summary>
    public static float RetryBonus(this InfiniteTowerInfo floor, InfiniteTowerRetryBuff buff, int falls)
    {
        var each = buff switch
        {
            InfiniteTowerRetryBuff.Atk => floor.m_fDefeatAttBuff,
            InfiniteTowerRetryBuff.Def => floor.m_fDefeatDefBuff,
            _ => floor.m_fDefeatHpBuff,
        };
        return buff.CountAfter(falls) * each;
    }

    /// <summary>Keys of Silrum that the door of a tower takes.</summary>
    public static int KeysFor(InfiniteTowerMainType tower) =>
        VezTemplateManager.InfiniteTower.GetInfiniteTowerInfo(tower, 0)?.m_iOpenItemCount ?? 0;

    public static bool IsLast(this InfiniteTowerInfo floor) =>
        VezTemplateManager.InfiniteTower.GetInfiniteInfoList(floor.m_eInfiniteTowerMainType)[^1] == floor;

    /// <summary>The hot time of the rifts makes more of these, and of nothing else.</summary>
    public static bool IsPromotionStone(RewardType type, uint id) => type == RewardType.MATERIAL
        && VezTemplateManager.Storage.Collection.GetValueOrDefault(id)?.m_eMaterialSubType
            is MaterialSubType.PROMOTION_WEAPON or MaterialSubType.PROMOTION_ARMOR or MaterialSubType.PROMOTION_ACCESSORY;

    /// <param name="hotRate">In percent, while that hot time runs. It counts in whole times.</param>
    public static int RewardAmount(this DailyInvasionInfo rift, float? hotRate)
    {
        if (hotRate is not { } rate || !IsPromotionStone(rift.m_eRewardType, rift.m_uRewardTIDRef))
            return rift.m_iRewardValue;
        return rift.m_iRewardValue * Math.Max(1, (int)Math.Round(rate / 100.0));
    }

    public static RewardType KindOfReward(this RaidMissionInfo mission) =>
        mission.m_eRewardType == RaidRewardType.MONEY ? RewardType.MONEY : RewardType.MATERIAL;
}
