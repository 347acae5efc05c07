using Game.App;
using Game.UI.Framework;
using Game.UI.Lobby;
using Game.UI.Social;
using Rules.Model;
using Rules.Tables;
using static Playthrough.Tests.SocialSteps;

namespace Playthrough.Tests;

/// <summary>Two people, each with a game of their own.</summary>
public sealed class SocialTogetherTests : Journey
{
    const uint ReallyTakeBack = 209000020;

    [Fact]
    public void Two_people_become_friends_whisper_and_share_a_guild()
    {
        var odessa = Begin("Odessa", ReadyForGuilds);
        var maro = BeginElsewhere("Maro", cheats: ReadyForGuilds);

        odessa.Open("Friends");
        odessa.Do(217000005);
        odessa.Enter("Maro");
        odessa.DoFor("Maro", "Ask");
        odessa.ReadOf(217001025, "Maro");
        odessa.WaitFor("other new faces", () => Hero.friendRecommendList.Count > 0);
        odessa.Do(217000004);
        maro.Do(p =>
        {
            p.Open("Friends");
            p.Do(217000003);
            p.DoFor("Odessa", "Accept");
            p.ReadOf(217001014, "Odessa");
            p.Do(217000002);
            p.DoFor("Odessa", "Give");
        });
        odessa.DoFor("Maro", "TakeBack"); // too late
        odessa.WaitFor("the list without him", () => Hero.friendRequestList.Count == 0);
        var gold = Hero.gold;
        odessa.Open("Friends");
        odessa.DoFor("Maro", "Take");
        Assert.Equal((gold + 200, 1), (Hero.gold, maro.Ask(_ => Hero.FriendPoint)));

        odessa.Open("Chat");
        maro.Do(p =>
        {
            p.Open("Chat");
            p.Enter("<color=red>{0} idiot");
        });
        odessa.Read("<color=red>{0} *****");
        odessa.OpenMenuOf("Maro");
        odessa.Click(206030003);
        odessa.Enter("Only for you");
        maro.Do(p =>
        {
            p.Hear("Only for you");
            p.OpenMenuOf("Odessa");
            p.Click(206030004);
        });
        odessa.Enter("Are you there?");
        odessa.Hear("Are you there?");
        maro.Do(p =>
        {
            p.Enter("Quiet at last");
            p.Hear("Quiet at last");
        });
        Assert.Equal(0, maro.Ask(_ => Lines.Count(line => line.sendNickName == "Odessa")));

        odessa.Found("Owls", isFreeJoin: false);
        maro.Do(p =>
        {
            p.Open("Guild");
            p.Enter("Owls");
            p.DoFor("Owls", "Apply");
            p.Do(Yes);
        });
        odessa.Do(209000005, 209000061);
        odessa.DoFor("Maro", "Manage");
        odessa.Do(209000068);
        maro.Do(p => p.WaitFor("the news", () => Hero.IsJoinGuild(), 0));
        odessa.Do("Members");
        odessa.DoFor("Maro", "Manage");
        odessa.Do(209000064, Yes);
        Assert.Equal(GuildPosition.MEMBER, Hero.HeroJoinGuildData!.GuildPositionType);
        odessa.CompareWithFreshSignIn();
        odessa.Open("Guild");
        odessa.Do(209000005);
        odessa.DoFor("Odessa", "Manage");
        odessa.Do(Yes);
        Assert.True(Hero is { GuildIdx: 0, GuildLeaveSec: > 0 });
        odessa.CompareWithFreshSignIn();
        Assert.True(Hero.IsGuildPenalty());

        maro.Do(p =>
        {
            p.Hear("Odessa has left the guild.");
            p.Open("Guild");
            Assert.Equal((GuildPosition.MASTER, 1), (Hero.HeroJoinGuildData!.GuildPositionType, Hero.HeroJoinGuildData.GuildData.MemberCount));
            p.CompareWithFreshSignIn();
            Assert.True(VezDataManager.GameData.IsBlocked("Odessa"));
        });
    }

    [Fact]
    public void Who_is_let_into_a_guild_or_sent_away_sees_it_at_once()
    {
        var odessa = Begin("Odessa", ReadyForGuilds);
        var maro = BeginElsewhere("Maro", cheats: ReadyForGuilds);
        odessa.Found("Owls", isFreeJoin: false);
        maro.Do(p =>
        {
            p.Open("Guild");
            p.Enter("Owls");
            p.DoFor("Owls", "Apply");
            p.Do(Yes);
            p.Do(209000030);
            p.DoFor("Owls", "Waiting");
            p.Read(ReallyTakeBack);
        });
        var guest = maro.Ask(_ => Hero.hero_idx);
        VezNetworkManger.Web!.ReqManagementJoinWaitingUser(guest, true);
        odessa.WaitForServer();
        maro.Do(p =>
        {
            p.Click("Donate");
            p.WaitFor("the donations", () => VezUIManager.Instance.GetActivePopup() == PopupUIType.LobbyGuildDonationPopupUI);
            p.Shoot("let-in");
        });

        VezNetworkManger.Web!.ReqKickGuildMember(guest);
        odessa.WaitForServer();
        maro.Do(p =>
        {
            p.Read(Texts.NoLongerInGuild);
            p.Shoot("sent-away");
            p.Click(Yes);
            p.WaitFor("other guilds", () => VezUIManager.Instance.GetActivePopup() == PopupUIType.LobbyGuildPopupUI && !Hero.IsJoinGuild());
            p.Open("Friends");
            VezUIManager.Instance.HideAllPopupUI();
        });

        VezNetworkManger.TCPChatting!.ReqChatting_Private("Until next time", "Maro");
        maro.Do(p =>
        {
            p.Hear("Until next time");
            Assert.Equal((true, false), (VezBadgeManager.Instance.GetValue(NoticeableType.Chat), VezBadgeManager.Instance.GetValue(NoticeableType.Guild_Attendance)));
            p.Shoot("whisper");
            p.Open("Chat");
            VezUIManager.Instance.HideAllPopupUI();
            Assert.False(VezBadgeManager.Instance.GetValue(NoticeableType.Chat));

            // A battle ends the lobby with all its windows, but not what nobody has read yet.
            VezSceneManager.Instance.LoadScene(SceneType.LobbyScene, 0);
            p.WaitForScene(SceneType.LobbyScene);
            p.Open("Chat");
            p.Click<ChattingButtonTarget>("the whispers with Odessa", _ => true);
            p.Read("Until next time");
            p.Shoot("whispers-after-battle");
        });
    }
}
