using Engine.UI;
using Game.App;
using Game.UI.Account;
using Game.UI.Framework;
using Game.UI.Lobby;
using Ovrin2Protocol;
using OvrinProtocol;
using Protocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net.Link;

/// <summary>
/// Takes up what comes through the links. <see cref="ReplyHandlers{T}"/> tells how a message finds its operation.
/// </summary>
static partial class Response
{
    const uint PlaysElsewhere = 201010003, SomebodyFound = 110000, HasGone = 206040002;

    static readonly string[] gradeColors = ["", "grey", "green", "blue", "purple", "orange", "yellow"];

    static void Reflash() => Bus?.OnChatting_Reflash();

    /// <summary>A player who has changed to this server for a channel of it goes on to there.</summary>
    static void TcpChattingLogin(TCPChattingLoginResponse reply)
    {
        Session.Chatting.StartBackgroundPing(reply.Entity);
        EnterChannel(reply.Channel);
        if (Now.iChangeChannel != 0 && Now.iChangeChannel != reply.Channel)
            VezNetworkManger.TCPChatting?.ReqTcpchattingChange(Now.iChangeChannel);
        else
            Bus?.OnChattingOnChangeChannel(reply.Channel);
    }

    /// <summary>
    /// What was said in another channel stays there. A link that is back leads to the same one as a rule.
    /// </summary>
    static void EnterChannel(int channel)
    {
        var before = (Now.iLanguageChannelID, Now.iPublicChannel);
        Now.SetChannel(channel);
        if (before == (Now.iLanguageChannelID, Now.iPublicChannel))
            return;
        foreach (var line in VezDataManager.NetData.GetChattingLog())
            line.bDelete |= line.chatType == eChattingType.Public;
        Reflash();
    }

    static bool ChattingChannelChange(OvrinPVPResponse response)
    {
        var reply = Wire.Parse<ChattingChannelChange>(response.Data);
        switch (response.ErrorCode)
        {
            case ErrorCode.Ok:
                EnterChannel(reply.ChangeChannel); // the window may be shut by now
                if (Now.iChangeChannel != 0) // the next login asks for it again
                    Now.iChangeChannel = reply.ChangeChannel;
                Bus?.OnChattingOnChangeChannel(reply.ChangeChannel);
                return true;
            case ErrorCode.TcpErrorServerChange:
                Now.iChangeChannel = reply.ChangeChannel;
                BaseTCPNet.GetChatServerInfo(reply.ChangeServerKey, 0);
                return true;
            default:
                return response.ErrorCode is ErrorCode.TcpErrorChannelSame or ErrorCode.TcpErrorTargetChannelUsermax
                    or ErrorCode.TcpErrorChatMax;
        }
    }

    // ---- What players say

    static void PublicChatting(PublicChatting line)
    {
        VezDataManager.NetData.AddChattingLog_Public(line);
        Reflash();
    }

    static void ResWorldBossChatting(PublicChatting line)
    {
        VezDataManager.NetData.AddChattingLog_WorldBossParty(line);
        Reflash();
    }

    static bool PrivateChatting(OvrinPVPResponse response)
    {
        var line = Wire.Parse<PrivateChattingResponse>(response.Data);
        if (response.ErrorCode == ErrorCode.TcpErrorPrivateChatNotExist)
        {
            Bus?.OnChattingOnDelNickName(line.TargetName);
            MessagePopupExtension.SystemDlg(TemplateExtension.GetTextFormat(HasGone, Text.Escape(line.TargetName)), 2);
        }
        else if (response.ErrorCode != ErrorCode.Ok)
            return false;
        else
        {
            VezDataManager.NetData.AddChattingLog_Private(line);
            Bus?.OnChattingOnCheckNickName(line.SenderName);
            VezBadgeManager.isReceiveNewChatting = true;
            Reflash();
        }
        return true;
    }

    static void GuildChatting(GuildChatting line)
    {
        VezDataManager.NetData.AddChattingLog_Guild(line);
        VezBadgeManager.isReceiveNewChatting = true;
        Reflash();
    }

    // ---- What the server says

    static void NoticeChatting(ChattingNotice notice)
    {
        VezDataManager.NetData.AddChattingLog_SystemLog(notice.NoticeMsg);
        Bus?.OnShowSystemNotice(notice.NoticeMsg);
        Reflash();
    }

    /// <summary>Tells in the chat that somebody has found something rare.</summary>
    static void PickedUPItem(ItemDropMsg found)
    {
        foreach (var (type, items) in found.GlobalItemDropMsg)
            foreach (var id in items.GlobalItemDropMsg)
            {
                if (FindItem((RewardType)type, (uint)id) is not var (name, grade))
                {
                    VezLogManager.Error("{0} found {1} {2}, which nobody knows", found.Nickname, (RewardType)type, id);
                    continue;
                }
                var line = new ChattingBase
                {
                    chatType = eChattingType.PickUp,
                    message = TemplateExtension.GetTextFormat(SomebodyFound,
                        Text.Escape(found.Nickname), gradeColors[(int)grade], TemplateExtension.GetText(name)),
                    rewardType = (RewardType)type,
                    rewardID = (uint)id,
                };
                VezDataManager.NetData.AddChattingLog_PickUpItem(line);
                if (found.Nickname != MyHero.Nickname)
                    Bus?.OnShowPickUpNotice(line);
            }
        Reflash();
    }

    static (uint Name, GradeType Grade)? FindItem(RewardType type, uint id) => type switch
    {
        RewardType.ITEMEQUIP when Tables.ItemEquip.FindContext(id) is { } item =>
            (item.m_uNameStringTIDRef, item.m_eGrade),
        RewardType.ITEMCOSTUME when Tables.ItemCostume.FindContext(id) is { } item =>
            (item.m_uNameStringTIDRef, item.m_eGrade),
        RewardType.ITEMRUNE when Tables.ItemRune.FindContext(id) is { } item =>
            (item.m_uNameStringTIDRef, item.m_eGrade),
        _ => null,
    };

    static void RefreshHotTimeBuffEvent(RefreshHotTimeBuffEventResponse events) =>
        VezDataManager.HotTimeEvent.UpdateContentEvents(events.HotTimeEvents);

    static void KickUser(KickUser _) => VezGameSystem.Instance.RestartGame();

    /// <summary>The player has come in elsewhere. A battle stands still behind the dialog.</summary>
    static void TcppvpduplicatedLogin(DuplicatedLogin _)
    {
        VezLoginManager.ForgetPlatforms(); // or a stray touch on the title would end what he plays there
        if (VezSceneManager.Instance.IsLoading)
        {
            VezGameSystem.Instance.IsReserveRestartGame = true;
            return;
        }
        if (VezSceneManager.CurrentScene?.GetSceneType() is
            SceneType.GameScene or SceneType.PVPScene or SceneType.RaidScene or SceneType.DailyInvasionScene
            or SceneType.ArenaScene)
            Bus?.ShowPopupUI(PopupUIType.InGamePauseUI);
        VezLoginManager.Instance.LogOut();
        Web?.WebLogOut(true);
        MessagePopupExtension.ConfirmDlg(PlaysElsewhere,
            static () => VezSceneManager.Instance.LoadScene(SceneType.SplashScene, 0));
    }
}
