using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.Render;

namespace Game.Stage;

/// <summary>A stage's own hour of the day, in place of its land's. The light shines where this object looks.</summary>
public sealed class StageHour : Component
{
    /// <summary>The lowest quality sees less far, as in the lands.</summary>
    const float LowSight = 0.7f;

    public Color Sun = Color.White, Ambient = Color.White, Fog = Color.White;
    public float Strength = 1;

    /// <summary>How far off the air begins to be seen, and where nothing else is.</summary>
    public float Near = 30, Far = 120;

    protected override void OnStart()
    {
        if (GameObject.FindFirst<GraphicOptionSetting>() is not { } world)
            return;
        Fill(world.LowGraphicOption, LowSight);
        Fill(world.HighGraphicOption, 1);
        if (world.GameObject.GetBelow<Light>() is { } sun)
            sun.Transform.Rotation = Transform.Rotation;
        if (VezRendererManager.GetEnvironment() != null)
            VezRendererManager.Instance.RefreshEnvironment();
    }

    void Fill(GraphicOptionInfo light, float sight)
    {
        light.directionalLightColor = Sun;
        light.directionalLightIntensity = Strength;
        light.ambientColor = Ambient;
        light.fogColor = Fog;
        light.fogStart = Near * sight;
        light.fogEnd = Far * sight;
    }
}
