/*
 * Fills a fixed sheet of text rows with a hero's stats. The section table is flattened into one
 * run of 33 lines (12, 8, 8 and 5), and line n goes to row n. OnEnter only resets the scrolling;
 * the numbers arrive when OnRefresh is called with a status.
 */
using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static Rules.Tables.StatusType;

namespace Game.UI.Social;

/// <summary>A row of the sheet.</summary>
[Record]
public sealed class DetailTextSet
{
    public Text m_Name = null!, m_Value = null!;
}

/// <summary>All numbers of a hero on one sheet; the cell StatSheet is one.</summary>
public sealed class CharacterInfoPrintModule : BaseUIModule
{
    /// <summary>The names of a section's rows are texts that follow each other.</summary>
    static readonly (uint FirstName, StatusType[] Stats)[] sections =
    [
        (Texts.Attack, [ATK, Critical, CriticalDmgPer, DefensePierce, AttackSpeed, AttackAddDmgPer, SkillAddDmgPer, NormalMonDmgAdd,
            EliteMonDmgAdd, ChampionMonDmgAdd, BossMonDmgAdd, AllDmgAdd]),
        (Texts.Health, [HP, DEF, ResistCritical, ResistCriticalDmgPer, NormalAttackMinusDmg, SkillAttackMinusDmg, TotalMinusDmg, ResistPenetratePer]),
        (255090029, [BadConditionTimeShorten, StunTimeShorten, FreezingTimeShorten, BlindTimeShorten, SilenceTimeShorten, SlowTimeShorten,
            ElectricShockTimeShorten, WeakenTimeShorten]),
        (255090038, [SkilLCooltimeMinus, GetGoldAdd, GetExpAdd, WhenHitAddHP, WhenKillAddHP]),
    ];

    [Content] ScrollView m_DetailViewRect;

    /// <summary>Of all sections, in their order.</summary>
    [Content] List<DetailTextSet> m_rows = [];

    /// <summary>
    /// Movement is stopped before the content goes back to its start, so that a scroll still
    /// running from the last visit can't carry it away again.
    /// </summary>
    public override void OnEnter()
    {
        base.OnEnter();
        m_DetailViewRect.StopMovement();
        m_DetailViewRect.Content.AnchoredPosition = default;
    }

    public void OnRefresh(StatusInfo status)
    {
        // A row's name is the section's first text plus the stat's place in it: SlowTimeShorten,
        // sixth in its section, gets 255090029 + 5 = 255090034. Inserting a stat therefore shifts
        // the names and rows after it.
        var lines = sections.SelectMany(section =>
            section.Stats.Select((stat, i) => (Name: section.FirstName + (uint)i, Stat: stat)));
        // Zip ends with the shorter side: surplus rows keep their old text, and surplus stats are
        // not shown.
        foreach (var (row, line) in m_rows.Zip(lines))
        {
            row.m_Name.Value = TemplateExtension.GetText(line.Name);
            row.m_Value.Value = status.GetText(line.Stat);
        }
    }
}
