using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Core = Rules.Model.Core;

namespace Game.Net;

/// <summary>Cores and their stones.</summary>
partial class WebNet
{
    public void ReqEquipCore(long coreIdx, bool isEquip) =>
        SendRequest(MsgID.MsgEquipCore, new EquipCoreRequest { CoreIdx = coreIdx, IsEquip = isEquip });

    void ResEquipCore(EquipCoreResponse reply)
    {
        var power = WarPointNotice.Begin();
        MyHero.SetUnEquipCore(MyHero.GetCore(reply.UnequippedCoreIdx));
        MyHero.SetEquipCore(MyHero.GetCore(reply.EquippedCoreIdx));
        MyHero.UpdateCoreSetInfo();
        ReplyChanges.TakeUp(reply);
        Bus?.OnEquipUpdate([]);
        power.Show();
    }

    public void ReqLockCore(List<long> CoreList, bool isLock) =>
        SendQuietly(MsgID.MsgLockCore, new LockCoreRequest { CoreIdxList = { CoreList }, LockType = isLock });

    void ResLockCore(LockCoreResponse reply, LockCoreRequest? request)
    {
        Records.Each(reply.CoreList, MyHero.LockCore);
        TellLocked(request is { LockType: true });
    }

    public void ReqSellCore(List<long> listCoreIdx) =>
        SendRequest(MsgID.MsgSellCore, new SellCoreRequest { SellCoreIdx = { listCoreIdx } });

    void ResSellCore(SellCoreResponse reply)
    {
        Records.Each(reply.SelledCoreIdx, MyHero.RemoveCore);
        TakeUpSale(reply, reply.UpdateHeroInfo is { HasGold: true } totals ? totals.Gold : MyHero.gold);
        Bus?.OnLobbyInfoRefresh();
    }

    public void ReqEnchantCore(long coreIdx, uint enchantStoneID) =>
        SendRequest(MsgID.MsgEnchantCore,
            new EnchantCoreRequest { CoreIdx = coreIdx, EnchantStoneId = (int)enchantStoneID });

    void ResEnchantCore(EnchantCoreResponse reply)
    {
        var power = WarPointNotice.Begin();
        var result = reply.EnchantResult switch
        {
            CORE_ENCHANT_RESULT.Success => ResultFlag.SUCCESS,
            CORE_ENCHANT_RESULT.Keep => ResultFlag.ANERGY,
            CORE_ENCHANT_RESULT.Fail => ResultFlag.FAIL,
            _ => ResultFlag.NONE,
        };
        if (result is ResultFlag.SUCCESS or ResultFlag.FAIL)
            Records.One(reply.CoreInfo, MyHero.EnchantCore);
        MyHero.CountCorePieces(reply.CorePiece);
        MyHero.UpdateCoreSetInfo();
        ReplyChanges.TakeUp(reply);
        if (Records.BuildOne(reply.CoreInfo, Core.Create) is { } after)
        {
            Bus?.ShowHighPopupUI(PopupUIType.LobbyCoreResultPopupUI);
            Bus?.OnCoreEnchantResult(after, result);
        }
        Bus?.OnUpdateStrengthen(false);
        Bus?.OnRefreshMoney();
        power.Remember();
    }

    public void ReqComposeCoreEnchantStone(long materialCoreEnchantStoneIdx, uint targetCoreEnchantStoneId,
        int composeCount) =>
        SendRequest(MsgID.MsgComposeCoreEnchantStone, new ComposeCoreEnchantStoneRequest
        {
            MaterialCoreEnchantStoneIdx = materialCoreEnchantStoneIdx,
            TargetCoreEnchantStoneId = (int)targetCoreEnchantStoneId,
            ComposeCount = composeCount,
        });

    void ResComposeCoreEnchantStone(ComposeCoreEnchantStoneResponse reply)
    {
        ReplyChanges.TakeUp(reply);
        if (reply.ComposedCoreEnchantStone is { } stones
            && Tables.Storage.FindContext((uint)stones.MaterialId) != null)
        {
            Bus?.ShowHighPopupUI(PopupUIType.LobbyCoreStoneResultPopupUI);
            Bus?.OnCoreStoneComposeResult(stones.MaterialId, stones.Count);
        }
        Bus?.OnRefreshMoney();
        Bus?.OnLobbyInfoRefresh();
    }
}
