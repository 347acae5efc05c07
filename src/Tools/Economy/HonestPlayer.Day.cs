using Rules.Model;
using Rules.Tables;
using Server.Arena;
using Server.Companions;
using Server.Deeds;
using Server.Gear;
using Server.Stages;

namespace Tools.Economy;

partial class HonestPlayer
{
    Day Day()
    {
        var won = H.ZarnStageInfoMap.Keys.Select(id => Tables.Zarn.Collection[(uint)id]).ToList();
        return new(
            H.Level, account.User.MasterLevel, Power,
            Story: H.ScenarioState.Count,
            Zarn: won.Count(row => !row.IsHell()),
            Hell: won.Count(row => row.IsHell()),
            Raids: H.ClearRaidList.Count,
            Silrum: FloorOf(InfiniteTowerMainType.INFINITE_TOWER_SILRUM),
            Inferno: FloorOf(InfiniteTowerMainType.INFINITE_TOWER_INFERNO),
            Rifts: H.ClearDailyInvasionList.Count,
            H.Gold, Garnet, H.Stamina,
            Grade: Worn.Average(item => (double)item.Grade),
            Strengthened: Worn.Average(item => (double)item.Level),
            Company(), [.. Reached(won)], Waits());

        int FloorOf(InfiniteTowerMainType tower) => Floor((int)tower) % 1000;
    }

    /// <summary>Runes, cores, followers and the first spirit.</summary>
    string Company()
    {
        var runes = H.RunestoneList.Values.Where(rune => rune.Equipped).Select(rune => (double)rune.Grade);
        var cores = H.CoreInventory.Values.Where(core => core.Equipped).Select(core => core.Level);
        var followers = string.Join("", H.FollowerList.Values.Select(follower => follower.Grade));
        var spirit = Look.State<OwnSpirits>().All.FirstOrDefault()?.Grade ?? 0;
        return $"{runes.DefaultIfEmpty().Average(),5:0.0} {cores.DefaultIfEmpty().Min(),5} {followers,9} {spirit,6}";
    }

    /// <summary>A kind of stage, a boss, a grade in a place, a skill, a floor: whatever is seen for the first time.</summary>
    IEnumerable<string> Reached(List<ZarnInfo> won)
    {
        foreach (var stage in won.Where(row => row.IsHell() || row.m_iLevel is 1 or 5 or 10))
            yield return $"{(stage.IsHell() ? "hell" : "Zarn")} {stage.m_eZarnCategory} {stage.m_eZarnLevel} {stage.m_iLevel}";
        for (var page = 1; page <= H.ScenarioState.Count; page++)
            yield return $"story {page}";
        foreach (var stage in Look.State<ReverseProgress>().Cleared)
            yield return $"reverse story {stage}";
        foreach (var raid in H.ClearRaidList)
            yield return $"raid {raid.ClearRaidId}";
        foreach (var rift in H.ClearDailyInvasionList)
            yield return $"rift {rift}";
        foreach (var boss in H.WorldBossLightList.Concat(H.WorldBossDarknessList))
            yield return $"boss {boss}";
        foreach (var (tower, info) in H.InfiniteTowerInfoMap)
            for (var floor = 1; floor <= info.LastClearStageId % 1000; floor++)
                yield return $"floor {tower} {floor}";
        foreach (var item in Worn)
            for (var grade = 2; grade <= item.Grade; grade++)
                yield return $"{item.Row().m_eEquipSlot} {grade}".ToLowerInvariant();
        foreach (var skill in H.ActiveSkillList.Concat(H.CreatureSkillList).Where(skill => skill.SkillLevel > 0))
            yield return $"skill {skill.SkillIdx}";
        foreach (var page in H.Notify.CodexRewardInfoList)
            for (var order = 1; order <= page.RewardOrder; order++)
                yield return $"collection {page.CodexType} {page.Grade} {order}";
        foreach (var costume in H.CostumeList.Values)
            yield return $"costume {costume.CostumeId}";
        foreach (var skill in PassiveSkills.Where(skill => skill.SkillLevel > 0))
            yield return $"skill {skill.SkillIdx}";
        foreach (var follower in H.FollowerList.Values)
            for (var grade = 1; grade <= follower.Grade; grade++)
                yield return $"follower {follower.FollowerId} {grade}";
        foreach (var spirit in Look.State<OwnSpirits>().All)
        {
            for (var grade = 1; grade <= spirit.Grade; grade++)
                yield return $"spirit {spirit.MonsterPcid} {grade}";
            for (var step = 1; step <= spirit.AwakeStep; step++)
                yield return $"awakened {spirit.MonsterPcid} {step}";
        }
        for (var form = 1; form <= Stats.Model(Look).GuardianCoreStat.CoreLevel / 10; form++)
            yield return $"partner's form {form}";
        foreach (var type in Leagues.All)
            if (Leagues.Of(Look, type).Played > 0)
                yield return $"league {type} {Leagues.RankOf(Look, type).m_eRankGrade}";
    }

    /// <summary>The strength that the next of each kind asks for.</summary>
    string Waits()
    {
        List<(string Name, int Power)> next =
        [
            .. Tables.Scenario.Collection.Values
                .Where(row => row.m_eModeType == ModeType.STORY && row.m_uID > H.ScenarioState.Count)
                .Take(1)
                .Select(row => ($"story {row.m_uID}", row.m_iOfferPower)),
            .. Tables.Zarn.Collection.Values.Where(row => !Has(row)).OrderBy(row => row.m_iOfferPower).Take(1)
                .Select(row => ($"{(row.IsHell() ? "hell" : "zarn")} {row.m_uID}", row.m_iOfferPower)),
            .. Tables.RaidTemplate.Collection.Values
                .Where(row => H.ClearRaidList.All(won => won.ClearRaidId != row.m_uID))
                .OrderBy(row => row.m_iOfferPower)
                .Take(1)
                .Select(row => ($"raid {row.m_uID}", row.m_iOfferPower)),
        ];
        return string.Join(", ", next.Select(one => $"{one.Name} ({(one.Power > Power ? $"{one.Power / 1000}k" : "time")})"));
    }
}
