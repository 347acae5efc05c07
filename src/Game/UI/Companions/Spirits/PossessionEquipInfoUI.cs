using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Tables;
using Game.UI.Framework;
using Game.UI.Inventory;

namespace Game.UI.Companions;

/// <summary>A badge of a spirit over its circle, for any screen that wants to name one.</summary>
public sealed class PossessionEquipInfoUI : Component
{
    [Content] Portrait m_goPossession;
    [Content] GameObject? m_goCircleEffect;

    /// <summary>The one that is equipped.</summary>
    public void Refresh() => Show(VezDataManager.Hero.GetEquipPossession());

    public void RefreshPossessionInfo(PossessionType type, uint id) => Show(VezDataManager.Hero.GetPossession(type, id));

    void Show(PossessionData? spirit)
    {
        m_goPossession.Show(spirit != null);
        if (spirit != null)
            m_goPossession.SetInfo(spirit);
        GradeCircle.Show(m_goCircleEffect, spirit is { IsEquipped: true } ? (GradeType)spirit.Grade : GradeType.NONE);
    }
}
