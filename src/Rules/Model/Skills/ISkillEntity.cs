using Rules.Tables;

namespace Rules.Model;

/// <summary>What the skill screens read of any kind of skill.</summary>
public interface ISkillEntity : INetData, ITemplateData, IDrawable
{
    int Level { get; }

    int LevelMax { get; }

    SkillType SkillType { get; }

    /// <summary>Where it sits among the hero's buttons.</summary>
    PCSkillSet SkillSetType { get; }

    /// <summary>The hero or the creature; NONE for skills that both share.</summary>
    CharacterType OwnerType { get; }

    SkillData.DbType DbType { get; }

    SkillData.TabType TabType { get; }

    int SlotIndex { get; }

    PassiveSubType PassiveSubType { get; }

    bool IsOpened { get; }

    /// <summary>A reply has changed it and its line has not shown that yet.</summary>
    bool IsUpdated { get; set; }
}
