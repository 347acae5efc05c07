using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>One of the three places in which a core is worn.</summary>
public sealed class EquipCoreModule : Component, IPointerClick
{
    [Content] CoreSlotType m_eEquipType;
    [Content] InvenScrollCore m_core;
    [Content] EffectSpot m_effect;

    long m_lIdx;

    /// <param name="IsOpenUI">What is in it has been there before.</param>
    public void Refresh(bool IsOpenUI)
    {
        var core = MyHero.GetEquipCore(m_eEquipType);
        if (!IsOpenUI && core != null && core.CoreIdx != m_lIdx)
            m_effect.Play();
        m_lIdx = core?.CoreIdx ?? 0;
        m_core.Show(core != null);
        m_core.SetInfo(core, null);
        m_core.SetUse(false);
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (m_lIdx != 0)
            Bus?.OnSelectItemPreview(new() { IDX = m_lIdx, Type = (CoreScrollItemType)m_eEquipType });
    }
}
