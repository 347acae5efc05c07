namespace Game.Battle;

/// <summary>A hero in battle.</summary>
public class PlayerLifeObject : BaseLifeObject;
