using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Tables;
using Game.UI.Framework;
using Game.UI.Inventory;

namespace Game.UI.Companions;

/// <summary>The two lines of what a follower gives: always, and now and then in battle.</summary>
public sealed class FollowerBuffs : Component
{
    [Content] Image m_cBaseBuffIcon, m_cAddBuffIcon;
    [Content] Text? m_cBaseBuffText, m_cAddBuffText;

    /// <param name="row">None hides both.</param>
    public void SetInfo(FollowerBuffInfo? row)
    {
        GameObject.SetActive(row != null);
        if (row == null)
            return;
        CommonUtil.SetIcon(row.m_szOptionIcon, m_cBaseBuffIcon);
        m_cBaseBuffText.SetText(FollowerSetting.GetMainBuffText(row));
        m_cAddBuffIcon.Transform.Parent!.GameObject.SetActive(row.m_uSkillTIDRef != 0);
        if (row.m_uSkillTIDRef == 0)
            return;
        CommonUtil.SetIcon(row.m_szTermsOptionIcon, m_cAddBuffIcon);
        m_cAddBuffText.SetText(FollowerSetting.GetSubBuffText(row));
    }
}
