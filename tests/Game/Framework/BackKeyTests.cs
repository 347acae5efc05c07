using System.Reflection;
using Engine.Core;
using Game.App;
using Game.Stage;
using Game.UI.Framework;
using Rules.Tables;
using static Game.UI.Framework.PopupUIType;
using Scene = Game.App.SceneType;

namespace Game.Tests;

/// <summary>Where the back key leads. Scenes and popups are stand-ins that only take down what they are told.</summary>
public sealed class BackKeyTests : IDisposable
{
    const uint ReallyQuit = 203060004;
    const string Nothing = "", Closes = "closes", Asks = "asks", Pauses = "pauses", Told = "is told";

    static readonly (Scene[] Scenes, PopupUIType[] Tops, string Outcome)[] cases =
    [
        ([Scene.CI, Scene.LoadingScene, Scene.ArenaLoadingScene, Scene.WorldBossLoadingScene], [None, GameOptionUI], Nothing),

        ([Scene.SplashScene, Scene.IntroScene, Scene.LobbyScene], [None], Asks),
        ([Scene.SplashScene, Scene.IntroScene, Scene.LobbyScene], [GameOptionUI], Closes),
        ([Scene.SplashScene], [MovieTalkUI], Nothing),
        ([Scene.SplashScene], [UseAgreement], $"{Closes}, {Asks}"),
        ([Scene.IntroScene], [Intro], Asks),

        ([Scene.LobbyScene],
            [
                LobbyZarnOvrinBoxPopupUI, LobbyCostumePromotion, LobbyCostumeAwake, LobbyCostumeAwakeShift, LobbyCostumeCustomize, LobbyCostumeColor,
                LobbyEquipInfoPreview, AccountLoadData, LobbyRuneCompose, LobbyRunePromotion, ChattingPopupUI, WorldBossLobby,
                MovieTalkUI,
            ], Told),
        ([Scene.LobbyScene],
            [LobbyCostumeCustomizeResult, LobbyPromotionResultPopupUI, LobbyCombineResultPopupUI, GachaSkipPopupUI, TalkScriptPopupUI], Nothing),
        ([Scene.LobbyScene], [GachaResultPopupUI], "ends the draw"),

        (Stages, [None], Pauses),
        (Stages, [InGamePauseUI, GameOptionUI, ChattingPopupUI, MsgPrice], Closes),
        (Stages, [InGameStoryResultUI, InGameZarnResultUI], $"{Told}, to the next stage"),
        (Stages, [InGameRaidResultUI, InGameDailyInvasionResultUI, InGameInfiniteTowerResultPopupUI], $"{Told}, to the content"),
        (Stages, [InGameFailedUI], $"{Told}, to {LobbyModeType.MODE_LOBBY}"),
        (Stages, [AccountLoadData], Told),
        (Stages, [TalkScriptPopupUI], "talks on"),
        (Stages, [MovieTalkUI], Nothing),

        ([Scene.PVPScene, Scene.ArenaScene], [None, InGamePvPUI], Nothing),
        ([Scene.PVPScene, Scene.ArenaScene], [InGamePVPResultUI, InGameArenaResultUI], $"to the content, {Closes}"),
        ([Scene.PVPScene, Scene.ArenaScene], [InGamePauseUI, ChattingPopupUI, MsgPrice, PopupUIType.TimerPopupUI], Closes),
        ([Scene.PVPScene, Scene.ArenaScene], [AccountLoadData], Told),

        ([Scene.WorldBossScene], [None], Pauses),
        ([Scene.WorldBossScene], [InGamePauseUI], Closes),
        ([Scene.WorldBossScene], [WorldBossResult], $"{Told}, to the content"),
    ];

    static Scene[] Stages =>
    [
        Scene.GameScene, Scene.RaidScene, Scene.DailyInvasionScene, Scene.InfiniteTowerScene, Scene.ReverseStoryScene,
    ];

    sealed class Rules(List<string> heard) : BaseContentFunction
    {
        public override void OnClickEventToContents() => heard.Add("to the content");

        public override void OnClickEventToNextStageInfo() => heard.Add("to the next stage");
    }

    sealed class AnyScene : BaseScene
    {
        public readonly List<string> Heard = [];
        public Scene Type;

        protected override void OnCreate() => m_cContentFunction = new Rules(Heard);

        public override Scene GetSceneType() => Type;

        public override void OnShowPopup(PopupUIType type, object? obj) =>
            Heard.Add(type == InGamePauseUI ? Pauses : $"opens {type}");

        public override void OnTalkEscape() => Heard.Add("talks on");

        public override void OnCloseGachResult() => Heard.Add("ends the draw");

        public override void OnGameClear(bool bClear) => Heard.Add(bClear ? "wins" : "loses");

        public override void OnEndStage(LobbyModeType toLobbyMode) => Heard.Add($"to {toLobbyMode}");
    }

