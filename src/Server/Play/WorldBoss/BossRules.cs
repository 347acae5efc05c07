using Google.Protobuf.Collections;
using OvrinCommon;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;
using static OvrinProtocol.ErrorCode;

namespace Server.Play;

/// <summary>How a fight against the world boss has ended for one of the party.</summary>
/// <param name="Phase">The last that the boss was brought to.</param>
/// <param name="IsFirst">Nobody has hurt him more.</param>
sealed record BossOutcome(bool IsWon, int Phase, long Damage, float Share, bool IsFirst);

/// <summary>Who may face the world boss, and what it brings.</summary>
static class BossRules
{
    /// <summary>Whether the boss is there now. His hours may have begun yesterday.</summary>
    public static bool IsThere(WorldBossInfo row)
    {
        var now = Calendar.Now;
        return IsThereBy(now) || IsThereBy(now.AddDays(-1));

        bool IsThereBy(DateTime day) =>
            WorldBossStateDate.Of(day, row.m_iOpenTime, row.m_iEndTime, row.m_eWorldBossType, false).Holds(now);
    }

    static RepeatedField<int> Beaten(Call call, WorldBossInfo row) =>
        row.m_eWorldBossType == WorldBossType.ERENOS_LIGHT
            ? call.Hero.WorldBossLightList
            : call.Hero.WorldBossDarknessList;

    /// <summary>Refuses a hero who may not face the boss yet. The easiest difficulty asks for no power.</summary>
    public static void RequireFit(Call call, WorldBossInfo row)
    {
        Call.Require(call.Hero.ScenarioState.Count >= row.m_uOpenScenarioTIDRef, TcpErrorPartyErrorOpenScenarioLow);
        var before = (int)row.m_uOpenWorldBossTIDRef;
        Call.Require(before == 0 || Beaten(call, row).Contains(before), TcpErrorPartyErrorOpenWorldBossBefore);
        var leastPower = row.m_eWorldBossLevel == WorldBossLevel.NORMAL ? 0 : row.m_iBattlePowerLimit;
        Call.Require(Stats.Of(call).IWarPoint >= leastPower, TcpErrorPartyErrorWarPointLow);
        Call.Require(Wallet.Has(call, MoneyType.WORLDBOSS_TICKET, 1), BattleTicketShortage);
    }

    // His rows are made for four. Fewer hurt him less, and are hurt more, since he has nobody else to turn to.

    public static float HealthAgainst(int party) => party / (float)WorldBossData.MostMembers;

    public static float AttackAgainst(int party) => 0.35f + 0.35f * party / WorldBossData.MostMembers;

    /// <summary>The least share of the party's damage with which somebody has taken part.</summary>
    const float LeastShare = 0.03f;

    /// <summary>
    /// A fight that ends in the first phase, or that others have fought,
    /// brings nothing, is not ranked, and leaves the ticket.
    /// </summary>
    public static PvPResult Settle(Call call, WorldBossInfo row, BossOutcome outcome)
    {
        var result = new PvPResult
        {
            UserIdx = call.Account.Index, HeroIdx = call.Hero.HeroIdx,
            BattleType = (int)BattleType.WORLDBOSS, Phase = outcome.Phase,
            ResultStatus = outcome.IsWon ? PVP_RESULT_STATUS.Win : PVP_RESULT_STATUS.Lose,
            EarnRankPoint = int.CreateSaturating(outcome.Damage), ContributionDegree = outcome.Share,
        };
        var hasTakenPart = outcome.Share >= LeastShare;
        if (hasTakenPart && (outcome.IsWon || outcome.Phase > 1))
        {
            Wallet.Pay(call, MoneyType.WORLDBOSS_TICKET, Math.Min(1, Wallet.Balance(call, MoneyType.WORLDBOSS_TICKET)));
            call.Hero.WorldBossParticipateCount++;
            BossRanking.Enter(call, outcome.Damage);
            Pay(call, row, outcome, result);
        }
        // The last of the list says what is open.
        if (hasTakenPart && outcome.IsWon && !Beaten(call, row).Contains((int)row.m_uID))
            Beaten(call, row).Add((int)row.m_uID);
        Progress.Played(call, ContentPlayType.NONE, hasTakenPart && outcome.IsWon);
        (result.BattleTicket, result.RemainingBattleTicketTimeSec) =
            Refills.Ask(call.Account, call.Hero, MoneyType.WORLDBOSS_TICKET);
        result.WorldBossParticipateCount = call.Hero.WorldBossParticipateCount;
        result.WorldBossLightList.Add(call.Hero.WorldBossLightList);
        result.WorldBossDarknessList.Add(call.Hero.WorldBossDarknessList);
        return call.Tell(result);
    }

    static void Pay(Call call, WorldBossInfo boss, BossOutcome outcome, PvPResult result)
    {
        if (Tables.WorldBossReward.GetWorldBossPhaseReward(boss.m_uWorldBossRewardTGIDRef) is not { } row)
            return;
        result.RewardDataList.Add(Rewards.Grant(call,
            Reward.Material(row.m_uPhase1RewardStorageTIDRef, row.m_iPhase1RewardCount)));
        if (outcome.IsWon || outcome.Phase > 2)
            result.RewardDataList.Add(Rewards.Grant(call,
                Reward.Material(row.m_uPhase2RewardStorageTIDRef, row.m_iPhase2RewardCount)));
        if (!outcome.IsWon)
            return;
        var chest = outcome.IsFirst ? row.m_iPhase3FirstRandomRewardTGIDRef : row.m_iPhase3SecondRandomRewardTGIDRef;
        result.RewardDataList.Add(Rewards.Grant(call, Draw(chest, row.m_iPhase3RewardCount)));
        if (call.Random.Next(Odds.Certain) < boss.m_iSpecialRewardRate)
            result.BonusRewardDataList.Add(Rewards.Promise(call,
                Draw(row.m_iPhase3SpecialRandomRewardTGIDRef, row.m_iPhase3SpecialRewardCount)));

        // A result has no place for soul stones.
        List<Reward> Draw(int group, int times) =>
            [.. Enumerable.Range(0, times)
                .Select(_ => Rewards.Draw(call, (uint)group,
                    static reward => reward.Type == RewardType.SOULSTONE ? 0 : 1))];
    }
}
