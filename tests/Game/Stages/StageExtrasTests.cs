/*
 * Tries the less common things of a battle: patrols, summons, talk boxes, guards, partners,
 * spirits, notices and subtitles. A test opens the second stage in one of three ways: as it is,
 * with extra objects in its first room through OpenWith, or with changed account data through
 * OpenAfter. It then acts through buttons, keys or the game proxy, plays on, and looks at the
 * hero's state or at what the screen holds. The world and its singletons are shared by the tests,
 * so a global setting has to be put back.
 */
using System.Numerics;
using Engine.Core;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.InGame;
using Rules.Fight;
using Rules.Model;
using Rules.Tables;
using Tools.Bench.Battle;

namespace Game.Tests;

/// <summary>What a stage and its screen can have, and most don't.</summary>
public sealed class StageExtrasTests(StageFixture stage) : IClassFixture<StageFixture>
{
    static GameProxy Bus => VezProxyManager.GetGameProxy()!;

    static VezUIManager Screens => VezUIManager.Instance;

    /// <summary>
    /// Looked up at each use, so after a change of partners or into a spirit it is the new one.
    /// Don't keep it in a variable across such a change.
    /// </summary>
    static PlayerFsmLifeObject Hero => (PlayerFsmLifeObject)StageFixture.Hero;

    /// <summary>
    /// Searches below the battle screen that is current now, so a battle must be open.
    /// </summary>
    static List<T> Seen<T>() where T : Component => GameMainUI.Current!.GameObject.GetAllBelow<T>();

    static bool Reads(string words) => Seen<Text>().Exists(text => text.Value == words);

    /// <summary>
    /// Replaces the stage's layout: the given text lands in the first room, and a single wave waits
    /// in a room 30 further on. Coordinates in the text are therefore those of the first room.
    /// </summary>
    void OpenWith(string inStart) => stage.Open(2, layout: $"""
        <Use cell="Stage/Plan">
          <Use cell="Stage/Start">{inStart}</Use>
          <Use cell="Stage/Fight" pos="0 0 30"><Use cell="Stage/Wave" Who="1081"/></Use>
        </Use>
        """);

    /// <summary>The second stage, once something has been changed.</summary>
    void OpenAfter(Action change)
    {
        // The fixture's own Open signs in by itself and would overwrite the change. So its steps
        // are repeated here, with the change between signing in and opening. A scene still loading
        // is waited for first.
        stage.PlayUntil(() => StageFixture.IsSceneSeen);
        stage.Errors.Clear();
        Trial.SignIn(CharacterConstant.RESIAK, 30, 200_000, withFollower: true);
        change();
        Trial.Open(2, eAutoMode.Mode_None);
        Assert.True(stage.PlayUntil(() => StageFixture.HasFreeHands));
    }

    /// <summary>
    /// Opening a stage should have loaded all that these skills need. Content.Count is taken after
    /// that, and asking for the same skills again must not raise it.
    /// </summary>
    [Fact]
    public void What_heroes_and_elites_will_throw_is_read_before_the_fight()
    {
        // The elite skills come from the first monster row that has any, whether or not that
        // monster is in this stage.
        var elite = Tables.Monster.Collection.Values.First(row => row.m_iEliteMonsterSkillNum > 0);
        stage.Open(8);
        var read = Content.Count;

        foreach (var skill in Hero.Skills.Skills)
            VezMissileManager.PreloadForSkill(skill.SkillID);
        VezMissileManager.PreloadForSkill(elite.m_uiEliteSkillIDMin);
        VezMissileManager.PreloadForSkill(elite.m_uiEliteSkillIDMax);

        Assert.Equal(read, Content.Count);
    }

    [Fact]
    public void An_arrow_to_a_foe_is_seen_once_it_points_somewhere()
    {
        stage.Open(2);
        var foe = new GameObject("Foe").Add<MonsterLifeObject>();
        foe.Attr.SetMaxHP(1000);
        foe.Transform.Position = Hero.Transform.Position + new Vector3(60, 0, 0);
        var arrow = (IndicatorHUD)VezHUDManager.Instance.Find(EHUDType.MobIndicator)!;

        arrow.Show(Hero.Transform, foe.Transform);

        // Right after Show the arrow has no direction yet and must stay hidden; it appears once
        // the battle has run a little.
        Assert.False(arrow.GetBelow<Image>());
        stage.Play(0.2f);
        Assert.True(arrow.GetBelow<Image>());
    }

