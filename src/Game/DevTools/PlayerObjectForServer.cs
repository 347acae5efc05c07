using System.Collections;
using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Game.Battle;
using OvrinCommon;

namespace Game.DevTools;

/// <summary>
/// Stands on a model, and writes down how long its clips are, for a server that plays without models.
/// </summary>
public sealed class PlayerObjectForServer : EventLifeObject
{
    /// <summary>
    /// At its own size, and with a hero's clips, which are named like the one that it plays by itself.
    /// </summary>
    public void SetInfo()
    {
        Transform.LocalScale = Vector3.One;
        m_szAniNamePre = GetAniNamePrefix(GameObject.GetBelow<ClipPlayer>());
        InitAniNamePlayer();
    }

    /// <summary>Writes down the lengths of all clips, one clip a frame.</summary>
    public IEnumerator SelectAnimation(int characterType, AllCharacterAnimationMap all)
    {
        var map = new AnimationMap();
        foreach (var clip in GameObject.GetBelow<ClipPlayer>()?.Clips ?? [])
        {
            map.Animmap[clip.Name] = new()
            {
                SzAnimName = clip.Name,
                FLength = clip.Length,
                NFrameMax = (int)(clip.Length * FramesPerSecond + 0.001f),
            };
            yield return Wait.Frame;
        }
        all.Charactermap[characterType] = map;
    }
}
