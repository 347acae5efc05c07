using Engine.Graphics;
using Game.App;
using Game.Render;
using Rules.Model;
using Rules.Tables;

namespace Game.Battle;

// What it wears, and what shows how far it has come.
partial class LobbyPlayerLifeObject
{
    EquipSet? m_cEquipSet;
    bool isVisible = true;

    public EquipSet EquipSet => m_cEquipSet ??= new(GameObject);

    CRTRendererSetting Looks => m_cRendererSetting = GameObject.GetOrAdd<CRTRendererSetting>();

    /// <summary>
    /// The account's hero that it stands for; none for those of other players and for one that is only looked at.
    /// </summary>
    HeroData? OwnHero => IsHero() && GameObject.Tag == VezPlayerManager.OwnTag
        ? VezDataManager.User.GetHero(PcInfo!.m_eCharacterConstant)
        : null;

    // ---- Outfits

    public override void EquipOutfitsAll(IReadOnlyDictionary<OutfitSlot, OutfitData?> equipments)
    {
        foreach (var piece in equipments.Values)
            EquipSet.Equip(piece);
        RefreshLooks();
    }

    /// <summary>An own hero puts on what the account says of that slot: a costume stays over new gear.</summary>
    public override void EquipOutfit(OutfitData equip, bool isCollectionView)
    {
        EquipSet.Equip(!isCollectionView && OwnHero is { } hero
            ? hero.GetOutfitData(OutfitData.GetOutfitSlotType(equip.EquipSlot))
            : equip);
        RefreshLooks();
    }

    public override void RemoveOutfit(ItemEquipSlotType slotType)
    {
        EquipSet.Equip(OwnHero?.GetOutfitData(OutfitData.GetOutfitSlotType(slotType)));
        RefreshLooks();
    }

    public override void SetWeaponState(bool bState, int iRightorLeft) => EquipSet.SetWeaponState(bState, iRightorLeft);

    void RefreshLooks()
    {
        Looks.Refresh();
        Looks.SetShadowReceive(false);
    }

    // ---- Growth

    /// <summary>Puts on all that it wears, before it is seen for the first time.</summary>
    void Dress()
    {
        Transform.FindDescendant(EquipExChanger.Trail)?.GameObject.SetActive(false); // only blows draw it
        if (OwnHero is { } hero)
            EquipOutfitsAll(hero.GetOutfits());
        else
            RefreshLooks();
        if (IsSpirit() && GameObject.Tag == VezPlayerManager.OwnTag)
            ShowCore(GetHeroData(PcInfo!)?.GuardianLook.CoreLevel ?? 0);
        else if (IsSpiritMob())
            ShowAwakening(UnitID, Now.PossessionPrevAwakeStep);
        ShowEffects(GameObject.ActiveInHierarchy);
    }

    static HeroData? GetHeroData(PCInfo partner) =>
        VezDataManager.User.GetHero((CharacterConstant)partner.m_uChangeTargetID);

    // ---- Being seen

    public override void SetVisible(bool bState, string? szParts = null)
    {
        if (szParts is not (null or "" or "0"))
        {
            base.SetVisible(bState, szParts);
            return;
        }
        isVisible = bState;
        foreach (var renderer in GameObject.GetAllBelow<Renderer>(inactive: true))
            renderer.Enabled = isVisible;
        Looks.SetEnabledRenderers(isVisible); // for what it puts on meanwhile
        ShowEffects(isVisible && GameObject.ActiveInHierarchy);
    }

    protected override void OnEnable() => ShowEffects(isVisible);

    protected override void OnDisable()
    {
        base.OnDisable();
        ShowEffects(false);
    }

    void ShowEffects(bool isShown)
    {
        if (!VezEffectManager.IsInstance())
            return;
        if (isShown)
            VezEffectManager.Instance.ShowLoopEffectRef(GameObject, "");
        else
            VezEffectManager.Instance.HideLoopEffectRef(GameObject, "");
    }
}
