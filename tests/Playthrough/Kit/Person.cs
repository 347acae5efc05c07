using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Device;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>
/// Plays the real game as somebody would who sees it: looks for things by their names or words, clicks them, and waits
/// for what has to come. What a <see cref="Critic"/> finds on the way fails the test. The game is drawn only for tests
/// that are about drawing, and in those frames of which a picture is kept when SHOTS names a folder.
/// </summary>
sealed partial class Person : IDisposable
{
    // Drawing takes most of the time, and nobody looks at all of it.
    const int FramesToLook = 24;

    const float LeastToSettle = 0.45f, MostToSettle = 2;

    const float MostMoved = 4; // pixels in a frame

    const double DoubleClick = 0.45; // a click that comes sooner belongs to the one before

    static readonly string shots = Environment.GetEnvironmentVariable("SHOTS") ?? "";

    public static bool TakesPictures => shots != "";

    // Of real time, for what other processes do. A busy machine needs much of it.
    static readonly TimeSpan patience = TimeSpan.FromSeconds(30);

    readonly string name, service;
    readonly bool draws;
    readonly Critic critic = new();
    Client client;
    string scene = "";
    int steps, frames, scenes;
    long lastFrame;
    double clickedAt;
    Vector2 clicked;

    /// <param name="name">Begins the names of the pictures.</param>
    /// <param name="home">Where the game keeps what it remembers.</param>
    /// <param name="draws">The test is about what is drawn.</param>
    public Person(string name, LocalServer server, string home, SystemLanguage language, bool draws = false)
        : this(name, server.Address, home, language, draws) { }

    /// <param name="service">As HOST:PORT.</param>
    public Person(string name, string service, string home, SystemLanguage language, bool draws = false)
    {
        this.name = name;
        this.service = service;
        this.draws = draws;
        Assert.SkipWhen(HasWindow && OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") is null or "",
            "there is no screen");
        UserFolder.Root = home;
        Preferences.Open(UserFolder.Options(), GameData.GuestKeys);
        LocalizeSetting.SetLanguage(language);
        if (shots != "") // as those see it who have a graphics card
            Preferences.Set(nameof(GameOptionType.Graphic), (int)GraphicOptionValue.Ultra);
        Preferences.Save();
        StartGame();
    }

    /// <summary>For what the other operations don't do: holding keys, the gamepad, the wheel.</summary>
    public Hand Hand { get; private set; }

    /// <summary>Game time passes no faster than real time, as it must where others play along.</summary>
    public bool KeepsRealTime { get; set; }

    bool HasWindow => draws || TakesPictures;

    /// <summary>
    /// Seconds. Screens take the longest frames that the game allows, battles those that a player has.
    /// </summary>
    static float Frame => VezSceneManager.IsInstance()
        && VezSceneManager.CurrentScene?.GetSceneType() > SceneType.LobbyScene
        ? 1 / 30f
        : 0.1f;

    [MemberNotNull(nameof(client), nameof(Hand))]
    void StartGame()
    {
        client = new(CompiledContent.Find()!, service, HasWindow ? WindowKind.Hidden : WindowKind.None);
        Hand = new();
        clickedAt = 0;
    }

    /// <summary>Errors with these words in them belong to the test, from now on.</summary>
    public void Expect(string words) => critic.Expect(words);

    /// <summary>
    /// Lets time pass until something is so. If it never is, the test fails, with a picture if SHOTS names a folder.
    /// </summary>
    /// <param name="seconds">How much game time it may take. That flies;
    /// afterwards the wait goes on for a while at a player's pace.</param>
    public void WaitFor(string what, Func<bool> isSo, float seconds = 30)
    {
        var end = Time.RealNow + seconds;
        var overdueSince = 0L;
        var start = Stopwatch.GetTimestamp();
        do
        {
            if (client.World.IsQuitting)
                Assert.Fail($"the game ended while {name} waited for {what}");
            if (overdueSince == 0
                && (Time.RealNow > end || Stopwatch.GetElapsedTime(start) > patience * 4 + TimeSpan.FromSeconds(seconds * 4)))
                overdueSince = Stopwatch.GetTimestamp();
            if (overdueSince != 0 && Stopwatch.GetElapsedTime(overdueSince) > patience)
            {
                ShootNow("stuck");
                critic.StandBack();
                Assert.Fail($"{name} waited in vain for {what}");
            }
            Step(atPace: KeepsRealTime || overdueSince != 0);
            critic.Judge($"{name} waited for {what}");
        }
        while (!isSo() || !Hand.IsDone);
        if (!IsAsking)
            critic.Look(Texts());
    }

