namespace Game.Model;

/// <summary>What the skill screens read of any kind of skill.</summary>
public interface ISkillEntity
{
}
