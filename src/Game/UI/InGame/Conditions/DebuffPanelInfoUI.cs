using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>Says what a floor of a tower does to whoever fights there, and goes by itself.</summary>
public sealed class DebuffPanelInfoUI : Component
{
    [Content] Image m_imgIcon;
    [Content] Text m_txtDebuffTitle, m_txtDebuffInfo;

    public void SetIniniteDebuffInfo(InfiniteTowerInfo floor)
    {
        if (Tables.Condition.FindContext(floor.m_uConditionTIDRef) is not { } condition)
            return;
        var color = condition.m_eUse == UseType.DEBUFF ? "Bad" : "Good";
        m_txtDebuffTitle.Value = $"<color={color}>{TemplateExtension.GetText(condition.m_uStringNameTIDRef)}</color>";
        m_txtDebuffInfo.Value = TemplateExtension.GetTextFormat(condition.m_uStringDescTIDRef, floor.m_fDebuffUIValue);
        CommonUtil.SetIcon(floor.m_szDebuffUIIcon, m_imgIcon);
        GameObject.Replay();
        After(floor.m_iDebuffUITime, () => GameObject.SetActive(false));
    }
}
