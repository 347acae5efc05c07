namespace Game.Model;

/// <summary>A skill that a full rage gauge sets free.</summary>
public sealed class RageSkill : BaseNetData, ISkillEntity
{
}
