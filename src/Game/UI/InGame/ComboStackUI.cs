using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;

namespace Game.UI.InGame;

/// <summary>The marks that skills gather for the partner's entrance, and the name of what they then bring.</summary>
public sealed class ComboStackUI : UIEventMessageHandler
{
    const float NameSeconds = 1.5f;

    static readonly Color COMBO_STACK_1_COLOR = new(170 / 255f, 1, 227 / 255f);
    static readonly Color COMBO_STACK_2_COLOR = new(1, 168 / 255f, 129 / 255f);
    static readonly Color COMBO_STACK_3_COLOR = new(1, 231 / 255f, 129 / 255f);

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
        if (!Tables.Condition.Contains(uiCondition))
            return;
        m_cConditionText.SetText(Tables.Condition.FindContext(uiCondition)!.m_uStringNameTIDRef);
        m_cConditionText.Color = (uiCondition / 100) switch
        {
            1 => COMBO_STACK_1_COLOR,
            2 => COMBO_STACK_2_COLOR,
            3 => COMBO_STACK_3_COLOR,
            _ => m_cConditionText.Color,
        };
        m_cConditionText.GameObject.Replay();
        hiding?.Stop();
        hiding = After(NameSeconds, () => m_cConditionText.Show(false));
    }
}
