using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Zarn;

/// <summary>Where a hero's stage of Zarn is played, and what it will bring.</summary>
sealed class ZarnRun
{
    /// <summary>Each draws once from that kind of the stage's group, with a chance out of hell and one in it.</summary>
    static readonly (RewardType Kind, double Chance, double InHell)[] draws =
    [
        (RewardType.ITEMEQUIP, 1, 1), (RewardType.ITEMEQUIP, 0.4, 1), (RewardType.ITEMEQUIP, 0, 0.5),
        (RewardType.ITEMRUNE, 0.35, 0.7), (RewardType.ITEMCORE, 0.08, 0.3),
        (RewardType.MATERIAL, 1, 1), (RewardType.MATERIAL, 0.7, 1),
    ];

    public int Map, Spawn;
    public List<Reward> Drops = [];
    public List<SpecialMonsterGroup> Specials = [];

    /// <summary>The row of the box that is found; 0 for none.</summary>
    public uint Box;

    public static ZarnRun Roll(Call call, ZarnInfo stage)
    {
        var maps = Tables.ZarnMap.Collection.Values
            .Where(map => map.m_uScenarioTIDRef <= call.Hero.ScenarioState.Count);
        var map = call.Random.Pick(maps, map => map.m_iSelectChance) ?? throw new Refusal(ErrorCode.NotClearScenario);
        var spawn = call.Random.Pick(stage.WaysToFill(map), spawn => spawn.m_iGroupChance)!;
        var drawn = draws.Where(draw => call.Random.NextDouble() < (stage.IsHell() ? draw.InHell : draw.Chance))
            .Select(draw => Rewards.Draw(call, stage.m_uZarnRewardTIDRef, reward => reward.Type == draw.Kind ? 1 : 0));
        return new()
        {
            Map = (int)map.m_uID,
            Spawn = (int)spawn.m_uID,
            Drops = Summed(drawn),
            Box = RollBox(call, stage),
            Specials = [.. Enumerable.Range(0, Math.Min(spawn.m_iSpecialMobLimit, spawn.PhaseGroups().Count))
                .Where(_ => Happens(call, spawn.m_iSpecialMobChance))
                .Select(_ => RollSpecials(call, spawn))
                .OfType<SpecialMonsterGroup>()],
        };
    }

    static bool Happens(Call call, double chance) => call.Random.NextDouble() < chance / Odds.Certain;

    /// <summary>Perhaps the row of a box: those are found where their scrolls are.</summary>
    static uint RollBox(Call call, ZarnInfo stage)
    {
        var scroll = Rewards.Draw(call, stage.m_uZarnRewardTIDRef, reward => BoxOf(reward) != null ? 1 : 0);
        return BoxOf(scroll) is { } box && Happens(call, box.m_uRewardChance) ? box.m_uID : 0;

        static OvrinBoxInfo? BoxOf(Reward scroll) =>
            scroll.Type == RewardType.MATERIAL
                ? Tables.OvrinBox.Collection.Values.FirstOrDefault(box => box.m_uCommonMateriallTIDRef == scroll.Id)
                : null;
    }

    /// <summary>
    /// They take the places of others, so there are no more of them than the smallest phase has monsters.
    /// </summary>
    static SpecialMonsterGroup? RollSpecials(Call call, ZarnSpawnInfo spawn)
    {
        var rows = Tables.SpecialMonster.Collection.Values
            .Where(row => row.m_uGroupID == spawn.m_uSpecialMonsterTGIDRef);
        if (call.Random.Pick(rows, row => row.m_iGroupChance) is not { } row)
            return null;
        var group = new SpecialMonsterGroup { ZarnSpecialMonsterSpawnID = (int)row.m_uID };
        var places = spawn.PhaseGroups().Min(phase => Tables.ZarnMonster.GetMonsterInfoList(phase).Count);
        var count = Math.Min(call.Random.Between(row.m_iSpawnMin, row.m_iSpawnMax), places);
        for (var i = 0; i < count; i++)
        {
            var material = Happens(call, row.m_iRewardChance)
                ? Rewards.Draw(call, row.m_uRandomRewardTGIDRef, reward => reward.Type == RewardType.MATERIAL ? 1 : 0)
                : default;
            group.RewardList.Add(new SpecialMonsterReward
            {
                Gold = call.Random.Between(row.m_iGoldMin, row.m_iGoldMax),
                MaterialId = (int)material.Id, MaterialCount = material.Amount,
            });
        }
        return group;
    }

    public ZarnRewardID Announce()
    {
        return new()
        {
            ItemIdList = { Ids(RewardType.ITEMEQUIP) }, RuneIdList = { Ids(RewardType.ITEMRUNE) },
            CoreIdList = { Ids(RewardType.ITEMCORE) }, MaterialIdList = { Ids(RewardType.MATERIAL) },
        };

        IEnumerable<int> Ids(RewardType kind) => Drops.Where(drop => drop.Type == kind)
            .SelectMany(drop => Enumerable.Repeat((int)drop.Id, drop.IsThing() ? drop.Pieces() : 1));
    }

    /// <summary>What those special monsters had with them. Refuses kills that were not possible.</summary>
    public List<Reward> CarriedBy(IList<ClearZarnSpecialInfos> kills)
    {
        Call.Require(kills.Count <= Specials.Count, ErrorCode.WrongClear);
        List<SpecialMonsterReward> won = [];
        foreach (var (killed, group) in kills.Select(kill => kill.SpecialMonsterKillIndex).Zip(Specials))
        {
            Call.Require(killed.All(index => index >= 0 && index < group.RewardList.Count), ErrorCode.WrongClear);
            Call.Require(killed.Distinct().Count() == killed.Count, ErrorCode.WrongClear);
            won.AddRange(killed.Select(index => group.RewardList[index]));
        }
        var gold = won.Select(one => Reward.Money(MoneyType.GOLD, one.Gold));
        var materials = won.Select(one => Reward.Material((uint)one.MaterialId, one.MaterialCount));
        return Summed(gold.Concat(materials));
    }

    static List<Reward> Summed(IEnumerable<Reward> rewards) =>
        [.. rewards.Where(reward => !reward.IsNothing())
            .GroupBy(reward => (reward.Type, reward.Id),
                (_, same) => same.First() with { Amount = same.Sum(one => one.Amount) })];
}
