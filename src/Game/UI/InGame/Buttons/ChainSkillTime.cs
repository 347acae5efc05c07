using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Fight;

namespace Game.UI.InGame;

/// <summary>
/// For a moment after a skill, its next link can follow: a frame runs down round its button, and the other two are shut
/// until a cool-down begins. If the partner knows the link, the partner's button offers it, too.
/// </summary>
public sealed class ChainSkillTime : EventMessageHandler
{
    /// <summary>Where the three skills are, and what shuts each.</summary>
    [Content] Transform[] m_arrDumTagOn = [];
    [Content] GameObject[] m_goSkillLocks = [];

    /// <summary>The frames; the second is for the last link of a chain. So with the bursts.</summary>
    [Content] Image m_goTagOn, m_goTagOnLast;
    [Content] GameObject m_goTagOnExp, m_goTagOnExpLast;
    [Content] GameObject m_goLinkTag;

    float m_fDurationTime, left;

    static int IndexOf(ActiveSlotType slot) =>
        slot is >= ActiveSlotType.SKILL_1ST and <= ActiveSlotType.SKILL_3RD ? (int)slot - 1 : -1;

    public override void OnStartChainSkillTime(float fTime, bool bIsTag, ActiveSlotType eSkillType, uint uiNextSkillID,
        bool bPlayerLearnNextSkill, bool bChangerPlayerLearnNextSkill)
    {
        OnEndChainSkillTime();
        if (eSkillType == ActiveSlotType.NONE)
            return;
        Bus?.OnNextSkillLock(eSkillType, uiNextSkillID, bPlayerLearnNextSkill);
        if (!bPlayerLearnNextSkill && !bChangerPlayerLearnNextSkill)
            return;
        LockOthers(eSkillType);
        m_fDurationTime = left = fTime;
        m_goLinkTag.SetActive(fTime > 0 && bChangerPlayerLearnNextSkill && eSkillType != ActiveSlotType.SKILL_3RD);
    }

    public override void OnStartChainSkillEffect(float fDuration, bool bLastSkill, ActiveSlotType eSkillType,
        bool bPlayerLearnNextSkill, bool bChangerPlayerLearnNextSkill)
    {
        if (fDuration == 0)
            return;
        HideGauges();
        var at = IndexOf(eSkillType);
        if (at < 0)
            return;
        m_goSkillLocks[at].SetActive(false);
        if (!bPlayerLearnNextSkill)
            return;
        m_fDurationTime = left = fDuration;
        var gauge = bLastSkill && eSkillType != ActiveSlotType.SKILL_3RD ? m_goTagOnLast : m_goTagOn;
        gauge.FillAmount = 1;
        Play(gauge.GameObject, at);
    }

    public override void OnClickChainSkillEffect(bool bIsTag, ActiveSlotType eSkillType, bool bLastSkill)
    {
        VezSoundManager.Instance.PlayUISound("common_fx_SkillStart_ResiakorTooth");
        var at = IndexOf(eSkillType);
        if (at < 0)
            return;
        HideGauges();
        LockOthers(eSkillType);
        Play(bLastSkill && eSkillType != ActiveSlotType.SKILL_3RD ? m_goTagOnExpLast : m_goTagOnExp, at);
    }

    public override void OnUnLockChaninSkill()
    {
        foreach (var cover in m_goSkillLocks)
            cover.SetActive(false);
    }

    public void OnLockAllChainSkill()
    {
        foreach (var cover in m_goSkillLocks)
            cover.SetActive(true);
    }

    /// <summary>The locks stay.</summary>
    public override void OnEndChainSkillTime()
    {
        left = 0;
        HideGauges();
        m_goLinkTag.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (left <= 0)
            return;
        left -= Time.Delta;
        m_goTagOn.FillAmount = m_goTagOnLast.FillAmount = Counting.Part(left, m_fDurationTime);
        if (left <= 0)
            OnEndChainSkillTime();
    }

    void LockOthers(ActiveSlotType slot)
    {
        var own = IndexOf(slot);
        if (own < 0)
            return;
        for (var i = 0; i < m_goSkillLocks.Length; i++)
            if (i != own)
                m_goSkillLocks[i].SetActive(true);
    }

    void HideGauges()
    {
        m_goTagOn.Show(false);
        m_goTagOnLast.Show(false);
    }

    void Play(GameObject effect, int at)
    {
        effect.Transform.SetParent(m_arrDumTagOn[at], keepWorld: false);
        ((RectTransform)effect.Transform).AnchoredPosition = default;
        effect.Replay();
    }
}
