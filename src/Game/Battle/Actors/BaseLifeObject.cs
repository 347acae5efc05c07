using Engine.Core;
using Engine.Space;
using Game.App;
using Game.Model;
using Game.Tables;

namespace Game.Battle;

/// <summary>Whatever lives in a battle: heroes, monsters, and things that can be broken.</summary>
public partial class BaseLifeObject : FSMSystem
{
    /// <summary>None before it has been set up.</summary>
    public BaseObjectAttribute Attr { get; set; } = new();

    /// <summary>For a hero, its <see cref="CharacterConstant"/>.</summary>
    public uint UnitID { get; set; }

    /// <summary>Under this name the tables know its motions and their sounds.</summary>
    public string m_szExcelSheetName { get; set; } = "";

    public bool IsDying { get; protected set; }

    /// <summary>A possessed body in place of its hero.</summary>
    public virtual bool IsSpiritMob() => false;

    /// <summary>A point of the body, such as "Dum_Head"; the actor itself if it has none of that name.</summary>
    public GameObject GetDummy(string szDummyName) => Transform.FindDescendant(szDummyName) is { } found ? found.GameObject : GameObject;

    /// <param name="bForce">Also while it is not walking by itself.</param>
    public float GetHeight(bool bForce) => Get<NavAgent>() is { } agent && (bForce || agent.Enabled) ? agent.Height * Transform.LocalScale.Y : 0;

    /// <summary>Only heroes change their clothes.</summary>
    /// <param name="isCollectionView">It is only tried on.</param>
    public virtual void EquipOutfit(OutfitData equip, bool isCollectionView) { }

    public virtual void EquipOutfitsAll(IReadOnlyDictionary<OutfitSlot, OutfitData?> equipments) { }

    /// <summary>That slot shows again what the account says of it.</summary>
    public virtual void RemoveOutfit(ItemEquipSlotType slotType) { }

    /// <param name="iRightorLeft">0 for the right hand, 1 for the left one.</param>
    public virtual void SetWeaponState(bool bState, int iRightorLeft) { }

    /// <summary>Below it are the points that lead through the stage.</summary>
    public virtual GameObject? GetAutoModePathRoot() => null;
}