    /// <summary>
    /// The watchman starts at the first of three points. One way is 6 long at a speed of 6, so 5 s
    /// for each is ample.
    /// </summary>
    [Fact]
    public void Somebody_on_patrol_walks_to_and_fro()
    {
        OpenWith("""
            <AutoModePathRoot name="Beat" Points="-3 2, 0 2, 3 2" IsToAndFro="true"/>
            <PatrolMove name="Watchman" pos="-3 0 2" m_goPathRoot="../Beat" m_fMoveSpeed="6"><With is="NavAgent"/></PatrolMove>
            """);
        var watchman = GameObject.Find("Watchman")!.Transform;
        var points = GameObject.Find("Beat")!.GetAllBelow<PathPoint>();

        // Both ends are visited twice, since a single round wouldn't show that he turns at the
        // starting point as well.
        foreach (var end in (PathPoint[])[points[2], points[0], points[2], points[0]])
            Assert.True(stage.PlayUntil(() => IsAt(end.Transform.Position), 5), $"it is at {watchman.Position}");
        Assert.Empty(stage.Errors);

        bool IsAt(Vector3 place) => Vector3.Distance(watchman.Position, place) < 0.6f;
    }

    [Fact]
    public void Those_who_are_called_up_come_before_who_calls_or_where_their_points_are()
    {
        OpenWith("");

        // The exact count of 3 covers all living monsters, so it also shows that the wave in the
        // far room hasn't come yet.
        Hero.OnEvent_Summon("Summon_Mites", 2);
        Assert.True(stage.PlayUntil(() => StageFixture.Monsters.Count == 3, 2));
        Assert.All(StageFixture.Monsters, mite => Assert.True(IsBeforeHero(mite.Transform.Position)));

        EventLifeObject.OnEvent_SummonNode("Summon_Wisps");
        // Counted by unit, because the mites from the first call are still alive.
        Assert.True(stage.PlayUntil(() => StageFixture.Monsters.Count(wisp => wisp.UnitID == 1702) == 3, 2));
        Assert.Empty(stage.Errors);

        // A positive dot product means the half of the plane that the hero faces, at any distance.
        static bool IsBeforeHero(Vector3 place) =>
            Vector3.Dot(place - Hero.Transform.Position, Hero.Transform.Forward) > 0;
    }

    /// <summary>
    /// Two lines for two balloons. The balloons are collected after each step, so one left open
    /// from the line before would turn up as an extra entry.
    /// </summary>
    [Fact]
    public void A_fixed_talk_goes_from_side_to_side_until_it_has_no_more_lines()
    {
        OpenWith("""
            <TalkBox name="Chat">
              <Text name="Left" record="m_aTalkBoxList" wire="m_goTalk, m_cTalkText"/>
              <Text name="Right" record="m_aTalkBoxList" wire="m_goTalk, m_cTalkText" m_ePosition="Right"/>
              <Object record="m_aTalkDataList" m_szTalk="Who goes there?"/>
              <Object record="m_aTalkDataList" m_szTalk="Nobody." m_ePosition="Right"/>
            </TalkBox>
            """);
        var box = GameObject.Find("Chat")!.Get<TalkBox>()!;
        var said = new List<string>();

        box.Init();
        while (box.IsNextTalk())
        {
            box.ShowNextTalk();
            said.AddRange(box.GameObject.GetAllBelow<Text>().Select(balloon => $"{balloon.Name}: {balloon.Value}"));
        }

        Assert.Equal(["Left: Who goes there?", "Right: Nobody."], said);
    }

    /// <summary>The second stage, for a hero who has a guard in place of a dodge.</summary>
    void OpenWithGuard() =>
        OpenAfter(() =>
        {
            var index = 5000L;
            // The function hands out the IDs, from 5001 upwards, so no two things of this hero
            // share one.
            var hero = NewHero.Create(CharacterConstant.RESIAK, "Odessa", () => ++index, 30);
            foreach (var skill in hero.ActiveSkillList.Concat(hero.CreatureSkillList))
            {
                skill.SkillLevel = 1;
                // Everything but the dodge is equipped, which leaves the guard as the skill for
                // that button.
                skill.EquipFlag = skill.SkillsetType != (int)PCSkillSet.DODGE;
            }
            // Takes the place of the account that signing in has just set up, and so has to run
            // between signing in and opening the stage.
            VezDataManager.NetData.SetUserData(new()
            {
                SessionId = "trial",
                UserIdx = 7,
                ActiveHeroIdx = hero.HeroIdx,
                HeroList = { hero },
            });
            VezTutorialManager.Instance.SetCompleteTutorialAll();
        });

