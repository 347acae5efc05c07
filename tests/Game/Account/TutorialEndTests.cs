using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Stage;
using Game.UI.Account;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.Tests;

/// <summary>What stands in the stages of the first battle.</summary>
public sealed class TutorialEndTests : IDisposable
{
    sealed class Listener : UIEventMessageHandler
    {
        public readonly List<string> Heard = [];

        public override void OnShowPopup(PopupUIType type, object? obj) => Heard.Add($"{type} {obj}");

        public override void OnNextStage() => Heard.Add("next");
    }

    readonly GameFixture game = new();
    readonly Listener listener;

    public TutorialEndTests()
    {
        game.PlayToTitle();
        VezDataManager.InitNetworkData();
        listener = new GameObject("Listener").Add<Listener>();
    }

    public void Dispose() => game.Dispose();

    static TalkEventLauncher Launcher(string name = "Launcher") => new GameObject(name).Add<TalkEventLauncher>();

    [Fact]
    public void A_launcher_ends_what_waits_opens_the_talk_and_pauses_until_another_lets_the_game_go_on()
    {
        TableRows.Fill(Tables.Tutorial,
            new() { m_uID = 15100, m_iGroupID = 1, m_eStartCheck = TutoTermsType.LOBBY_ENTER, m_szTutoStartParam = "0", m_eEndCheck = TutoTermsType.DELAY_TIME },
            new() { m_uID = 10070, m_iGroupID = 2, m_eStartCheck = TutoTermsType.EVENT_PAUSE, m_szTutoStartParam = "Door" });
        Assert.True(VezTutorialManager.Instance.CheckStartTutorial(15100, TutoTermsType.LOBBY_ENTER, "0"));
        var door = Launcher("Door");
        var later = Launcher();
        door.m_fDelayTime = 1;
        door.m_uiTalkGroupID = 35;
        door.m_bPause = true;
        later.m_fDelayTime = 2;
        later.m_eCallBackFunction = eFuntionCall.OnNextStage;

        game.World.Play(0.8f);
        Assert.Empty(listener.Heard);
        game.World.Play(5);
        Assert.Equal([$"TalkScriptPopupUI {35 + 1000 * VezDataManager.Hero.hero_id}"], listener.Heard);
        Assert.True(VezTutorialManager.Instance.IsTutorialOngoing(10070));

        Launcher();
        game.World.Play(1.5f);
        Assert.Equal("next", listener.Heard[^1]);
    }

    [Fact]
    public void A_label_is_given_its_text()
    {
        TableRows.Fill(Tables.String, new StringContext { m_uID = 77, m_szData = "Hello" });
        var label = new GameObject("Label").Add<Text>();
        label.GameObject.Add<StringModule>().m_uStringID = 77;

        game.World.Play(0.1f);

        Assert.Equal("Hello", label.Value);
    }

    [Fact]
    public void The_closing_scene_of_the_hero_plays_for_its_time()
    {
        Directory.CreateDirectory(Path.Combine(game.Folder, "EventScene"));
        File.WriteAllText(Path.Combine(game.Folder, "EventScene/Event_Resiak_Tutorial_CUT.xml"), """<EventScene><EventCameraControl m_length="2"/></EventScene>""");
        VezAssetBundleManager.Instantiate("UI/Tutorial/Panel(TutorialEnd)", listener.Transform);
        Launcher().m_eCallBackFunction = eFuntionCall.OnPlayTutorialEndMovie;

        game.World.Play(1);
        Assert.True(VezEventSceneManager.Instance.IsAnyScenePlaying());
        game.World.Play(1.5f);
        Assert.False(VezEventSceneManager.Instance.IsAnyScenePlaying());
    }
}
