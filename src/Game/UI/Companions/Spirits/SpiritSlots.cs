using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Inventory;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>A spirit's name and grade, and the three pieces that it wears.</summary>
public sealed class SpiritSlots : Component
{
    [Content] Text m_cCharacterName, m_cCharacterGrade;
    [Content] List<EquipSlotItem> m_cEquipModule = [];

    /// <param name="spirit">None hides all of it.</param>
    /// <param name="clicked">Hears of a click on a piece, by its index.</param>
    public void SetInfo(PossessionData? spirit, Action<long> clicked)
    {
        GameObject.SetActive(spirit != null);
        if (spirit == null)
            return;
        SetNameGrade(spirit);
        RefreshEquipSlotItems(spirit, clicked);
    }

    void SetNameGrade(PossessionData spirit)
    {
        m_cCharacterName.SetText(spirit.PossessionInfo.m_uNameStringTIDRef);
        CommonUtil.SetGrade((GradeType)spirit.Grade, targetTxt: m_cCharacterGrade);
    }

    void RefreshEquipSlotItems(PossessionData spirit, Action<long> clicked)
    {
        foreach (var slot in m_cEquipModule)
        {
            var worn = spirit.GetEquipItem?.GetValueOrDefault(slot.m_ePossessionSlotType);
            slot.Show(spirit.IsSommon);
            slot.Refresh(worn == null ? null : MyHero.GetItem(worn.item_idx));
            slot.SetInfo(worn == null ? null : (_, _, _) => clicked(worn.item_idx), isRefresh: false);
        }
    }

    /// <summary>Has the places shine into which the spirit has just put something.</summary>
    public void ShowEquipEffects(List<long> changed)
    {
        foreach (var item in changed.Select(MyHero.GetItem))
            if (item is { possession_Idx: not 0 })
                m_cEquipModule.ForEach(slot => slot.ShowPossessionEquipEffect(item.context.m_ePossessionEquipSlot));
    }
}
