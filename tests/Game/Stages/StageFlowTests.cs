using System.Net;
using System.Net.Sockets;
using System.Numerics;
using Engine.Core;
using Engine.Space;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.InGame;
using Rules.Fight;
using Rules.Tables;

namespace Game.Tests;

/// <summary>Fights, fences and the end of a stage, also where content or the server are wrong.</summary>
public sealed class StageFlowTests(StageFixture stage) : IClassFixture<StageFixture>
{
    const uint StageFailed = 296100001;

    static string Plan(string waves, string more = "") => $"""
        <Use cell="Stage/Plan">
          <Use cell="Stage/Start"/>
          <Use cell="Stage/Fight" name="First" pos="0 0 22">{waves}</Use>
          <Use cell="Stage/Fight" name="Last" pos="0 0 50"><Use cell="Stage/Wave" Who="1081"/></Use>
          {more}
        </Use>
        """;

    static Vector3 PlaceOf(string name) => GameObject.Find(name)!.Transform.Position;

    /// <summary>The hero walks in a straight line, as far as he gets.</summary>
    /// <param name="pace">How far he gets in a frame.</param>
    void Walk(Vector3 to, float pace = 1)
    {
        var hero = StageFixture.Hero;
        VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_None;
        for (var step = 0; step < 70 && Vector3.Distance(hero.Transform.Position, to) > 1; step++)
        {
            VezFenceManager.Instance.ResetPlayerFenceLayer();
            hero.SetNavWalkAbleLayerPre();
            hero.Transform.Position += Vector3.Normalize(to - hero.Transform.Position) * pace;
            stage.Game.World.Step(1 / 30f);
        }
    }

    /// <summary>Waits for the next wave, and fells it.</summary>
    void Fell()
    {
        Assert.True(stage.PlayUntil(() => StageFixture.Monsters.Count > 0));
        stage.Play(2);
        Fell(StageFixture.Monsters);
    }

    static void Fell(List<MonsterLifeObject> monsters)
    {
        foreach (var mob in monsters.Cast<MonsterFsmLifeObject>())
        {
            mob.Attr.MinusHP(mob.Attr.HP);
            mob.GoToState(eMobFsm.Dead);
        }
    }

    [Fact]
    public void A_fight_that_is_to_begin_anew_stands_still_until_the_server_has_answered()
    {
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        stage.Open(5);
        QRVUtility.QRVSetting.QAWebHost = silent.LocalEndpoint.ToString()!;
        EngineObject.DestroyNow(VezNetworkManger.Instance.GameObject);
        _ = VezNetworkManger.Instance;
        try
        {
            VezControllerManager.Instance.PauseBattle();
            stage.Play(1);
            var before = Time.Now;
            var pause = (PausePopupUI)VezUIManager.Instance.GetLastActivePopup()!;

            pause.OnUIClickPauseRestart();

            stage.Play(2);
            Assert.Equal(PopupUIType.None, VezUIManager.Instance.GetActivePopup());
            Assert.Equal(before, Time.Now);

            VezNetworkManger.Web!.WebLogOut(false); // there is no answer
            stage.Play(1);
            Assert.Equal(before + 1, Time.Now, 0.1);
        }
        finally
        {
            EngineObject.DestroyNow(VezNetworkManger.Web);
        }
    }

    /// <summary>The second half of the first battle has him again.</summary>
    [Fact]
    public void The_great_rasp_gets_away_from_a_blow_that_would_kill_him()
    {
        const uint firstHalf = 10000;
        const uint greatRasp = 1081;
        stage.Open(firstHalf);
        VezDataManager.GameData.SetGamePlayInfo(ContentType.TUTORIAL, firstHalf);
        EngineObject.DestroyNow(VezTutorialManager.Instance); // it knew a player who has learned all
        var tutorial = VezTutorialManager.Instance;
        tutorial.SetCompleteTutorial(firstHalf);
        var hero = StageFixture.Hero;
        var serial = VezSpawnManager.Instance.GetNextSerialID();
        VezPlayerManager.Instance.CreateMonster(serial, greatRasp, hero.Transform.Position, Quaternion.Identity, eSpawnType.None);
        var boss = Assert.Single(StageFixture.Monsters);

        boss.UnderFixedDmgAttack(hero, boss.Attr.MaxHP);

        Assert.True(tutorial.IsAfterBoss && !boss.IsDying());
    }

