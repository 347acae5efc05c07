namespace Game.Render;

/// <summary>Where an effect begins, and what it follows afterwards. Those with FRot begin turned like the point they hang on, the others like the actor.</summary>
public enum eEffectFollow
{
    None,
    None_FRot,
    PosRot,
    Pos,
    Pos_FRot,
    Rot,
    /// <summary>On the ground on which the actor stands.</summary>
    NoneYZero,
    NoneYZero_FRot,
}
