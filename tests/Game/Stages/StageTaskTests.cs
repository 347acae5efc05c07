using System.Numerics;
using Engine.Core;
using Engine.Input;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.Stage;
using Game.UI.InGame;
using Rules.Fight;
using Rules.Model;
using Rules.Tables;

namespace Game.Tests;

/// <summary>
/// Each kind of task, played by hand, by the automatic mode and by one who only stands there: the first two win, and
/// not without trouble, the last one loses. The output tells how it went.
/// </summary>
public sealed class StageTaskTests(StageFixture stage) : IClassFixture<StageFixture>
{
    public enum Player { Hand, Automatic, Idle }

    static readonly Key[] skills = [Key.K, Key.L, Key.Semicolon];

    readonly Hand hand = new();

    public static TheoryData<DayOfWeek, Player> Rifts => new(
        from day in Enum.GetValues<DayOfWeek>()
        from player in Enum.GetValues<Player>()
        select (day, player));

    [Theory]
    [MemberData(nameof(Rifts))]
    public void The_rift_of_a_weekday(DayOfWeek day, Player player)
    {
        var rift = Tables.DailyInvasion.GetDayDailyDungeonList(day)[1];
        stage.Open(rift, CharacterConstant.RESIAK + (int)day % 3, ModeOf(player));
        Play(player, $"{day}'s rift");
    }

    /// <summary>
    /// Five of each tower by everybody, and the rest of the Inferno by the automatic mode: each floor there has a heat
    /// of its own.
    /// </summary>
    public static TheoryData<uint, Player> Floors =>
    [
        .. from floor in (uint[])[1006, 1007, 1008, 1009, 1010, 2006, 2007, 2008, 2009, 2010]
           from player in Enum.GetValues<Player>()
           select (floor, player),
        .. from floor in (uint[])[2001, 2002, 2003, 2004, 2005, 2011, 2012, 2013, 2014, 2015, 2016, 2017, 2018, 2019, 2020]
           select (floor, Player.Automatic),
    ];

    [Theory]
    [MemberData(nameof(Floors))]
    public void The_floor_of_a_tower(uint floor, Player player)
    {
        var row = Tables.InfiniteTower.FindContext(floor)!;
        stage.Open(row, CharacterConstant.RESIAK + (int)floor % 3, ModeOf(player));
        Play(player, $"floor {floor}");
    }

    [Fact]
    public void No_three_floors_in_a_row_are_alike()
    {
        var floors = Tables.InfiniteTower.Collection.Values;
        string[] tasks = [.. floors.Select(row => StageTask.Of(row.m_szIngamePrefab, row.m_eModeType, row.m_iTimeLimit)!.Words)];

        for (var i = 2; i < tasks.Length; i++)
            Assert.False(tasks[i] == tasks[i - 1] && tasks[i] == tasks[i - 2], $"{tasks[i]}, up to the {i + 1}th");
    }

    /// <summary>
    /// A beacon, a chase, watchmen on their rounds, one fight after the other, somebody to see home, an ambush.
    /// </summary>
    public static TheoryData<uint, Player> Tales => new(
        from id in (uint[])[6, 7, 9, 12, 13, 14]
        from player in Enum.GetValues<Player>()
        select (id, player));

    [Theory]
    [MemberData(nameof(Tales))]
    public void A_stage_of_the_story_that_is_about_something(uint id, Player player)
    {
        stage.Open(id, CharacterConstant.RESIAK + (int)id % 3, ModeOf(player));
        Play(player, $"stage {id}");
    }

    /// <summary>
    /// In Zarn: down the corridor, round the kettle, and through the cellar with the one who lights it. Each on another
    /// map.
    /// </summary>
    public static TheoryData<uint, uint, Player> Doors => new(
        from stage in (uint[])[11003, 21105, 11008]
        from map in (uint[])[1, 2, 3, 4, 5]
        from player in map == 1 + stage % 5 ? Enum.GetValues<Player>() : [Player.Automatic]
        select (stage, map, player));

    [Theory]
    [MemberData(nameof(Doors))]
    public void A_stage_of_Zarn_that_is_about_something(uint id, uint map, Player player)
    {
        var way = Assert.Single(Tables.Zarn.FindContext(id)!.WaysToFill(Tables.ZarnMap.FindContext(map)!));
        var context = new ZarnStageContext { uID = id, uMapID = map, uSpawnID = way.m_uID };
        stage.Open(context, CharacterConstant.RESIAK + (int)map % 3, ModeOf(player));
        Play(player, $"{way.m_szIngamePrefab} as {id} on map {map}");
    }

    [Fact]
    public void The_soul_of_a_marked_monster_wakes_a_spirit_that_is_lent_or_tired()
    {
        stage.Open(5, layout: """
            <Use cell="Stage/Plan">
              <Use cell="Stage/Start"/>
              <Use cell="Stage/Skirmish" pos="0 0 24"><Use cell="Stage/Wave" Who="2x1013" Souls="2"/></Use>
              <Use cell="Stage/Boss" pos="0 0 56"/>
            </Use>
            """);
        Assert.True(VezPlayerManager.Instance.FindSpirit(), "the fifth stage lends one");
        StageFixture.Hero.SetForcePosition(GameObject.Find("Skirmish")!.Transform.Position);
        Assert.True(stage.PlayUntil(() => StageFixture.Monsters is [{ SpiritAbleMob: true }, { SpiritAbleMob: true }], 5));
        stage.Play(2);

        for (var time = 0; time < 2; time++)
        {
            Assert.False(stage.PlayUntil(Possess, 4), "nothing has woken it yet");
            StageFixture.Monsters[0].SetForceDeadState(false);
            Assert.True(stage.PlayUntil(Possess, 8), "it sleeps on");
            Assert.True(stage.PlayUntil(() => !StageFixture.Hero.IsSpiritMob(), StageFixture.Hero.AliveTime + 5), "it has no end");
        }
        Assert.Empty(stage.Errors);

        static bool Possess()
        {
            var slot = GameMainUI.Current!.GetBelow<CoolTimeUI>()!.Find(ActiveSlotType.TAG_MONSTER)!;
            ((CoolTimeSkill)slot.m_cCoolTime!).OnPointerDown(new());
            return StageFixture.Hero.IsSpiritMob();
        }
    }