    [Fact]
    public void A_guard_lasts_as_long_as_its_button_is_held()
    {
        OpenWithGuard();
        var slot = Seen<CoolTimeUI>().Single().Find(ActiveSlotType.EVA_SKILL)!;
        // The slot must hold the special kind of button, the one that reacts to press and release
        // separately.
        var button = Assert.IsType<CoolTimeSpecialSkill>(slot.m_cCoolTime);

        button.OnPointerDown(new());
        // A second of holding shows that the guard doesn't end by itself; the release then has to
        // end it within another.
        stage.Play(1);
        Assert.Equal(ePlayerFsm.INSDef, Hero.CurFsm);
        button.OnPointerUp(new());

        Assert.True(stage.PlayUntil(() => Hero.CurFsm != ePlayerFsm.INSDef, 1));
        Assert.Empty(stage.Errors);
    }

    /// <summary>Blows, or a guard. Only a press that has answered something is over with that.</summary>
    [Theory]
    [InlineData(Key.J, "")]
    [InlineData(Key.PadSouth, "a pause, a talk")]
    [InlineData(Key.Space, "a talk")]
    [InlineData(Key.PadEast, "a pause, a talk")]
    public void A_key_that_is_held_means_the_same_after_whatever_comes_between(Key key, string answers)
    {
        OpenWithGuard();
        var hand = new Hand();
        var isBlow = key is Key.J or Key.PadSouth;
        (string Name, Action Begin, Action End)[] all =
        [
            ("a change of partners", () => hand.Press(Key.Q), () => { }),
            ("a spirit's time", TurnIntoSpirit, VezControllerManager.Instance.OnClickTrans),
            ("a fall", () => Hero.SetFsmInputMsg(eInputType.eDamageKnockDown), () => { }),
            ("a pause", () => hand.Press(Key.Escape), () => Screens.HidePopupUI(PopupUIType.InGamePauseUI)),
            ("a talk", () => Bus.ShowPopupUI(PopupUIType.TalkScriptPopupUI, 1_000_011u), () => { }), // which is skipped
            ("a cut-scene", () => Screens.HideCanvasGroup(CanvasGroupType.Static), () => Screens.ShowCanvasGroup(CanvasGroupType.Static)),
        ];
        // Each interruption comes twice: with the key held from before it, and with the key
        // pressed while it lasts.
        foreach (var (name, begin, end) in all)
            foreach (var isFirst in new[] { true, false })
            {
                if (isFirst)
                    hand.Hold(key);
                stage.Play(0.5f);
                begin();
                stage.Play(0.7f);
                if (!isFirst)
                    hand.Hold(key);
                stage.Play(0.5f);
                end();

                // A key held from before counts again afterwards. One pressed during the
                // interruption counts unless it was used up there: PadSouth during the pause
                // answers the pause and must not strike later, while Space isn't listed for it and
                // must still guard. Contains looks for a part of the text, so no name may be
                // contained in another.
                var counts = isFirst || !answers.Contains(name);
                // Where nothing should happen, the full 3 s pass without it.
                Assert.True(counts == stage.PlayUntil(DoesWhatItMeans, 3),
                    $"{Hero.CurFsm} after {name}, with {key} held since {(isFirst ? "before" : "then")}");
                // The hero must be at rest before the next round, or an action left over from this
                // one would be taken for its result.
                hand.Release(key);
                Assert.True(stage.PlayUntil(Rests, 4), $"{Hero.CurFsm} after {name}");
            }

        // The comparison takes in every state between the two, so it depends on the order of
        // ePlayerFsm.
        bool DoesWhatItMeans() => isBlow
            ? Hero.CurFsm is >= ePlayerFsm.NAtkDash and <= ePlayerFsm.NAtk4
            : Hero.CurFsm == ePlayerFsm.INSDef;

        static bool Rests() => Hero.CurFsm is ePlayerFsm.BIdle or ePlayerFsm.NIdle;

        void TurnIntoSpirit()
        {
            VezSceneManager.CurrentScene!.CreateSpiritMob(2001, bSpiritMobActive: true);
            // The condition itself presses the button, again at each step, until the hero has
            // changed. A hero on guard can't change, and that is accepted as well.
            Assert.True(stage.PlayUntil(() =>
            {
                VezControllerManager.Instance.OnClickTransSpritMob();
                return Hero.IsSpiritMob() || Hero.CurFsm == ePlayerFsm.INSDef; // nobody leaves from a guard
            }, 3));
        }
    }

