using Engine.Core;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.InGame;
using Rules.Fight;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>The screen of a battle, on the first stage of the story.</summary>
public sealed class BattleScreenTests : StoryJourney
{
    static GameProxy Bus => VezProxyManager.GetGameProxy()!;

    static CoolTimeButton ButtonOf(ActiveSlotType slot) => Person.Seen<CoolTimeUI>().Single().Find(slot)!;

    static string Clock => GameMainUI.Current!.GetUIObject().GetTimeUI.GetBelow<Text>()!.Value;

    static ConditionInfo Condition(uint id) => Tables.Condition.FindContext(id)!;

    Person Enter(params string[] cheats)
    {
        var player = Begin("Odessa", cheats);
        SetOut(player);
        return player;
    }

    [Fact]
    public void A_skill_is_used_once_for_each_press_of_pointer_or_key_and_not_while_it_cools()
    {
        var player = Enter();
        var skill = ButtonOf(ActiveSlotType.SKILL_1ST).m_cCoolTime;
        var uses = 0;
        VezControllerManager.dEventPadSkillClick += Count;
        try
        {
            foreach (var press in (Action[])[() => player.Click("Skill_1"), () => player.Press(Key.K)])
            {
                uses = 0;
                press();
                player.WaitFor("the cool-down", () => skill.IsCooling);
                player.Press(Key.K);
                player.Read(Texts.NotRightNow);
                player.WaitFor("its end", () => !skill.IsCooling);
                Assert.Equal(1, uses);
                player.Watch(0.1f);
            }
        }
        finally
        {
            VezControllerManager.dEventPadSkillClick -= Count;
        }

        bool Count(ActiveSlotType slot, bool isForced) => ++uses > 0;
    }

    [Fact]
    public void A_boss_drains_line_by_line_a_pause_stops_every_clock_and_neither_allocates()
    {
        var player = Enter();
        Bus.InitBossUI(23_500);
        var bar = Person.Seen<BossHPUI>().Single();
        player.Read("x4");
        Bus.Cooldown((int)ActiveSlotType.SKILL_2ND, 20, false);
        Bus.OnStartPlayerBuff(Condition(42));
        Bus.OnInitRageModeTimeUI(10, 10);
        Bus.ChangeBossHP(7_000, 23_500);

        player.Press(Key.Escape);
        player.WaitForPopup(PopupUIType.InGamePauseUI);
        var stood = Gauges();
        player.Watch(3);
        Assert.Equal(stood, Gauges());
        player.Shoot("pause");
        player.Click("Continue");

        Bus.ChangeBossHP(23_500, 23_500);
        player.Read("x4");
        Bus.ChangeBossHP(0, 23_500);
        List<int> lines = [bar.Line];
        player.WaitFor("the empty bar", () =>
        {
            lines.Add(bar.Line);
            return VezGameSystem.Instance.IsBossHPZero;
        });
        Assert.Equal([4, 3, 2, 1, 0], lines.Distinct());
        Assert.NotEqual(stood, Gauges());

        // What is said is written letter by letter, each time anew.
        player.WaitFor("silence", () => !Person.Seen<SmallTalkUI>().Any());
        Bus.InitBossUI(23_500);
        Bus.ChangeBossHP(19_000, 23_500);
        Bus.OnInitRageModeTimeUI(10, 10);
        player.Watch(0.2f);
        // While pictures are taken, frames are drawn as well: what that allocates, the bench tells.
        for (var frame = 0; !Person.TakesPictures && frame < 60; frame++)
            Assert.Equal((frame, 0), (frame, Garbage.Of(() => World.Current.Step(1 / 30f))));

        static string Gauges() => Clock + string.Join(' ', GameMainUI.Current!.m_cStaticPanel.GameObject.GetAllBelow<Image>().Select(image => image.FillAmount));
    }

