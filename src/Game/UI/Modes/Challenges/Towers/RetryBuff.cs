using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>How often falls on a floor have raised one stat. It tells how much that is.</summary>
public sealed class RetryBuff : ToolTipArea
{
    const uint FirstName = 258040001, FirstEffect = 258040004, NotRaised = 258040007;

    static readonly string[] icons =
        ["UI/SkillIcon/Passive_Attack_02", "UI/SkillIcon/Passive_Defence_02", "UI/SkillIcon/Passive_Health_02"];

    [Content] InfiniteTowerRetryBuff m_eBuffType;
    [Content] Image m_imgIcon, m_imgNonBuffIcon;
    [Content] Text m_txtCount, m_txtName;
    [Content] GameObject m_goEffect;

    float bonus;

    public int Count { get; private set; }

    /// <param name="onlyLatestShines">Else each that was raised at all does.</param>
    public void SetInfo(InfiniteTowerInfo floor, int falls, bool onlyLatestShines)
    {
        Count = m_eBuffType.CountAfter(falls);
        bonus = floor.RetryBonus(m_eBuffType, falls);
        CommonUtil.SetIcon(icons[(int)m_eBuffType], m_imgIcon);
        m_txtName.SetText(FirstName + (uint)m_eBuffType);
        m_txtCount.Value = Count > 0 ? Count.ToString() : "";
        m_imgNonBuffIcon.Show(Count == 0);
        m_goEffect.SetActive(Count > (onlyLatestShines ? m_eBuffType.CountAfter(falls - 1) : 0));
    }

    protected override void Tell(PointerEvent e)
    {
        var name = TemplateExtension.GetText(FirstName + (uint)m_eBuffType);
        var effect = Count == 0
            ? TemplateExtension.GetText(NotRaised)
            : TemplateExtension.GetTextFormat(FirstEffect + (uint)m_eBuffType, (int)MathF.Round(bonus * 100));
        MessagePopupExtension.ToolTip(name, effect, icons[(int)m_eBuffType], e);
    }
}
