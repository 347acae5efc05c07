using Game.App;
using Game.UI.Arena;
using Game.UI.Framework;
using OvrinCommon;
using OvrinProtocol;
using Rules.Failures;
using Rules.Model;
using Rules.Tables;

namespace Game.Net;

/// <summary>The leagues: entering one, its rankings, rewards and tickets, and the duel.</summary>
partial class WebNet
{
    const uint DuelsEndSoon = 254010014, DuelsAreOver = 254010015;

    static bool HasLeague(BattleType type) => HeroData.TicketOf(type) != MoneyType.NONE;

    /// <param name="isAside">The league is open already, and the player goes on meanwhile.</param>
    public void ReqEnterBattle(BattleType battleType, bool isAside = false)
    {
        var request = new EnterBattleRequest { BattleType = (int)battleType };
        if (isAside)
            SendAside(MsgID.MsgEnterBattle, request);
        else
            SendRequest(MsgID.MsgEnterBattle, request);
    }

    void ResEnterBattle(EnterBattleResponse reply)
    {
        var type = MyHero.currentBattleType = (BattleType)reply.BattleType;
        if (HasLeague(type) && reply.MyBattleInfo is { } info)
        {
            var standing = MyHero.StandingIn(type);
            standing.Update(info);
            MyHero.SetTickets(type, info.BattleTicket, info.RemainingBattleTicketTimeSec);
            TakeRankers(type, reply.BattleRankerList, isMore: false);
            if (type != BattleType.DUEL)
            {
                MyHero.SyncPvpInfo = standing;
                standing.ArenaOpen = reply.ArenaOpen;
            }
        }
        Bus?.OnBattleEnter(type);
        Bus?.OnRefreshMoney();
    }

    public void ReqRequireBattleInfoList(BattleType type, int page, int rankGrade, RankingType rankingType,
        bool bLock) =>
        SendRequest(MsgID.MsgRequireBattleInfoList, new RequireBattleInfoListRequest
        {
            BattleType = (int)type,
            Page = page,
            RankGrade = rankGrade,
            RankingType = (int)rankingType,
        }, bLock: bLock);

    void ResRequireBattleInfoList(RequireBattleInfoListResponse reply, RequireBattleInfoListRequest? request)
    {
        var type = (BattleType)reply.BattleType;
        if (HasLeague(type) || type == BattleType.WORLDBOSS)
            TakeRankers(type, reply.BattleRankerList, reply.IsDrag);
        var page = type == BattleType.WORLDBOSS ? request?.Page ?? 0 : 0;
        if (type == BattleType.WORLDBOSS && page == 0)
            MyHero.worldBossData.SetWordlBossRankInfo(reply.WorldbossMyRankinfo ?? new(),
                reply.GuildWorldBossParticipateCount, reply.TotalWorldbossRankerCount);
        Bus?.OnChangeUpdateRankerList(reply.IsDrag, page);
    }

    static void TakeRankers(BattleType type, IEnumerable<BattleRankerInfo> rankers, bool isMore)
    {
        if (!isMore)
            MyHero.RankersOf(type).Clear();
        MyHero.RankersOf(type).AddRange(rankers.Select(ranker => new BattleRankerData(ranker)));
    }

    // ---- Rewards and tickets

    public void ReqRequireDailyReward(BattleType type) =>
        SendRequest(MsgID.MsgRequireDailyReward, new RequireDailyRewardRequest { BattleType = (int)type });

    void ResRequireDailyReward(RequireDailyRewardResponse reply)
    {
        var type = (BattleType)reply.BattleType;
        ReplyChanges.TakeUp(reply);
        if (HasLeague(type))
        {
            Bus?.OnShowDailyRewardMessage(); // it shows the step that has been next until now
            MyHero.StandingIn(type).DailyReceiveRewardCount = reply.DailyReceiveRewardCount;
            Bus?.OnChangeDailyRewardSlider();
        }
        Bus?.OnUpdatePromotion();
        Bus?.OnRefreshMoney();
        Bus?.OnResRequireDailyReward(type);
    }

    public void ReqRequireLeagueReward(BattleType type, bool RequestGuildReward) =>
        SendRequest(MsgID.MsgRequireLeagueReward,
            new RequireLeagueRewardRequest { BattleType = (int)type, RequestGuildReward = RequestGuildReward });

