using Game.App;
using Game.UI.Framework;
using Google.Protobuf;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net;

/// <summary>Possession spirits. They are named by the rows of their characters.</summary>
partial class WebNet
{
    const uint LendsItsForm = 222000030;

    static OvrinCommon.StatusInfo OwnStats => Rules.Model.StatusInfo.ConvertToCommonStatusInfo(MyHero.GetStatusInfo());

    /// <param name="isAside">No screen waits for it.</param>
    public void ReqPossessionInfo(long heroIDX, bool isAside = false)
    {
        var request = new PossessionInfoRequest { HeroIdx = (int)heroIDX };
        if (isAside)
            SendAside(MsgID.MsgPossessionInfo, request);
        else
            SendRequest(MsgID.MsgPossessionInfo, request);
    }

    /// <summary>Asks once for each hero which spirits it has: a login doesn't tell.</summary>
    public void CheckSpirits()
    {
        if (!MyHero.KnowsSpirits)
            ReqPossessionInfo(MyHero.hero_idx, isAside: true);
    }

    void ResPossessionInfo(PossessionInfoResponse reply)
    {
        var spirits = reply.HeroMonstersMap.Values.SelectMany(hero => hero.Monsters);
        Records.Each(spirits.TakeWhile(spirit => spirit.OwnerHeroIdx == MyHero.hero_idx), MyHero.AddPossession);
        MyHero.KnowsSpirits = true;
        Bus?.OnPossessionInitInfo();
    }

    public void ReqPossessionHeroSummonMonster(uint pcId) =>
        SendRequest(MsgID.MsgPossessionHeroSummonMonster,
            new PossessionHeroSummonMonsterRequest { SummonMonsterPcid = (int)pcId });

    void ResPossessionHeroSummonMonster(PossessionHeroSummonMonsterResponse reply)
    {
        var own = reply.HeroMonstersMap.GetValueOrDefault(MyHero.hero_idx)?.Monsters;
        if (own?.LastOrDefault(one => one.MonsterPcid == reply.SummonMonsterPcid) is { } spirit)
        {
            ShowSpiritResult(reply, spirit, static (bus, record) => bus.OnResultPossessionSummon(record));
            return;
        }
        ReplyChanges.TakeUp(reply);
        Bus?.OnRefreshMoney();
        VezLogManager.Error("ResPossessionHeroSummonMonster_ERROR");
    }

    /// <param name="pcId">0 for none.</param>
    public void ReqPossessionHeroEquipMonster(uint pcId) =>
        SendRequest(MsgID.MsgPossessionHeroEquipMonster,
            new PossessionHeroEquipMonsterRequest { EquipMonsterPcid = (int)pcId, StatusInfo = OwnStats });

    void ResPossessionHeroEquipMonster(PossessionHeroEquipMonsterResponse reply)
    {
        var power = WarPointNotice.Begin();
        Records.Each(reply.ChangedItemList, MyHero.UpdateItem);
        MyHero.SetEquipPossession(null);
        Records.One(reply.BeforeMonster, MyHero.AddPossession);
        Records.One(reply.EquippedMonster, MyHero.AddPossession);
        var spirit = reply.EquipMonsterPcid == 0 ? null : MyHero.GetPossession((uint)reply.EquipMonsterPcid);
        MyHero.SetEquipPossession(spirit);
        if (spirit != null)
        {
            var name = TemplateExtension.GetText(spirit.PossessionInfo.m_uNameStringTIDRef);
            MessagePopupExtension.OpenGetDlg(TemplateExtension.GetTextFormat(LendsItsForm, name), spirit.BigIcon);
        }
        Bus?.OnEquipUpdate([]);
        power.Show();
        Bus?.OnLobbyInfoRefresh();
    }

    public void ReqPossessionMonsterPromotion(uint pcId) =>
        SendRequest(MsgID.MsgPossessionMonsterPromotion,
            new PossessionMonsterPromotionRequest { PromotionMonsterPcid = (int)pcId });

    void ResPossessionMonsterPromotion(PossessionMonsterPromotionResponse reply) =>
        ShowSpiritResult(reply,
            reply.PromotionMonster, static (bus, record) => bus.OnResultPossessionPromotion(record));

    public void ReqPossessionMonsterAwake(uint pcId) =>
        SendRequest(MsgID.MsgPossessionMonsterAwake,
            new PossessionMonsterAwakeRequest { AwakeMonsterPcid = (int)pcId });

    void ResPossessionMonsterAwake(PossessionMonsterAwakeResponse reply) =>
        ShowSpiritResult(reply,
            reply.AwakeMonster, static (bus, record) => bus.OnResultPossessionAwake(record), reply.IsSuccess);

    static void ShowSpiritResult(IMessage reply, PossessionMonster? spirit, Action<GameProxy, Possession> tell,
        bool isSuccess = true)
    {
        var power = WarPointNotice.Begin();
        ReplyChanges.TakeUp(reply);
        if (isSuccess)
            Records.One(spirit, MyHero.AddPossession);
        if (Bus is not { } bus)
            return;
        if (Records.BuildOne(spirit, record => Possession.Create(record, MyHero.item_inventory)) is { } after)
        {
            bus.ShowHighPopupUI(PopupUIType.LobbyPossessionResultPopupUI, after);
            tell(bus, after);
        }
        VezSoundManager.Instance.PlayUISound(isSuccess ? "button_enhance 1" : "button_enhance_fail");
        power.Show();
        bus.OnLobbyInfoRefresh();
        bus.OnRefreshMoney();
    }

    /// <param name="itemIdx">0 empties the slot.</param>
    public void ReqPossessionMonsterChangeEquipItem(uint pcId, PossessionMonsterEquipSlot slot, long itemIdx) =>
        SendRequest(MsgID.MsgPossessionMonsterChangeEquipItem, new PossessionMonsterChangeEquipItemRequest
        {
            MonsterPcid = (int)pcId,
            ChangedItems = { [(int)slot] = itemIdx },
            StatusInfo = OwnStats,
        });

    void ResPossessionMonsterChangeEquipItem(PossessionMonsterChangeEquipItemResponse reply)
    {
        var power = WarPointNotice.Begin();
        Records.Each(reply.ChangedItemList, MyHero.UpdateItem);
        Records.Each(reply.ChangedOtherMonsterList, MyHero.AddPossession);
        Records.One(reply.Monster, MyHero.AddPossession);
        Bus?.OnEquipUpdate([.. reply.ChangedItemList.Select(item => item.ItemIdx)]);
        power.Show();
        Bus?.OnLobbyInfoRefresh();
    }
}
