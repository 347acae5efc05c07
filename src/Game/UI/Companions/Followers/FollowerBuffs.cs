using Engine.Core;
using Engine.UI;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>The two lines of what a follower gives: always, and now and then in battle.</summary>
public sealed class FollowerBuffs : Component
{
    [Content] Image m_cBaseBuffIcon, m_cAddBuffIcon;
    [Content] Text? m_cBaseBuffText, m_cAddBuffText;

    public bool IsMain(GameObject? icon) => icon == m_cBaseBuffIcon.GameObject;

    /// <param name="row">None hides both.</param>
    public void SetInfo(FollowerBuffInfo? row)
    {
        GameObject.SetActive(row != null);
        if (row == null)
            return;
        FollowerSetting.SetMainBuff(row, m_cBaseBuffIcon, m_cBaseBuffText);
        FollowerSetting.SetSubBuff(row, m_cAddBuffIcon, m_cAddBuffText);
    }
}
