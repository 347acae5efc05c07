using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Graphics;

namespace Engine.Movies;

/// <summary>
/// Takes the camera on its object from shot to shot. Places count from the object above. With a
/// <see cref="PictureLook"/> beside it, shots can fade.
/// </summary>
public sealed class CameraRide : Component
{
    public List<Shot> Shots = [];

    /// <summary>What the shots fade from and to.</summary>
    public Color Dark = Color.Black;

    float time;

    protected override void OnEnable()
    {
        time = 0;
        Show();
    }

    protected override void OnFrame()
    {
        time += Time.UnscaledDelta;
        Show();
    }

    void Show()
    {
        var left = time;
        for (var i = 0; i < Shots.Count; i++)
        {
            var shot = Shots[i];
            if (left >= shot.Seconds && i < Shots.Count - 1)
            {
                left -= shot.Seconds;
                continue;
            }
            var part = Ease.Soft.At(Math.Min(left / shot.Seconds, 1));
            var place = Vector3.Lerp(shot.From, shot.To, part);
            Transform.LocalPosition = place;
            Transform.LocalRotation = Angles.Towards(Vector3.Lerp(shot.LookFrom, shot.LookTo, part) - place);
            var darkAtFirst = shot.FadeIn > 0 ? 1 - left / shot.FadeIn : 0;
            var darkAtLast = shot.FadeOut > 0 ? 1 - (shot.Seconds - left) / shot.FadeOut : 0;
            if (TryGet<PictureLook>(out var look))
                look.Cover = Dark with { A = Math.Clamp(Math.Max(darkAtFirst, darkAtLast), 0, 1) };
            return;
        }
    }
}
