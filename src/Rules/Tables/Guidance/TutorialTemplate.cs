namespace Rules.Tables;

/// <summary>A step of a lesson.</summary>
public sealed class TutorialInfo : BaseStandardContext
{
    [To(eTemplateType.eTutorial)] public uint m_uPreID;
    public int m_iGroupID;
    /// <summary>What the end of this step ends: 1 the lesson for this game, 2 the lesson on the server, 3 both.</summary>
    public int m_iGroupComplete;
    public TutoTermsType m_eStartCheck;
    public string m_szTutoStartParam = "";
    [OnScreen] public string m_szTutoUIPrefab = "";
    /// <summary>180 puts the arrow below what it points at.</summary>
    public uint m_uArrowAngle;
    [OnScreen] public string m_szStartShowUIPrefab = "";
    [OnScreen] public string m_szStartHideUIPrefab = "";
    public TutoTermsType m_eEndCheck;
    public string m_szTutoEndParam = "";
    [OnScreen] public string m_szEndShowUIPrefab = "";
    [OnScreen] public string m_szEndHideUIPrefab = "";
    [To(eTemplateType.eStorage)] public uint m_uTutorialMaterial;
    public int m_iTutorialMaterialValue;
    public int m_iRewardCash;
}

public sealed class TutorialTemplate : BaseStandardTemplate<TutorialInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eTutorial;
}
