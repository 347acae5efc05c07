using Engine.Core;
using Game.App;
using Game.Battle;
using Rules.Tables;

namespace Game.Stage;

/// <summary>What a stage asks of its player, in a sentence, and how far that has come.</summary>
public sealed class StageTask
{
    const uint DefeatAll = 296100021, Defeat = 296100022, Find = 296100023, Break = 296100024, HoldOut = 296100027;
    const uint GuardForATime = 296100025, GuardFromAll = 296100026, Escort = 296100028, Arrive = 296100029;

    readonly Func<float> progress;
    Route? way;

    StageTask(uint words, GameObject layout, int limit, uint boss)
    {
        var isAboutAlly = words is GuardForATime or GuardFromAll or Escort;
        About = MonstersOf(layout).Find(row => isAboutAlly
            ? row.m_eMonsterType == MonsterType.NPC_MONSTER
            : row.m_eMonsterType is MonsterType.BOSS_MONSTER or MonsterType.RAID2_BOSS_MONSTER);
        if (About == null && boss != 0)
            About = Tables.Monster.GetMonsterResInfo(boss);
        if (words == Defeat && About == null)
            words = DefeatAll;
        Words = TemplateExtension.GetTextFormat(words, TemplateExtension.GetText(About?.m_uiStringTIDNameRef ?? 0));
        Counts = words is DefeatAll or GuardFromAll;
        progress = words switch
        {
            GuardForATime or HoldOut => () => (float)VezTimeManager.Instance.RealPlayTime / limit,
            Escort or Arrive => PartOfWay,
            Break => () => 1 - (Actors.FindBoss()?.Attr.GetHPRate() ?? 1),
            _ => () => (float)VezSpawnManager.Instance.KillMonsterCount / Math.Max(1, Total),
        };
    }

    /// <summary>Such as "Guard the Beacon until the time is up."</summary>
    public string Words { get; }

    /// <summary>Whom or what it is about, if that is anybody.</summary>
    public MonsterResInfo? About { get; }

    /// <summary>The task is a matter of how many have fallen.</summary>
    public bool Counts { get; }

    /// <summary>How many monsters have to fall in the stage.</summary>
    public static int Total => VezSpawnManager.Instance.KillMonsterCount + VezSpawnManager.Instance.RemainMonsterCount;

    /// <summary>How far the task has come in the stage that is being played, from 0 to 1.</summary>
    public float Progress => Math.Clamp(progress(), 0, 1);

    /// <summary>Null if there is no such stage.</summary>
    /// <param name="layout">The path of the stage.</param>
    /// <param name="limit">Seconds until its time is up.</param>
    /// <param name="boss">The row of one who doesn't stand in the stage itself.</param>
    public static StageTask? Of(string layout, ModeType goal, int limit, uint boss = 0) =>
        Content.Exists<GameObject>(layout) && Content.Load<GameObject>(layout) is { } root
            ? new(Ask(VezStageManager.TypeOf(root), goal), root, limit, boss)
            : null;

    static uint Ask(eStageType kind, ModeType goal) => (kind, goal) switch
    {
        (eStageType.eGuard, _) => Escort,
        (eStageType.eTrace, _) => Arrive,
        (_, ModeType.DEFENCE) => GuardForATime,
        (eStageType.eDefence, _) => GuardFromAll,
        (eStageType.eOffence, _) => Break,
        (_, ModeType.SURVIVAL) => HoldOut,
        (_, ModeType.HIDDEN) => Find,
        (_, ModeType.KILL) => DefeatAll,
        _ => Defeat,
    };

    static List<MonsterResInfo> MonstersOf(GameObject layout)
    {
        var rows = Tables.Monster;
        var inWaves = layout.GetAllBelow<Wave>(inactive: true).SelectMany(wave => wave.Ids);
        var hidden = layout.GetAllBelow<HidingPlace>(inactive: true).Select(place => place.Who);
        return [.. inWaves.Concat(hidden).Where(rows.HasMonsterResInfo).Select(id => rows.GetMonsterResInfo(id)!)];
    }

    /// <summary>How much of the route through the stage lies behind the one who has to arrive.</summary>
    float PartOfWay()
    {
        if (way == null)
        {
            way = new();
            way.Read(GameObject.Find(AutoModePathRoot.OwnName));
        }
        BaseLifeObject? who = About?.m_eMonsterType == MonsterType.NPC_MONSTER
            ? Actors.Ward
            : Actors.GetMainPlayerScript();
        return who && way.Count > 1 ? (float)way.NearestTo(who.Transform.Position) / (way.Count - 1) : 0;
    }
}
