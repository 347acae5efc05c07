using OvrinProtocol;
using Server.Social;

namespace Server.Chat;

// Who hears what.
partial class ChatServer
{
    static readonly TimeSpan silence = TimeSpan.FromMinutes(3);

    /// <summary>What made-up players say. Without it they keep silent.</summary>
    public SmallTalk? SmallTalk { get; set; }

    public bool IsHere(long heroIdx) => HeroesHere.Contains(heroIdx);

    /// <summary>Of each player who is here, the hero that he plays.</summary>
    public IEnumerable<long> HeroesHere => persons.Values.Select(person => person.Speaker.HeroIdx);

    public void Say(Speaker speaker, int channel, string message)
    {
        var line = new PublicChatting
        {
            Message = message, SenderNickname = speaker.Name,
            HeroIdx = speaker.HeroIdx, HeroId = speaker.HeroId, DbIdx = OtherHeroes.Database,
        };
        SendAll(p => p.Channel == channel, MsgID.MsgPublicChatting, line);
    }

    void SayToGuild(Speaker speaker, long guild, string message)
    {
        var line = new GuildChatting
        {
            Message = message, Sendername = speaker.Name, GuildIdx = guild,
            HeroIdx = speaker.HeroIdx, HeroId = speaker.HeroId, DbIdx = OtherHeroes.Database,
        };
        SendAll(p => p.Speaker.Guild == guild, MsgID.MsgGuildChatting, line);
    }

    /// <summary>
    /// Tells a guild, and the player of the hero that it is about, whichever he plays just now. Who has come in hears
    /// the guild's lines from now on, and who has gone no longer.
    /// </summary>
    public void TellGuild(MsgID notice, TCP_CH_GUILD_INTERACTION news)
    {
        if (persons.TryGetValue(news.AccountIdx, out var member) && member.Speaker.HeroIdx == news.HeroIdx)
            member.Speaker = member.Speaker with { Guild = accounts.HeroOf(news.AccountIdx)?.GuildIdx ?? 0 };
        SendAll(p => p.Speaker.Guild == news.GuildIdx || p.Account == news.AccountIdx, notice, news);
    }

    /// <summary>Tells everybody that somebody has drawn something rare.</summary>
    public void TellAll(ItemDropMsg find) => SendAll(static _ => true, MsgID.MsgItemDropMsg, find);

    /// <summary>Says something to one player. The speaker hears it too: his game shows nothing by itself.</summary>
    void Whisper(Person person, PrivateChattingRequest request)
    {
        var speaker = person.Speaker;
        if (persons.Values.FirstOrDefault(p => p.Speaker.Name == request.TargetName) is { } target)
        {
            Whisper(speaker, target.Speaker, request.Message);
        }
        else if (SmallTalk?.Find(request.TargetName) is { } madeUp)
        {
            Whisper(speaker, madeUp, request.Message);
            SmallTalk.Answer(madeUp, request.Message, answer => Whisper(madeUp, speaker, answer));
        }
        else
        {
            person.Peer.Send(MsgID.MsgPrivateChatting, new PrivateChattingResponse { TargetName = request.TargetName },
                ErrorCode.TcpErrorPrivateChatNotExist);
        }
    }

    void Whisper(Speaker from, Speaker to, string message)
    {
        var line = new PrivateChattingResponse
        {
            Message = message,
            SenderName = from.Name, SenderHeroIdx = from.HeroIdx,
            SenderHeroId = from.HeroId, SenderDbIdx = OtherHeroes.Database,
            TargetName = to.Name, TargetHeroIdx = to.HeroIdx,
            TargetHeroId = to.HeroId, TargetDbIdx = OtherHeroes.Database,
        };
        SendAll(p => p.Speaker.HeroIdx == from.HeroIdx || p.Speaker.HeroIdx == to.HeroIdx,
            MsgID.MsgPrivateChatting, line);
    }

    // ---- Who talks where no other person does gets an answer all the same. Who is silent for long is no company.

    void KeepCompanyInChannel(Person person, string heard)
    {
        var channel = person.Channel;
        if (IsAlone(person, other => other.Channel == channel) && SmallTalk?.Somebody() is { } talker)
            SmallTalk.Answer(talker, heard, answer => Say(talker, channel, answer));
    }

    void KeepCompanyInGuild(Person person, string heard)
    {
        var guild = person.Speaker.Guild;
        if (IsAlone(person, other => other.Speaker.Guild == guild) && SmallTalk?.Somebody(guild) is { } talker)
            SmallTalk.Answer(talker, heard, answer => SayToGuild(talker, guild, answer));
    }

    bool IsAlone(Person person, Func<Person, bool> isNear)
    {
        person.Spoke = DateTime.UtcNow;
        return !persons.Values.Any(
            other => other != person && isNear(other) && DateTime.UtcNow - other.Spoke < silence);
    }
}
