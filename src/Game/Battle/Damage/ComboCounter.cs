using Engine.Core;
using Game.App;
using Rules.Fight;
using Rules.Tables;

namespace Game.Battle;

/// <summary>
/// Counts the hits that a hero lands without a pause. The screen hears of those of the hero whom the player leads.
/// </summary>
public sealed class ComboCounter(GameObject goOwner)
{
    const float m_fComboLimitTime = TermsOption.SecondsOfACombo;

    float m_fCurTime;

    public int ComboCount { get; private set; }
    public bool IsComboStart => ComboCount > 0;

    bool IsShown => Actors.IsMainPlayer(goOwner);

    public void Combo()
    {
        ComboCount = ComboCount + 1;
        m_fCurTime = 0;
        if (IsShown)
            Bus?.ShowCombo(ComboCount);
    }

    public void Update()
    {
        if (IsComboStart && (m_fCurTime += Time.Delta) >= m_fComboLimitTime)
            OnComboEnd();
    }

    public void OnComboEnd()
    {
        Reset();
        if (!IsShown)
            return;
        Bus?.OnComboEnd();
        VezTermsOptionManager.Instance.SetTermsValue(TermsType.COMBO_INTERVAL_COUNT, 0, goOwner);
    }

    /// <summary>Ends the combo without telling anybody.</summary>
    public void Reset()
    {
        ComboCount = 0;
        m_fCurTime = 0;
    }
}
