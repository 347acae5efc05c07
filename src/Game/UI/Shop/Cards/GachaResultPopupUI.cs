using Engine.Core;
using Game.UI.Framework;
using Game.UI.Lobby;
using OvrinProtocol;
using Rules.Tables;

namespace Game.UI.Shop;

/// <summary>Pays for the wish that was confirmed, or fetches the one that is still held, and lays its cards out.</summary>
public sealed class GachaResultPopupUI : UIPopup
{
    [Content] GachaResultModule m_GachaMultiModule, m_GachaSingleModule;
    [Content] GachaBonusBar m_bonusBar;

    /// <summary>None until the server has answered.</summary>
    GachaResultModule? m_board;
    Action? CallBackResultButton;

    public override PopupUIType GetPopupUIType() => PopupUIType.GachaResultPopupUI;

    protected override CanvasGroupType Hides => CanvasGroupType.Top;

    protected override void OnShowPopup(object? obj)
    {
        if (!MyHero.IsGachaConfirmed) // however often it is shown, a wish is paid once
            return;
        MyHero.IsGachaConfirmed = false;
        m_board = null;
        CallBackResultButton = null;
        m_GachaMultiModule.Show(false);
        m_GachaSingleModule.Show(false);
        SetBonusPoint();
        if (MyHero.GachaStroe is { } offer)
            Web?.ReqGachaStore((int)offer.m_uID, MyHero.GachaTicket);
        else
            Web?.ReqGachaRewardGet();
    }

    /// <summary>Whoever closes it, the lobby is back. Cards that have not been fetched wait for the next visit.</summary>
    protected override void OnHidePopup()
    {
        MyHero.HaveGachaToTake |= MyHero.IsGradeGacha;
        Screens.GetPopupTitleInfoUI()?.SetActiveTopRight(true, false);
        Bus?.ChangeLobbySector(ELobbySectorType.LoopBG);
    }

    void SetBonusPoint()
    {
        m_bonusBar.Show(MyHero.GachaStroe != null);
        if (MyHero.GachaStroe is { } offer)
            m_bonusBar.SetBonusPoint(offer.m_eCategory);
    }

    void SetGachaModule()
    {
        var isMany = MyHero.GachaStroe is { } offer
            ? offer.m_eGachaType == GachaType.MULTIPLE
            : MyHero.GachaReward?.Count > 1;
        m_board = isMany ? m_GachaMultiModule : m_GachaSingleModule;
        m_board.SetInfo(this);
        SetBonusPoint();
    }

    /// <summary>While only their grades are known, the cards are fetched first. That ends the offer of a blessing.</summary>
    public void WithRewards(Action then)
    {
        if (!MyHero.IsGradeGacha)
            then();
        else if (CallBackResultButton == null)
        {
            CallBackResultButton = then;
            Web?.ReqGachaRewardGet();
        }
    }

    public override void OnResGachaStore() => SetGachaModule();

    public override void OnResGachaRewardGet()
    {
        MyHero.IsBlessGacha = false;
        MyHero.GachaGradelist.Clear();
        if (m_board == null)
            SetGachaModule();
        else
            m_board.SetItem(false);
        Interlocked.Exchange(ref CallBackResultButton, null)?.Invoke();
    }

    public override void OnResGachaBless() => m_board?.StartBlessEffect();

    /// <summary>What the server still holds is not lost by leaving: the next visit brings it.</summary>
    public override void OnRequestFailed(MsgID id, ErrorCode code)
    {
        if (id == MsgID.MsgGachaBless)
            m_board?.Uncover();
        else if (id is MsgID.MsgGachaStore or MsgID.MsgGachaRewardGet)
        {
            GachaRoad.GotoGachaShop();
            MyHero.HaveGachaToTake = id == MsgID.MsgGachaRewardGet;
        }
    }

    public override void OnLobbyInfoRefresh() => m_board?.ShowPriceOfNext();

    public override void OnCloseGachResult() => m_board?.GotoGachaShop();
}