    sealed class AnyPopup : UIPopup
    {
        public List<string> Heard = [];
        public PopupUIType Type = GameOptionUI;

        public override PopupUIType GetPopupUIType() => Type;

        protected override void OnHidePopup() => Heard.Add(Closes);

        /// <summary>As a result does that has been shown to its end.</summary>
        public override void OnInputEscape()
        {
            Heard.Add(Told);
            VezControllerManager.Instance.IngameEscapeEvent(Type);
        }
    }

    readonly GameFixture game = new();
    readonly AnyScene scene;

    static VezUIManager UI => VezUIManager.Instance;

    public BackKeyTests()
    {
        new GameObject("Bus").Add<VezProxyManager>();
        EngineObject.Instantiate(Content.Load<GameObject>("Cells/MainCanvas")!);
        Assert.True(game.PlayUntil(() => VezUIManager.IsInstance() && UI.GetCanvas() != null));
        TableRows.Fill(Tables.String, new StringContext { m_uID = ReallyQuit, m_szData = "Leave?" });
        VezDataManager.Option.FirstLobby = true; // no offers follow
        scene = new GameObject("Scene").Add<AnyScene>();
        const BindingFlags own = BindingFlags.Instance | BindingFlags.NonPublic;
        typeof(VezSceneManager).GetField("m_cCurrentScene", own)!.SetValue(VezSceneManager.Instance, scene);
    }

    public void Dispose() => game.Dispose();

    /// <param name="open">One over the other.</param>
    string Press(Scene type, params PopupUIType[] open)
    {
        scene.Type = type;
        foreach (var one in open.Where(one => one != None))
        {
            var popup = new GameObject($"{one}", UI.GetDynamicPanel()).Add<AnyPopup>();
            popup.Type = one;
            popup.Heard = scene.Heard;
            UI.AddPopupUI(popup);
            UI.AddActivePopup(popup);
        }
        scene.Heard.Clear();

        VezControllerManager.Instance.TouchBackButton();
        game.World.Step(0); // a dialog comes with the frame

        var outcome = string.Join(", ", GameFixture.Dialog == "Leave?" ? [.. scene.Heard, Asks] : scene.Heard);
        UI.HideAllPopupUI();
        Array.ForEach(open, one => UI.RemovePopupUI(one));
        return outcome;
    }

    [Fact]
    public void What_it_does_depends_on_the_scene_and_on_the_popup_on_top() => Assert.Empty(
        from row in cases
        from type in row.Scenes
        from top in row.Tops
        let outcome = Press(type, top)
        where outcome != row.Outcome
        select $"{top} in {type}: \"{outcome}\", not \"{row.Outcome}\"");

    [Theory]
    [InlineData(GameOptionUI)]
    [InlineData(ServiceCenter)]
    public void Whatever_the_menu_of_a_duel_has_opened_closes(PopupUIType top) =>
        Assert.Equal(Closes, Press(Scene.ArenaScene, InGamePauseUI, top));

    sealed class Screen : UIPopup, IHoldsBackKey
    {
        public bool HasMenu = true;

        public override PopupUIType GetPopupUIType() => LobbyHeroInventory;

        public bool HoldsBackKey() => HasMenu && !(HasMenu = false);
    }

    sealed class Panel : ModulePopup
    {
        public override PopupUIType GetPopupUIType() => LobbyHeroInvenPreview;
    }

    [Fact]
    public void What_has_folded_out_of_a_screen_closes_before_its_panels_but_after_other_screens()
    {
        scene.Type = Scene.LobbyScene;
        var screen = Open<Screen>();
        Open<Panel>();
        Open<AnyPopup>();
        List<(bool, PopupUIType)> seen = [];
        for (var i = 0; i < 4; i++)
        {
            VezControllerManager.Instance.TouchBackButton();
            seen.Add((screen.HasMenu, UI.GetActivePopup()));
        }
        Assert.Equal(
            [(true, LobbyHeroInvenPreview), (false, LobbyHeroInvenPreview), (false, LobbyHeroInventory), (false, None)], seen);

        static T Open<T>() where T : Component, IPopupUI, new()
        {
            var popup = new GameObject(typeof(T).Name, UI.GetDynamicPanel()).Add<T>();
            UI.AddPopupUI(popup);
            UI.AddActivePopup(popup);
            return popup;
        }
    }

    [Fact]
    public void Nobody_pauses_while_the_hands_are_off_but_a_pause_that_is_open_ends()
    {
        VezControllerManager.Instance.SetWarp(true);

        Assert.Equal(Nothing, Press(Scene.GameScene, None));
        Assert.Equal(Closes, Press(Scene.GameScene, InGamePauseUI));
        Assert.Equal(Closes, Press(Scene.GameScene, InGamePauseUI, GameOptionUI));
    }
}
