using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>Lets a camera see heroes, monsters and bosses only up to distances of their own; 0 for as far as it sees.</summary>
public sealed class PerLayerCulling : Component
{
    public float CamCulling_01, CamCulling_02, CamCulling_03;

    readonly float[] distances = new float[32];

    protected override void OnFrame()
    {
        distances[(int)RenderLayer.Layer_PlayerObject] = CamCulling_01;
        distances[(int)RenderLayer.Layer_MonsterObjects] = CamCulling_02;
        distances[(int)RenderLayer.Layer_BossMonsterObjects] = CamCulling_03;
        if (Get<Camera>() is { } camera)
            camera.LayerDistances = distances;
    }
}
