using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>The icon of a skill.</summary>
public sealed class SkillToolTipUI : ToolTipArea
{
    [Content] Image m_imgSkill;
    [Content] Text? m_txtSkill;
    [Content] GameObject? m_objLock;

    SkillInfo? m_cSkillInfo;

    protected override void Tell(PointerEvent e)
    {
        if (m_cSkillInfo is { } row)
            MessagePopupExtension.ToolTip(row.m_uNameStringTIDRef, row.m_uDescStringTIDRef, row.m_szSkillIcon, e);
    }

    /// <param name="uSkillID">Without such a row it is hidden.</param>
    public void SetInfo(uint uSkillID, bool isOpen)
    {
        m_cSkillInfo = Tables.Skill.Collection.GetValueOrDefault(uSkillID);
        GameObject.SetActive(m_cSkillInfo != null);
        m_objLock.Show(!isOpen);
        if (m_cSkillInfo == null)
            return;
        CommonUtil.SetIcon(m_cSkillInfo.m_szSkillIcon, m_imgSkill);
        m_txtSkill.SetText(m_cSkillInfo.m_uNameStringTIDRef);
    }
}
