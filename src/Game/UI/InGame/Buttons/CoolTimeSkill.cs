using Engine.UI;
using Game.Battle;
using Game.UI.Framework;
using Rules.Fight;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>The ordinary button of an action: used once as it goes down, and not again until it has cooled.</summary>
public sealed class CoolTimeSkill : BaseCoolTime, IPointerDown
{
    const float TagSeconds = 10, SpiritTagSeconds = 3;

    /// <summary>It has asked for a change of heroes that has not come yet.</summary>
    bool isTagPressed;

    public override void Init(CoolTimeButton button)
    {
        base.Init(button);
        OnSkillLock(ActiveSlotType.TAG_MONSTER, true); // until there is a spirit
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (IsLocked || IsCooling)
        {
            var isSpent = IsLocked && Slot == ActiveSlotType.TAG_MONSTER && Actors.FindSpirit();
            Bus?.OnShowUnserviceabillitySkillMsg(IsLocked && OpensAtLevel > 0
                ? TemplateExtension.GetTextFormat(Texts.FromLevel, OpensAtLevel)
                : TemplateExtension.GetText(isSpent ? Texts.SpiritIsTired : Texts.NotRightNow));
            return;
        }
        if (!view.m_cButton.IsUsable)
            return;
        view.m_goFlash.Replay();
        ActiveSkill();
        isTagPressed = Slot is ActiveSlotType.TAG or ActiveSlotType.TAG_MONSTER
            && Actors.GetMainPlayerScript<PlayerFsmLifeObject>() is { CurFsm: ePlayerFsm.TagOut };
    }

    public override void OnShow(float fCoolTime)
    {
        if (fCoolTime > 0) // rage ends the waiting of all skills, also of one that isn't learned yet
            UnLock();
        base.OnShow(fCoolTime);
        Bus?.OnUnLockChaninSkill();
    }

    /// <summary>A ratio of exactly 1 says that it is ready.</summary>
    public override void OnChangeSkillData(ActiveSlotType eSkillSlot, float fCoolTimeRatio, float fCoolTime)
    {
        if (eSkillSlot != Slot)
            return;
        if (fCoolTimeRatio == 1)
            OnHide();
        else
            Cool(fCoolTime, fCoolTimeRatio);
    }

    public override void OnTransPlayer(uint uiPCID)
    {
        var usual = Slot == ActiveSlotType.TAG ? TagSeconds : SpiritTagSeconds;
        if (isTagPressed && !IsCooling && !IsLocked)
            Cool(m_fCoolTime > 0 ? m_fCoolTime : usual, 1);
        isTagPressed = false;
    }

    public override void OnNextSkillLock(ActiveSlotType eSlotType, uint uNextSkillId, bool bLearnNextSkill)
    {
        if (eSlotType == Slot && !bLearnNextSkill)
            SetLock(Tables.Skill.FindContext(uNextSkillId));
    }

    public override void OnUnLockTagMob(bool bUnLock) => OnSkillLock(ActiveSlotType.TAG_MONSTER, !bUnLock);

    /// <summary>The picture of the chain's next skill follows.</summary>
    public override void OnClickChainSkillEffect(bool bIsTag, ActiveSlotType eSkillType, bool bLastSkill)
    {
        if (eSkillType == Slot)
            view.m_goIcon.SetActive(false);
    }
}
