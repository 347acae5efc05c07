using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>
/// An attempt at a core's next level, with one stone. The stone stays chosen for the next attempt, while there is one.
/// </summary>
public sealed class CoreStrengthenUI : WorkPanel
{
    const uint SpareIsAhead = 207050019, WornIsAhead = 207050020, IsLocked = 207050007, NoStone = 207050008,
        LevelOfCap = 207050026, NoUseHere = 207090024, MayFail = 207090063, MayLoseLevel = 207090064;

    [Content] InvenScrollCore m_cItemModule, m_cEnchantStoneIcon;
    [Content] Text m_txtName, m_cEnchantPercent, m_txtUpgradeValue, m_txtNote;
    [Content] List<CoreTextScrollItemModule> m_coreOptionObject = [];

    Core? m_cCurrentCore => MyHero.GetCore(TargetIdx);

    ItemCoreEnchantMaterial? m_cCurrentEnchantStone =>
        Chosen is [var idx] ? MyHero.GetMaterial<ItemCoreEnchantMaterial>(idx) : null;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCoreStrengthen;

    /// <summary>Whether a core can't be strengthened now. The player has then been told why.</summary>
    public static bool Refuses(Core core) =>
        Refuse.Briefly(core.Level >= GuardianStat.LastLevel, Texts.TopLevelReached)
        || Refuse.Briefly(CoreSetting.IsCoreEnchantLock(core), core.Equipped ? WornIsAhead : SpareIsAhead)
        || Refuse.If(core.LockFlag, IsLocked);

    protected override void Begin(long idx)
    {
        var list = (CoreScrollModule)List;
        list.SetTab(CoreScrollItemType.Material);
        list.SetSelectMode(CoreScrollModule.SelectMode.Strengthen);
        Aim(idx);
    }

    public void SetCore(long idx)
    {
        List.SetMultiTarget(idx);
        ShowChoice();
    }

    /// <summary>The one that is chosen already is put back.</summary>
    public void SetMaterial(long idx)
    {
        if (Refuse.Briefly(MyHero.GetMaterial<ItemCoreEnchantMaterial>(idx) is not { SubType: MaterialSubType.ENCHANT }, NoUseHere))
            return;
        ChooseOnly(Chosen.Contains(idx) ? 0 : idx);
        ShowChoice();
    }

    public override void OnRefresh()
    {
        if (m_cCurrentCore is not { } core)
        {
            OnHide();
            return;
        }
        m_cItemModule.SetInfo(core, null);
        CoreSetting.SetCoreName(core, m_txtName);
        CoreTextScrollItemModule.Fill(m_coreOptionObject, core);
        m_txtUpgradeValue.SetTextFormat(LevelOfCap, core.Level, MyHero.GuardianCoreStat.LevelCap);
        m_cEnchantStoneIcon.Show(m_cCurrentEnchantStone != null);
        m_cEnchantStoneIcon.SetInfo(m_cCurrentEnchantStone, null);
        m_cEnchantPercent.Value = m_cCurrentEnchantStone is { } stone
            ? $"{MathF.Round(stone.SuccessChance * 100)}%"
            : "";
        m_txtNote.Value = TellFailure(m_cCurrentEnchantStone, core);
        m_btnConfirm.SetActive(CoreSetting.IsEnchantInfo(core));
        m_btnConfirm.SetPrice(MoneyType.GOLD, core.EnchantPrice);
        m_btnConfirm.SetInteractable(m_cCurrentEnchantStone != null, _useButton: true); // it still says what is missing
    }

    /// <summary>What a failure would cost; "" if none is to be feared.</summary>
    static string TellFailure(ItemCoreEnchantMaterial? stone, Core core)
    {
        if (stone is null or { SuccessChance: >= 1 })
            return "";
        return stone.BreakChance > 0 && core.Level > 0
            ? TemplateExtension.GetTextFormat(MayLoseLevel, $"{stone.BreakChance * 100:0.#}")
            : TemplateExtension.GetText(MayFail);
    }

    public void OnClickEnchant()
    {
        if (m_cCurrentCore is { } core
            && !Refuses(core)
            && !Refuse.If(m_cCurrentEnchantStone == null, NoStone)
            && !Refuse.Gold(core.EnchantPrice))
            Web?.ReqEnchantCore(core.CoreIdx, m_cCurrentEnchantStone!.TemplateId);
    }
}
