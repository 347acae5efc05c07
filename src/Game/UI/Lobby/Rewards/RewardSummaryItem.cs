using Engine.Core;
using Engine.UI;
using Game.Render;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>How many things of one grade a run has brought.</summary>
public sealed class RewardSummaryItem : Component
{
    const int InFront = 5;

    [Content] Image m_imageGrade;
    [Content] Text m_textCount;
    [Content] Image[] m_imageHighlights = [];
    EffectInstance? m_effect;

    public void SetInfo(GradeType grade, int count, bool highlight)
    {
        CommonUtil.SetGrade(grade, m_imageGrade);
        m_textCount.Show(count > 0);
        m_textCount.Value = count.ToString("N0");
        SetHighlight(highlight);
    }

    /// <summary>Something special is among them. Its shine stays until the item is hidden.</summary>
    public void SetHighlight(bool value)
    {
        if (value)
            m_effect ??= VezEffectManager.Instance.PlayUIEffect("Fx/UI_FX_Zarn_Line", Transform, InFront);
        foreach (var image in m_imageHighlights)
            image.Show(value);
    }

    protected override void OnDisable()
    {
        if (m_effect != null && VezEffectManager.IsInstance())
            VezEffectManager.Instance.StopEffectInstance(m_effect);
        m_effect = null;
    }
}
