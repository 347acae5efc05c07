namespace Game.UI.Framework;

/// <summary>How a number moves.</summary>
public enum EHUDDAMAGE_ANI
{
    Damage_Normal = 0,
    Damage_Critical = 1,
    Damage_Tag = 2,
}
