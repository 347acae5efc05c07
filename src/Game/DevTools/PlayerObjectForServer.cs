using System.Collections;
using Engine.Animation;
using Engine.Core;
using OvrinCommon;

namespace Game.DevTools;

/// <summary>Stands on a model, and writes down how long its clips are, for a server that plays without models.</summary>
public sealed class PlayerObjectForServer : Component
{
    const float FramesPerSecond = 30;

    /// <summary>One clip a frame.</summary>
    public IEnumerator SelectAnimation(int characterType, AllCharacterAnimationMap all)
    {
        var map = new AnimationMap();
        foreach (var clip in GameObject.GetBelow<ClipPlayer>()?.Clips ?? [])
        {
            map.Animmap[clip.Name] = new() { SzAnimName = clip.Name, FLength = clip.Length, NFrameMax = (int)(clip.Length * FramesPerSecond + 0.001f) };
            yield return Wait.Frame;
        }
        all.Charactermap[characterType] = map;
    }
}
