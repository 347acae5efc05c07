using OvrinCommon;
using OvrinProtocol;

namespace Rules.Model;

/// <summary>The chat's log: the last lines of all channels, oldest first.</summary>
partial class NetworkData
{
    const int MostLines = 1000;
    const string SystemName = "System";

    readonly Queue<ChattingBase> m_stkChattingLog = [];

    public IReadOnlyCollection<ChattingBase> GetChattingLog() => m_stkChattingLog;

    /// <summary>An invitation to a party against the world boss comes as such a line too.</summary>
    public void AddChattingLog_Public(PublicChatting line)
    {
        if (!Session.ChattingIsPublic)
            return;
        var said = new ChattingBase
        {
            chatType = eChattingType.Public, sendNickName = line.SenderNickname, message = line.Message,
            sendHeroID = (uint)line.HeroId, heroIDX = line.HeroIdx, heroIDX_DB = line.DbIdx,
        };
        if (line.ChatType == PUBLIC_CHATTING_TYPE.Ad)
        {
            said.partyId = line.PartyId;
            said.WorldbossTemplateId = line.WorldbossTemplateId;
            said.invitedServerKey = line.InviterServerKey;
            said.invitedServerDns = line.ServerDns;
            said.invitedServerPort = line.ServerPort;
        }
        AddUnlessBlocked(said);
    }

    public void AddChattingLog_Private(PrivateChattingResponse line) => AddUnlessBlocked(new()
    {
        chatType = eChattingType.Private, sendNickName = line.SenderName, targetName = line.TargetName,
        message = line.Message, IsUnread = true,
        sendHeroID = (uint)line.SenderHeroId, heroIDX = line.SenderHeroIdx, heroIDX_DB = line.SenderDbIdx,
    });

    public void AddChattingLog_Guild(GuildChatting line)
    {
        if (Session.ChattingIsGuild)
            AddUnlessBlocked(new()
            {
                chatType = eChattingType.Guild, guildID = line.GuildIdx, sendNickName = line.Sendername, message = line.Message,
                sendHeroID = (uint)line.HeroId, heroIDX = line.HeroIdx, heroIDX_DB = line.DbIdx,
            });
    }

    /// <summary>What happened in the guild, in the system's words.</summary>
    public void AddChattingLog_Guild(TCP_CH_GUILD_INTERACTION happened, string message) => Add(new()
    {
        chatType = eChattingType.Guild, guildID = happened.GuildIdx, sendNickName = SystemName, message = message,
        heroIDX = happened.HeroIdx,
    });

    public void AddChattingLog_WorldBossParty(PublicChatting line) => AddUnlessBlocked(new()
    {
        chatType = eChattingType.Party, sendNickName = line.SenderNickname, message = line.Message,
        sendHeroID = (uint)line.HeroId, heroIDX = line.HeroIdx, heroIDX_DB = line.DbIdx,
    });

    /// <summary>Adds the line that somebody has drawn something rare.</summary>
    public void AddChattingLog_PickUpItem(ChattingBase chatData) => Add(chatData);

    public void AddChattingLog_SystemLog(string message) =>
        Add(new() { chatType = eChattingType.Notice, sendNickName = SystemName, message = message });

    void AddUnlessBlocked(ChattingBase line)
    {
        if (GetChattingBlockData(line.sendNickName) == null)
            Add(line);
    }

    void Add(ChattingBase line)
    {
        if (m_stkChattingLog.Count >= MostLines)
            m_stkChattingLog.Dequeue();
        m_stkChattingLog.Enqueue(line);
    }

    /// <summary>The entry of a player whom this one hears nothing of.</summary>
    public ChattingTargetBase? GetChattingBlockData(string nickName) =>
        Session.chattingBlockList.Find(target => target.nickName == nickName);
}
