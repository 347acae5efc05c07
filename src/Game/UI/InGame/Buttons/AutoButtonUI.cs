using Engine.Core;
using Game.Model;

namespace Game.UI.InGame;

/// <summary>Goes round the ways in which the hero plays alone: not at all, with skills, with plain attacks only.</summary>
public sealed class AutoButtonUI : Component
{
    public const int LevelOfSkillMode = 5;

    [Content] GameObject m_NormalAutoButton, m_SkillAutoButton, m_AutoLockButton;
    int m_iClickCount;
    string whyLocked = "";

    /// <param name="why">Is told when it is pressed; "" unlocks it.</param>
    public void OnSetLock(string why) => m_AutoLockButton.SetActive((whyLocked = why) != "");

    /// <summary>Shows a mode, and changes none.</summary>
    public void OnSetButtonUIChange(int iClickCount)
    {
        m_iClickCount = iClickCount;
        m_NormalAutoButton.SetActive(iClickCount == (int)eAutoMode.Mode_Auto);
        m_SkillAutoButton.SetActive(iClickCount == (int)eAutoMode.Mode_Skill);
    }

    public void OnClickButtonUIChange()
    {
        if (m_AutoLockButton.ActiveSelf)
        {
            Bus?.OnShowUnserviceabillitySkillMsg(whyLocked);
            return;
        }
        var hasSkillMode = MyHero.level >= LevelOfSkillMode;
        var next = (eAutoMode)m_iClickCount switch
        {
            eAutoMode.Mode_None => hasSkillMode ? eAutoMode.Mode_Skill : eAutoMode.Mode_Auto,
            eAutoMode.Mode_Skill when hasSkillMode => eAutoMode.Mode_Auto,
            _ => eAutoMode.Mode_None,
        };
        Bus?.OnClickAutoMode((int)next);
        OnSetButtonUIChange((int)next);
    }
}
