using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Audio;

/// <summary>
/// Lets the sound device have what the mixer makes, from a thread of its own, so that neither a slow frame nor a
/// garbage collection is heard. Without a device it does nothing.
/// </summary>
sealed unsafe class Loudspeaker : IDisposable
{
    // Two pieces are always on their way: 46 ms, as long as the game may be held up.
    const int Frames = 1024;

    readonly SoundService sounds;
    readonly Thread? thread;
    volatile bool isEnding;

    public Loudspeaker(SoundService sounds)
    {
        this.sounds = sounds;
        Hush();
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady())
            return;
        sounds.IsHeard = true;
        thread = new(Run) { IsBackground = true, Name = "Sound", Priority = ThreadPriority.AboveNormal };
        thread.Start();
    }

    /// <summary>
    /// Linux's sound library fills the terminal when there is no device, although that is nothing to worry about.
    /// </summary>
    static void Hush()
    {
        if (!OperatingSystem.IsLinux()
            || !NativeLibrary.TryLoad("libasound.so.2", out var library)
            || !NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var place))
            return;
        var setHandler = (delegate* unmanaged[Cdecl]<void*, int>)place;
        delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler = &Ignore;
        _ = setHandler(handler);

        [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
        static void Ignore(byte* file, int line, byte* function, int error, byte* text)
        {
        }
    }

    void Run()
    {
        Raylib.SetAudioStreamBufferSizeDefault(Frames);
        var stream = Raylib.LoadAudioStream(Mixer.Rate, 32, 2);
        Raylib.PlayAudioStream(stream);
        var piece = new float[Frames * 2];
        while (!isEnding)
        {
            if (!Raylib.IsAudioStreamProcessed(stream))
            {
                Thread.Sleep(3);
                continue;
            }
            sounds.Mixer.Mix(piece);
            fixed (float* data = piece)
                Raylib.UpdateAudioStream(stream, data, Frames);
        }
        Raylib.UnloadAudioStream(stream);
    }

    public void Dispose()
    {
        if (thread == null)
            return;
        isEnding = true;
        thread.Join();
        sounds.IsHeard = false;
        Raylib.CloseAudioDevice();
    }
}
