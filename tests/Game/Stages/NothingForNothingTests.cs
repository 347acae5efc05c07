using System.Collections;
using System.Reflection;
using Engine.Core;
using Game.Battle;
using Game.Stage;
using Rules.Fight;
using Rules.Tables;

namespace Game.Tests;

/// <summary>
/// What content never uses is never seen to be wrong. So all that fights know is met somewhere, or has its reason here.
/// </summary>
public sealed class NothingForNothingTests : IDisposable
{
    /// <summary>By the name of the enumeration and of its member.</summary>
    static readonly Dictionary<string, string> reasons = new()
    {
        ["eStageType.eRandomMap"] = "no name of a stage stands for it",
        ["eStageType.eRandomGroup"] = "no name of a stage stands for it",
        ["eStageType.ePvP"] = "in a duel nobody comes but the two, so its stage needs no name that keeps others away",
        ["eStageType.eArenaPVP"] = "nor does that of the arena's teams",
        ["ModeType.NONE"] = "what counts where nothing is set: in stories, raids and the dungeon",
        ["MonsterType.NONE"] = "no monster is none",
        ["MonsterType.EVENT_MONSTER"] = "no rule treats it differently from an ordinary one",
        ["MonsterType.FOLLOWER_MONSTER"] = "it walks with the hero, and comes in no stage",
        ["Trigger.BossSightRecovery"] = "does what MonsterSightRecovery does, under another name",
        ["ConditionType.BUFF_UNDYING"] = "no row brings it: whoever has just stood up again has it",
        ["ConditionType.BUFF_ADD_RANKPOINT_PER"] = "shows a sign and does nothing: no fight counts points that it could add to",
        ["ConditionType.BUFF_HEAL_FIX"] = "a number of health fits one level, and help comes at all of them",
        ["ConditionType.EXPLORE_DMG_FIX"] = "nor is it any danger at the next difficulty",
        ["ConditionType.BUFF_REFLECT_DAMAGED"] = "a monster's blow is nothing to a monster, and a hero's too much to a hero",
        ["ConditionType.DEBUFF_DRAIN_HEALTH"] = "shows a sign and does nothing: poison, fire and wounds take health",
    };

    readonly GameFixture game = GameFixture.Whole();

    public NothingForNothingTests() => Tables.ReadAll();

    public void Dispose() => game.Dispose();

    /// <summary>The paths of all stages that are played.</summary>
    static IEnumerable<string> Layouts => new IEnumerable<string>[]
    {
        Tables.Scenario.Collection.Values.Select(row => row.m_szIngamePrefab),
        Tables.ReverseStory.Collection.Values.Select(row => row.m_szIngamePrefab),
        Tables.ZarnSpawn.Collection.Values.Select(row => row.m_szIngamePrefab),
        Tables.RaidTemplate.Collection.Values.Select(row => row.m_szIngamePrefab),
        Tables.DailyInvasion.Collection.Values.Select(row => row.m_szIngamePrefab),
        Tables.InfiniteTower.Collection.Values.Select(row => row.m_szIngamePrefab),
        Tables.Battle.Collection.Values.Select(row => row.m_szIngamePrefab),
    }.SelectMany(paths => paths).Distinct();

    /// <summary>All monsters that come in some stage, by its layout or by the tables.</summary>
    static List<MonsterResInfo> MonstersIn(List<GameObject> stages)
    {
        IEnumerable<uint> ids =
        [
            .. stages.SelectMany(stage => stage.GetAllBelow<SpawnPoint>()).Select(point => point.m_uMobID),
            .. stages.SelectMany(stage => stage.GetAllBelow<TrapSpawnInfo>()).Select(trap => trap.m_uiMobID),
            .. stages.SelectMany(stage => stage.GetAllBelow<BrokenObjectInfo>()).Select(thing => thing.m_uObjID),
            .. Tables.ZarnMonster.Collection.Values.Select(row => row.m_uMonsterResourceTIDRef),
            .. Tables.SpecialMonster.Collection.Values.Select(row => row.m_uMonsterResourceTIDRef),
            .. Tables.ZarnGimmick.Collection.Values.Select(row => row.m_uMonsterResourceTIDRef),
            .. Tables.WorldBoss.Collection.Values.Select(row => row.m_uMonsterResourceTIDRef),
        ];
        return [.. ids
            .Distinct()
            .Where(Tables.Monster.HasMonsterResInfo)
            .Select(id => Tables.Monster.GetMonsterResInfo(id)!)];
    }

