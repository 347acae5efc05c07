/*
 * Holds plain settings for a local stage run, with no range checks; the frame rate starts at 30,
 * the rest at zero or false.
 */
namespace Game.DevTools;

/// <summary>How a developer wants to try a stage without a server.</summary>
public sealed class LocalConfig
{
    public uint m_uiStageID;
    public int m_iStageAttackDamage, m_iStageDefence, m_iStageMaxHP;
    public bool m_bVisibleSkillCollision, m_bFastRun, m_bTutorialTest;
    public int m_iTargetFrameRate = 30;

    /// <summary>
    /// Overwrites this object in place, field by field; a field added to the class keeps its old
    /// value unless it is copied here too.
    /// </summary>
    public void Import(LocalConfig setting)
    {
        m_uiStageID = setting.m_uiStageID;
        m_iTargetFrameRate = setting.m_iTargetFrameRate;
        m_iStageAttackDamage = setting.m_iStageAttackDamage;
        m_iStageDefence = setting.m_iStageDefence;
        m_iStageMaxHP = setting.m_iStageMaxHP;
        m_bVisibleSkillCollision = setting.m_bVisibleSkillCollision;
        m_bFastRun = setting.m_bFastRun;
        m_bTutorialTest = setting.m_bTutorialTest;
    }
}
