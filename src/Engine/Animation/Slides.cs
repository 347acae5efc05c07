using Engine.Core;

namespace Engine.Animation;

/// <summary>Shows its children one after the other, over and over.</summary>
public sealed class Slides : Component
{
    /// <summary>How long each child is shown.</summary>
    public float Seconds = 3;

    float time;

    protected override void OnFrame()
    {
        time += Time.Delta;
        for (var i = 0; i < Transform.ChildCount; i++)
            Transform.GetChild(i).GameObject.SetActive(i == (int)(time / Seconds) % Transform.ChildCount);
    }
}
