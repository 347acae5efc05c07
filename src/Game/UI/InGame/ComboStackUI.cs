using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Tables;
using Game.UI.Framework;

namespace Game.UI.InGame;

/// <summary>The marks that skills gather for the partner's entrance, and the name of what they then bring.</summary>
public sealed class ComboStackUI : UIEventMessageHandler
{
    const float NameSeconds = 1.5f;

    /// <summary>By the hundreds of a condition's id, from 100 on.</summary>
    static readonly Color[] colors = [new(170 / 255f, 1, 227 / 255f), new(1, 168 / 255f, 129 / 255f), new(1, 231 / 255f, 129 / 255f)];

    /// <summary>Seen once gathered; each makes its own entrance.</summary>
    [Content] GameObject[] m_arrConditionImage = [];
    [Content] Text m_cConditionText;
    Routine? hiding;

    public override void OnChangeComboStack(int iComboStack)
    {
        m_arrConditionImage.ElementAtOrDefault(iComboStack).Replay();
        VezSoundManager.Instance.PlayUISound("commom_ui_core");
    }

    public override void OnClearComboStack(uint uiUnitID, int iComboStack)
    {
        foreach (var mark in m_arrConditionImage)
            mark.SetActive(false);
    }

    public override void OnShowComboStackString(uint uiCondition)
    {
        if (!VezTemplateManager.Condition.Contains(uiCondition))
            return;
        m_cConditionText.Value = TemplateExtension.GetText(VezTemplateManager.Condition.FindContext(uiCondition)!.m_uStringNameTIDRef);
        if (uiCondition is >= 100 and < 400)
            m_cConditionText.Color = colors[uiCondition / 100 - 1];
        m_cConditionText.GameObject.Replay();
        hiding?.Stop();
        hiding = After(NameSeconds, () => m_cConditionText.Show(false));
    }
}
