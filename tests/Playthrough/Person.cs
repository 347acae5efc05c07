using System.Diagnostics;
using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Device;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Tables;
using Game.UI.Framework;

namespace Playthrough.Tests;

/// <summary>
/// Plays the real game in its window as somebody would who sees it: looks for things by their names or words, clicks them, and
/// waits for what has to come. Pictures of the steps are kept in the folder that SHOTS names.
/// </summary>
sealed class Person : IDisposable
{
    // Of game time. The game never takes a frame for longer, so time flies as fast as the machine draws.
    const float Frame = 0.1f;

    // Drawing takes most of the time, and nobody looks at all of it.
    const int FramesToLook = 8;

    const float LeastToSettle = 0.45f, MostToSettle = 2;

    static readonly string shots = Environment.GetEnvironmentVariable("SHOTS") ?? "";
    static readonly TimeSpan patience = TimeSpan.FromSeconds(40);

    readonly string name;
    readonly Client client;
    readonly Hand hand;
    int steps, frames;

    /// <param name="name">Begins the names of the pictures.</param>
    /// <param name="home">Where the game keeps what it remembers.</param>
    public Person(string name, LocalServer server, string home, SystemLanguage language)
    {
        Assert.SkipWhen(OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") is null or "", "there is no screen");
        this.name = name;
        UserFolder.Root = home;
        Preferences.Open(UserFolder.Options());
        LocalizeSetting.SetLanguage(language);
        client = new(CompiledContent.Find()!, server.Address, hidden: true);
        hand = new();
    }

    /// <summary>Lets time pass until something is so. If it never is, the test fails with its words and a picture.</summary>
    public void WaitFor(string what, Func<bool> isSo)
    {
        var start = Stopwatch.GetTimestamp();
        do
        {
            if (client.World.IsQuitting)
                Assert.Fail($"the game ended while {name} waited for {what}");
            if (Stopwatch.GetElapsedTime(start) > patience)
            {
                ShootNow("stuck");
                Assert.Fail($"{name} waited in vain for {what}; there is {string.Join(", ", Words())}");
            }
            if (frames++ % FramesToLook == 0)
                client.Window.Step(Frame);
            else
                client.Window.Skip(Frame);
        }
        while (!isSo() || !hand.IsDone);
    }

    public void WaitForScene(SceneType scene) => WaitFor($"the scene {scene}",
        () => VezSceneManager.Instance.IsCurrentSceneType(scene) && !VezSceneManager.Instance.IsLoading && VezUIManager.Instance.PreviousUI == null);

    /// <summary>Waits until something can be clicked, and does it.</summary>
    /// <param name="thing">The name of its object.</param>
    public void Click(string thing) => Click(thing, () => GameObject.Find(thing)?.Transform as RectTransform);

    /// <param name="words">The number of the words on it.</param>
    public void Click(uint words) => Click($"the words {words}", () => Find(words, t => IsWithinReach((RectTransform)t.Transform))?.Transform as RectTransform);

    /// <summary>For words that are there without the tables.</summary>
    public void ClickWords(string words) =>
        Click($"\"{words}\"", () => Texts().Find(t => t.Value == words && IsWithinReach((RectTransform)t.Transform))?.Transform as RectTransform);

    /// <summary>Touches the screen where nothing is.</summary>
    /// <param name="right">The share of the screen that lies to the left of it.</param>
    public void Touch(float right = 0.5f)
    {
        hand.Click(Screen.Size * new Vector2(right, 0.5f));
        WaitFor("the touch to be seen", () => true);
    }

    void Click(string what, Func<RectTransform?> find)
    {
        WaitFor($"{what} to click", () => find() is { } thing && IsWithinReach(thing));
        hand.Click(Middle(find()!));
        WaitFor("the click to be seen", () => true);
    }

    /// <summary>Waits for words on the screen.</summary>
    public void Read(uint words) => WaitFor($"the words {words}", () => Find(words, static _ => true) != null);

    /// <inheritdoc cref="Read(uint)"/>
    public void Read(string words) => WaitFor($"the words \"{words}\"", () => Texts().Exists(t => t.Value == words));

    /// <summary>Writes where the screen asks for something.</summary>
    public void Write(string text)
    {
        RectTransform? Field() => GameObject.FindFirst<InputField>()?.Transform as RectTransform;
        Click("a field to write in", Field);
        hand.Type(text);
        WaitFor("the letters", () => true);
    }

    public void Press(Key key)
    {
        hand.Press(key);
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
        hand.Down(start);
        for (var step = 1; step <= 4; step++)
        {
            hand.Move(start + new Vector2(pixels * step / 4, 0));
            WaitFor("the finger to come there", () => true);
        }
        hand.Up();
        WaitFor("the finger to be seen", () => true);
    }

    /// <summary>Keeps a finger on something while other things are done.</summary>
    /// <param name="thing">The name of its object.</param>
    public void Hold(string thing, Action meanwhile)
    {
        hand.Down(Middle((RectTransform)GameObject.Find(thing)!.Transform));
        WaitFor("the finger to be seen", () => true);
        meanwhile();
        hand.Up();
        WaitFor("the finger to be gone", () => true);
    }

    /// <summary>Whether something of that name could be clicked now.</summary>
    public static bool CanClick(string thing) => GameObject.Find(thing)?.Transform is RectTransform found && IsWithinReach(found)
        && Middle(found) == Vector2.Clamp(Middle(found), default, Screen.Size);

    public void ResizeWindow(int width, int height)
    {
        client.Window.Resize(width, height);
        WaitFor($"a window of {width} by {height}", () => Screen.Size == new Vector2(width, height));
    }

    /// <summary>Lets some seconds of the game pass.</summary>
    public void Watch(float seconds)
    {
        var end = Time.RealNow + seconds;
        WaitFor($"{seconds} seconds to pass", () => Time.RealNow >= end);
    }

    /// <summary>Bytes that most frames allocate while nothing is done, drawing included. A clock may still tick in a few of them.</summary>
    public long MeasureSteadyFrame()
    {
        var bytes = new long[11];
        for (var i = 0; i < bytes.Length; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            client.Window.Step(1 / 30f);
            bytes[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        Array.Sort(bytes);
        return bytes[bytes.Length * 3 / 4];
    }

    /// <summary>Takes a picture when all that fades or flies in has come to rest.</summary>
    public void Shoot(string step)
    {
        if (shots == "")
            return;
        var start = Time.RealNow;
        WaitFor("things to settle", () => Time.RealNow - start is var waited && waited >= LeastToSettle && (IsSettled() || waited >= MostToSettle));
        client.Window.Step(Frame); // canvases fade only while they are drawn
        ShootNow(step);
    }

    /// <summary>For what would be over by then.</summary>
    public void ShootNow(string step)
    {
        if (shots != "")
            client.Window.Step(Frame, Path.Combine(shots, $"{name}-{++steps:00}-{step}.png"));
    }

    /// <summary>What waits for long before it moves is meant to be seen meanwhile, as a toast is.</summary>
    static bool IsSettled() => !AutoFade.isFade && !World.Current.Roots.Where(r => r.ActiveSelf).SelectMany(r => r.GetAllBelow<Tween>())
        .Any(tween => tween is { Enabled: true, IsPlaying: true, Repeat: TweenRepeat.Once, Delay: < LeastToSettle });

    public void Dispose() => client.Dispose();

    static Text? Find(uint words, Predicate<Text> fits) =>
        VezTemplateManager.IsInstance() && VezTemplateManager.Instance.IsDoneLoad && TemplateExtension.GetText(words) is { Length: > 0 } text
            ? Texts().Find(t => t.Value == text && fits(t)) : null;

    static List<Text> Texts() => [.. World.Current.Roots.Where(r => r.ActiveSelf).SelectMany(r => r.GetAllBelow<Text>())];

    static IEnumerable<string> Words() => Texts().Select(t => t.Value).Where(t => t != "").Select(t => $"\"{t}\"");

    static Vector2 Middle(RectTransform thing)
    {
        var (min, max) = thing.WorldCorners;
        return thing.GameObject.GetAbove<Canvas>()!.Root.WorldToScreen((min + max) / 2);
    }

    /// <summary>Nothing lies over its middle.</summary>
    static bool IsWithinReach(RectTransform thing)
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
