using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Battle;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>Whether the costume of a slot is seen on the hero. It gives what it gives either way.</summary>
public sealed class CostumeViewCheck : Component, IPointerClick
{
    [Content] ItemEquipSlotType EquipType;
    [Content] GameObject m_goViewIcon;

    bool IsSeen => VezDataManager.GameData.GetCostumeIsView(EquipType);

    public void OnPointerClick(PointerEvent e)
    {
        VezSoundManager.Instance.PlayUISound("button");
        VezDataManager.GameData.SetCostumeView(EquipType, !IsSeen);
        m_goViewIcon.SetActive(IsSeen);
        VezPlayerManager.Instance.DressHero();
    }

    protected override void OnEnable() => m_goViewIcon.SetActive(IsSeen);
}
