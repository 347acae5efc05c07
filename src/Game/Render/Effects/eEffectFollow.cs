namespace Game.Render;

/// <summary>
/// Where an effect begins, and what it follows afterwards. Those with FRot begin turned like the point they hang on,
/// the others like the actor.
/// </summary>
public enum eEffectFollow
{
    None,
    None_FRot,
    PosRot,
    Pos,
    Pos_FRot,
    Rot,
    /// <summary>The effect lies on the ground on which the actor stands.</summary>
    NoneYZero,
    NoneYZero_FRot,
}

public static class EffectFollowExtension
{
    /// <summary>It turns with its point.</summary>
    public static bool IsDummyRotFollow(this eEffectFollow mode) => mode is eEffectFollow.PosRot or eEffectFollow.Rot;

    /// <summary>It moves with its point.</summary>
    public static bool IsDummyPosFollow(this eEffectFollow mode) =>
        mode is eEffectFollow.PosRot or eEffectFollow.Pos or eEffectFollow.Pos_FRot;

    /// <summary>It begins turned like its point.</summary>
    public static bool IsDummyFRotFollow(this eEffectFollow mode) =>
        mode is eEffectFollow.None_FRot or eEffectFollow.Pos_FRot or eEffectFollow.NoneYZero_FRot;

    /// <summary>It begins on the ground below its point.</summary>
    public static bool IsDummyPosYZero(this eEffectFollow mode) =>
        mode is eEffectFollow.NoneYZero or eEffectFollow.NoneYZero_FRot;
}
