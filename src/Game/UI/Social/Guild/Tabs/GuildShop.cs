using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>What guild coins buy, on two shelves: the odd places on the upper one.</summary>
public sealed class GuildShop : GuildContentsModule
{
    [Content] List<GuildShopProductScrollItem> m_ProductList = [];

    [ContentRule]
    static void EachProductHasAPlace(GuildShop shop, ContentReport report)
    {
        foreach (var odd in new[] { true, false })
            if (Tables.GuildStore.GetGuildProductSlot(odd) is var slots
                && slots.Count > shop.m_ProductList.Count / 2)
                report.Add($"the shelf has {shop.m_ProductList.Count / 2} places for {slots.Count} products");
    }

    public override void OnEnter()
    {
        base.OnEnter();
        foreach (var product in m_ProductList)
            product.Show(false);
        Web?.ReqGuildShopBuyCount();
    }

    public override void RefreshGuild()
    {
        var store = Tables.GuildStore;
        var half = m_ProductList.Count / 2;
        foreach (var (product, slot) in m_ProductList.Take(half).Zip(store.GetGuildProductSlot(true))
            .Concat(m_ProductList.Skip(half).Zip(store.GetGuildProductSlot(false))))
            product.SetInfo(slot);
    }
}

/// <summary>A product of the guild's shop, of which each member can buy so many a week.</summary>
public sealed class GuildShopProductScrollItem : Component
{
    const uint Times = 200020045, Free = 200020046, OutOf = 209000103, FromLevel = 209000076, NoCoins = 209000107,
        Title = 209000104;

    [Content] Text m_ProductNameText, m_ProductBuyCountText, m_ProductLimitText;
    [Content] Image m_ProductImage, m_RaritytImage;
    [Content] GameObject m_ProductLimitObject;
    [Content] ExtendedButton m_PurchaseButton;
    [Content] UIGrayScale m_UIGrayScale;

    public GuildStoreInfo m_ProductInfo { get; private set; } = null!;

    public void SetInfo(uint slot)
    {
        if (Tables.GuildStore.FindContext(slot) is not { } product)
            return;
        m_ProductInfo = product;
        this.Show(true);
        m_ProductNameText.Value = $"{Words(product.m_uNameStringTIDRef)} {Words(Times, product.m_iProductValue)}";
        m_ProductImage.Sprite = Content.Load<Sprite>(product.m_szIcon);
        var isRare = product.m_szRareRewardIcon is not ("0" or "");
        m_RaritytImage.Show(isRare);
        if (isRare)
            m_RaritytImage.Sprite = Content.Load<Sprite>(product.m_szRareRewardIcon);
        var bought = MyHero.DicGuildProductPurchaseCount.GetValueOrDefault((int)slot);
        m_ProductBuyCountText.Value = Words(OutOf, bought, product.m_iLimitCount);
        m_ProductLimitObject.SetActive(OwnGuild.Guild.Level < product.m_iOpenLevel);
        m_ProductLimitText.Value = Words(FromLevel, product.m_iOpenLevel);
        m_PurchaseButton.SetActive(!m_ProductLimitObject.ActiveSelf);
        m_PurchaseButton.SetPrice(MoneyType.GUILD_COIN, product.m_iGuildCoinValue);
        m_PurchaseButton.SetActivePrice(product.m_iGuildCoinValue > 0);
        m_PurchaseButton.SetText(product.m_iGuildCoinValue > 0 ? "" : Words(Free));
        m_UIGrayScale.GrayedOut = bought >= product.m_iLimitCount;
        m_PurchaseButton.interactable = bought < product.m_iLimitCount;
    }

    public void OnClickPurchase()
    {
        var product = m_ProductInfo;
        if (Refuse.Briefly(!MyHero.InventorySlotCheck(product.m_eRewardType, product.m_iProductValue), Texts.BagsAreFull)
            || Refuse.If(MyHero.guild_coin < product.m_iGuildCoinValue, NoCoins))
            return;
        var question = Words(Texts.ReallyBuy, Words(product.m_uNameStringTIDRef));
        MessagePopupExtension.BuyDlg(Words(Title), question, MoneyType.GUILD_COIN, product.m_iGuildCoinValue,
            () => Web?.ReqBuyGuildShopItem((int)product.m_uID), null);
    }
}