    [Fact]
    public void Conditions_keep_their_places_until_a_new_one_closes_the_gaps()
    {
        Enter();
        var icons = Person.Seen<PlayerBuffUI>().Single().GameObject.GetAllBelow<BuffIconModule>(inactive: true);
        var a = Condition(101);
        var b = Condition(22);
        var c = Condition(23);
        var d = Condition(42);
        foreach (var condition in (ConditionInfo[])[a, b, c, a])
            Bus.OnStartPlayerBuff(condition);
        Bus.OnEndPlayerBuff(b.m_eCondition);
        Assert.Equal([a.m_eCondition, null, c.m_eCondition, null], icons.Take(4).Select(icon => icon.Data?.buffType));
        Bus.OnStartPlayerBuff(d);
        Assert.Equal([a.m_eCondition, c.m_eCondition, d.m_eCondition, null], icons.Take(4).Select(icon => icon.Data?.buffType));

        // What partners bring has a colour for each step.
        var colors = ((int[])[1, 3, 5]).Select(marks =>
        {
            var gift = Condition(Fighter.PcInfo.GetComboStackCondition(marks));
            Bus.OnShowComboStackString(gift.m_uID);
            return Person.Seen<Text>().Single(text => text.Value == TemplateExtension.GetText(gift.m_uStringNameTIDRef)).Color;
        });
        Assert.Equal(3, colors.Distinct().Count());
    }

    [Fact]
    public void A_chain_shuts_the_other_skills_until_it_cools_and_the_spirit_has_buttons_of_its_own()
    {
        var player = Enter("setlevel 30", "learnskills");
        player.Press(Key.K);
        player.WaitFor("the offer of the next link", () => GameObject.Find("TagOn_1"));
        Assert.False(Person.CanClick("Skill_2"));
        GameMainUI.Current!.GetUIObject().GetInGameDialougeUI.Get<SmallTalkUI>()!.InitDialogue("1");
        Bus.OnShowBossSkillUI("UI/InGame/Panel(BossCut)");
        Bus.OnSpawnGimmick("Put out the lanterns!");
        player.Watch(0.25f);
        player.ShootNow("chain");
        player.WaitFor("the cool-down", () => ButtonOf(ActiveSlotType.SKILL_1ST).m_cCoolTime.IsCooling);
        player.WaitFor("the other skills", () => Person.CanClick("Skill_2"));

        player.WaitFor("the partner", () => ButtonOf(ActiveSlotType.TAG).m_cCoolTime.IsCooling || RetryTag());
        Bus.OnInitRageModeTimeUI(10, 10);
        Bus.StartBossUIName();
        player.Watch(0.4f);
        player.ShootNow("partner");
        player.WaitForPopup(PopupUIType.None);

        Bus.OnChangeAttackUIPanel(true);
        Bus.Cooldown((int)ActiveSlotType.SKILL_2ND, 5, true);
        Assert.False(ButtonOf(ActiveSlotType.SKILL_2ND).m_cCoolTime.IsCooling);
        player.Press(Key.L);
        player.Read(Texts.NotRightNow);

        bool RetryTag()
        {
            if (player.Hand.IsDone)
                player.Hand.Press(Key.Q); // it is refused until the skill is over
            return false;
        }
    }

