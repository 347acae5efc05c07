namespace Game.UI.InGame;

/// <summary>Only counts a cool-down: for a button whose press is bound in its template.</summary>
public sealed class CoolTimeChangeSkill : BaseCoolTime;