    /// <summary>Until every request has its answer.</summary>
    public void WaitForServer() => WaitFor("the server's answers", () => !IsAsking);

    static bool IsAsking =>
        QRVUtility.IsAsking || (VezNetworkManger.IsInstance() && VezNetworkManger.Web is { IsExchanging: true });

    /// <summary>One frame.</summary>
    public void Step(bool atPace = false)
    {
        var seconds = Frame;
        if (atPace)
        {
            Thread.Sleep(Math.Max(0, 33 - (int)Stopwatch.GetElapsedTime(lastFrame).TotalMilliseconds));
            seconds = (float)Math.Min(0.1, Stopwatch.GetElapsedTime(lastFrame).TotalSeconds);
        }
        else if (IsAsking) // however long the server takes, the game finds it quick
        {
            Thread.Sleep(2);
            seconds = 0.001f;
        }
        lastFrame = Stopwatch.GetTimestamp();
        if (scene != client.World.Scenes.Current) // each battle has a luck of its own, the same in every run
        {
            scene = client.World.Scenes.Current;
            Dice.Seed(++scenes);
        }
        if (draws && seconds > 0.01f && frames++ % FramesToLook == 0)
            client.Window!.Step(seconds);
        else
            Skip(seconds);
        if (Time.RealNow - clickedAt < DoubleClick && IsLocked(clicked))
            clickedAt = Time.RealNow;
    }

    /// <summary>Who has asked for something hasn't seen the outcome yet.</summary>
    static bool IsLocked(Vector2 place) =>
        World.Current.Service<Pointers>().FindInUI(place)?.Get<Graphic>() is { CatchesOnlyNew: true };

    void Skip(float seconds)
    {
        if (client.Window is { } window)
            window.Skip(seconds);
        else
            client.World.Step(seconds);
    }

    /// <summary>
    /// The machine sleeps, and wakes up with the game as it was. The server's clock is the test's to set.
    /// </summary>
    public void Sleep(TimeSpan time)
    {
        Skip((float)time.TotalSeconds);
        WaitForServer();
    }

    /// <summary>One frame, of which a picture is taken if it has a name.</summary>
    public void Step(string? picture)
    {
        if (picture != null && shots != "")
            ShootNow(picture);
        else
            Step();
    }

    /// <summary>Ends the game, starts it again and goes to the lobby.</summary>
    /// <param name="meanwhile">What happens while the game doesn't run.</param>
    public void StartAgain(Action? meanwhile = null)
    {
        client.Dispose();
        meanwhile?.Invoke();
        StartGame();
        SignIn();
    }

    /// <summary>From the start of the game to the lobby, as one whom it knows.</summary>
    public void SignIn()
    {
        Read(Journey.TouchToStart);
        Touch();
        WaitForScene(SceneType.LobbyScene);
        WaitForServer();
    }

    /// <summary>
    /// Starts the game again, and fails if the server then tells anything else of the
    /// account than what playing has made of it. The test can go on in the lobby.
    /// </summary>
    public void CompareWithFreshSignIn()
    {
        WaitForServer();
        var played = ModelLines.Of(VezDataManager.User);
        StartAgain();
        ModelLines.AssertSame(played, ModelLines.Of(VezDataManager.User));
    }

    /// <summary>As typed into the developers' console: "addgold 5000".</summary>
    public void Cheat(params ReadOnlySpan<string> lines)
    {
        foreach (var line in lines)
        {
            var (command, value) = Journey.ReadCheat(line);
            VezNetworkManger.Web!.ReqCheatGame(command, value);
            WaitForServer();
        }
    }

    public void WaitForScene(SceneType scene) => WaitFor($"the scene {scene}", () =>
        VezSceneManager.Instance.IsCurrentSceneType(scene)
        && !VezSceneManager.Instance.IsLoading
        && VezUIManager.Instance.PreviousUI == null);

    /// <param name="type">None waits until all are closed.</param>
    public void WaitForPopup(PopupUIType type) =>
        WaitFor($"the popup {type}", () => VezUIManager.Instance.GetActivePopup() == type);

    /// <summary>Waits until something can be clicked, and does it.</summary>
    /// <param name="thing">The name of its object.</param>
    public void Click(string thing) => Click(thing, () => Reachable(thing));

    /// <summary>Clicks what a test has found by itself, a row of a list for example.</summary>
    public void Click<T>(string what, Func<T, bool> fits) where T : Component => Click(what, () => Seen<T>()
        .Where(fits)
        .Select(part => part.Transform)
        .OfType<RectTransform>()
        .FirstOrDefault(IsWithinReach));

