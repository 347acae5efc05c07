using Game.UI.Framework;
using Game.UI.Inventory;
using Ovrin2Protocol;
using OvrinProtocol;
using Rules.Model;
using Costume = Rules.Model.Costume;

namespace Game.Net;

/// <summary>Costumes. One that changes comes as a new object, so the old one can be shown beside it.</summary>
partial class WebNet
{
    const uint NewColour = 211080017;

    public void ReqEquipCostume(List<long> equipList, bool isEquip) =>
        SendQuietly(MsgID.MsgEquipCostume, new EquipCostumeRequest { CostumeList = { equipList }, Equipped = isEquip });

    void ResEquipCostume(EquipCostumeResponse reply)
    {
        var power = WarPointNotice.Begin();
        Records.Each(reply.EquipCostume, costume => MyHero.EquipCostume(costume.CostumeIdx, costume.Equipped));
        Bus?.OnEquipUpdate([.. reply.EquipCostume.Select(costume => costume.CostumeIdx)]);
        power.Show();
    }

    public void ReqLockCostume(List<long> lockList, bool isLock) =>
        SendQuietly(MsgID.MsgLockCostume, new LockCostumeRequest { CostumeIdxList = { lockList }, LockType = isLock });

    void ResLockCostume(LockCostumeResponse reply, LockCostumeRequest? request)
    {
        Records.Each(reply.CostumeList, costume => Replace(costume));
        TellLocked(request is { LockType: true });
    }

    public void ReqSellCostume(List<long> list) =>
        SendQuietly(MsgID.MsgSellCostume, new SellCostumeRequest { CostumeList = { list } });

    void ResSellCostume(SellCostumeResponse reply, SellCostumeRequest? request)
    {
        Records.Each(request?.CostumeList, MyHero.RemoveCostume);
        TakeUpSale(reply, reply.Gold);
    }

    public void ReqPromoteCostume(long targetIdx, long materialIdx) =>
        SendQuietly(MsgID.MsgPromoteCostume,
            new PromoteCostumeRequest { MainCostumeIdx = targetIdx, MaterialCostumeIdx = materialIdx });

    void ResPromoteCostume(PromoteCostumeResponse reply, PromoteCostumeRequest? request)
    {
        var material = request?.MaterialCostumeIdx ?? 0;
        TakeUpAttempt(reply, reply.Gold, reply.CostumeInfo, material, CostumeSelectMode.CostumePromotion);
        Bus?.OnUpdatePromotion();
    }

    public void ReqAwakeCostume(long mainIdx, long materialIdx) =>
        SendQuietly(MsgID.MsgAwakeCostume,
            new AwakeCostumeRequest { MainCostumeIdx = mainIdx, MaterialCostumeIdx = materialIdx });

    void ResAwakeCostume(AwakeCostumeResponse reply, AwakeCostumeRequest? request)
    {
        var material = request?.MaterialCostumeIdx ?? 0;
        TakeUpAttempt(reply, reply.Gold, reply.CostumeInfo, material, CostumeSelectMode.CostumeAwake);
        Bus?.OnUpdateAwake();
    }

    static void TakeUpAttempt(Google.Protobuf.IMessage reply, int gold, OvrinCommon.Costume? record,
        long material, CostumeSelectMode work)
    {
        var power = WarPointNotice.Begin();
        var before = MyHero.GetCostume(record?.CostumeIdx ?? 0);
        MyHero.RemoveCostume(material);
        var after = Records.BuildOne(record, Replace);
        TakeUpPaid(reply, gold);
        CostumePromotionResult.Open(new(before, after, work));
        power.Remember();
    }

    /// <param name="targetIDX">Gives its awakening.</param>
    /// <param name="awakeshiftIDX">Takes it.</param>
    public void ReqAwakeShiftCostume(long targetIDX, long awakeshiftIDX) =>
        SendQuietly(MsgID.MsgAwakeShiftCostume,
            new AwakeShiftCostumeRequest { MaterialCostumeIdx = targetIDX, MainCostumeIdx = awakeshiftIDX });

    void ResAwakeShiftCostume(AwakeShiftCostumeResponse reply, AwakeShiftCostumeRequest? request)
    {
        var power = WarPointNotice.Begin();
        var taker = Records.Build(reply.ChangeCostumeList, Replace)
            .FindLast(costume => costume.CostumeIdx == request?.MainCostumeIdx);
        ReplyChanges.TakeUp(reply);
        Bus?.OnUpdateAwakeShift();
        CostumePromotionResult.Open(new(null, taker, CostumeSelectMode.CostumeAwakeShift));
        power.Remember();
    }

    public void ReqCustomizeCostume(long targetIDX, long materialIDX) =>
        SendQuietly(MsgID.MsgCustomizeCostume,
            new CustomizeCostumeRequest { TargetCostumeIdx = targetIDX, MaterialCostumeIdx = materialIDX });

    void ResCustomizeCostume(CustomizeCostumeResponse reply, CustomizeCostumeRequest? request)
    {
        var before = MyHero.GetCostume(request?.TargetCostumeIdx ?? 0);
        var model = MyHero.GetCostume(reply.DeletedCostumeIdx);
        MyHero.RemoveCostume(reply.DeletedCostumeIdx);
        Records.BuildOne(reply.CustomizedCostumeInfo, Replace);
        ReplyChanges.TakeUp(reply);
        Bus?.OnRefreshMoney();
        Bus?.OnUpdateCustomize();
        CostumeCustomizeResult.Open(new(before, model, CostumeSelectMode.CostumeCustomize));
    }

    public void ReqCostumeColor(long costumeIdx, CostumeColor color) =>
        SendQuietly(MsgID.MsgCostumeColor, new CostumeColorRequest { CostumeIdx = costumeIdx, Color = (uint)color });

    void ResCostumeColor(CostumeColorResponse reply)
    {
        Records.One(reply.Costume, record => MyHero.EquipCostume(Replace(record).CostumeIdx, record.Equipped));
        Bus?.OnUpdateChangeColor();
        MessagePopupExtension.SystemDlg(NewColour);
    }

    static Costume Replace(OvrinCommon.Costume record)
    {
        var costume = Costume.Create(record);
        MyHero.UpdateCostume(costume);
        return costume;
    }
}
