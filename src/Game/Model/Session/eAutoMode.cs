namespace Game.Model;

/// <summary>How much the hero does alone.</summary>
public enum eAutoMode
{
    Mode_None = 0,
    Mode_Skill = 1,
    Mode_Auto = 2,
}
