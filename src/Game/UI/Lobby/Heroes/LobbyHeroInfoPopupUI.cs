using Engine.Core;
using Game.UI.Companions;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>The hero's own page: it stands there with its partner, and every screen about it is one touch away.</summary>
public sealed class LobbyHeroInfoPopupUI : UIPopup
{
    const uint Title = 1021;

    [Content] CharacterPreviewModule m_cCharacterPreview = new();
    [Content] HotTimeIconUIModule m_hotTimeIconModule = new();
    [Content] PossessionEquipInfoUI m_spirit;
    [Content] GameObject m_goCoreLock, m_goPossessionLock, m_goPossessionBadge;

    (Possession? Who, int Grade, int Awake) shownSpirit;

    static (Possession?, int, int) Spirit =>
        MyHero.EquipedPossession is { } spirit ? (spirit, spirit.iGrade, spirit.iAwakeStep) : default;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyHeroInfoPopupUI;

    protected override void OnShowPopup(object? obj)
    {
        Bus?.OnSetActiveMoneyType(MoneyType.STAMINA);
        m_cCharacterPreview.OnEnter(MyHero.hero_idx, ELobbySectorType.HeroInfoView, true);
        ShowTitle(Title);
        ShowBadge();
        m_hotTimeIconModule.OnEnter();
        ShowSpirit();
    }

    /// <summary>The dots look after themselves, but none may lure to a door that is locked.</summary>
    public void ShowBadge()
    {
        var isOpen = MyHero.GetZarnStageState(OnClickContents.PossessionStage) != null;
        m_goPossessionBadge.SetActive(isOpen);
        OnPossessionPageLock(!isOpen);
    }

    protected override void OnHidePopup()
    {
        if (!GameObject.ActiveSelf)
            return;
        Bus?.OnSetInactiveMoneyType();
        m_cCharacterPreview.OnDispose();
        Actors.GetHeroObject()?.SetActive(true);
        Actors.GetSpiritObject()?.SetActive(true);
        Screens.ShowCanvasGroup(CanvasGroupType.Static);
    }

    protected override void OnFrame()
    {
        m_cCharacterPreview.OnUpdate();
        if (shownSpirit != Spirit)
            ShowSpirit();
    }

    void ShowSpirit()
    {
        shownSpirit = Spirit;
        m_spirit.Refresh();
    }

    public override void OnCorePageLock(bool bLock) => m_goCoreLock.SetActive(bLock);

    public override void OnPossessionPageLock(bool bLock) => m_goPossessionLock.SetActive(bLock);

    public override void OnHotTimeStart(HotTimeEvent ev) => m_hotTimeIconModule.OnHotTimeStart(ev);

    public override void OnHotTimeEnd(HotTimeEvent ev) => m_hotTimeIconModule.OnHotTimeEnd(ev);
}
