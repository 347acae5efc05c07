using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Audio;
using Engine.Core;
using Engine.Graphics;
using Engine.Input;
using Raylib_cs;

namespace Engine.Device;

/// <summary>
/// Shows a world, one at a time. <see cref="Run"/> plays it in real time; <see cref="Step"/> shows single frames of any
/// length, for pictures and tests. Where no window can open, the program ends with one sentence that says why.
/// </summary>
public sealed unsafe class Window : IDisposable
{
    // What the library reports when it can't open: no OpenGL, none that is new enough, no screen.
    static readonly string[] fatal = ["65542", "65543", "65550"];
    static readonly string[] withoutCard = ["llvmpipe", "softpipe", "Software", "SwiftShader", "Basic Render"];
    static bool isOpening;

    const string FullScreen = "FullScreen", Width = "WindowWidth", Height = "WindowHeight";

    // Of the screen, leaving the desktop's own bars and some of what lies behind.
    const float FirstShare = 0.8f;

    // Milliseconds. While a frame waits for its turn, taps shorter than it must not get lost.
    const int MostSleep = 4;

    const int LeastSize = 320;

    // Seconds. When a frame takes longer, the machine has slept, and the player was as far away as one who looks at
    // another window.
    const int LeastAbsence = 10;

    readonly World world;
    readonly WindowInput input;
    PosixSignalRegistration[] signals = [];
    volatile bool isClosing;

