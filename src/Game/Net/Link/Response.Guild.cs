using Engine.UI;
using Game.App;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net.Link;

/// <summary>What happens in the guild, told as lines of its chat.</summary>
partial class Response
{
    const uint Joined = 209000113, Left = 209000112, Expelled = 209000111;
    const uint LeadsNow = 209000108, HasNewRank = 209000110, SubMaster = 209000036, Member = 209000037;

    static void GuildConnect(TCP_CH_GUILD_INTERACTION member) => GuildJoin(member);

    static void GuildJoin(TCP_CH_GUILD_INTERACTION member)
    {
        if (HeroOf(member) is { } hero)
        {
            hero.GuildIdx = member.GuildIdx;
            if (hero.HeroJoinGuildData == null && IsShown(hero))
                Web?.ReqGetMyGuildInfo(true);
        }
        Tell(member, Joined);
    }

    static void GuildLeave(TCP_CH_GUILD_INTERACTION member)
    {
        if (IsSelf(member))
            Reflash();
        else
            Tell(member, Left);
    }

    static void GuildMemberExpelled(TCP_CH_GUILD_INTERACTION member)
    {
        if (HeroOf(member) is { } hero)
        {
            hero.ForgetGuild();
            Bus?.OnRefreshGuild();
            if (IsShown(hero))
                Web?.ReqRecommendGuild();
        }
        Tell(member, IsSelf(member) ? Texts.NoLongerInGuild : Expelled);
    }

    static void GuildMasterAppointment(TCP_CH_GUILD_INTERACTION member) => TellOwnGuild(member, LeadsNow);

    static void GuildSubMasterAppointment(TCP_CH_GUILD_INTERACTION member) =>
        TellOwnGuild(member, HasNewRank, TemplateExtension.GetText(SubMaster));

    static void GuildSubMasterDismissed(TCP_CH_GUILD_INTERACTION member) =>
        TellOwnGuild(member, HasNewRank, TemplateExtension.GetText(Member));

    static bool IsSelf(TCP_CH_GUILD_INTERACTION member) => member.AccountIdx == VezDataManager.User.user_idx;

    /// <summary>The player's hero of whom a message tells; none if it is somebody else's.</summary>
    static HeroData? HeroOf(TCP_CH_GUILD_INTERACTION member) =>
        IsSelf(member) ? VezDataManager.User.GetHero(member.HeroIdx) : null;

    /// <summary>The guild's window is open, and about that hero.</summary>
    static bool IsShown(HeroData hero) => hero == MyHero && Screens.FindActivePopupUI(PopupUIType.LobbyGuildPopupUI);

    static void TellOwnGuild(TCP_CH_GUILD_INTERACTION member, uint text, string rank = "")
    {
        if (member.GuildIdx == MyHero.GuildIdx)
            Tell(member, text, rank);
    }

    static void Tell(TCP_CH_GUILD_INTERACTION member, uint text, string rank = "")
    {
        var line = TemplateExtension.GetTextFormat(text, Text.Escape(member.NickName), rank);
        VezDataManager.NetData.AddChattingLog_Guild(member, line);
        Reflash();
        if (MyHero.HeroJoinGuildData != null && IsShown(MyHero))
            Web?.ReadGuildAgain();
    }
}
