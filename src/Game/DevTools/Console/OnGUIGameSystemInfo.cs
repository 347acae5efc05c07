using Engine.Core;
using Engine.UI;
using Game.App;

namespace Game.DevTools;

/// <summary>Frames and memory, at the top of the screen. The command systeminfo switches it on and off.</summary>
public sealed class OnGUIGameSystemInfo : Component
{
    [Content] Text m_text;

    double since;
    int frames;

    public void OnToggle() => GameObject.SetActive(!GameObject.ActiveSelf);

    protected override void OnEnable()
    {
        since = Time.RealNow;
        frames = 0;
    }

    protected override void OnFrame()
    {
        frames++;
        if (Time.RealNow - since is >= 1 and var seconds)
        {
            m_text.Value = $"{frames / seconds:0} frames a second, {GC.GetTotalMemory(false) >> 20} MB, "
                + $"{GC.CollectionCount(0)} collections\n"
                + VezGameSystem.GameSystemInfo;
            OnEnable();
        }
    }
}
