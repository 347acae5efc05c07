using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;

namespace Game.UI.InGame;

/// <summary>Offers rage when its gauge is full, and shows how long it lasts.</summary>
public sealed class RageModeUI : UIEventMessageHandler
{
    [Content] GameObject m_goRageTime;
    [Content] Image m_cTimeFrontImage;
    /// <summary>What is seen of the button, and the burst in which it goes.</summary>
    [Content] GameObject m_goRageIcon, m_goRageIconShowEffect;
    float m_fRageTime, m_fAccumRageTime;

    public override void OnLockRageSkillIcon(bool bLock)
    {
        if (bLock || m_goRageIcon.ActiveSelf)
            return;
        m_goRageIcon.SetActive(true);
        VezSoundManager.Instance.PlayUISound("common_fx_SkillStart_02");
    }

    /// <param name="fAccumRageTime">What is left of it; all of it when it begins.</param>
    public override void OnInitRageModeTimeUI(float fRageTime, float fAccumRageTime)
    {
        m_fRageTime = fRageTime;
        m_fAccumRageTime = fAccumRageTime;
        m_cTimeFrontImage.FillAmount = Counting.Part(fAccumRageTime, fRageTime);
        if (fRageTime != fAccumRageTime)
            return;
        m_goRageTime.SetActive(true);
        m_goRageIcon.SetActive(false);
        m_goRageIconShowEffect.Replay();
        VezSoundManager.Instance.PlayUISound("common_fx_SkillStart_ResiakorTooth");
        VezSoundManager.Instance.PlayUISound("common_fx_SkillStart_Rage");
    }

    protected override void OnFrame()
    {
        if (!m_goRageTime.ActiveSelf)
            return;
        m_fAccumRageTime -= Time.Delta;
        m_cTimeFrontImage.FillAmount = Counting.Part(m_fAccumRageTime, m_fRageTime);
        m_goRageTime.SetActive(m_fAccumRageTime > 0);
    }
}
