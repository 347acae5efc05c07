namespace Game.UI.Framework;

/// <summary>What floats over actors. Kinds can be hidden together.</summary>
[Flags]
public enum EHUDType
{
    None = 0,
    PcHp = 1,
    MonHp = 2,
    Damage = 4,
    /// <summary>The way through the stage.</summary>
    Direction = 8,
    /// <summary>Monsters beyond the edge of the screen.</summary>
    MobIndicator = 16,
    Talkbox = 32,
    PVPPcHP = 64,
    All = -1,
}
