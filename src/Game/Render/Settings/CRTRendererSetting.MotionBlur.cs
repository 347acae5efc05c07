using System.Collections;
using Engine.Core;
using Engine.Graphics;
using Game.Battle;

namespace Game.Render;

// Afterimages of a fast body.
public sealed partial class CRTRendererSetting
{
    Routine? blurring;

    /// <summary>Leaves afterimages for a while.</summary>
    /// <param name="blurInterval">Seconds from one to the next.</param>
    /// <param name="blurduration">How long each of them lasts.</param>
    /// <param name="objectNameCompare">Only of parts with this in their name; "" for all.</param>
    public void SetMotionBlur(float duration, float blurInterval, float blurduration, string objectNameCompare)
    {
        if (duration == 0)
            return;
        blurring?.Stop();
        blurring = StartRoutine(MotionBlurCoroutine(duration, blurInterval, blurduration, objectNameCompare));
    }

    IEnumerator MotionBlurCoroutine(float duration, float blurInterval, float blurduration, string objectNameCompare)
    {
        var sinceLast = blurInterval;
        var number = 0;
        for (var t = 0f; t < 1;)
        {
            yield return Wait.EndOfFrame;
            t += Time.Delta / duration;
            sinceLast += Time.Delta;
            if (sinceLast < blurInterval)
                continue;
            sinceLast = 0;
            foreach (var part in Renderers)
                if (part
                    && part.GameObject.ActiveSelf
                    && part.Name.Contains(objectNameCompare, StringComparison.OrdinalIgnoreCase))
                    LeaveImage(part, number++, blurduration);
        }
    }

    static void LeaveImage(Renderer part, int number, float seconds)
    {
        var image = new GameObject($"CRTMotionBlur_Frame{number}", VezPlayerManager.IsInstance() ? Actors.Transform : null);
        image.Transform.Position = part.Transform.Position;
        image.Transform.Rotation = part.Transform.Rotation;
        image.Transform.LocalScale = part.Transform.Scale;
        image.Add<CRTMotionBlur>().SetBlurInfo(part, seconds);
    }
}
