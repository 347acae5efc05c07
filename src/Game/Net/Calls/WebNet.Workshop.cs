using Game.UI.Framework;
using Game.UI.Inventory;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net;

/// <summary>Crafting, the codex, and what players think of gear.</summary>
partial class WebNet
{
    public void ReqManufactureLevelUp() => SendQuietly(MsgID.MsgManufactureLevelUp, new ManufactureLevelUpRequest());

    void ResManufactureLevelUp(ManufactureLevelUpResponse reply)
    {
        MyHero.ProductionLevel = reply.ManufactureLevel;
        MyHero.UpdateGoods(MoneyType.CASH, reply.Cash, false);
        TakeUpPaid(reply, reply.Gold);
        Bus?.OnUpdateManufactureLevel();
    }

    /// <param name="materialEquipIdx">The piece that goes into it; 0 for none.</param>
    public void ReqManufactureItem(uint makeID, int makeCount, long materialEquipIdx) =>
        SendQuietly(MsgID.MsgManufactureItem,
            new ManufactureItemRequest { ManufactureId = (int)makeID, Count = makeCount, ItemIdx = materialEquipIdx });

    void ResManufactureItem(ManufactureItemResponse reply, ManufactureItemRequest? request)
    {
        MyHero.IsSuccessProduction = reply.CraftSuccessFlag;
        if (reply.CraftLimitRefresh != null)
            MyHero.UpdateProductLimitSingleInfo(reply.CraftLimitRefresh);
        foreach (var used in reply.UseMaterial)
            if ((CraftMaterialTableType)used.CraftMaterialTableType == CraftMaterialTableType.ITEMEQUIP)
                MyHero.RemoveItem(used.EquipItem.ItemIdx);
            else
                MyHero.UpdateMaterial(used.Material);
        var made = TakeMade(reply.ResultItem, request?.Count ?? 0);
        TakeUpPaid(reply, reply.Gold);
        Bus?.OnUpdateManufacture();
        ProductionResultPopupUI.Open(made);
    }

    static RewardInfo? TakeMade(CraftResult? made, int count)
    {
        switch ((CraftOutputTableType?)made?.CraftOutputTableType)
        {
            case CraftOutputTableType.ITEMEQUIP:
                MyHero.AddItem(made!.EquipItem, false);
                return new(RewardType.ITEMEQUIP, (uint)made.EquipItem.ItemId, 1, made.EquipItem.ItemIdx);
            case >= CraftOutputTableType.COMMONMATERIAL and <= CraftOutputTableType.RANDOM_BOX:
                MyHero.UpdateMaterial(made!.Material);
                return new(RewardType.MATERIAL, (uint)made.Material.MaterialId, count);
            default:
                return null;
        }
    }

    // ---- The codex

    public void ReqGetCodexList() => SendQuietly(MsgID.MsgGetCodexList, new GetCodexListRequest());

    void ResGetCodexList(GetCodexListResponse reply)
    {
        Records.Each(reply.CodexInfoList, MyHero.SetCollectionInfo);
        MyHero.IsSetCollectionInfo = true;
        Bus?.OnRefreshLobbyHeroInfo();
    }

    public void ReqGetCodexRewardInfo() => SendQuietly(MsgID.MsgGetCodexRewardInfo, new GetCodexRewardInfoRequest());

    void ResGetCodexRewardInfo(GetCodexRewardInfoResponse reply)
    {
        Records.Each(reply.CodexRewardInfo, MyHero.SetCollectionRewardInfo);
        MyHero.IsSetCollectionRewardInfo = true;
        Bus?.OnRefreshLobbyHeroInfo();
        Bus?.OnResGetCodexRewardInfo();
    }

    public void ReqGetCodexReward(CollectionRewardDataSet.RewardData data) =>
        SendQuietly(MsgID.MsgGetCodexReward, new GetCodexRewardRequest
        {
            CodexType = (int)data.RewardInfo.m_eCodexType,
            Grade = (int)data.RewardInfo.m_eGradeType,
            Order = data.RewardInfo.m_iRewardOrder,
        });

    void ResGetCodexReward(GetCodexRewardResponse reply)
    {
        var kind = (CodexType)reply.CodexType;
        var grade = (GradeType)reply.Grade;
        MyHero.SetCollectionRewardComplateOrder(kind, grade, reply.Order);
        var rewards = ReplyChanges.TakeUp(reply);
        rewards.ForEach(MessagePopupExtension.OpenGetDlg);
        if (rewards.Count == 0
            && MyHero.GetCollectionRewardDataSet(kind, grade).Rewards.GetValueOrDefault(reply.Order) is { RewardInfo: var row })
        {
            var (type, id, _) = CollectionRewardDataSet.RewardOf(row, MyHero.Type); // the bag has no room for it
            var name = new Rules.Model.RewardInfo(type, id, 0).Name;
            MessagePopupExtension.ConfirmDlg(TemplateExtension.GetTextFormat(Texts.InYourMail, name));
            ReqGetMailCount();
        }
        Bus?.OnRefreshLobbyHeroInfo();
        Bus?.OnRefreshMoney();
        Bus?.OnResGetCodexReward(kind, grade, reply.Order);
    }

    // ---- Opinions

    public void ReqItemEstimation(ITEM_ESTIMATION_TYPE eType, int itemID) =>
        SendQuietly(MsgID.MsgItemEstimation, new ItemEstimationRequest { EstimationType = eType, ItemId = itemID });

    void ResItemEstimation(ItemEstimationResponse reply, ItemEstimationRequest? request)
    {
        Records.One(reply.MyEstimationInfo, MyHero.SetCollectionMyRecommendInfo);
        ShowOpinions(reply.EstimationInfo, request?.ItemId ?? 0);
    }

    /// <param name="votes">Missing as long as nobody has voted.</param>
    static void ShowOpinions(OvrinCommon.ItemEstimationInfo? votes, int itemId) =>
        Bus?.OnRefreshEstimationInfo(votes ?? new() { ItemId = itemId });

    public void ReqGetItemEstimationInfo(int itemID) =>
        SendQuietly(MsgID.MsgGetItemEstimationInfo, new GetItemEstimationInfoRequest { ItemId = itemID });

    void ResGetItemEstimationInfo(GetItemEstimationInfoResponse reply, GetItemEstimationInfoRequest? request) =>
        ShowOpinions(reply.EstimationInfo, request?.ItemId ?? 0);

    public void ReqGetMyItemEstimationInfo() =>
        SendQuietly(MsgID.MsgGetMyItemEstimationInfo, new GetMyItemEstimationInfoRequest());

    void ResGetMyItemEstimationInfo(GetMyItemEstimationInfoResponse reply)
    {
        var own = reply.EstimationInfoDic.Values.SelectMany(votes => votes.MyEstimationData);
        Records.Each(own, MyHero.SetCollectionMyRecommendInfo);
        MyHero.IsSetCollectionMyRecommend = true;
    }
}
