using System.Collections;
using System.Numerics;
using Engine.Core;
using Game.Render;
using Game.Stage;

namespace Game.Battle;

// Speed, as clips ask for it to be shown.
partial class VezPlayerManager
{
    const float StrongestRush = 0.3f;

    Routine? rushing;

    static HDROutput? Picture => VezCameraManager.IsInstance()
        && VezCameraManager.Instance.MainHDROutput is { Enabled: true } output
        ? output
        : null;

    /// <summary>A hero leaves images of itself behind.</summary>
    /// <param name="timeInfo">Seconds until it begins, that it lasts, from image to image, and that each stays.</param>
    public void MotionBlurEffect(long serialID, Vector4 timeInfo, string objectNameCompare)
    {
        if (m_mapUser[serialID]?.Get<CRTRendererSetting>() is { } looks)
            StartRoutine(MotionBlurCoroutine(looks, timeInfo, objectNameCompare));
    }

    static IEnumerator MotionBlurCoroutine(CRTRendererSetting looks, Vector4 timeInfo, string objectNameCompare)
    {
        if (timeInfo.X > 0)
            yield return Wait.Seconds(timeInfo.X);
        if (looks && looks.IsActive)
            looks.SetMotionBlur(timeInfo.Y, timeInfo.Z, timeInfo.W, objectNameCompare);
    }

    /// <summary>The picture rushes outwards, in the place of the rush before.</summary>
    /// <param name="timeInfo">Seconds until it begins, and of two pulses.</param>
    public void RaialBlurEffect(Vector4 timeInfo)
    {
        ResetRaialBlurEffect();
        if (Picture is { } output)
            rushing = StartRoutine(RaialBlurCoroutine(output, timeInfo));
    }

    public void ResetRaialBlurEffect()
    {
        rushing?.Stop();
        if (Picture is { } output)
        {
            output.IsRadialBlur = false;
            output.RaialBlurCenterX = 0.5f;
            output.RaialBlurCenterY = 0.5f;
            output.RaialBlurDensity = 0;
        }
    }

    static IEnumerator RaialBlurCoroutine(HDROutput output, Vector4 timeInfo)
    {
        if (timeInfo.X > 0)
            yield return Wait.Seconds(timeInfo.X);
        foreach (var pulse in new[] { timeInfo.Y, timeInfo.Z })
            for (var left = pulse; left > 0; left -= Time.Delta)
            {
                output.IsRadialBlur = true;
                output.RaialBlurDensity = StrongestRush * left / pulse;
                yield return Wait.EndOfFrame;
            }
        output.IsRadialBlur = false;
        output.RaialBlurDensity = 0;
    }
}