    /// <param name="words">The number of the words on it.</param>
    public void Click(uint words) => Click($"the words {words}",
        () => Find(words, t => IsWithinReach((RectTransform)t.Transform))?.Transform as RectTransform);

    /// <summary>For words that are there without the tables.</summary>
    public void ClickWords(string words) =>
        Click($"\"{words}\"",
            () => Texts().Find(t => t.Value == words && IsWithinReach((RectTransform)t.Transform))?.Transform as RectTransform);

    /// <summary>Touches the screen where nothing is.</summary>
    /// <param name="right">The share of the screen that lies to the left of it.</param>
    public void Touch(float right = 0.5f)
    {
        Hand.Click(Screen.Size * new Vector2(right, 0.5f));
        WaitFor("the touch to be seen", () => true);
    }

    /// <summary>What flies in is clicked where it comes to rest.</summary>
    public void Click(string what, Func<RectTransform?> find)
    {
        var place = Place();
        WaitFor($"{what} to click", () =>
        {
            var before = place;
            place = Place();
            return before is { } last && place is { } now && Vector2.Distance(last, now) < MostMoved
                && Time.RealNow - clickedAt > DoubleClick;
        });
        clicked = place!.Value;
        ClickAgain(what);

        Vector2? Place() => find() is { } found && IsWithinReach(found) ? Middle(found) : null;
    }

    /// <summary>The second half of a double click: nobody looks where it lands.</summary>
    public void ClickAgain(string what = "the same place")
    {
        Hand.Click(clicked);
        WaitFor($"the click on {what} to be seen", () => true);
        clickedAt = Time.RealNow;
    }

    /// <summary>Waits for words on the screen.</summary>
    public void Read(uint words) => WaitFor($"the words {words}", () => Find(words, static _ => true) != null);

    /// <inheritdoc cref="Read(uint)"/>
    public void Read(string words) => WaitFor($"the words \"{words}\"", () => Texts().Exists(t => t.Value == words));

    /// <summary>Writes where the screen asks for something.</summary>
    public void Write(string text)
    {
        Click<InputField>("a field to write in", static _ => true);
        Hand.Type(text);
        WaitFor("the letters", () => true);
    }

    public void Press(Key key)
    {
        Hand.Press(key);
        WaitFor($"{key} to be seen", () => true);
    }

    /// <summary>Puts a finger on something and draws it to the side.</summary>
    /// <param name="thing">The name of its object.</param>
    /// <param name="pixels">To the right.</param>
    public void Drag(string thing, float pixels)
    {
        RectTransform? Find() => GameObject.Find(thing)?.Transform as RectTransform;
        WaitFor($"{thing} to touch", () => Find() is { } found && IsWithinReach(found));
        var start = Middle(Find()!);
        Hand.Down(start);
        for (var step = 1; step <= 4; step++)
        {
            Hand.Move(start + new Vector2(pixels * step / 4, 0));
            WaitFor("the finger to come there", () => true);
        }
        Hand.Up();
        WaitFor("the finger to be seen", () => true);
    }

    /// <summary>Keeps a finger on something while other things are done.</summary>
    /// <param name="thing">The name of its object.</param>
    public void Hold(string thing, Action meanwhile)
    {
        Hand.Down(Middle((RectTransform)GameObject.Find(thing)!.Transform));
        WaitFor("the finger to be seen", () => true);
        meanwhile();
        Hand.Up();
        WaitFor("the finger to be gone", () => true);
    }

    /// <summary>Whether something of that name could be clicked now.</summary>
    public static bool CanClick(string thing) =>
        Reachable(thing) is { } found && Middle(found) == Vector2.Clamp(Middle(found), default, Screen.Size);

    /// <summary>Whether these words are on the screen now, alone or among others.</summary>
    public static bool Sees(string words) => Texts().Exists(text => text.Value.Contains(words));

    public void ResizeWindow(int width, int height)
    {
        if (client.Window is { } window)
            window.Resize(width, height);
        else
            Screen.Size = new(width, height);
        WaitFor($"a window of {width} by {height}", () =>
        {
            client.Window?.Step(Frame); // only a drawn frame asks for its size
            return Screen.Size == new Vector2(width, height);
        }, seconds: 3);
        Step(); // what depends on the size has had its frame
    }

