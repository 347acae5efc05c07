using OvrinProtocol;
using Server.Social;

namespace Server.Chat;

// Who hears what.
partial class ChatServer
{
    /// <summary>Made-up players keep silent without it.</summary>
    public SmallTalk? SmallTalk { get; set; }

    public bool IsHere(long heroIdx) => persons.Values.Any(person => person.Speaker.HeroIdx == heroIdx);

    public void Say(Speaker speaker, int channel, string message) => SendAll(p => p.Channel == channel, MsgID.MsgPublicChatting, new PublicChatting
    {
        Message = message, SenderNickname = speaker.Name, HeroIdx = speaker.HeroIdx, HeroId = speaker.HeroId, DbIdx = OtherHeroes.Database,
    });

    void SayToGuild(Speaker speaker, long guild, string message) => SendAll(p => p.Speaker.Guild == guild, MsgID.MsgGuildChatting, new GuildChatting
    {
        Message = message, Sendername = speaker.Name, GuildIdx = guild, HeroIdx = speaker.HeroIdx, HeroId = speaker.HeroId, DbIdx = OtherHeroes.Database,
    });

    /// <summary>Tells a guild and the one it is about, who hears the guild's lines from now on, or no longer.</summary>
    public void TellGuild(MsgID notice, TCP_CH_GUILD_INTERACTION news)
    {
        if (persons.TryGetValue(news.AccountIdx, out var member) && member.Speaker.HeroIdx == news.HeroIdx)
            member.Speaker = member.Speaker with { Guild = accounts.HeroOf(news.AccountIdx)?.GuildIdx ?? 0 };
        SendAll(p => p.Speaker.Guild == news.GuildIdx || p.Speaker.HeroIdx == news.HeroIdx, notice, news);
    }

    /// <summary>Tells everybody that somebody has drawn something rare.</summary>
    public void TellAll(ItemDropMsg find) => SendAll(static _ => true, MsgID.MsgItemDropMsg, find);

    /// <summary>The speaker hears himself, too: the client shows nothing of its own accord.</summary>
    void Whisper(Person person, PrivateChattingRequest request)
    {
        var speaker = person.Speaker;
        if (persons.Values.FirstOrDefault(p => p.Speaker.Name == request.TargetName) is { } target)
            Whisper(speaker, target.Speaker, request.Message);
        else if (SmallTalk?.Find(request.TargetName) is { } madeUp)
        {
            Whisper(speaker, madeUp, request.Message);
            SmallTalk.Answer(request.Message, answer => Whisper(madeUp, speaker, answer));
        }
        else
            person.Peer.Send(MsgID.MsgPrivateChatting, new PrivateChattingResponse { TargetName = request.TargetName }, ErrorCode.TcpErrorPrivateChatNotExist);
    }

    void Whisper(Speaker from, Speaker to, string message) =>
        SendAll(p => p.Speaker.HeroIdx == from.HeroIdx || p.Speaker.HeroIdx == to.HeroIdx, MsgID.MsgPrivateChatting, new PrivateChattingResponse
        {
            Message = message, SenderName = from.Name, SenderHeroIdx = from.HeroIdx, SenderHeroId = from.HeroId, SenderDbIdx = OtherHeroes.Database,
            TargetName = to.Name, TargetHeroIdx = to.HeroIdx, TargetHeroId = to.HeroId, TargetDbIdx = OtherHeroes.Database,
        });

    // ---- Who talks where no other person is gets an answer all the same.

    void KeepCompanyInChannel(int channel, string heard)
    {
        if (CountIn(channel) == 1 && SmallTalk?.Somebody() is { } talker)
            SmallTalk.Answer(heard, answer => Say(talker, channel, answer));
    }

    void KeepCompanyInGuild(long guild, string heard)
    {
        if (persons.Values.Count(p => p.Speaker.Guild == guild) == 1 && SmallTalk?.Somebody(guild) is { } talker)
            SmallTalk.Answer(heard, answer => SayToGuild(talker, guild, answer));
    }
}
