using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>What a banner offers, two products a page. On a player's first visit the banners follow each other.</summary>
public sealed class LobbyPromotionPopupUI : ClaimPopup
{
    [Content] Text m_txtTitle;
    [Content] ExtendedButton m_LeftArrowButton, m_RightArrowButton;
    [Content] PromotionItemModule m_LeftModule, m_RightModule;

    /// <summary>A dot for each page.</summary>
    [Content] List<TabToggle> m_toggles = [];

    BannerData? m_data;
    ProductBannerInfo[][] ProductSetList = [];
    int page, Errorcount;

    protected override uint Title => 0;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyShopPromotionPopupUI;

    public static void Open(BannerData banner) =>
        Bus?.ShowHighPopupUI(PopupUIType.LobbyShopPromotionPopupUI, banner);

    protected override void OnOpen(object? argument)
    {
        m_data = argument as BannerData;
        if (m_data != null)
        {
            ProductSetList = [.. m_data.dicProduct.Values.Chunk(2)];
            page = 0;
            return;
        }
        VezLogManager.Debug("OnShowPopup m_data == null");
        if (Errorcount++ == 0)
            Web?.ReqClientErrorTxt("LobbyPromotionPopupUI show", "m_data is null");
        OnClickHidePopupUI();
    }

    protected override void Draw()
    {
        var products = ProductSetList.ElementAtOrDefault(page) ?? [];
        m_txtTitle.SetText(m_data!.m_uDetailTitleStringTIDRef);
        m_LeftModule.SetData(products.ElementAtOrDefault(0));
        m_RightModule.SetData(products.ElementAtOrDefault(1));
        m_LeftArrowButton.SetActive(page > 0);
        m_RightArrowButton.SetActive(page < ProductSetList.Length - 1);
        foreach (var (i, dot) in m_toggles.Index())
        {
            dot.Show(ProductSetList.Length > 1 && i < ProductSetList.Length);
            dot.IsOn = i == page;
        }
    }

    public void OnClickLeftButton() => Turn(-1);

    public void OnClickRightButton() => Turn(1);

    void Turn(int by)
    {
        page = Math.Clamp(page + by, 0, Math.Max(0, ProductSetList.Length - 1));
        Redraw();
    }

    public void ClosePopUp()
    {
        OnClickHidePopupUI();
        if (VezDataManager.Option.FirstLobby)
            return;
        if (Now.GetfirstOpenProductBannerData() is { } next)
            Open(next);
        else
            VezDataManager.Option.FirstLobby = true;
    }

    public override void OnResPurchaseShop(ShopType shopType) => Redraw();
}
