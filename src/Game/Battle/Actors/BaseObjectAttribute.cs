namespace Game.Battle;

/// <summary>The HP of whatever can be hit.</summary>
public class BaseObjectAttribute
{
    public int HP;
    public int MaxHP;

    /// <summary>From 0 to 1.</summary>
    public float GetHPRate() => MaxHP > 0 ? HP / (float)MaxHP : 0;
}
