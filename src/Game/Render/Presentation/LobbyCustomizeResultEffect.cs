using System.Collections;
using Engine.Core;
using Game.UI.Framework;
using Game.UI.Inventory;
using Rules.Model;

namespace Game.Render;

/// <summary>A costume takes another look: it is shown as it was, until light has covered it.</summary>
public sealed class LobbyCustomizeResultEffect : StagedEffect
{
    const float Seconds = 2;

    public CostumeSlotItem? m_costumeSlot;
    public string m_pathTwinkling = "Fx/UI_FX_ResultTargetEffect", m_pathCustomize = "Fx/UI_FX_Costume_Change";

    GameObject? m_EffectTwinkling, m_effectCustomize;

    protected override PopupUIType Popup => PopupUIType.LobbyCostumeCustomizeResult;

    /// <param name="data">The costume as it was before.</param>
    /// <param name="func">Shows what has become of it.</param>
    public void ShowEffect(Costume data, Action? func)
    {
        Make(ref m_EffectTwinkling, m_pathTwinkling);
        Make(ref m_effectCustomize, m_pathCustomize);
        if (m_costumeSlot)
            m_costumeSlot.SetCostume(data);
        Play(StartEffect(func));
    }

    public void HideEffect()
    {
        SetActiveEffect(m_EffectTwinkling, false);
        SetActiveEffect(m_effectCustomize, false);
    }

    IEnumerator StartEffect(Action? done)
    {
        SetActiveEffect(m_EffectTwinkling, false);
        SetActiveEffect(m_effectCustomize, true);
        yield return Wait.Seconds(Seconds);
        SetActiveEffect(m_EffectTwinkling, true);
        SetActiveEffect(m_effectCustomize, false);
        done?.Invoke();
        if (m_costumeSlot)
            m_costumeSlot.OnDispose();
    }
}
