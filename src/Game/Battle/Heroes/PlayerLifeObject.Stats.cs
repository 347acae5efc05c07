using System.Collections;
using Engine.Core;
using Rules.Fight;
using Rules.Model;
using Rules.Tables;

namespace Game.Battle;

// How strong it is, and what it takes over from the one whose place it takes.
partial class PlayerLifeObject
{
    const int MaxStack = 5;

    /// <summary>Skills used since the last change of places: the more, the stronger the partner comes in.</summary>
    protected int m_iComboStack;

    /// <summary>Takes the stats of the player's own hero, which its partner and its spirit fight with, too.</summary>
    public void SetStatus(HeroData? heroData)
    {
        if (heroData == null)
            return;
        var stats = heroData.GetStatusInfo();
        var worn = stats;
        if (IsSpiritMob())
            (worn = new(stats)).SetValuePossession();
        Attr.SetAttribute(worn);
        SetSkillOptions(stats, new(heroData), heroData.GetEquipCoreList());
    }

    /// <summary>Takes the stats of the other side of a duel.</summary>
    public void SetStatus(OtherHeroInfo? otherHero)
    {
        if (otherHero == null)
            return;
        Attr.SetAttribute(otherHero.GetStatusInfo());
        SetSkillOptions(otherHero.GetStatusInfo(), otherHero.GetStatCalculator(), otherHero.GetEquipCoreList());
    }

    /// <summary>Takes the stats that a server tells.</summary>
    public void SetStatus(StatusInfo? statusinfo)
    {
        if (statusinfo != null)
            Attr.SetAttribute(statusinfo);
    }

    void SetSkillOptions(StatusInfo stats, CalculateHeroState calculator, List<Core> cores)
    {
        Skills.SetStatusCoolTimeDownPer(stats.SkilLCooltimeMinus);
        foreach (var (skill, kind, value) in SkillPower.OptionsOf(calculator, IsHero() ? null : cores))
            Skills.SetGrowthOption(skill, kind, value);
        SetItemTermsOption(calculator);
        Skills.ReSetSkillCoolTime();
    }

    void SetItemTermsOption(CalculateHeroState calculator)
    {
        m_cItemTermsOptionChecker?.Clear();
        foreach (var (terms, condition) in calculator.GetHelp())
            m_cItemTermsOptionChecker?.AddItemTermsOption(terms, condition);
    }

    // ---- Changing places: all of these are said to the one who comes

    /// <param name="cPrePlayer">None to be as wide as itself again.</param>
    public void ReSetCollisionRadius(BaseLifeObject? cPrePlayer)
    {
        if (m_cCharacterController)
            m_cCharacterController.Radius = cPrePlayer
                ? cPrePlayer.GetCollisionRange() / Transform.LocalScale.X
                : m_fCollisionRadiusOri;
    }

    public void ApplyAttribute(BaseObjectAttribute? cAttr)
    {
        if (cAttr is not CharacterAttribute values)
            return;
        Character?.ApplyAttribute(values);
        Character?.TakeOwnMeasure();
    }

    /// <summary>Hero and partner share the waiting for their first two skills.</summary>
    public void ApplyCoolTime(CharacterSkillSet? cPrePlayerSkillSet)
    {
        if (cPrePlayerSkillSet == null)
        {
            VezLogManager.Debug("cPrePlayerSkillSet is null");
            return;
        }
        foreach (var slot in SkillSlots[..2])
            if (cPrePlayerSkillSet.GetSkill(slot) is { } skill)
                Skills.SetCoolTime(slot, skill.CoolTime, skill.CurTime);
    }

    public void ApplyAttackPanel(bool bPrePlayerSpiritMob, float fPrePlayerAliveAccumTime, CharacterConstant ePrePlayerCharacterType)
    {
        if (Hud is not { } hud)
            return;
        hud.OnChangeAttackUIPanel(IsSpiritMob());
        if (IsSpiritMob())
            hud.OnInitMobAliveTimeUI(AliveTime, AliveAccumTime);
        else if (bPrePlayerSpiritMob && fPrePlayerAliveAccumTime == 0)
            hud.OnUnLockTagMob(false);
        hud.OnTagButtonIconChange(ePrePlayerCharacterType, (CharacterConstant)UnitID);
    }

    /// <summary>Tells the buttons how long its skills have to wait.</summary>
    public void ApplyUptime() => Skills.ApplyUptime();

    public void ApplyComboStack(int iComboStack) => m_iComboStack = iComboStack;

    public void ApplyRebirthCount(int iRebirthCount) => RebirthCount = iRebirthCount;

    /// <summary>When the change is done, the screen shows the new one.</summary>
    public IEnumerator TransEnd()
    {
        yield return Wait.EndOfFrame;
        Bus?.OnTransPlayer(UnitID);
        OnUIPlayerHP();
        OnUIResetBuff();
        VitalAction();
    }

    public void AddComboStackUI()
    {
        if (m_iComboStack >= MaxStack)
            return;
        m_iComboStack++;
        Hud?.OnChangeComboStack(m_iComboStack - 1);
    }

    public void ClearComboStackUI(uint uiUnitID)
    {
        Hud?.OnClearComboStack(uiUnitID, m_iComboStack);
        m_iComboStack = 0;
    }

    public void ClearBlitzAttackUI(bool bClick) => Hud?.OnClearBlitzStack(PcInfo.m_iBlitzPointMax, bClick);
}
