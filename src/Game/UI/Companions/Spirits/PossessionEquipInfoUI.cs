using Engine.Core;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>A badge of a spirit over its circle, for any screen that wants to name one.</summary>
public sealed class PossessionEquipInfoUI : Component
{
    [Content] Portrait m_goPossession;
    [Content] EffectSpot m_goEffectParent;

    /// <summary>The one that is equipped.</summary>
    public void Refresh() => UpdatePossession(MyHero.GetEquipPossession());

    public void RefreshPossessionInfo(PossessionType type, uint id) => UpdatePossession(MyHero.GetPossession(type, id));

    void UpdatePossession(PossessionData? spirit)
    {
        m_goPossession.Show(spirit != null);
        if (spirit != null)
            m_goPossession.SetInfo(spirit);
        m_goEffectParent.Keep(spirit is { IsEquipped: true });
        GradeCircle.SetEffectGradeColor(m_goEffectParent.GameObject, (GradeType)(spirit?.Grade ?? 1));
    }
}
