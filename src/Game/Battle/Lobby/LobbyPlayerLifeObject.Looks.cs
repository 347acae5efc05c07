using System.Numerics;
using Engine.Graphics;
using Game.App;
using Game.Model;
using Game.Render;
using Game.Tables;

namespace Game.Battle;

// What it wears, and what shows how far it has come.
partial class LobbyPlayerLifeObject
{
    const int GrownCore = 30, FullCore = 40, FullyAwake = 5;
    const string Always = "LOOP", Grown = "LOOP_SET3", Full = "LOOP_SET5";

    readonly EffectInfo effects = new();
    EquipSet? m_cEquipSet;
    bool isVisible = true;

    public EquipSet EquipSet => m_cEquipSet ??= new(GameObject);

    CRTRendererSetting Looks => GameObject.GetOrAdd<CRTRendererSetting>();

    /// <summary>The account's hero that it stands for; none for those of other players and for one that is only looked at.</summary>
    HeroData? OwnHero => IsHero() && GameObject.Tag == VezPlayerManager.OwnTag ? VezDataManager.User.GetHero(PcInfo!.m_eCharacterConstant) : null;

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
        EquipSet.Equip(!isCollectionView && OwnHero is { } hero ? hero.GetOutfitData(OutfitData.SlotOf(equip.EquipSlot)) : equip);
        RefreshLooks();
    }

    public override void RemoveOutfit(ItemEquipSlotType slotType)
    {
        EquipSet.Equip(OwnHero?.GetOutfitData(OutfitData.SlotOf(slotType)));
        RefreshLooks();
    }

    public override void SetWeaponState(bool bState, int iRightorLeft) => EquipSet.SetWeaponState(bState, iRightorLeft);

    void RefreshLooks()
    {
        Looks.Refresh();
        Looks.SetShadowReceive(false);
    }

    // ---- Growth

    /// <summary>Before it is seen for the first time.</summary>
    void Dress(string sheet)
    {
        Transform.FindDescendant(EquipExChanger.Trail)?.GameObject.SetActive(false); // only blows draw it
        if (OwnHero is { } hero)
            EquipOutfitsAll(hero.GetOutfits());
        else
            RefreshLooks();
        effects.SetMotionEffectContext(sheet, GameObject);
        PlayEternal(Always);
        if (PcInfo?.m_eChangeType == CharacterType.SPIRIT && GameObject.Tag == VezPlayerManager.OwnTag)
            ShowCore(VezDataManager.User.GetHero((CharacterConstant)PcInfo.m_uChangeTargetID)?.GuardianCoreStat.CoreLevel ?? 0);
        else if (PcInfo?.m_eChangeType == CharacterType.SPIRIT_MOB)
            ShowAwakening(VezDataManager.GameData.PossessionPrevAwakeStep);
        ShowEffects(GameObject.ActiveInHierarchy);
    }

    void ShowCore(int level)
    {
        if (level >= GrownCore)
            PlayEternal(Grown);
        if (level >= FullCore)
            PlayEternal(Full);
    }

    void ShowAwakening(int step)
    {
        if (step < 1 || VezTemplateManager.PossessionBase.GetPossessionInfoThroughPCID(UnitID, GradeType.GRADE_NORMAL) is not { } spirit)
            return;
        if (VezTemplateManager.PossessionAwake.GetPossessionAwakeInfo(spirit.m_uPossessionAwakeTIDRef, step) is { } awake
            && VezAssetBundleManager.ResourcesLoad<Texture>("Monster/Texture/" + awake.m_szTextureName) is { } texture)
            foreach (var skin in GameObject.GetAllBelow<SkinnedMeshRenderer>(inactive: true))
                skin.Material?.Texture = texture;
        if (step >= FullyAwake)
            PlayEternal(Full);
    }

    void PlayEternal(string name) => effects.PlayEternalEffect(name, GameObject, Vector3.One);

    // ---- Being seen

    public override void SetVisible(bool isVisible, string? szParts = null)
    {
        this.isVisible = isVisible;
        foreach (var renderer in GameObject.GetAllBelow<Renderer>(inactive: true))
            renderer.Enabled = isVisible;
        Looks.SetEnabledRenderers(isVisible); // for what it puts on meanwhile
        ShowEffects(isVisible && GameObject.ActiveInHierarchy);
    }

    protected override void OnEnable() => ShowEffects(isVisible);

    protected override void OnDisable() => ShowEffects(false);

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
