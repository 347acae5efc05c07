using Engine.Animation;
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>Offers, events and news, one after another in the same place. A press leads to what is shown.</summary>
public sealed class LobbyProductBanner : MonoUIModule
{
    const float m_BannerTime = 5;
    const string m_effectsProductBanner_Path = "Fx/UI_FX_Package";

    [Content] Image m_BannerImage;
    [Content] Text m_BannerText;
    [Content] ExtendedButton m_BannerButton, m_BannerNextButton;
    [Content] ToggleGroup m_BannerToggleGroup;

    /// <summary>For the sparkle of offers. It can't fade with the menu, so the canvas switches this off meanwhile.</summary>
    [Content] Transform m_effectPlace;

    /// <summary>Brings each banner in.</summary>
    [Content] Tween? m_changeTween;

    readonly Dictionary<uint, TabToggle> m_dicBannerToggle = [];
    GameObject? m_effectsProductBanner;
    float m_AccTime;

    // The one that was pressed may have made room for the next when the server answers.
    BannerData? m_currentBanner, m_selectedProductBanner, m_selectedEventBanner;

    public override void OnEnter()
    {
        base.OnEnter();
        Now.IsNormalShopOpenByBanner = false;
        InitBanner();
        ConnectBannerButton();
    }

    void ConnectBannerButton()
    {
        m_BannerNextButton.AddListener(NextBannerAction);
        m_BannerButton.AddListener(BannerButtonAction);
    }

    /// <summary>For its words, in another language.</summary>
    public override void OnRefresh()
    {
        if (m_currentBanner != null)
            m_BannerText.Value = TemplateExtension.GetText(m_currentBanner.m_uBannerStringTIDRef);
    }

    public override void OnDispose()
    {
        base.OnDispose();
        m_dicBannerToggle.Clear();
        m_currentBanner = null;
    }

    /// <summary>Begins with the first, unless it has begun already. Without any banner nothing is seen.</summary>
    public void InitBanner()
    {
        if (m_currentBanner != null)
            return;
        var banners = Now.m_dicBannerInfo.Values.ToList();
        var toggles = m_BannerToggleGroup.GameObject.GetAllBelow<TabToggle>(inactive: true);
        for (var i = 0; i < toggles.Count; i++)
            toggles[i].GameObject.SetActive(i < banners.Count);
        foreach (var (banner, toggle) in banners.Zip(toggles))
            m_dicBannerToggle[banner.m_uBannerGroupID] = toggle;
        if (banners.Count > toggles.Count)
            VezLogManager.Error("로비배너의 토글갯수보다 배너수가 많습니다. ProductBannerTemplate확인 필요!!");
        ActivateModule(banners.Count > 0);
        ChangeBanner(banners.FirstOrDefault());
    }

    protected override void OnFrame()
    {
        if ((m_AccTime += Time.Delta) >= m_BannerTime)
            NextBannerAction();
    }

    public void NextBannerAction() => ChangeBanner(m_currentBanner?.nextBanner);

    void ChangeBanner(BannerData? banner)
    {
        var isAnother = banner != m_currentBanner;
        m_currentBanner = banner;
        m_AccTime = 0;
        if (banner == null)
            return;
        m_BannerImage.Sprite = banner.bannerImage;
        OnRefresh();
        SetEffect(banner.m_eBannerType == BannerType.PRODUCT);
        if (m_dicBannerToggle.TryGetValue(banner.m_uBannerGroupID, out var toggle))
            toggle.IsOn = true;
        if (isAnother && m_changeTween)
            m_changeTween.Restart();
    }

    void SetEffect(bool isSeen)
    {
        if (isSeen && !m_effectsProductBanner)
            m_effectsProductBanner = VezAssetBundleManager.Instantiate(m_effectsProductBanner_Path, m_effectPlace);
        if (m_effectsProductBanner)
            m_effectsProductBanner.SetActive(isSeen);
    }

    // ---- Where it leads. Offers and events wait for their shop to answer, which the lobby hears.

    public void BannerButtonAction()
    {
        switch (m_currentBanner?.m_eBannerType)
        {
            case BannerType.PRODUCT:
                m_selectedProductBanner = m_currentBanner;
                Now.IsNormalShopOpenByBanner = true;
                Web?.ReqEnterPurchaseNormalShop();
                break;
            case BannerType.EVENT:
                m_selectedEventBanner = m_currentBanner;
                Now.IsEventOpenByBanner = true;
                Web?.ReqEnterPurchaseEventShop();
                break;
            case BannerType.NOTICE:
                OpenNews(m_currentBanner.m_uBannerCafePostTIDRef);
                break;
        }
    }

    /// <param name="number">From 1 to 5.</param>
    static void OpenNews(uint number)
    {
        if (GameData.GetHelpInfo(Community.ChannelCode) is not { } posts)
            return;
        int? article = number switch
        {
            1 => posts.m_iBannerCafePostID1,
            2 => posts.m_iBannerCafePostID2,
            3 => posts.m_iBannerCafePostID3,
            4 => posts.m_iBannerCafePostID4,
            5 => posts.m_iBannerCafePostID5,
            _ => null,
        };
        if (article != null)
            Community.OpenArticle(article.Value);
    }

    public void OpenEventPopUp() => EventContentPopupUI.Open(m_selectedEventBanner ?? m_currentBanner);

    /// <summary>The offers of a first visit go before the one that was pressed.</summary>
    public void OpenNormalProductBanner()
    {
        Now.IsNormalShopOpenByBanner = false;
        if ((Now.GetfirstOpenProductBannerData() ?? m_selectedProductBanner) is { } banner)
            LobbyPromotionPopupUI.Open(banner);
    }
}
