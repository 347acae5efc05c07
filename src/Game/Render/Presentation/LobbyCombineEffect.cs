/*
 * Stages the combining of items as a timed sequence of effects. ShowEffect makes both the normal
 * and the great variants, then hands a routine to Play; the routine switches them on and off in
 * three stages and calls back once the result may be seen. Card, border and lighting stay on at
 * the end, so each showing starts by switching them off.
 */
using System.Collections;
using Engine.Core;
using Game.App;
using Game.UI.Framework;

namespace Game.Render;

/// <summary>Items become one: they mix, something flares up, and its card shines. What is rare shines in gold.</summary>
public sealed class LobbyCombineEffect : StagedEffect
{
    /// <summary>Where the card will be.</summary>
    public GameObject? m_effectPos;

    /// <summary>Seconds until it flares up, and from there to the card.</summary>
    public float[] m_waitNextEffect = [1.5f, 0.5f];

    public string m_effectMix_Path = "Fx/UI_FX_Smelting_Mix";
    public string m_effectNormal_Path = "Fx/UI_FX_Smelting_Blue", m_effectGreat_Path = "Fx/UI_FX_Smelting_Yellow";
    public string m_effectCardPath_Normal = "Fx/UI_FX_Combine_Result_Blue", m_effectCardPath_Great = "Fx/UI_FX_Combine_Result_Yellow";
    public string m_effectCardBorder_Normal = "Fx/UI_FX_Smelting_Result_Blue", m_effectCardBorder_Great = "Fx/UI_FX_Smelting_Result_Yellow";
    public string m_effectCard_Lighting = "Fx/UI_FX_Card_Lighting";

    /// <summary>
    /// Filled by ShowEffect through Make; the routine only toggles them.
    /// </summary>
    GameObject? m_combineEffectMix, m_combineEffectNormal, m_combineEffectGreat, m_combineEffectCardNormal, m_combineEffectCardGreat;
    GameObject? m_combineEffectBorderNormal, m_combineEffectBorderGreat, m_combineEffectLighting;

    protected override PopupUIType Popup => PopupUIType.LobbyCombineResultPopupUI;

    /// <param name="isAttribute">It belongs to a set, or is unique.</param>
    /// <param name="func">Shows what it is.</param>
    public void ShowEffect(bool isAttribute, Action? func)
    {
        // Only the two card effects are given this place; without m_effectPos they get null.
        var card = m_effectPos ? m_effectPos.Transform : null;
        Make(ref m_combineEffectMix, m_effectMix_Path);
        Make(ref m_combineEffectNormal, m_effectNormal_Path);
        Make(ref m_combineEffectGreat, m_effectGreat_Path);
        Make(ref m_combineEffectCardNormal, m_effectCardPath_Normal, card);
        Make(ref m_combineEffectCardGreat, m_effectCardPath_Great, card);
        Make(ref m_combineEffectBorderNormal, m_effectCardBorder_Normal);
        Make(ref m_combineEffectBorderGreat, m_effectCardBorder_Great);
        Make(ref m_combineEffectLighting, m_effectCard_Lighting);
        Play(StartEffect(isAttribute, func));
    }

    /// <summary>Off as soon as the player has seen enough.</summary>
    public void SetActiveEffectLighting(bool isActive) => SetActiveEffect(m_combineEffectLighting, isActive);

    /// <summary>
    /// Needs at least two entries in m_waitNextEffect. With the defaults, the flare and card come
    /// at 1.5 seconds, the border, lighting and callback at 2.
    /// </summary>
    IEnumerator StartEffect(bool isAttribute, Action? done)
    {
        SetActiveEffect(m_combineEffectMix, true);
        // Null switches both variants off, clearing what an earlier showing left on.
        Choose(m_combineEffectNormal, m_combineEffectGreat, null);
        Choose(m_combineEffectCardNormal, m_combineEffectCardGreat, null);
        Choose(m_combineEffectBorderNormal, m_combineEffectBorderGreat, null);
        SetActiveEffectLighting(false);
        VezSoundManager.Instance.PlayUISound("button_synthesize");
        yield return Wait.Seconds(m_waitNextEffect[0]);

        Choose(m_combineEffectNormal, m_combineEffectGreat, isAttribute);
        Choose(m_combineEffectCardNormal, m_combineEffectCardGreat, isAttribute);
        yield return Wait.Seconds(m_waitNextEffect[1]);

        Choose(m_combineEffectBorderNormal, m_combineEffectBorderGreat, isAttribute);
        SetActiveEffectLighting(true);
        // Runs in the same step as the lines around it, with no wait between, so the mix and flare
        // go off just after the result is shown. A null callback is skipped.
        done?.Invoke();
        SetActiveEffect(m_combineEffectMix, false);
        Choose(m_combineEffectNormal, m_combineEffectGreat, null);
    }

    /// <summary>Shows one of two effects, or none.</summary>
    static void Choose(GameObject? normal, GameObject? great, bool? isGreat)
    {
        // Comparing with null gives false, so null hides both; true hides normal and shows great.
        SetActiveEffect(normal, isGreat == false);
        SetActiveEffect(great, isGreat == true);
    }
}