    void ResRequireLeagueReward(RequireLeagueRewardResponse reply, RequireLeagueRewardRequest? request)
    {
        var type = (BattleType)reply.BattleType;
        var rewards = ReplyChanges.TakeUp(reply);
        if (HasLeague(type))
        {
            MyHero.StandingIn(type).IsLeagueGetItReward = reply.IsLeagueGetItReward;
        }
        else if (type == BattleType.WORLDBOSS)
        {
            if (request is { RequestGuildReward: true })
                MyHero.worldBossData.IsGetWorldBossGuildReward = reply.IsLeagueGetItGuildReward;
            else
                MyHero.worldBossData.IsGetWorldBossRankReward = reply.IsLeagueGetItReward;
            Bus?.OnShowWorldBossRewardMessage(rewards);
        }
        Bus?.OnShowLeagueRewardMessage(type);
        Bus?.OnUpdatePromotion();
        Bus?.OnRefreshMoney();
        Bus?.OnRefreshBadge();
    }

    public void ReqPurchaseBattleTicket(BattleType type) =>
        SendRequest(MsgID.MsgPurchaseBattleTicket, new PurchaseBattleTicketRequest { BattleType = (int)type });

    void ResPurchaseBattleTicket(PurchaseBattleTicketResponse reply)
    {
        MyHero.SetTickets((BattleType)reply.BattleType, reply.BattleTicket, reply.RemainingBattleTicketTimeSec);
        MyHero.UpdateGoods(MoneyType.CASH, reply.CashPoint, false);
        ReplyChanges.TakeUp(reply);
        Bus?.OnRefreshMoney();
        Bus?.OnRefreshMatchButton();
    }

    /// <summary>The season is ending. It may come in the place of any reply.</summary>
    void ResBattleCondition(BattleConditionResponse reply)
    {
        var isTeam = (BattleType)reply.BattleType == BattleType.TEAM;
        Action? leave = VezSceneManager.Instance.IsCurrentSceneType(SceneType.PVPScene)
            ? static () => MatchDialogs.GoToLobby(LobbyModeType.MODE_LOBBY)
            : null;
        if (reply.BattleTag == BATTLE_RESET_TAG.BrtReset)
            MessagePopupExtension.ConfirmDlg(isTeam ? Texts.SeasonIsOver : DuelsAreOver, leave ?? Screens.HideAllPopupUI);
        else if (reply.BattleTag == BATTLE_RESET_TAG.BrtFive)
            MessagePopupExtension.ConfirmDlg(isTeam ? Texts.SeasonEndsSoon : DuelsEndSoon, leave);
    }

    // ---- The duel

    public void ReqStartDuel() => SendRequest(MsgID.MsgStartDuel, new StartDuelRequest());

    void ResStartDuel(StartDuelResponse reply)
    {
        MyHero.SetTickets(BattleType.DUEL, reply.RemainDuelPvpTicket, reply.RemainingBattleTicketTimeSec);
        MyHero.ApplyStatusInfoUpdate(reply.HeroStatus);
        Bus?.OnRefreshMoney();
        var rival = new Rules.Model.OtherHeroInfo(reply.OpponentInfo ?? throw new UserDataException.HeroDataNotFound(0));
        if (reply.OpponentStatus != null)
            rival.SetStatusInfo(reply.OpponentStatus);
        Now.PVPOpponentHero = rival;
        MyHero.lDuelPvPIdx = reply.DuelPvpIdx;
        MyHero.currentBattleType = BattleType.DUEL;
        VezSceneManager.Instance.LoadScene(SceneType.PVPScene, 0);
    }

    public void ReqEndDuel(int iBattleTime, bool bWin, long lDuelPvPIdx) =>
        SendRequest(MsgID.MsgEndDuel, new EndDuelRequest
        {
            DuelPvpIdx = lDuelPvPIdx,
            IsWin = bWin,
            BattleTime = iBattleTime,
            MyStatus = Rules.Model.StatusInfo.ConvertToCommonStatusInfo(MyHero.GetStatusInfo()),
        });

    void ResEndDuel(EndDuelResponse reply)
    {
        var result = reply.Result ?? new();
        ReplyChanges.TakeUp(result);
        MyHero.UpdatePlayEventInfo(reply.ChangeContentPlayEvent);
        Actors.SetAutoPathMoveBotPlayer(false);
        MyHero.honorPoint += result.HonorPoint;
        MyHero.RefreshStatusInfo();
        MyHero.PvPInfo.Update(result);
        MyHero.PvPInfo.Rankid = (uint)result.RankTemplateIdCurrent;
        MyHero.PvPInfo.DailyPlayCount++;
        Bus?.OnRefreshMoney();
        if (MyHero.IsPvPResign)
            MyHero.PvPInfo.DailyResignCount++;
        else
            PvPResultPoupUI.Open(result);
        MyHero.IsPvPResign = false;
        Bus?.OnResEndDuel();
    }
}
