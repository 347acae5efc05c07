using Game.App;
using Google.Protobuf.Collections;
using Ovrin2Protocol;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net.Link;

/// <summary>
/// The chat. What comes back is taken up by <see cref="Response"/>; without a connection, nothing happens.
/// </summary>
public sealed class TCPChatting : BaseTCPNet
{
    /// <summary>The chat servers by their keys, as the login told them.</summary>
    public MapField<ulong, ChattingServerConnectionInfo> ChattingConnectionMap { get; set; } = [];

    /// <summary>Which server has which channels, by language, as the login told it.</summary>
    public MapField<string, ChattringServer> ChattingServerMap { get; set; } = [];

    protected override void OnFrame() => ChunkDispatch.TakeAll(Session.Chatting);

    protected override void OnQuit() => Session.Chatting.TcpClose();

    public ChattingServerConnectionInfo? GetChattingServerInfo(ulong serverKey) =>
        ChattingConnectionMap.GetValueOrDefault(serverKey);

    /// <summary>The server that has a channel; null if none has.</summary>
    public ChannelData? GetChattingChannnelData(int channel)
    {
        var language = Tables.Channel.GetChannelInfo(channel)?.m_szLanguageCode ?? "";
        return ChattingServerMap.GetValueOrDefault(language)?.Servers
            .FirstOrDefault(s => s.LanguageCode == language && s.ChannelStart <= channel && channel <= s.ChannelEnd);
    }

    public void ReqChatting_Public(string str) =>
        Session.Chatting.TcpSend(MsgID.MsgPublicChatting, new PublicChatting { Message = str });

    /// <summary>Asks everybody on the channel to join the party against the chosen world boss.</summary>
    public void ReqChatting_Public_InviteWorldBoss(string str)
    {
        VezLogManager.Debug("ReqChatting_Public_InviteWorldBoss");
        Session.Chatting.TcpSend(MsgID.MsgPublicChatting, new PublicChatting
        {
            Message = str,
            ChatType = PUBLIC_CHATTING_TYPE.Ad,
            PartyId = MyHero.worldBossData.partyId,
            WorldbossTemplateId = (int)(MyHero.worldBossData.currentSelectedBossInfo?.m_uID ?? 0),
            InviterServerKey = ClientNet.pvpServerKey,
            WarPoint = MyHero.GetHeroWarPoint,
            HeroLevel = MyHero.level,
            CountryCode = MyHero.CountryCode,
            HeroId = (int)MyHero.hero_id,
            MasterLevel = VezDataManager.User.MasterLevel,
        });
    }

    /// <summary>Asks one player to join the party.</summary>
    public void ReqTcpchattingInviteToParty(WorldBossInviteListData data)
    {
        VezLogManager.Debug("ReqTcpchattingInviteToParty");
        VezLogManager.Debug("Invite Party ID : {0})", MyHero.worldBossData.partyId);
        Session.Chatting.TcpSend(MsgID.MsgTcpchattingInviteToParty, new TCPChattingInviteToPartyRequest
        {
            PartyId = MyHero.worldBossData.partyId,
            WorldbossTemplateId = (int)data.TemplateId,
            TargetHeroIdx = data.HeroIdx,
            TargetName = data.NickName,
            TargetUserIdx = data.UserIdx,
            InviterNickname = MyHero.Nickname,
            InviterServerKey = ClientNet.pvpServerKey,
            WarPoint = MyHero.GetHeroWarPoint,
            HeroLevel = MyHero.level,
            CountryCode = MyHero.CountryCode,
            HeroId = (int)MyHero.hero_id,
            MasterLevel = VezDataManager.User.MasterLevel,
        });
    }

    public void ReqChatting_Private(string str, string targetName) =>
        Session.Chatting.TcpSend(MsgID.MsgPrivateChatting,
            new PrivateChattingRequest { Message = str, TargetName = targetName });

    public void ReqChatting_Guild(string str) =>
        Session.Chatting.TcpSend(MsgID.MsgGuildChatting, new GuildChatting { Message = str });

    public void ReqTcpchattingChange(int channel) =>
        Session.Chatting.TcpSend(MsgID.MsgChattingChannelChange, new ChattingChannelChange
        {
            ChangeChannel = channel,
            ChangeServerKey = GetChattingChannnelData(channel)?.ServerKey ?? 0,
        });

    /// <summary>The player speaks as another hero now.</summary>
    public void ReqTcpchattingChangeCharacter() => Session.Chatting.TcpSend(MsgID.MsgChattingChangeCharacter,
        new ChattingChangeCharacter { AccountIdx = VezDataManager.User.user_idx });
}
