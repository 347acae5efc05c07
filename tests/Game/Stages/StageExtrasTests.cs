using System.Numerics;
using Engine.Core;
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

    static PlayerFsmLifeObject Hero => (PlayerFsmLifeObject)StageFixture.Hero;

    static List<T> Seen<T>() where T : Component => GameMainUI.Current!.GameObject.GetAllBelow<T>();

    static bool Reads(string words) => Seen<Text>().Exists(text => text.Value == words);

    void OpenWith(string inStart) => stage.Open(2, layout: $"""
        <Use cell="Stage/Plan">
          <Use cell="Stage/Start">{inStart}</Use>
          <Use cell="Stage/Fight" pos="0 0 30"><Use cell="Stage/Wave" Who="1081"/></Use>
        </Use>
        """);

    /// <summary>The second stage, once something has been changed.</summary>
    void OpenAfter(Action change)
    {
        stage.PlayUntil(() => !VezSceneManager.Instance.IsLoading && !AutoFade.isFade);
        stage.Errors.Clear();
        Trial.SignIn(CharacterConstant.RESIAK, 30, 200_000, withFollower: true);
        change();
        Trial.Open(2, eAutoMode.Mode_None);
        Assert.True(stage.PlayUntil(() => Trial.HasBegun && !VezUIManager.Instance.ReservedTalkPopup && !VezControllerManager.Instance.IsWarping()
            && VezUIManager.Instance.GetActivePopup() == PopupUIType.None));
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

        Assert.False(arrow.GetBelow<Image>());
        stage.Play(0.2f);
        Assert.True(arrow.GetBelow<Image>());
    }

    [Fact]
    public void Somebody_on_patrol_walks_to_and_fro()
    {
        OpenWith("""
            <AutoModePathRoot name="Beat" Points="-3 2, 0 2, 3 2" IsToAndFro="true"/>
            <PatrolMove name="Watchman" pos="-3 0 2" m_goPathRoot="../Beat" m_fMoveSpeed="6"><With is="NavAgent"/></PatrolMove>
            """);
        var (watchman, points) = (GameObject.Find("Watchman")!.Transform, GameObject.Find("Beat")!.GetAllBelow<PathPoint>());

        foreach (var end in (PathPoint[])[points[2], points[0], points[2], points[0]])
            Assert.True(stage.PlayUntil(() => Vector3.Distance(watchman.Position, end.Transform.Position) < 0.6f, 5), $"it is at {watchman.Position}");
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Those_who_are_called_up_come_before_who_calls_or_where_their_points_are()
    {
        OpenWith("");

        Hero.OnEvent_Summon("Summon_Mites", 2);
        Assert.True(stage.PlayUntil(() => StageFixture.Monsters.Count == 3, 2));
        Assert.All(StageFixture.Monsters, mite => Assert.True(Vector3.Dot(mite.Transform.Position - Hero.Transform.Position, Hero.Transform.Forward) > 0));
        EventLifeObject.OnEvent_SummonNode("Summon_Wisps");

        Assert.True(stage.PlayUntil(() => StageFixture.Monsters.Count(wisp => wisp.UnitID == 1702) == 3, 2));
        Assert.Empty(stage.Errors);
    }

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
        var (box, said) = (GameObject.Find("Chat")!.Get<TalkBox>()!, new List<string>());

        for (box.Init(); box.IsNextTalk(); said.AddRange(box.GameObject.GetAllBelow<Text>().Select(balloon => $"{balloon.Name}: {balloon.Value}")))
            box.ShowNextTalk();

        Assert.Equal(["Left: Who goes there?", "Right: Nobody."], said);
    }

    [Fact]
    public void A_guard_lasts_as_long_as_its_button_is_held()
    {
        OpenAfter(() =>
        {
            var index = 5000L;
            var hero = NewHero.Create(CharacterConstant.RESIAK, "Odessa", () => ++index, 30);
            foreach (var skill in hero.ActiveSkillList.Concat(hero.CreatureSkillList))
                (skill.SkillLevel, skill.EquipFlag) = (1, skill.SkillsetType != (int)PCSkillSet.DODGE);
            VezDataManager.NetData.SetUserData(new() { SessionId = "trial", UserIdx = 7, ActiveHeroIdx = hero.HeroIdx, HeroList = { hero } });
            VezTutorialManager.Instance.SetCompleteTutorialAll();
        });
        var button = Assert.IsType<CoolTimeSpecialSkill>(Seen<CoolTimeUI>().Single().Find(ActiveSlotType.EVA_SKILL)!.m_cCoolTime);

        button.OnPointerDown(new());
        stage.Play(1);
        Assert.Equal(ePlayerFsm.INSDef, Hero.CurFsm);
        button.OnPointerUp(new());

        Assert.True(stage.PlayUntil(() => Hero.CurFsm != ePlayerFsm.INSDef, 1));
        Assert.Empty(stage.Errors);
    }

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
            VezGameSystem.Instance.LocalService = false;
        }
    }

    [Fact]
    public void Words_about_conditions_and_the_warning_of_a_boss_go_by_themselves()
    {
        OpenWith("");
        var (rows, condition) = (Seen<BuffUI>().Single(), VezTemplateManager.Condition.FindContext(42)!);

        rows.CreateBuffTime(condition);
        rows.CreateBuffTime(condition);
        Bus.OnShowBuffMessage("Stronger!");
        Bus.StartBossUIEvent();
        stage.Play(0.3f);

        Assert.Single(Seen<BuffTime>());
        Assert.True(Reads("Stronger!") && VezUIManager.Instance.FindActivePopupUI(PopupUIType.InGameBossEventUI));
        Assert.True(stage.PlayUntil(() => Seen<BuffTime>().Count == 0 && !Reads("Stronger!") && VezUIManager.Instance.GetActivePopup() == PopupUIType.None,
            condition.m_fTime + 5));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Subtitles_go_on_with_the_second_after_the_last()
    {
        const uint Film = 321000000;
        OpenWith("");
        var lines = VezTemplateManager.MovieScript.GetMovieScriptGroup(Film).ConvertAll(line => TemplateExtension.GetText(line.m_uStringTIDRef));
        Bus.ShowPopupUI(PopupUIType.MovieTalkUI, Film);
        Assert.True(stage.PlayUntil(() => Seen<MovieTalkPopupUI>().Count > 0));
        var subtitles = Seen<MovieTalkPopupUI>().Single();

        foreach (var line in lines.Append(lines[1]))
            Assert.True(stage.PlayUntil(() => subtitles.m_txtText.Value == line, 6), line);
        subtitles.HideTalk();
        Assert.Empty(Seen<MovieTalkPopupUI>());
        subtitles.ShowTalk(Film);
        Assert.True(stage.PlayUntil(() => Reads(lines[0]), 3));
    }
}
