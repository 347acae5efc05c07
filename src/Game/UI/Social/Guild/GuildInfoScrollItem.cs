using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>A guild in a list, with the one button that leads into it, or out of its queue.</summary>
public sealed class GuildInfoScrollItem : BaseScrollItem
{
    const uint IsFull = 209000017, AskedEnough = 209000081, ReallyJoin = 209000016, ReallyTakeBack = 209000020;

    [Content] Text m_LevelText, m_NameText, m_MemberCountText, m_GuildInfoText;
    [Content] Image m_GuildMarkImage;
    [Content] ExtendedButton m_GuildRequestJoinButton, m_GuildWaitJoinButton, m_GuildNowJoinButton;

    public GuildData Guild { get; private set; } = null!;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not GuildInfoScrollDataBase(var guild))
            return;
        Guild = guild;
        itemIDX = guild.ServerIdx;
        m_LevelText.Value = Words(Texts.Level, guild.Level);
        m_NameText.Value = guild.GuildName;
        m_GuildInfoText.Value = guild.Introduce.ReplaceLineEndings(" ");
        m_GuildMarkImage.Sprite = OwnGuild.MarkOf(guild.Arms);
        m_MemberCountText.Value = $"{guild.MemberCount}/{guild.MemberLimit}";
        m_GuildWaitJoinButton.SetActive(guild.IsWaiting);
        m_GuildNowJoinButton.SetActive(!guild.IsWaiting && guild.IsFreeJoin);
        m_GuildRequestJoinButton.SetActive(!guild.IsWaiting && !guild.IsFreeJoin);
    }

    public void OnRequestGuildJoin()
    {
        var guild = Guild;
        if (Refuse.If(MyHero.IsGuildPenalty(), Texts.NoGuildRightNow)
            || Refuse.Briefly(guild.MemberCount < 1 || guild.Vacant < 1, IsFull)
            || Refuse.Briefly(MyHero.JoinWaitingGuildList.Count >= (int)GuildLimitType.GUILD_APPLY_LIMIT, AskedEnough))
            return;
        Ask(() => Web?.ReqJoinGuild(guild.ServerIdx, true), ReallyJoin, guild.GuildName);
    }

    public void OnRequestGuildCancel()
    {
        var index = Guild.ServerIdx;
        Ask(() => Web?.ReqCancelJoinGuild(index), ReallyTakeBack);
    }
}
