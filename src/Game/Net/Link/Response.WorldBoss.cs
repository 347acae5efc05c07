using Engine.UI;
using Game.App;
using Game.Battle;
using Game.Stage;
using Game.UI.Arena;
using Game.UI.Framework;
using Google.Protobuf;
using Ovrin2Protocol;
using OvrinCommon;
using OvrinProtocol;
using Protocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net.Link;

/// <summary>A party against the world boss, from the invitation to the result.</summary>
partial class Response
{
    const uint HasJoinedParty = 257020034;
    const float SecondsOfBossTriumph = 5;

    static WorldBossData Boss => VezDataManager.worldBossData;

    /// <summary>Shows an invitation, unless the player isn't free to follow it.</summary>
    static void ResInviteToParty(TCPChattingInviteToPartyResponse from)
    {
        if (!VezSceneManager.Instance.IsCurrentSceneType(SceneType.LobbyScene) || VezSceneManager.Instance.IsLoading
            || MyHero is not { IsWorldBossInvite: true, worldBossTicket: > 0 } || IsWorldBoss && Boss.Members.Count > 0
            || Screens.FindActivePopupUI(PopupUIType.ArenaMatchingUI) // chat and notices may lie over these
            || Screens.FindActivePopupUI(PopupUIType.GachaSkipPopupUI)
            || Screens.FindActivePopupUI(PopupUIType.GachaResultPopupUI)
            || !Boss.SetInviteInfo(from.PartyId, from.ServerKey, from.ServerDns, from.ServerPort))
            return;
        var inviter = new WorldBossInviteListData();
        Boss.invitedWorldBossID = (uint)from.WorldbossTemplateId;
        inviter.SetData(0, from.HeroId, 0, from.InviterNickname, from.HeroLevel, from.MasterLevel, from.WarPoint,
            Boss.invitedWorldBossID, from.CountryCode);
        Screens.HidePopupUI(PopupUIType.WorldBossReceiveInvite); // the newer one counts
        WorldBossReceiveInvitePopupUI.Open(inviter);
    }

    /// <summary>Frees the screen, whatever the answer.</summary>
    static bool TakeForParty<T>(MsgID id, OvrinPVPResponse? response, Action<T> take) where T : IMessage<T>, new()
    {
        Unlock();
        if (response?.ErrorCode == ErrorCode.Ok)
        {
            if (IsWorldBoss)
                take(Wire.Parse<T>(response.Data));
            return true;
        }
        Bus?.OnRequestFailed(id, response?.ErrorCode ?? ErrorCode.TcpErrorPartyErrorSystem);
        return false;
    }

    static bool ResPvPCreateParty(OvrinPVPResponse? response) =>
        TakeForParty<TCPPvpCreatePartyResponse>(MsgID.MsgTcppvpCreateParty, response, static party =>
        {
            Boss.partyId = party.PartyId;
            MyHero.CountryCode = party.MyCountryCode;
        });

    /// <summary>
    /// Joins the party that was found. One on another server is out of reach, and so as good as none.
    /// </summary>
    static bool ResPvPFindParty(OvrinPVPResponse? response) =>
        TakeForParty<TCPPvpFindPartyResponse>(MsgID.MsgTcppvpFindParty, response, static found =>
        {
            var isNone = found.PartyFindFail || found.MoveServer;
            if (!isNone)
            {
                Boss.partyId = found.PartyId;
                VezNetworkManger.TCP_PVP?.ReqTcpJoinParty((int)Boss.currentSelectedBossInfo!.m_uID, found.PartyId);
            }
            Bus?.OnRequestFindParty(isNone);
        });

    static bool ResPvPJoinParty(OvrinPVPResponse? response) =>
        TakeForParty<TCPPvpJoinPartyResponse>(MsgID.MsgTcppvpJoinParty, response, static party =>
        {
            if (VezSceneManager.Instance.IsLoading
                || !VezSceneManager.Instance.IsCurrentSceneType(SceneType.LobbyScene))
                SeeOffLeavers(party.Otherinfo);
            else if (!TCPPVPRequest.IsLeavingParty)
                Gather(party.Otherinfo);
        });

