using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;
using HotTimeEvent = Rules.Model.HotTimeEvent;

namespace Game.UI.Inventory;

/// <summary>
/// Foretells what a number of stones would make of a piece, and what that would cost. No server takes stones for it: pieces are
/// strengthened in <see cref="EquipUpgrade"/>.
/// </summary>
public sealed class ItemEnchantModule : EnhanceBaseModule
{
    const uint AtTheTop = 207020051, Strengthen = 207020041, ForTheSmith = 207020042;

    const float LevelsPerSecond = 2;

    [Content] Text m_txtLevelBefore, m_txtItemLevel, m_cOptionName, m_cOptionBefore, m_cOptionValue, m_txtItemEXP;
    [Content] Text m_txtEnchantMaterial;
    [Content] Slider m_sldItemEXP;
    [Content] CountPicker m_count;
    [Content] List<EnhanceMaterialItem> m_materialObject = [];
    [Content] EnhanceEffect m_cEnhanceEffect;
    [Content] HotTimeBuffIcon m_hotTimeIcon;

    EnchantMaterial? m_selectedMaterial;

    /// <summary>Where the bar stands, and where it is on its way to: a level, and how far through that.</summary>
    float shownLevel, foretoldLevel;

    static HotTimeEvent? Sale => VezDataManager.HotTimeEvent.SaleAtTheForge;

    int m_iUseGold
    {
        get
        {
            var curve = Tables.itemEnchant.FindLevel(Target?.context.m_uItemEnchantTIDRef ?? 0, 0);
            var perStone = (curve?.m_fGold ?? 0) * (m_selectedMaterial?.EnchantGold ?? 0);
            return Forge.Discounted(perStone * m_count.Count, Sale?.Rate ?? 0);
        }
    }

    public void OnEnchantEffect(bool isLevelUp)
    {
        OnRefresh();
        StartRoutine(m_cEnhanceEffect.Play(isLevelUp));
    }

    public void SetHotTimeEvent()
    {
        if (!IsModuleActive)
            return;
        m_hotTimeIcon.Clear();
        m_hotTimeIcon.AddEventContext(Sale);
        m_btnConfirm.SetPrice(MoneyType.GOLD, m_iUseGold);
    }

    protected override void Draw(ItemData item)
    {
        var stones = MyHero.GetMaterials(MaterialMainType.ENCHANT, MaterialSubType.ENCHANT)
            .OrderBy(stone => stone.TemplateId).ToList();
        for (var i = 0; i < m_materialObject.Count; i++)
            m_materialObject[i].SetInfo(stones.ElementAtOrDefault(i), OnSelectMaterial);
        OnSelectMaterial(0);
    }

    /// <summary>Takes a kind of stones. It offers no more of them than lead to the top level.</summary>
    void OnSelectMaterial(long materialIdx)
    {
        var item = Target!;
        var curve = Tables.itemEnchant.FindGroupContext(item.context.m_uItemEnchantTIDRef);
        var needExp = Math.Max(0, curve.Skip(item.level).Sum(level => level.m_iEXP) - item.exp);
        m_selectedMaterial = MyHero.GetMaterial<EnchantMaterial>(materialIdx);
        m_txtEnchantMaterial.Value = m_selectedMaterial?.Name ?? "";
        var most = m_selectedMaterial is { ExpValue: > 0 and var worth } stone
            ? Math.Min(stone.Count, (needExp + worth - 1) / worth)
            : 0;
        m_count.Offer(0, most, 0);
        shownLevel = foretoldLevel;
    }

    protected override void OnFrame() => ActionExpProgress();

    /// <summary>
    /// The bar runs after the count, and begins anew at each level that it passes. The further behind, the faster.
    /// </summary>
    void ActionExpProgress()
    {
        var step = LevelsPerSecond * Math.Max(1, 2 * Math.Abs(foretoldLevel - shownLevel)) * Time.UnscaledDelta;
        shownLevel = Math.Abs(foretoldLevel - shownLevel) <= step
            ? foretoldLevel
            : shownLevel + MathF.CopySign(step, foretoldLevel - shownLevel);
        m_sldItemEXP.Value = shownLevel >= Forge.TopLevel ? 1 : shownLevel % 1;
    }

    /// <summary>There is nothing more to do for a piece at the top.</summary>
    public void HideEnchantPopup()
    {
        StopRoutines();
        if (Target is { level: >= Forge.TopLevel })
            Screens.HidePopupUI(PopupUIType.LobbyHeroInventorySub);
    }

    public void OnMaterialController(int count)
    {
        if (Target is not { } item)
            return;
        var after = Forge.Grow(item.context, new(item.level, item.exp), (m_selectedMaterial?.ExpValue ?? 0f) * count);
        CommonUtil.SetLevel(item.level, m_txtLevelBefore);
        m_txtItemLevel.Value = $"{after.Level}/{Forge.TopLevel}";
        ItemSetting.SetMainOption(item, m_cOptionName, m_cOptionBefore);
        m_cOptionValue.Value = CommonUtil.Amount(Forge.ValueAt(item.context, item.value, after.Level));
        ItemSetting.SetExpProgress(item.context, after, null, m_txtItemEXP);
        foretoldLevel = after.Level;
        if (after.Level < Forge.TopLevel)
            foretoldLevel += (float)after.Exp / Forge.ExpToLeave(item.context, after.Level);
        SetHotTimeEvent();
    }

    public void OnClickAskEnchant()
    {
        if (Target is not { } item
            || Refuse.Briefly(m_selectedMaterial == null, Texts.MeltUpToTen)
            || Refuse.Briefly(item.context.m_iisEnchantBool == 1, Texts.CannotBeStrengthened)
            || Refuse.Briefly(m_count.Count == 0, Texts.MeltUpToTen)
            || Refuse.Gold(m_iUseGold)
            || Refuse.Briefly(item.level >= Forge.TopLevel, AtTheTop))
            return;
        Deal.AskToPay(Strengthen, ForTheSmith, MoneyType.GOLD, m_iUseGold, () =>
        {
            Now.lBeforeItemLevel = item.level;
            Now.IBeforeItemValue = item.MainValue;
        });
    }
}
