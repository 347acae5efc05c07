using Game.App;
using Game.Render;
using Rules.Fight;
using Rules.Tables;

namespace Game.Battle;

// Rage grows with time and with every hit that lands, and blitz with ordinary blows. Where a server counts, it only tells.
partial class PlayerFsmLifeObject
{
    const string RageEffect = "FX_RageMode";
    const uint LessonOfRage = 11010;

    float m_fRagePointPerSecAccumTime;

    static bool IsCountedHere => !VezSceneManager.Instance.IsSyncScene();

    void UpdateRage()
    {
        if (Character is not { } values)
            return;
        if (values.UpdateRemainRageTime())
            ShowRage(false);
        if (!IsCountedHere || (m_fRagePointPerSecAccumTime += Time.Delta) <= 1)
            return;
        var seconds = (int)m_fRagePointPerSecAccumTime;
        m_fRagePointPerSecAccumTime -= seconds;
        if (IsRagePointMax())
            return;
        values.AddRagePoint(seconds * PcInfo.m_iGetRagePerSec);
        AnnounceRage(values);
    }

    void AnnounceRage(CharacterAttribute values)
    {
        Hud?.OnChangePlayerRageGauge(values.RagePoint, values.MaxRagePoint);
        if (IsRagePointMax())
            Hud?.OnLockRageSkillIcon(false);
    }

    void ShowRage(bool isOn)
    {
        VezEffectManager.Instance.StopEffectContext(GameObject, RageEffect);
        if (isOn)
            VezEffectManager.Instance.PlayEffectCommonRef(eCommonEffect.PS_Weight, GameObject, RageEffect);
    }

    internal void OnEnterRageState()
    {
        var values = Character!;
        Hud?.OnLockRageSkillIcon(true);
        if (IsCountedHere)
        {
            values.InitRagePoint();
            AnnounceRage(values);
        }
        Hud?.OnInitRageModeTimeUI(PcInfo.m_iRageModeTime, PcInfo.m_iRageModeTime);
        values.RageMode = true;
        values.RemainRageTime = PcInfo.m_iRageModeTime;
        ShowRage(true);
        ReSetCoolTime(ActiveSlotType.SKILL_1ST);
        ReSetCoolTime(ActiveSlotType.SKILL_2ND);
        EndLesson(LessonOfRage);
    }

    public override void OnCallBackSuccessAttack(bool bSkillAttack)
    {
        frameOfLastHit = Time.Frame;
        if (!IsCountedHere || Character is not { } values)
            return;
        if (!values.RageMode)
            values.AddRagePoint(bSkillAttack ? PcInfo.m_iGetRageSkill : PcInfo.m_iGetRageAttack);
        if (!bSkillAttack)
            Hud?.OnChangeBlitzStack(values.RageMode ? PcInfo.m_iGetBlitzRage : PcInfo.m_iGetBlitzNormal);
        // What still flies for one who has left the field counts, but the screen tells of the other.
        if (!GameObject.ActiveInHierarchy)
            return;
        if (!bSkillAttack)
            Hud?.OnSkillLockBlitzAttack(IsINSState());
        AnnounceRage(values);
    }

    public override void OnSyncSuccessAttack(int iBlitzPoint, int iBlitzPointMax)
    {
        Hud?.OnChangeBlitzStack(iBlitzPoint, iBlitzPointMax);
        Hud?.OnSkillLockBlitzAttack(IsINSState());
    }

    public override void OnSyncRagePoint(int iRagePoint, int iRagePointMax)
    {
        if (Character is not { } values || iRagePointMax == 0 || iRagePoint == values.RagePoint)
            return;
        values.SetRagePoint(iRagePoint, iRagePointMax);
        AnnounceRage(values);
    }

    public void SetForceRagePointMax()
    {
        if (Character is not { } values)
            return;
        values.SetRagePoint(values.MaxRagePoint, values.MaxRagePoint);
        AnnounceRage(values);
    }

    /// <summary>The rage ends in the next frame.</summary>
    public void SetForceRageModeDisable()
    {
        if (Character is not { RageMode: true } values)
            return;
        values.RemainRageTime = 0.01f;
        Hud?.OnInitRageModeTimeUI(PcInfo.m_iRageModeTime, values.RemainRageTime);
    }
}