    /// <summary>
    /// Takes those who have left out of the fight. They stay on the party's list, for its panel and its result.
    /// </summary>
    static void SeeOffLeavers(IList<PVPOtherHero> remaining)
    {
        foreach (var gone in Boss.Members.Where(known => !remaining.Any(one => one.HeroIdx == known.HeroIdx)))
        {
            Boss.Leavers.Add(gone.HeroIdx);
            Actors.RemovePlayer(gone.HeroIdx);
            Actors.RemovePlayer(gone.CreatureIdx);
            Bus?.OnDisableWorldBossParty(gone.HeroIdx, false);
        }
    }

    static void Gather(IList<PVPOtherHero> members)
    {
        foreach (var one in members)
            if (one.PosIndex != WorldBossData.Captain && Boss.GetPvPOtherPlayer(one.HeroIdx) == null)
                VezDataManager.NetData.AddChattingLog_SystemLog(
                    TemplateExtension.GetTextFormat(HasJoinedParty, Text.Escape(one.HeroNickname)));
        Reflash();
        foreach (var known in Boss.Members.Where(one => one.HeroIdx != MyHero.hero_idx))
            Actors.RemovePlayer(known.HeroIdx);
        Boss.UpdateWorldBossOtherHeroList(members);
        Boss.LoadCharacterCount = 0;
        foreach (var member in Boss.Members)
            Bus?.CreateWorldBossPlayer(member);
        Bus?.OnJoinWorldBossParty();
    }

    static bool ResPvPLeaveParty(OvrinPVPResponse? response)
    {
        TCPPVPRequest.IsLeavingParty = false;
        return response?.ErrorCode == ErrorCode.Ok;
    }

    static bool ResPvPAllowParticipateParty(OvrinPVPResponse? response) =>
        TakeForParty<TCPPvpAllowParticipatePartyResponse>(MsgID.MsgTcppvpAllowParticipateParty, response, static _ => { });

    // ---- The fight

    static void ResPvPStartWorldBoss(TCPPvpStartWorldBossResponse start)
    {
        if (!IsWorldBoss || TCPPVPRequest.IsLeavingParty)
            return;
        Bus?.ResStartWorldBoss();
        if (start.Monsters.LastOrDefault(one => VezPlayerManager.IsNetMonster((long)one.MonsterCharacter)) is { } boss)
            Boss.WorldBossMonsterInfo = boss;
        ClientNet.GameServerUDPPort = start.UdpPort;
        TCPPVPRequest.OpenUdp();
    }

    static void ResPvPWorldBossPhaseChange(TCPPvpWorldBossPhaseChangeResponse change)
    {
        var scene = change.Phase switch
        {
            2 => Boss.currentSelectedBossInfo?.m_szPhase2EventScene,
            3 => Boss.currentSelectedBossInfo?.m_szPhase3EventScene,
            _ => null,
        };
        if (scene is null or "0")
            return;
        VezEventSceneManager.Instance.FindEventScene(scene)?.PlayScene(false);
        Actors.SetWorldBossPhase(change.Phase);
    }

    static void EndWorldBossFight(IReadOnlyList<PvPResult> results)
    {
        Boss.SetResults(results);
        if (results.FirstOrDefault(one => one.HeroIdx == MyHero.hero_idx) is { } own)
        {
            own.BonusRewardDataList.Clear(); // only shown: it comes by mail
            ReplyChanges.TakeUp(own);
            MyHero.worldBossTicket = own.BattleTicket;
            MyHero.WorldBossParticipateCount = own.WorldBossParticipateCount;
            Boss.InitWorldBossInfo(own.WorldBossLightList, own.WorldBossDarknessList);
        }
        VezTimeManager.Instance.OnEndGameScene();
        VezControllerManager.Instance.GamePauseFlag = true;
        Screens.HideCanvasGroup(CanvasGroupType.Static);
        MyHero.RefreshStatusInfo();
        var isOutOfTime = !Boss.IsWin && !Actors.IsDyingAllPlayer();
        if (isOutOfTime)
        {
            var name = Boss.currentSelectedBossInfo?.m_szFailtEventScene;
            VezEventSceneManager.Instance.FindEventScene(name)?.PlayScene(false);
        }
        VezStageManager.Instance.SetEndStage(Boss.IsWin, isOutOfTime ? SecondsOfBossTriumph : 0);
    }
}
