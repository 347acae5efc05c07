using Engine.Core;
using Game.Model;
using Game.Tables;

namespace Game.Battle;

// Whom the player leads.
partial class VezPlayerManager
{
    GameObject? m_goMainPlayer;

    /// <summary>In the lobby, the hero that is shown. Null if there is none; never a destroyed one.</summary>
    public GameObject? GetMainPlayer() => m_goMainPlayer ? m_goMainPlayer : null;

    public CharacterConstant GetMainPlayerType() =>
        GetMainPlayerScript() is { } actor ? (CharacterConstant)actor.UnitID : CharacterConstant.NONE;

    public void SetMainPlayer(GameObject? player) => m_goMainPlayer = player;

    public BaseLifeObject? GetMainPlayerScript() => GetMainPlayer()?.GetBelow<BaseLifeObject>(inactive: true);

    /// <inheritdoc cref="BaseLifeObject.EquipOutfit"/>
    public void EquipOutfit(OutfitData equip, bool isCollectionView) => GetMainPlayerScript()?.EquipOutfit(equip, isCollectionView);

    /// <inheritdoc cref="BaseLifeObject.RemoveOutfit"/>
    public void RemoveOutfit(ItemEquipSlotType slotType) => GetMainPlayerScript()?.RemoveOutfit(slotType);
}