    [Fact]
    public void Giving_up_not_rising_and_running_out_of_time_all_lead_on()
    {
        var player = Enter();
        player.Click("Button_Pause");
        player.Click("GiveUp");
        player.Click(Confirm);
        player.WaitForScene(SceneType.LobbyScene);

        SetOut(player);
        Fall(player);
        player.WaitForPopup(PopupUIType.MsgPrice);
        AskToRise(player); // with an empty purse
        player.WaitFor("the result", () => VezUIManager.Instance.FindActivePopupUI(PopupUIType.InGameFailedUI));
        player.Click(Confirm);
        player.Click(Confirm);
        player.Click("Retry");
        player.WaitForScene(SceneType.LobbyScene);

        StartStage(player);
        VezTimeManager.Instance.RealPlayTime = Tables.Scenario.FindContext(1)!.m_iTimeLimit - 1;
        player.Read(200020136);
        player.Press(Key.Escape);
        player.WaitForScene(SceneType.LobbyScene);
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void A_revival_that_is_refused_ends_the_stage()
    {
        var player = Enter("addcash 100");
        Fall(player);
        player.WaitForPopup(PopupUIType.MsgPrice);
        VezNetworkManger.Web!.ReqContentsClearFail(ContentType.SCENARIO, 1, 0, 0);
        AskToRise(player);
        player.WaitFor("the result", () => VezUIManager.Instance.FindActivePopupUI(PopupUIType.InGameFailedUI));
        player.WaitForServer();
        player.Click(Confirm);
        player.SignIn();
        Assert.InRange(VezDataManager.User.cash_point, 100, 100 + DefeatRules.FirstFailCash);
    }

    [Fact]
    public void Who_falls_in_a_cut_scene_and_says_no_sees_nothing_but_the_result()
    {
        var player = Enter("addcash 100");
        Fall(player);
        player.WaitForPopup(PopupUIType.MsgPrice);
        VezControllerManager.Instance.SetWarp(true);
        player.Watch(1);
        player.Press(Key.Escape);
        player.Click(Confirm);
        player.Click(Confirm);
        player.WaitForPopup(PopupUIType.InGameFailedUI);
        player.Click("Retry");
        player.WaitForScene(SceneType.LobbyScene);
        Assert.Equal(100 + DefeatRules.FirstFailCash, VezDataManager.User.cash_point);
    }

    [Fact]
    public void A_stage_that_is_won_while_its_fallen_hero_reads_that_he_cannot_pay_stays_won()
    {
        var player = Enter();
        Fall(player);
        AskToRise(player);
        player.WaitForPopup(PopupUIType.MsgSystem);
        VezStageManager.Instance.SetEndStage(true, 3);
        player.Click("Next");
        player.WaitForScene(SceneType.LobbyScene);
        Assert.Single(VezDataManager.Hero.scenario_state);
    }

    [Theory]
    [InlineData(SystemLanguage.English)]
    [InlineData(SystemLanguage.Korean)]
    public void A_talk_goes_on_by_clicks_and_a_full_screen_leaves_its_middle_free(SystemLanguage language)
    {
        var player = Begin("Odessa", CharacterConstant.RESIAK, language, "setstory 5", "setlevel 20", "learnskills", "wear 2");
        foreach (var button in (string[])["WorldMap", "Story", "Start"])
            player.Click(button);
        player.WaitForScene(SceneType.GameScene);
        foreach (var line in Tables.Script.FindAllContext(1_000_061))
        {
            player.Read(line.m_uScriptStringTIDRef);
            player.Shoot("talk");
            player.Touch();
        }
        player.WaitForPopup(PopupUIType.InGameStartUI);
        player.Watch(0.7f);
        player.ShootNow("card");
        player.WaitForPopup(PopupUIType.None);

        player.Click("Panel(Auto)");
        player.WaitFor("the boss", () => Person.Seen<BossHPUI>().Any() && !VezControllerManager.Instance.IsWarping(), seconds: 300);
        player.Watch(1.5f);
        Bus.OnLockRageSkillIcon(false);
        Bus.OnChangeBlitzStack(1, 1);
        Bus.OnStartPlayerBuff(Condition(42));
        Bus.OnStartBossBuff(Condition(23));
        Bus.OnChangePlayerHP(Fighter.Attr.MaxHP / 4, Fighter.Attr.MaxHP);
        foreach (var (width, height) in ((int, int)[])[(1280, 720), (960, 720), (1680, 720)])
        {
            player.ResizeWindow(width, height);
            Bus.ShowCombo(127);
            player.Watch(0.4f);
            player.ShootNow($"fight-{width}");
            Assert.All((string[])["Attack", "Skill_4", "Button_Tag", "Button_Pause"], button => Assert.True(Person.CanClick(button), button));
            Assert.Null(World.Current.Service<Pointers>().FindInUI(new(width * 0.5f, height * 0.55f)));
        }
    }
}
