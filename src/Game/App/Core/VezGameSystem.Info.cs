using Engine.Core;
using Engine.Device;
using Engine.Graphics;

namespace Game.App;

// How fast the game runs, and on what.
partial class VezGameSystem
{
    const int FramesBetweenLooks = 30;

    int m_fps, m_lastFPS, m_drawcalls;
    double m_time;

    /// <summary>Frames of the last second; "" before the start.</summary>
    public static string GameFPS => IsInstance() ? Instance.m_lastFPS.ToString() : "";

    /// <summary>Two lines for developers; "" before the start.</summary>
    public static string GameSystemInfo => IsInstance() ? Instance.GetGameSystemInfo() : "";

    string GetGameSystemInfo()
    {
        var graphics = VezDataManager.Option.GameGraphic;
        return $"fps={m_lastFPS}, graphics_device=OpenGL, graphics_option={graphics}, quality={graphics}, shader=330\n"
            + $"processor_count={Environment.ProcessorCount}, system_ram={ThisDevice.Memory}, "
            + $"graphics_ram={ThisDevice.GraphicsMemory}, resolution={Screen.Size.X}*{Screen.Size.Y}, drawcalls={GetDrawCalls()}\n";
    }

    /// <summary>The draw calls of a recent frame: in each frame they would change too fast to be read.</summary>
    int GetDrawCalls()
    {
        if (m_drawcalls == 0 || Time.Frame % FramesBetweenLooks == 0)
            m_drawcalls = World.Current.Service<Drawing>().DrawCalls;
        return m_drawcalls;
    }

    void CountFrames()
    {
        if (Time.RealNow - m_time < 1)
            return;
        m_time = Time.RealNow;
        m_lastFPS = Time.Frame - m_fps;
        m_fps = Time.Frame;
    }
}
