using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>Hits fill a ring round the attack button. When it is full, the blitz is offered for some seconds.</summary>
public sealed class BlitzAttackUI : UIEventMessageHandler
{
    const float m_fBlitzActiveTime = 5;
    const uint LessonTold = 10021, LessonTried = 10022;

    [Content] Image m_cStackGaugeImage;
    /// <summary>What is seen of the button, and what shuts it.</summary>
    [Content] GameObject m_goBlitzAttack, m_goBlitzSkillLock;
    [Content] GameObject m_goBlitzIconShowEffect;
    int m_iBlitzStackMax, m_iCurBlitzStack;
    float m_fAccumBlitzActiveTime;

    public bool IsOffered => m_goBlitzAttack.ActiveSelf;

    public override void OnClearBlitzStack(int iBlitzStackMax, bool bClick)
    {
        m_iBlitzStackMax = iBlitzStackMax;
        Clear();
        if (!bClick)
            return;
        m_goBlitzIconShowEffect.Replay();
        VezSoundManager.Instance.PlayUISound("common_fx_SkillStart_ResiakorTooth");
    }

    public override void OnChangeBlitzStack(int iAddBlitzStack) =>
        OnChangeBlitzStack(m_iCurBlitzStack + iAddBlitzStack, m_iBlitzStackMax);

    public override void OnChangeBlitzStack(int iCurBlitzStack, int iBlitzStackMax)
    {
        if (IsOffered)
            return;
        m_iCurBlitzStack = Math.Min(iCurBlitzStack, iBlitzStackMax);
        m_iBlitzStackMax = iBlitzStackMax;
        m_cStackGaugeImage.FillAmount = Counting.Part(m_iCurBlitzStack, m_iBlitzStackMax);
        if (m_cStackGaugeImage.FillAmount < 1)
            return;
        m_fAccumBlitzActiveTime = 0;
        m_goBlitzAttack.SetActive(true);
        Tutorials.CheckStartTutorial(LessonTold, TutoTermsType.BLITZ_ATTACK, "0");
    }

    public override void OnSkillLockBlitzAttack(bool bLock) => m_goBlitzSkillLock.SetActive(bLock && IsOffered);

    protected override void OnFrame()
    {
        if (!IsOffered || Tutorials.IsTutorialOngoing(LessonTold) || Tutorials.IsTutorialOngoing(LessonTried))
            return;
        m_fAccumBlitzActiveTime += Time.Delta;
        if (m_fAccumBlitzActiveTime < m_fBlitzActiveTime)
            return;
        Clear();
        VezNetworkManger.TCP_PVP?.ReqTcpPvPResetBlitzPointRequest();
    }

    void Clear()
    {
        m_iCurBlitzStack = 0;
        m_cStackGaugeImage.FillAmount = 0;
        m_goBlitzAttack.SetActive(false);
        m_goBlitzSkillLock.SetActive(false);
    }
}