    /// <summary>Lets some seconds of the game pass.</summary>
    public void Watch(float seconds)
    {
        var end = Time.RealNow + seconds;
        WaitFor($"{seconds} seconds to pass", () => Time.RealNow >= end, seconds + 1);
    }

    /// <summary>
    /// Bytes that most frames allocate while nothing is done, drawing included if there is any. A clock may still tick
    /// in a few of them, and on a busy machine in many: the best of some rounds counts.
    /// </summary>
    public long MeasureSteadyFrame()
    {
        var bytes = new long[11];
        var best = long.MaxValue;
        for (var round = 0; round < 10 && best > 0; round++)
        {
            for (var i = 0; i < bytes.Length; i++)
            {
                var before = GC.GetAllocatedBytesForCurrentThread();
                if (client.Window is { } window)
                    window.Step(1 / 30f);
                else
                    client.World.Step(1 / 30f);
                bytes[i] = GC.GetAllocatedBytesForCurrentThread() - before;
            }
            Array.Sort(bytes);
            best = Math.Min(best, bytes[bytes.Length * 3 / 4]);
        }
        return best;
    }

    /// <summary>Takes a picture when all that fades or flies in has come to rest.</summary>
    public void Shoot(string step)
    {
        var start = Time.RealNow;
        WaitFor("things to settle", () =>
        {
            var waited = Time.RealNow - start;
            return waited >= LeastToSettle && (IsSettled() || waited >= MostToSettle);
        });
        ShootNow(step);
    }

    /// <summary>For what would be over by then.</summary>
    public void ShootNow(string step)
    {
        if (shots != "")
            client.Window!.Step(Frame, Path.Combine(shots, $"{name}-{++steps:00}-{step}.png"));
    }

    /// <summary>What waits for long before it moves is meant to be seen meanwhile, as a toast is.</summary>
    static bool IsSettled() => !AutoFade.isFade && !Seen<Tween>()
        .Any(tween => tween is { Enabled: true, IsPlaying: true, Repeat: TweenRepeat.Once, Delay: < LeastToSettle });

    /// <summary>Where he is and what he can read there, for whoever wonders why a test has failed.</summary>
    public string TellScreen() => $"{name} sees {(VezSceneManager.IsInstance() ? VezSceneManager.CurrentScene?.GetSceneType() : null)}, " +
        $"{(VezUIManager.IsInstance() ? VezUIManager.Instance.GetActivePopup() : PopupUIType.None)}: " +
        string.Join(", ", Texts().Select(text => text.Value).Where(words => words != "").Select(words => $"\"{words}\""));

    public void Dispose()
    {
        TestContext.Current.TestOutputHelper?.WriteLine(TellScreen()); // printed if the test has failed
        client.Dispose();
        Screen.Size = Screen.FirstSize;
        critic.Dispose();
    }

    /// <summary>Fells all monsters that are there. The fight is not over by that.</summary>
    public static void FellMonsters() =>
        Seen<MonsterLifeObject>().ToList().ForEach(static mob => mob.SetForceDeadState(false));

    /// <summary>All of a kind that is active.</summary>
    public static IEnumerable<T> Seen<T>() where T : Component =>
        World.Current.Roots.Where(r => r.ActiveSelf).SelectMany(r => r.GetAllBelow<T>());

    /// <summary>Screens that lie below the top one may have things of the same name.</summary>
    static RectTransform? Reachable(string thing) =>
        Seen<RectTransform>().FirstOrDefault(rect => rect.Name == thing && IsWithinReach(rect));

    static Text? Find(uint words, Predicate<Text> fits) =>
        TableLoader.IsInstance()
            && TableLoader.Instance.IsDoneLoad
            && TemplateExtension.GetText(words) is { Length: > 0 } text
            ? Texts().Find(t => t.Value == text && fits(t)) : null;

    static List<Text> Texts() => [.. Seen<Text>()];

    public static Vector2 Middle(RectTransform thing)
    {
        var (min, max) = thing.WorldCorners;
        return thing.GameObject.GetAbove<Canvas>()!.Root.WorldToScreen((min + max) / 2);
    }

    /// <summary>Nothing lies over its middle.</summary>
    public static bool IsWithinReach(RectTransform thing)
    {
        if (World.Current.Service<Pointers>().FindInUI(Middle(thing)) is not { } hit)
            return false;
        var control = thing.GameObject.GetAbove<Selectable>() is { } above ? above.Transform : thing;
        for (var at = hit.Transform; at != null; at = at.Parent)
            if (at == control)
                return control.Get<Selectable>() is not { } selectable || selectable.IsUsable;
        return false;
    }
}