    [Fact]
    public void All_that_fights_know_is_met_in_play()
    {
        List<GameObject> stages = [.. Layouts.Where(Content.Exists<GameObject>)
            .Select(path => EngineObject.Instantiate(Content.Load<GameObject>(path)!))];
        var monsters = MonstersIn(stages);

        HashSet<string> met =
        [
            .. Tables.Scenario.Collection.Values.Select(row => $"ModeType.{row.m_eModeType}"),
            .. Tables.Zarn.Collection.Values.Select(row => $"ModeType.{row.m_eModeType}"),
            .. Tables.DailyInvasion.Collection.Values.Select(row => $"ModeType.{row.m_eModeType}"),
            .. Tables.InfiniteTower.Collection.Values.Select(row => $"ModeType.{row.m_eModeType}"),
            .. stages.Select(stage => $"eStageType.{VezStageManager.TypeOf(stage)}"),
            .. monsters.Select(row => $"MonsterType.{row.m_eMonsterType}"),
            .. monsters.Select(row => $"eMonsterAI.{(eMonsterAI)row.m_iAIType}"),
            .. MissilesOf(monsters).Select(row => $"Missile.{row.m_szMissileType}"),
            .. ConditionsOfRows().Select(type => $"ConditionType.{type}"),
            .. stages.SelectMany(stage => stage.GetAllBelow<SpawnMonster>())
                .Select(fight => $"eTriggerMode.{fight.TriggerMode}"),
            .. stages.SelectMany(stage => stage.GetAllBelow<OneTimeTrigger>())
                .Select(trigger => $"Trigger.{trigger.GetType().Name}"),
        ];
        IEnumerable<string> known =
        [
            .. Enum.GetValues<ModeType>().Select(one => $"ModeType.{one}"),
            .. Enum.GetValues<eStageType>().Select(one => $"eStageType.{one}"),
            .. Enum.GetValues<MonsterType>().Select(one => $"MonsterType.{one}"),
            .. Enum.GetValues<eMonsterAI>().Select(one => $"eMonsterAI.{one}"),
            .. typeof(LauncherMovement).Assembly
                .GetTypes()
                .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(LauncherMovement)))
                .Select(type => $"Missile.{type.Name.Replace("Movement", "")}"),
            .. Enum.GetValues<ConditionType>().Select(one => $"ConditionType.{one}"),
            .. Enum.GetValues<eTriggerMode>().Select(one => $"eTriggerMode.{one}"),
            .. typeof(OneTimeTrigger).Assembly
                .GetTypes()
                .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(OneTimeTrigger)))
                .Select(type => $"Trigger.{type.Name}"),
        ];

        Assert.Equal(string.Join('\n', reasons.Keys.Order()), string.Join('\n', known.Except(met).Order()));
    }

    /// <summary>The kinds of all conditions that something in the tables brings about.</summary>
    static IEnumerable<ConditionType> ConditionsOfRows() =>
        from type in Enum.GetValues<eTemplateType>()
        where type != eTemplateType.eMax
        let table = Tables.GetTemplate(type)
        where table != null
        let collection = table.GetType().GetProperty("Collection")
        where collection != null
        let columns = table.RowType.GetFields().Where(NamesCondition).ToList()
        where columns.Count > 0
        from object row in ((IDictionary)collection.GetValue(table)!).Values
        from column in columns
        let condition = Tables.Condition.Collection.GetValueOrDefault((uint)column.GetValue(row)!)
        select condition?.m_eCondition ?? ConditionType.NONE;

    static bool NamesCondition(FieldInfo column) =>
        column.FieldType == typeof(uint)
        && (column.Name.Contains("Condition") || column.Name == nameof(ConditionInfo.m_uLinkID));

    static IEnumerable<MissileInfo> MissilesOf(List<MonsterResInfo> monsters) =>
        monsters.Select(row => row.m_uiNormalAttackMissileTIDRef)
            .Concat(Tables.Skill.Collection.Values.Select(row => row.m_uMissileTIDRef))
            .Distinct()
            .Select(id => Tables.Missile.Collection.GetValueOrDefault(id))
            .OfType<MissileInfo>();
}