    [Fact]
    public void A_fight_shuts_the_hero_in_until_its_last_wave_is_gone()
    {
        stage.Open(2, share: 50, layout: Plan("""
            <Use cell="Stage/Wave" Who="3x1001"/>
            <Use cell="Stage/Wave" Who="1002, 1003" delay="1"/>
            """));
        Walk(PlaceOf("First"));
        stage.Play(1);
        Assert.Equal([1001u, 1001, 1001], StageFixture.Monsters.Select(mob => mob.UnitID));

        foreach (var beyond in (string[])["StartPoint", "Last"])
        {
            Walk(PlaceOf(beyond));
            Assert.InRange(Vector3.Distance(StageFixture.Hero.Transform.Position, PlaceOf("First")), 9, 12);
        }
        Fell();
        stage.Play(0.5f);
        Assert.Empty(StageFixture.Monsters);
        Assert.True(VezFenceManager.Instance.IsInBattle);
        Fell();
        Assert.False(VezFenceManager.Instance.IsInBattle);

        Walk(PlaceOf("Last"));
        Fell();
        Assert.True(stage.PlayToEnd(10));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Whoever_is_left_behind_in_a_chase_neither_opens_the_last_hall_nor_comes_into_it()
    {
        stage.Open(2, share: 50, layout: """
            <Use cell="Stage/Plan" name="Test_Trace" trace="true">
              <Use cell="Stage/Start"/>
              <Use cell="Stage/Skirmish" name="First" pos="0 0 22"><Use cell="Stage/Wave" Who="3x1001"/></Use>
              <Use cell="Stage/Fight" name="Last" pos="0 0 52"><Use cell="Stage/Wave" Who="2x1003"/></Use>
              <Hall pos="0 0 80" Size="10 10"/>
            </Use>
            """);
        Walk(PlaceOf("First"));
        Assert.True(stage.PlayUntil(() => StageFixture.Monsters.Count == 3));
        var behind = StageFixture.Monsters;
        Walk(PlaceOf("Last"));
        stage.Play(6);
        Assert.All(behind, one => Assert.True(Vector3.Distance(one.Transform.Position, PlaceOf("Last")) > 12));

        Fell(behind);
        stage.Play(2);
        Assert.True(VezFenceManager.Instance.IsInBattle);
        Fell();
        stage.Play(0.5f);
        Assert.False(VezFenceManager.Instance.IsInBattle);
    }

    /// <summary>Past everybody who doesn't shut him in, and then as well as he can.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(0.3f, false)]
    public void Whoever_runs_through_a_chase_has_its_last_hall_to_fight_for(float share, bool isWon)
    {
        const uint unfinishedBridge = 7;
        const float run = 12.5f / 30; // in a frame
        stage.Open(unfinishedBridge, share: share);
        foreach (var point in GameObject.Find(AutoModePathRoot.OwnName)!.GetAllBelow<PathPoint>())
            if (!VezFenceManager.Instance.IsInBattle)
                Walk(point.Transform.Position, run);
        Assert.True(VezFenceManager.Instance.IsInBattle);

        stage.Results.Clear(); // the stage before may have told its own late
        VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_Skill;
        Assert.Equal(isWon, stage.PlayToEnd() == true);
    }

    [Fact]
    public void A_boss_waits_for_whoever_is_escorted()
    {
        const uint lighthouse = 13;
        stage.Open(lighthouse, share: 5);
        var door = GameObject.Find("Sector")!.GetAllBelow<SpawnMonster>()[^1].Transform.Position;
        var lamplighter = Assert.Single(StageFixture.Monsters, one => one.IsNpcObject());

        StageFixture.Hero.SetForcePosition(door);
        stage.Play(4);
        Assert.False(VezPlayerManager.Instance.IsBossAlive());

        // He goes back for him, and the fences shut only when nobody is left outside.
        var outside = PlaceOf("StartPoint");
        StageFixture.Hero.SetForcePosition(outside);
        lamplighter.SetForcePosition(door);
        Assert.True(stage.PlayUntil(VezPlayerManager.Instance.IsBossAlive, 4));
        Assert.False(VezFenceManager.Instance.IsInBattle);
        var boss = VezPlayerManager.Instance.FindBoss()!;
        var hall = boss.Transform.Position;
        boss.SetForcePosition(outside);
        StageFixture.Hero.SetForcePosition(hall);
        stage.Play(0.2f);
        Assert.False(VezFenceManager.Instance.IsInBattle);
        boss.SetForcePosition(hall);
        stage.Play(0.2f);
        Assert.True(VezFenceManager.Instance.IsInBattle);
    }

    [Theory]
    [InlineData("")]
    [InlineData("""<Use cell="Stage/Wave" Who="2x0"/>""")]
    [InlineData("""<Use cell="Stage/Wave"/><Use cell="Stage/Wave" Who="0, 1001"/>""")]
    [InlineData("""<Use cell="Stage/Wave" Who="777"/>""")]
    public void No_fence_stays_shut_for_monsters_that_never_come(string waves)
    {
        stage.Open(2, mode: eAutoMode.Mode_Skill, share: 5, layout: Plan(waves));

        Assert.True(stage.PlayToEnd(60));
    }

    [Fact]
    public void A_fight_that_follows_another_comes_once_even_if_it_has_begun()
    {
        stage.Open(2, layout: Plan("""<Use cell="Stage/Wave" Who="2x1001"/>"""));
        Walk(PlaceOf("First"));

        GameObject.Find("First")!.GetBelow<SpawnMonster>()!.StartMonsterSpawn();
        stage.Play(1);

        Assert.Equal(2, StageFixture.Monsters.Count);
    }

    [Fact]
    public void A_gate_tells_of_each_who_passes_through_but_not_of_who_turns_back()
    {
        stage.Open(2, layout: Plan("""<Use cell="Stage/Wave" Who="1001"/>""", more: """
            <GateTrigger name="Gate" pos="90 0 0" m_repeatCount="2">
              <With is="BoxCollider" IsTrigger="true" Size="6 6 2"/>
            </GateTrigger>
            """));
        var gate = GameObject.Find("Gate")!.Get<GateTrigger>()!;
        List<string> told = [];
        gate.AddEventHandler((_, guest, isFromFront, _) => told.Add($"{guest.Name} {isFromFront}"));
        var one = Guest("One");
        var other = Guest("Other");
        stage.Play(0.1f);

        // The other comes and goes while the first is inside.
        Go(one, -1);
        Go(other, -1);
        Go(other, -4);
        Go(one, 4);
        // He comes back in so long a frame that he is past the middle at once.
        Go(one, -0.5f);
        Go(one, -4);
        Go(one, -1);
        Go(one, 4);

        Assert.Equal(["One False", "One True"], told);

        void Go(Transform who, float z)
        {
            who.Position = gate.Transform.TransformPoint(new(0, 0, z));
            stage.Play(0.1f);
        }

        Transform Guest(string name)
        {
            var guest = new GameObject(name) { Tag = "Pc" };
            guest.Transform.Position = gate.Transform.TransformPoint(new(0, 0, -4));
            return guest.Add<SphereCollider>().Transform;
        }
    }

    [Fact]
    public void The_first_result_stands_and_needs_no_boss_bar()
    {
        stage.Open(2);
        VezGameSystem.Instance.IsBossHPZero = false;
        var bus = VezProxyManager.GetGameProxy()!;

        bus.GameClear(false);
        bus.GameClear(true);
        stage.Play(10);

        Assert.Equal(PopupUIType.InGameFailedUI, VezUIManager.Instance.GetActivePopup());
        Assert.Null(VezUIManager.Instance.FindPopupUI(PopupUIType.InGameStoryResultUI));
    }

    [Theory]
    [InlineData("""<Object tag="StagePrefab"/>""")]
    [InlineData("""<Object><SectorInfo/></Object>""")]
    [InlineData("""<Use cell="Stage/Plan"><Hall/></Use>""")]
    [InlineData("no tree at all")]
    public void A_broken_stage_ends_in_a_dialog_and_the_lobby(string layout)
    {
        stage.Begin(2, layout: layout);

        ExpectLobbyAndDialog();
    }

    [Theory]
    [InlineData(ContentType.SCENARIO)]
    [InlineData(ContentType.ZARN)]
    public void A_stage_or_map_that_only_the_server_knows_ends_in_a_dialog_and_the_lobby(ContentType type)
    {
        stage.Open(2);

        if (type == ContentType.SCENARIO)
            VezProxyManager.GetGameProxy()!.OnResStartScenario(987);
        else
            VezProxyManager.GetGameProxy()!.OnResStartZarn(new() { uID = 1, uMapID = 987 });

        ExpectLobbyAndDialog();
    }

    void ExpectLobbyAndDialog()
    {
        Assert.True(
            stage.PlayUntil(() => VezDataManager.GameData.IsInLobby && GameFixture.Dialog != ""),
            string.Join('\n', stage.Errors));
        Assert.Equal(TemplateExtension.GetText(StageFailed), GameFixture.Dialog);
        Assert.False(stage.Game.World.IsQuitting);
    }
}
