using Engine.Core;
using Game.App;
using Game.UI.Framework;

namespace Game.Tests;

public sealed class SceneSwitchTests : IDisposable
{
    readonly GameFixture game = new();

    public SceneSwitchTests() => game.PlayToTitle();

    public void Dispose() => game.Dispose();

    static VezSceneManager Scenes => VezSceneManager.Instance;

    bool Arrives(SceneType type) =>
        game.PlayUntil(() => Scenes.IsCurrentSceneType(type) && !Scenes.IsLoading && !AutoFade.isFade);

    sealed class Listener : EventMessageHandler
    {
        public readonly List<string> Heard = [];

        public override void OnStartSceneLoading(SceneType type, uint uContextID) => Heard.Add($"start {type}");
        public override void OnSceneLoadComplate(SceneType type, uint uContextID) => Heard.Add($"complete {type}");
        public override void OnShowPreventPanel(bool isActive, bool isView, bool isLoadingIconView, bool isAlpha) =>
            Heard.Add(isActive ? "lock" : "free");
    }

    [Fact]
    public void A_scene_comes_by_way_of_the_loading_picture()
    {
        var listener = new GameObject("Listener").Add<Listener>();
        listener.GameObject.MakePersistent();

        Scenes.LoadScene(SceneType.LobbyScene, 0);
        Scenes.LoadScene(SceneType.IntroScene, 0); // one at a time
        Assert.True(Arrives(SceneType.LobbyScene));

        Assert.Equal(["start LobbyScene", "complete LoadingScene", "complete LobbyScene"],
            listener.Heard.Where(h => h.Contains(' ')));
        Assert.Equal(("lock", "free"), (listener.Heard[0], listener.Heard[^1]));
        Assert.Equal(SceneType.LoadingScene, Scenes.PriviousScene);
    }

    [Fact]
    public void A_dialog_that_opens_with_the_first_frame_of_a_scene_can_be_closed()
    {
        var reply = new GameObject("Reply").Add<QuickReply>();
        reply.GameObject.MakePersistent();
        Scenes.LoadScene(SceneType.LobbyScene, 0);
        Assert.True(Arrives(SceneType.LobbyScene));

        VezUIManager.Instance.HidePopupUI(PopupUIType.MsgConfirm);

        Assert.Equal((SceneType.LoadingScene, false), (reply.During, reply.Dialog!.Enabled));
    }

    sealed class QuickReply : Component
    {
        internal IPopupUI? Dialog;
        internal SceneType During;

        protected override void OnFrame()
        {
            if (Dialog != null || VezUIManager.Instance.GetMainUI<Game.UI.Lobby.LobbyMainUI>() == null)
                return;
            MessagePopupExtension.ConfirmDlg("Quick");
            Dialog = VezUIManager.Instance.GetLastActivePopup();
            During = VezSceneManager.CurrentScene!.GetSceneType();
        }
    }

    [Fact]
    public void Fades_that_overlap_each_do_what_was_set_for_them()
    {
        Assert.True(Arrives(SceneType.SplashScene));
        var fade = AutoFade.Instance;
        var done = new List<string>();
        fade.SetCallback(null, () => done.Add("behind"), () => done.Add("after"));
        fade.StartFade(0.2f, 0.2f);
        var bare = fade.StartFade(0.1f, 0.1f);

        Assert.True(game.PlayUntil(() => bare.IsDone));
        Assert.True(AutoFade.isFade);
        Assert.True(game.PlayUntil(() => !AutoFade.isFade));
        Assert.Equal(["behind", "after"], done);
    }

    /// <summary>Each switch is asked for at another moment: while a load, a fade or a pause lasts.</summary>
    [Fact]
    public void A_hundred_switches_leave_nothing_behind()
    {
        SceneType[] places = [SceneType.LobbyScene, SceneType.IntroScene, SceneType.SplashScene];
        var chance = new Random(1);
        Assert.True(Arrives(SceneType.SplashScene));
        Switch(40); // until all that is kept for the next visit is there
        var (objects, bytes) = Left();
        Switch(100);
        Assert.Equal(1, Time.Scale);
        var (objectsAfter, bytesAfter) = Left();
        Assert.Equal(objects, objectsAfter);
        // One screen kept for each switch would be far more; what is kept for the next visit still grows a little.
        Assert.True(bytesAfter < bytes + (2 << 20), $"{bytesAfter - bytes:N0} bytes more than before");

        void Switch(int times)
        {
            for (var i = 0; i < times; i++)
            {
                var goal = places[chance.Next(places.Length)];
                if (chance.Next(3) == 0)
                    VezTimeManager.Instance.PauseGame();
                Scenes.LoadScene(goal, 0);
                game.World.Play((float)chance.NextDouble() * 5);
                Scenes.LoadScene(places[chance.Next(places.Length)], 0);
                Assert.True(game.PlayUntil(() => !Scenes.IsLoading), $"switch {i} is stuck");
            }
            game.PlayUntil(() => !AutoFade.isFade);
            Scenes.LoadScene(SceneType.LobbyScene, 0);
            Assert.True(Arrives(SceneType.LobbyScene));
        }
    }

    (string[] Objects, long Bytes) Left()
    {
        game.World.Play(5);
        // The lobby's requests find no server here, and the dialog that says so comes in its own time.
        var dialogs = VezUIManager.Instance.GetMessagePanel()!.GameObject.GetAllBelow<Transform>(true);
        var others = game.World.Roots.SelectMany(r => r.GetAllBelow<Transform>(true)).Except(dialogs);
        return ([.. others.Select(t => t.Path)], GC.GetTotalMemory(true));
    }
}
