using Engine.Core;
using Engine.UI;
using Game.App;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>Whether the costume of a slot is seen on the hero. It gives what it gives either way.</summary>
public sealed class CostumeViewCheck : Component, IPointerClick
{
    [Content] ItemEquipSlotType EquipType;
    [Content] GameObject m_goViewIcon;

    bool IsSeen => Now.GetCostumeIsView(EquipType);

    public void OnPointerClick(PointerEvent e)
    {
        VezSoundManager.Instance.PlayUISound("button");
        Now.SetCostumeView(EquipType, !IsSeen);
        m_goViewIcon.SetActive(IsSeen);
        if (MyHero.GetEquipCostume(EquipType) != null)
            Actors.RemoveOutfit(EquipType); // what is being tried on elsewhere stays on
    }

    protected override void OnEnable() => m_goViewIcon.SetActive(IsSeen);
}
