using Rules.Failures;
using Rules.Fight;
using Rules.Tables;

namespace Game.Battle;

/// <summary>Stats of a monster or a follower: those of the stage that is played, times what its own row says.</summary>
public class MonsterAttribute : BaseObjectAttribute
{
    public MonsterAttribute(uint uiUnitID) : base(uiUnitID)
    {
        Row = Tables.Monster.GetMonsterResInfo(uiUnitID)
            ?? throw new TemplateException.ContextNotExist(uiUnitID, eTemplateType.eMonsterResource);
        MobType = Row.m_eMonsterType;
        SetStats(InitAttackDamage(Row), InitDefence(Row), InitHP(Row));
    }

    protected MonsterResInfo Row { get; }

    /// <summary>
    /// Its health is never below 1: a monster that is born dead could never be killed, and would hold up its stage.
    /// </summary>
    protected void SetStats(float attack, float defence, int hp)
    {
        SetMaxHP(Math.Max(1, hp));
        Status.SetValue(StatusType.ATK, attack);
        Status.SetValue(StatusType.DEF, defence);
        Status.SetValue(StatusType.HP, MaxHP);
    }

    public static int InitAttackDamage(MonsterResInfo mobInfo) =>
        FindStatus() is { } level ? (int)(mobInfo.m_fAbilityAT * level.m_iAttack) : 1;

    public static int InitDefence(MonsterResInfo mobInfo) =>
        FindStatus() is { } level ? (int)(mobInfo.m_fAbilityDF * level.m_iDefence) : 1;

    public static int InitHP(MonsterResInfo mobInfo) =>
        FindStatus() is { } level ? (int)(mobInfo.m_fAbilityHP * level.m_iHealth) : 1;

    /// <summary>The row with the stats of the present stage's monsters; 0 where a server tells them.</summary>
    public static uint FindStatusID()
    {
        return Now.GamePlayType switch
        {
            ContentType.SCENARIO or ContentType.TUTORIAL =>
                Tables.Scenario.FindContext(Now.CurrentStageID)?.m_uMonsterStatusTIDRef,
            ContentType.ZARN =>
                Tables.Zarn.FindContext(Now.ZarnStageContext?.uID ?? 0)?.m_uMonsterStatusTIDRef,
            ContentType.RAID =>
                Tables.RaidTemplate.FindContext(Now.SelectedRaidID)?.m_uMonsterStatusTIDRef,
            ContentType.DAILY =>
                Tables.DailyInvasion.FindContext(Now.SelectedDailyID)?.m_uMonsterStatusTIDRef,
            ContentType.REVERSE_STORY =>
                Tables.ReverseStory.FindContext(Now.CurrentStageID)?.m_uMonsterStatusTIDRef,
            ContentType.INFINITE_TOWER => Now.InfiniteInfo?.m_uMonsterStatusTIDRef,
            _ => null,
        } ?? 0;
    }

    static MonsterStatusInfo? FindStatus() =>
        FindStatusID() is not 0 and var id ? Tables.MonsterStat.FindContext(id) : null;
}

/// <summary>The health of things that can be broken: they take as many blows in every stage.</summary>
public sealed class BrokenObjectAttribute : MonsterAttribute
{
    public BrokenObjectAttribute(uint uiUnitID) : base(uiUnitID) =>
        SetStats(Row.m_fAbilityAT, Row.m_fAbilityDF, (int)Row.m_fAbilityHP);
}
