using Engine.Core;

namespace Game.Stage;

/// <summary>The top of a cut-scene. What stands below it is seen and plays from its first moment until its time is over.</summary>
public sealed class EventScene : Component
{
    /// <summary>Seconds of the game.</summary>
    public float Length = 3;

    float m_seekTime;

    public bool IsPlaying => GameObject.ActiveSelf;

    /// <param name="force">One that plays begins anew.</param>
    public void PlayScene(bool force)
    {
        if (IsPlaying && !force)
            return;
        StopScene();
        m_seekTime = 0;
        GameObject.SetActive(true);
    }

    public void StopScene() => GameObject.SetActive(false);

    protected override void OnFrame()
    {
        m_seekTime += Time.Delta;
        if (m_seekTime >= Length)
            StopScene();
    }
}
