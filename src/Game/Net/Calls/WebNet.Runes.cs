using Game.App;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net;

/// <summary>Runes and their pages.</summary>
partial class WebNet
{
    /// <param name="isCompulsionOpen">For cash instead of gold.</param>
    public void ReqOpenRunePage(int iPageID, bool isCompulsionOpen) =>
        SendRequest(MsgID.MsgOpenRunePage,
            new OpenRunePageRequest { RunePageId = iPageID, IsForceOpen = isCompulsionOpen });

    void ResOpenRunePage(OpenRunePageResponse reply)
    {
        Records.One(reply.RunePage, MyHero.AddRunePage);
        Records.One(reply.RemainMoney, money => MyHero.UpdateGoods((MoneyType)money.MoneyType, money.Value, false));
        ReplyChanges.TakeUp(reply);
        Bus?.OnUpdateRunePage();
        Bus?.OnRefreshMoney();
    }

    /// <summary>Puts a rune into a slot, or takes it out. One that is in the slot already is lost.</summary>
    public void ReqEquipRuneStone(long lPageIdx, int iRuneSlot, long lRuneIdx, bool bEquip) =>
        SendRequest(MsgID.MsgEquipRuneStone, new EquipRuneStoneRequest
        {
            RunePageIdx = lPageIdx,
            RuneSlot = iRuneSlot,
            RuneStoneIdx = lRuneIdx,
            IsEquip = bEquip,
        });

    void ResEquipRuneStone(EquipRuneStoneResponse reply, EquipRuneStoneRequest? request)
    {
        var power = WarPointNotice.Begin();
        var rune = reply.RuneStone?.RuneIdx ?? request?.RuneStoneIdx ?? 0;
        MyHero.EquipRune(request?.RunePageIdx ?? 0, request?.RuneSlot ?? 0, rune);
        TakeUpPaid(reply, reply.Gold);
        VezSoundManager.Instance.PlayUISound("button_rune");
        Bus?.OnLobbyInfoRefresh();
        power.Show();
    }

    public void ReqLockRune(List<long> RuneList, bool isLock) =>
        SendRequest(MsgID.MsgLockRune, new LockRuneRequest { RuneIdxList = { RuneList }, LockType = isLock });

    void ResLockRune(LockRuneResponse reply, LockRuneRequest? request)
    {
        Records.Each(reply.RuneList, rune => MyHero.AddRune(rune, false));
        TellLocked(request is { LockType: true });
    }

    public void ReqSellRuneStone(List<long> runeList) =>
        SendRequest(MsgID.MsgSellRuneStone, new SellRuneStoneRequest { SellRuneList = { runeList } });

    void ResSellRuneStone(SellRuneStoneResponse reply, SellRuneStoneRequest? request)
    {
        Records.Each(request?.SellRuneList, MyHero.RemoveRune);
        TakeUpSale(reply, reply.Gold);
        Bus?.OnRefreshLobbyHeroInfo();
    }

    public void ReqRuneComposition(List<long> runeList) =>
        SendRequest(MsgID.MsgRuneComposition, new ComposeRuneStoneRequest { RuneList = { runeList } });

    void ResRuneComposition(ComposeRuneStoneResponse reply, ComposeRuneStoneRequest? request)
    {
        Records.Each(request?.RuneList, MyHero.RemoveRune);
        Records.One(reply.ResultRune, rune => MyHero.AddRune(rune, true));
        TakeUpPaid(reply, reply.Gold);
        Bus?.OnUpdateRunePage();
        Bus?.OnResultRune_Compose(reply.ResultRune?.RuneIdx ?? 0);
    }

    public void ReqRunePromotion(long targetRune, List<long> listRune) =>
        SendRequest(MsgID.MsgRunePromotion,
            new PromotionRuneStoneRequest { TargetRune = targetRune, MaterialRuneList = { listRune } });

    void ResRunePromotion(PromotionRuneStoneResponse reply, PromotionRuneStoneRequest? request)
    {
        var power = WarPointNotice.Begin();
        Records.Each(request?.MaterialRuneList, MyHero.RemoveRune);
        var hasRisen = Records.One(reply.ResultRune, rune => MyHero.AddRune(rune, true));
        TakeUpPaid(reply, reply.Gold);
        VezSoundManager.Instance.PlayUISound("button_enhance 1");
        if (hasRisen)
        {
            Bus?.ShowHighPopupUI(PopupUIType.LobbyRuneResult);
            Bus?.OnPromotionResult(reply.ResultRune.RuneIdx, request?.MaterialRuneList.Count ?? 0);
        }
        Bus?.OnResultRune_promotion(reply.ResultRune?.RuneIdx ?? 0);
        Bus?.OnLobbyInfoRefresh();
        power.Show();
    }
}