    [Fact]
    public void Watchmen_make_their_rounds_until_somebody_comes_near()
    {
        stage.Open(2, layout: """
            <Use cell="Stage/Plan">
              <Use cell="Stage/Start"/>
              <AutoModePathRoot name="Rounds" pos="0 0 24" Points="-8 6, 8 6" IsToAndFro="true"/>
              <Use cell="Stage/Fight" pos="0 0 24" Size="24 24">
                <Use cell="Stage/Wave" Who="1001" Walks="Rounds" asleep="true" Comes="None"/>
                <Use cell="Stage/Wake" radius="4"/>
              </Use>
              <Use cell="Stage/Boss" pos="0 0 56"/>
            </Use>
            """);
        var hero = StageFixture.Hero;
        var hall = GameObject.Find("Rounds")!.Transform.Position;
        hero.SetForcePosition(Vector3.Lerp(hero.Transform.Position, hall, 0.7f));
        Assert.True(stage.PlayUntil(() => StageFixture.Monsters.Count == 1, 5));
        var watchman = StageFixture.Monsters[0];
        var places = new HashSet<float>();

        for (var second = 0f; second < 12; second += 0.1f)
        {
            places.Add(MathF.Round(Vector3.Distance(watchman.Transform.Position, hall)));
            stage.Play(0.1f);
        }
        Assert.True(places.Count > 3, "it stood");
        Assert.False(watchman.IsTarget());
        Assert.Equal(1, hero.Attr.GetHPRate());

        hero.SetForcePosition(hall);
        Assert.True(stage.PlayUntil(() => watchman.IsTarget(), 5));
    }

    static eAutoMode ModeOf(Player player) => player == Player.Automatic ? eAutoMode.Mode_Skill : eAutoMode.Mode_None;

    /// <summary>Plays to the end, which has to be what that player deserves.</summary>
    void Play(Player player, string what)
    {
        var frame = 0;
        stage.PlayUntil(() =>
        {
            if (player == Player.Hand)
                Steer(frame++);
            return stage.Results.Count > 0 || StageFixture.Hero.IsDying();
        }, 330);
        stage.PlayUntil(() => stage.Results.Count > 0, 3); // its last word doesn't reach the next stage
        hand.Release(Key.J);
        hand.Tilt(default);
        var isWon = stage.Results is [true, ..];
        var health = StageFixture.Hero.Attr.GetHPRate();
        var ward = VezPlayerManager.Instance.Ward;
        var line = $"{player} in {what}: {(isWon ? "won" : "lost")} after {VezTimeManager.Instance.RealPlayTimeInSecond} s"
            + $", {health:P0} of its health left"
            + $", {VezSpawnManager.Instance.KillMonsterCount} fell, {StageFixture.Monsters.Count} are left"
            + (ward ? $", the ward has {ward.Attr.GetHPRate():P0}" : "");
        TestContext.Current.TestOutputHelper!.WriteLine(line);
        Assert.Empty(stage.Errors);
        Assert.True(isWon == (player != Player.Idle), line);

        // What is left tells how hard it was; ./tool fights has the middle of many.
        var left = ward ? Math.Min(health, ward.Attr.GetHPRate()) : health;
        if (player == Player.Automatic)
            Assert.True(left is >= 0.05f and <= 0.95f, line);
    }

    /// <summary>Runs for the nearest foe, or on along the way, and strikes; twice a second he tries a skill.</summary>
    /// <param name="frame">
    /// Of this battle: loading takes now more of them, now fewer, and each fight would be another.
    /// </param>
    void Steer(int frame)
    {
        var hero = StageFixture.Hero;
        var foe = VezPlayerManager.Instance.GetNearTarget(hero.GameObject, 25);
        var way = NextPlace(hero, foe) - hero.Transform.Position;
        var isThere = way.Length() < (foe ? 2.5f : 0.4f);
        hand.Tilt(isThere ? default : Vector2.Normalize(StageFixture.OnScreen(way)));
        if (foe && way.Length() < 6)
            hand.Hold(Key.J);
        else
            hand.Release(Key.J);
        if (foe && way.Length() < 5 && frame % 15 == 0)
            hand.Press(skills[frame / 15 % skills.Length]);
    }

    /// <summary>That of the foe, of whoever is escorted, or of the next point along the way.</summary>
    static Vector3 NextPlace(PlayerLifeObject hero, GameObject? foe)
    {
        var path = hero.Get<AutoModePathManager>()!;
        path.CheckNearPathPoint();
        if (foe)
            return foe.Transform.Position;
        if (VezPlayerManager.Instance.Ward is { } ward
            && Vector3.Distance(ward.Transform.Position, hero.Transform.Position) < 15)
            return ward.Transform.Position;
        return path.GetNextPathPoint()!.Transform.Position;
    }
}