    /// <summary>
    /// The first call for a partner is made while the hero lies on the ground and must not start
    /// the button's wait. The second is made on his feet, and there the wait has to begin.
    /// </summary>
    [Fact]
    public void Only_a_partner_who_comes_keeps_the_next_one_waiting()
    {
        stage.Open(2);
        var hand = new Hand();
        var button = Seen<CoolTimeUI>().Single().Find(ActiveSlotType.TAG)!.m_cCoolTime;
        Hero.SetFsmInputMsg(eInputType.eDamageKnockDown);
        hand.Press(Key.Q);
        Assert.True(stage.PlayUntil(() => Hero.CurFsm == ePlayerFsm.BIdle, 4));
        Bus.OnTransPlayer(Hero.UnitID); // something else has changed them

        Assert.False(button.IsCooling);
        hand.Press(Key.Q);
        Assert.True(stage.PlayUntil(() => button.IsCooling, 1));
    }

    /// <summary>
    /// Expects unit 10001 as the spirit, without having made one first as the other test does.
    /// </summary>
    [Fact]
    public void A_game_without_a_server_lends_a_spirit()
    {
        try
        {
            OpenAfter(() => VezGameSystem.Instance.LocalService = true);

            VezControllerManager.Instance.OnClickTransSpritMob();

            Assert.True(stage.PlayUntil(() => Hero.UnitID == 10001 && Hero.IsVisible(), 5));
            Assert.Empty(stage.Errors);
        }
        finally
        {
            // The flag sits on a singleton that outlives this test, so it is reset even when an
            // assertion fails.
            VezGameSystem.Instance.LocalService = false;
        }
    }

    [Fact]
    public void Words_about_conditions_and_the_warning_of_a_boss_go_by_themselves()
    {
        OpenWith("");
        var rows = Seen<BuffUI>().Single();
        var condition = Tables.Condition.FindContext(42)!;

        rows.CreateBuffTime(condition);
        // The same condition a second time must renew its entry or be ignored, and not add
        // another: a single BuffTime is expected.
        rows.CreateBuffTime(condition);
        Bus.OnShowBuffMessage("Stronger!");
        Bus.StartBossUIEvent();
        stage.Play(0.3f);

        Assert.Single(Seen<BuffTime>());
        Assert.True(Reads("Stronger!"));
        Assert.True(Screens.FindActivePopupUI(PopupUIType.InGameBossEventUI));
        // Nothing is closed by hand. The condition's own time is the longest wait, with 5 s to
        // spare.
        Assert.True(stage.PlayUntil(AllAreGone, condition.m_fTime + 5));
        Assert.Empty(stage.Errors);

        static bool AllAreGone() =>
            Seen<BuffTime>().Count == 0 && !Reads("Stronger!") && Screens.GetActivePopup() == PopupUIType.None;
    }

    [Fact]
    public void Subtitles_go_on_with_the_second_after_the_last()
    {
        const uint Film = 321000000;
        OpenWith("");
        var lines = Tables.MovieScript
            .GetMovieScriptGroup(Film)
            .ConvertAll(line => TemplateExtension.GetText(line.m_uStringTIDRef));
        Bus.ShowPopupUI(PopupUIType.MovieTalkUI, Film);
        Assert.True(stage.PlayUntil(() => Seen<MovieTalkPopupUI>().Count > 0));
        var subtitles = Seen<MovieTalkPopupUI>().Single();

        // After the last line the talk goes back to the second: lines A, B, C are followed by B,
        // so the first is heard only once.
        foreach (var line in lines.Append(lines[1]))
            Assert.True(stage.PlayUntil(() => subtitles.m_txtText.Value == line, 6), line);
        subtitles.HideTalk();
        Assert.Empty(Seen<MovieTalkPopupUI>());
        // Shown again after being hidden, the talk starts from its first line, not from where it
        // was.
        subtitles.ShowTalk(Film);
        Assert.True(stage.PlayUntil(() => Reads(lines[0]), 3));
    }
}
