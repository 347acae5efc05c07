using Engine.Core;
using Engine.Graphics;
using Game.App;

namespace Game.Render;

/// <summary>Lets all water ripple in step: one picture of waves after the other.</summary>
public sealed class WaterUpdate : Component
{
    const float PicturesASecond = 30;

    /// <summary><see cref="Ripples"/> without any.</summary>
    public List<Texture> WaterBump = [];

    /// <summary>1 for 30 pictures a second; 0 stops them.</summary>
    public float WaterSpeed = 1;

    List<Texture>? ripples;
    float time;

    protected override void OnEnable()
    {
        time = 0;
        Show();
    }

    protected override void OnFrame()
    {
        var before = (int)time;
        time += Time.Delta * Math.Max(WaterSpeed, 0) * PicturesASecond;
        if ((int)time != before)
            Show();
    }

    void Show()
    {
        var pictures = WaterBump.Count > 0 ? WaterBump : ripples ??= Ripples.Paint();
        time %= pictures.Count;
        var picture = pictures[(int)time];
        if (VezRendererManager.PropertyHashIDs is { } ids && picture)
            Material.Shared.Set(ids.WaterBumpTexHashID, picture);
    }

    protected override void OnDestroy() => ripples?.ForEach(DestroyNow);
}
