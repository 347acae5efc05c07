namespace Game.Render;

/// <summary>The layers by which cameras and lights tell things apart.</summary>
public enum RenderLayer
{
    Layer_OpaqueObjects = 8,
    Layer_TransparentObjects = 9,
    Layer_PlayerObject = 10,
    Layer_MonsterObjects = 11,
    Layer_BossMonsterObjects = 12,

    /// <summary>The light that reaches this one is the world's.</summary>
    Lit = 13,
}
