using Engine.Animation;
using Engine.Core;

namespace Game.UI.Framework;

/// <summary>Plays a clip, and tells when it begins and ends. Of the same method, the last listener counts.</summary>
public sealed class UIAnimationModule : Component
{
    readonly List<Action> m_cStart = [], m_cFinish = [];
    ClipPlayer? m_cAnimaion;

    public void AddStart(Action callback) => Add(m_cStart, callback);

    public void AddFinish(Action callback) => Add(m_cFinish, callback);

    public void Play()
    {
        if (!m_cAnimaion || m_cAnimaion.DefaultClip is not { } clip)
            return;
        m_cAnimaion.Play(clip.Name);
        foreach (var callback in m_cStart.ToArray())
            callback();
        After(clip.Length, () =>
        {
            foreach (var callback in m_cFinish.ToArray())
                callback();
        });
    }

    protected override void OnCreate() => m_cAnimaion = Get<ClipPlayer>();

    static void Add(List<Action> list, Action callback)
    {
        list.Remove(callback);
        list.Add(callback);
    }
}