    /// <param name="hidden">Draws as usual, but nobody sees it. It needs a screen all the same, be it a virtual
    /// one.</param>
    public Window(World world, string title, bool hidden = false)
    {
        if (IsOpen)
            throw new InvalidOperationException("there is a window already");
        this.world = world;
        Raylib.SetTraceLogCallback(&Hear);
        // The world goes on while the window is minimised: others wait for its answers.
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow |
            (hidden ? ConfigFlags.HiddenWindow : 0));
        Writing.Prepare();
        isOpening = true;
        Raylib.SetTraceLogLevel(TraceLogLevel.Info); // it tells who draws
        Raylib.InitWindow((int)Screen.FirstSize.X, (int)Screen.FirstSize.Y, title);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        isOpening = false;
        if (!hidden)
            TakeSize();
        Raylib.SetExitKey(KeyboardKey.Null);
        IsOpen = true;
        Context++;
        input = new(world.Service<InputState>());
    }

    public static bool IsOpen { get; private set; }

    /// <summary>There is no graphics card: the processors draw. Known once a window has opened.</summary>
    public static bool DrawsByProcessor { get; private set; }

    static bool isSkipping;

    /// <summary>Whether anybody could see what is drawn.</summary>
    internal static bool IsShown => IsOpen && !isSkipping && !Raylib.IsWindowMinimized();

    /// <summary>
    /// Counts the windows so far. What the graphics card holds belongs to one of them and goes with it.
    /// </summary>
    internal static int Context { get; private set; }

    /// <summary>Milliseconds that the last frame took to make, without the wait for its turn.</summary>
    public double Work { get; private set; }

    /// <summary>Plays until the world quits or somebody closes the window.</summary>
    public void Run()
    {
        world.WaitsForAssets = false;
        using var loudspeaker = new Loudspeaker(world.Service<SoundService>());
        input.FillPressed += static () => Screen.IsFull = !Screen.IsFull;
        input.Listen();
        Screen.IsFull = Preferences.GetBool(FullScreen);
        // Until the window is gone: a second Ctrl+C leaves the world the time for what it still has to do.
        signals = Array.ConvertAll(
            [PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP],
            signal => PosixSignalRegistration.Create(signal, Close));
        XServer.BeforeItIsLost(world.Dispose);
        var isAway = false;
        var last = ThisDevice.Uptime;
        while (!world.IsQuitting && !isClosing)
        {
            var now = ThisDevice.Uptime;
            var seconds = (float)(now - last);
            last = now;
            Screen.IsMinimized = Raylib.IsWindowMinimized();
            var wasAway = isAway;
            isAway = Screen.IsMinimized || !Raylib.IsWindowFocused() || seconds > LeastAbsence;
            if (isAway != wasAway)
                world.Pause(isAway);
            if (Screen.NeverSleeps && !isAway && Time.Scale > 0)
                XServer.KeepAwake();
            if (Screen.IsFull != Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode))
                FlipFullScreen();
            Step(seconds);
            var length = 1.0 / Time.TargetFrameRate;
            while (Time.TargetFrameRate > 0 && (last + length - ThisDevice.Uptime) * 1000 is > 0 and var left)
            {
                Thread.Sleep((int)Math.Min(MostSleep, left));
                Raylib.PollInputEvents();
                ReadInput();
            }
        }
        KeepSize();
        Raylib.SetWindowState(ConfigFlags.HiddenWindow); // what is left to do, nobody has to watch
    }

    /// <summary>The system ends the game, or the terminal that it runs in: it still leaves in good order.</summary>
    void Close(PosixSignalContext signal)
    {
        signal.Cancel = true;
        isClosing = true;
    }

    /// <summary>As if somebody had drawn its corner. The world learns of it with one of the next frames.</summary>
    public void Resize(int width, int height) => Raylib.SetWindowSize(width, height);

    /// <summary>Fills the screen, or gives it back. The choice is kept.</summary>
    static void FlipFullScreen()
    {
        KeepSize();
        if (Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode))
            XServer.SayWhetherFull(false);
        Raylib.ToggleBorderlessWindowed();
        Raylib.ClearWindowState(ConfigFlags.TopmostWindow); // or whatever else the player turns to would stay below
        Screen.IsFull = Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);
        if (Screen.IsFull)
            XServer.SayWhetherFull(true);
        Preferences.Set(FullScreen, Screen.IsFull);
        Preferences.Save();
    }

    /// <summary>The size that the player has left the window with, or else most of the screen.</summary>
    static void TakeSize()
    {
        var monitor = Raylib.GetCurrentMonitor();
        var room = new Vector2(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        var size = new Vector2(Preferences.GetInt(Width), Preferences.GetInt(Height));
        if (size.X < LeastSize || size.Y < LeastSize || size != Vector2.Min(size, room))
            size = Screen.FirstSize * FirstShare * Math.Min(room.X / Screen.FirstSize.X, room.Y / Screen.FirstSize.Y);
        var corner = Raylib.GetMonitorPosition(monitor) + (room - size) / 2;
        Raylib.SetWindowSize((int)size.X, (int)size.Y);
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
    }

    static void KeepSize()
    {
        if (Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode)
            || Raylib.IsWindowMaximized()
            || Raylib.IsWindowMinimized())
            return;
        Preferences.Set(Width, Raylib.GetScreenWidth());
        Preferences.Set(Height, Raylib.GetScreenHeight());
    }

    /// <summary>Takes note of what the player did. The library forgets it when it asks the next time.</summary>
    void ReadInput()
    {
        isClosing |= Raylib.WindowShouldClose();
        input.Read();
    }

    /// <summary>Runs and shows one frame. Given a file name, it also writes the picture there, as PNG.</summary>
    public void Step(float seconds, string? picture = null)
    {
        var start = Stopwatch.GetTimestamp();
        Measure();
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.Black);
        Leftovers.Free();
        world.Step(seconds);
        Rlgl.DrawRenderBatchActive();
        Work = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        if (picture != null)
            Save(picture);
        Raylib.EndDrawing();
        ReadInput();
    }

    /// <summary>Runs a frame without drawing it: most of a test's time nobody looks.</summary>
    public void Skip(float seconds)
    {
        Raylib.PollInputEvents(); // which drawing would do: it may have got another size
        Measure();
        isSkipping = true;
        world.Step(seconds);
        isSkipping = false;
        ReadInput();
    }

    static void Measure()
    {
        if (IsShown)
            Screen.Size = new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    static void Save(string file)
    {
        var image = Raylib.LoadImageFromScreen();
        int size;
        fixed (byte* ending = ".png\0"u8)
        {
            var png = Raylib.ExportImageToMemory(image, (sbyte*)ending, &size);
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
            using var stream = File.Create(file);
            stream.Write(new(png, size));
            Raylib.MemFree(png);
        }
        Raylib.UnloadImage(image);
    }

    /// <summary>Ends the world and closes.</summary>
    public void Dispose()
    {
        if (!IsOpen)
            return;
        world.Dispose();
        Content.Open([.. Content.Folders]); // what was read holds pictures that go with the window
        Raylib.CloseWindow();
        Array.ForEach(signals, s => s.Dispose());
        IsOpen = false;
        Screen.Size = Screen.FirstSize;
    }

    // What the library below has to say. It does not survive a failure to open, so here is the last chance to tell it.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Hear(int level, sbyte* format, sbyte* values)
    {
        if (level < (int)TraceLogLevel.Warning && !isOpening)
            return;
        var text = Logging.GetLogMessage((nint)format, (nint)values);
        if (text.Contains("> Renderer:"))
            DrawsByProcessor = withoutCard.Any(text.Contains);
        if (level < (int)TraceLogLevel.Warning)
            return;
        if (!isOpening || !fatal.Any(text.Contains))
        {
            Log.Warning(text);
            return;
        }
        var reason = text[(text.LastIndexOf(": ", StringComparison.Ordinal) + 2)..];
        Log.Tell(Console.Error, $"No window opens here ({reason}): it takes a desktop with OpenGL 3.3, or xvfb-run " +
            "in front of the command; on Debian, apt-get install libgl1 libx11-6 xvfb xauth brings both.");
        Environment.Exit(1);
    }
}
