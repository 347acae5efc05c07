using Engine.Assets.Templates;
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Net;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.Tests;

/// <summary>The game without a window, as far as its content goes, with tables of one plain row each.</summary>
sealed class GameFixture : IDisposable
{
    public readonly World World = new();
    readonly TableFolder tables = new();
    readonly string user = Directory.CreateTempSubdirectory("user-").FullName;
    readonly string compiled;

    /// <param name="content">Files that take the place of the game's own.</param>
    public GameFixture(params ReadOnlySpan<(string Name, string Text)> content) : this(false, content) { }

    /// <summary>With the game's own tables instead.</summary>
    public static GameFixture Whole() => new(true, []);

    GameFixture(bool hasOwnTables, ReadOnlySpan<(string Name, string Text)> content)
    {
        if (!hasOwnTables)
            tables.WriteAll();
        foreach (var (name, text) in content)
            File.WriteAllText(Path.Combine(tables.Root, name), text);
        compiled = CompiledContent.Find() ?? throw new DirectoryNotFoundException("\"./tool content\" has not compiled anything yet");
        TypeNames.Add(typeof(VezGameSystem).Assembly);
        Content.Open(tables.Root, compiled);
        QRVUtility.QRVSetting = QRVSetting.Load(); // a test without content may have left an empty one
        Dice.Seed(1);
        UserFolder.Root = user;
        Preferences.Open(UserFolder.Options());
    }

    /// <summary>Reads some of the game's own tables in place of the plain ones; the others stay empty.</summary>
    public void ReadOwnTables(params ReadOnlySpan<eTemplateType> types)
    {
        Directory.Delete(Path.Combine(tables.Root, "Template"), recursive: true);
        Content.Open(tables.Root, compiled);
        foreach (var type in types)
            Tables.GetTemplate(type)!.Load();
    }

    /// <summary>What a test writes here goes before the game's own content.</summary>
    public string Folder => tables.Root;

    /// <summary>Runs frames until something is so, for at most some seconds of the game.</summary>
    public bool PlayUntil(Func<bool> isSo, float seconds = 30)
    {
        for (var end = Time.RealNow + seconds; !isSo() && Time.RealNow < end;)
        {
            if (QRVUtility.IsAsking || ClientNet.IsLockView)
                Thread.Sleep(5); // a server answers in its own time
            World.Step(1 / 30f);
        }
        return isSo();
    }

    /// <summary>Opens the first scene, which brings everything else to life.</summary>
    public void Open(string scene = "Scene_CI")
    {
        World.Scenes.Load(scene);
        World.Step(0);
    }

    /// <summary>From the first scene to the title.</summary>
    public void PlayToTitle()
    {
        Open();
        if (!PlayUntil(() => VezSceneManager.CurrentScene is SplashScene { IsLoading: false } && !VezSceneManager.Instance.IsLoading))
            throw new TimeoutException($"the title never came; the last manager was {VezGameSystem.Instance.CurrentLoadingManager}");
    }

    /// <summary>From the title to the lobby, until that is seen.</summary>
    public void PlayToLobby()
    {
        var scenes = VezSceneManager.Instance;
        scenes.LoadScene(SceneType.LobbyScene, 0);
        if (!PlayUntil(() => scenes.IsCurrentSceneType(SceneType.LobbyScene) && !scenes.IsLoading && !AutoFade.isFade))
            throw new TimeoutException("the lobby never came");
    }

    /// <summary>What the open dialog says; "" if there is none.</summary>
    public static string Dialog => Texts.Select(text => text.Value).FirstOrDefault(words => words != "") ?? "";

    static IEnumerable<Text> Texts => VezUIManager.Instance.FindPopupUI(PopupUIType.MsgConfirm)?.GetTransform().GameObject
        is { ActiveInHierarchy: true } dialog ? dialog.GetAllBelow<Text>() : [];

    /// <summary>Presses the button of the open dialog that says so.</summary>
    public static void Press(string caption)
    {
        var at = Texts.Single(text => text.Value == caption).Transform;
        while (at.Get<IPointerClick>() == null)
            at = at.Parent!;
        at.Get<IPointerClick>()!.OnPointerClick(new());
    }

    public void Dispose()
    {
        World.Dispose();
        tables.Dispose();
        Directory.Delete(user, true);
    }
}
