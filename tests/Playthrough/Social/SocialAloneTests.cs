using Engine.Input;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Game.UI.Inventory;
using Game.UI.Social;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using static Playthrough.Tests.SocialSteps;

namespace Playthrough.Tests;

/// <summary>One person among made-up players.</summary>
public sealed class SocialAloneTests : Journey
{
    [Theory, MemberData(nameof(Languages))]
    public void Friends_are_found_given_to_and_talked_with(SystemLanguage language)
    {
        var player = Begin($"F{language}", CharacterConstant.SINA, language, "addfriendpoint 88");
        player.Open("Friends");
        player.Read(217000006);
        player.Shoot("no-friends");
        player.Do(217000003);
        player.Shoot("received");
        player.Do(217000024, Yes);
        player.Do(217000005);
        player.Shoot("new-faces");
        player.Do("Look");
        player.Shoot("other-hero");
        player.Click<EquipSlotItem>("its weapon", slot => slot.m_eSlotType == ItemEquipSlotType.WEAPON);
        player.Shoot("its-weapon");
        player.Press(Key.Escape);
        player.Do(217000031);
        player.Read(217000033);
        player.Do("Back");
        player.Do(217000032, Yes);
        player.Do("Refresh");
        player.Do(217000032, Yes);
        Assert.Equal(22, Hero.friendList.Count);

        player.Do(217000002);
        player.Watch(2);
        player.Do("Sort");
        player.Shoot("friends");
        player.Do(217000012);
        VezProxyManager.GetGameProxy()!.OnFriendSend([], [new("Maro", nameof(ErrorCode.FriendSendGoldError))], 0); // he has gone
        player.WaitForServer();
        var levels = Person.Seen<FriendScrollItem>().Select(row => row.m_scrollData.HeroLevel);
        Assert.Equal(levels.OrderDescending(), levels);
        player.Do("GiveAll");
        player.Do("TakeAll");
        Assert.Equal((110, 4_400), (Hero.FriendPoint, Hero.gold));
        player.Do("Exchange");
        player.Do(Yes);
        Assert.Equal((10, 20), (Hero.FriendPoint, VezDataManager.User.cash_point));
        player.Do("Part");
        player.Do(Yes);
        player.Do("Grades");
        player.Shoot("grades");

        player.Open("Chat");
        player.Shoot("silent-chat");
        player.Enter(language == SystemLanguage.Korean ? "안녕하세요!" : "Hello, everybody! Is there anybody who knows a good place to find whetstones?");
        var other = "";
        player.WaitFor("an answer", () => (other = Lines.Last().sendNickName) != Hero.Nickname && Lines.Any(line => line.heroIDX == Hero.hero_idx), 0);
        player.OpenMenuOf(other);
        player.Shoot("menu");
        player.Click(206030003);
        player.Watch(0.3f);
        player.Enter("Psst");
        player.WaitFor("a whisper", () => Lines.Any(line => line.chatType == eChattingType.Private && line.sendNickName == other), 0);
        player.Click("Everyone");
        player.Shoot("chat");
        player.OpenMenuOf(other);
        player.Click(206030004);
        Assert.DoesNotContain(Lines, line => line.chatType == eChattingType.Private);
        SeeTheNewestLineInEveryWindow(player);
        player.Click("Ignored");
        player.Shoot("ignored");
        player.Click(206010007);
        player.Read(206060003);
        player.Press(Key.Escape);
        player.Click("ChatOptions");
        player.Shoot("options");
        player.Press(Key.Escape);

        player.Click("Channel");
        player.Enter("11");
        player.ReadOf(206020008, 10);
        player.Click("Language");
        player.Click<ChattingLanguageItem>("a language", item => item.ITEM_IDX == 3);
        player.Shoot("languages");
        player.Click(Yes);
        player.Shoot("channel");
        player.Enter("3");
        player.WaitFor("the other channel", () => VezDataManager.GameData is { iPublicChannel: 3, iLanguageChannelID: 3 }, 0);
        Assert.DoesNotContain(Lines, line => line.sendNickName == Hero.Nickname);
        player.CompareWithFreshSignIn();

        player.StartAgain(() => server.Skip(TimeSpan.FromDays(400)));
        player.Watch(1);
        player.Open("Friends");
        player.Shoot("old-friends");
        var last = (int)Tables.FriendGrade.Collection.Values.Max(grade => grade.m_eFriendGradeType);
        Assert.All(Hero.friendList.Values, friend => Assert.Equal(last, friend.FriendGrade));
    }

    [Fact]
    public void What_is_said_on_a_dead_line_comes_back_and_stays_until_it_can_go()
    {
        var player = Begin("Talker");
        player.Open("Chat");
        player.Enter("Before");
        player.Hear("Before");

        server.Freeze();
        player.Enter("Meanwhile");
        Assert.Equal("", Person.Seen<InputField>().Single().Value);
        server.Die();
        player.ReadOf(206050011);
        player.Hand.Type(" or now");
        player.Press(Key.Enter);
        player.Shoot("waiting");
        Assert.Equal("Meanwhile or now", Person.Seen<InputField>().Single().Value);

        server.ComeBack();
        player.WaitFor("the chat", () => Lines.Count(line => line.message == TemplateExtension.GetText(206050010)) == 2, 0);
        player.Press(Key.Enter);
        player.Hear("Meanwhile or now");
        player.Hear("Before");
        player.Shoot("heard");
    }

    static void SeeTheNewestLineInEveryWindow(Person player)
    {
        for (var i = 1; i <= 20; i++)
            VezDataManager.NetData.AddChattingLog_SystemLog($"Line {i}");
        VezProxyManager.GetGameProxy()!.OnChatting_Reflash();
        foreach (var width in (int[])[960, 1280])
        {
            player.ResizeWindow(width, 720);
            player.Watch(0.5f);
            player.Shoot($"chat-{width}");
            var line = Person.Seen<ChattingItem>().Single(item => item.Alive && item.m_cChatData == Lines.Last());
            var window = line.GetAbove<RectMask>()!;
            Assert.InRange(((RectTransform)line.Transform).WorldCorners.Min.Y, ((RectTransform)window.Transform).WorldCorners.Min.Y - 1, float.MaxValue);
        }
    }

    [Theory, MemberData(nameof(Languages))]
    public void A_guild_is_founded_run_and_left_for_another(SystemLanguage language)
    {
        var name = $"G{language}";
        var player = Begin(name, CharacterConstant.RAI, language, ReadyForGuilds);
        player.Open("Guild");
        player.DoFor("Lanterns", "Apply");
        player.Do(Yes);
        player.Shoot("guilds");
        player.Do(209000030, 209000099, Yes);
        player.Read(209000202);

        player.Found("Owls", isFreeJoin: false);
        Assert.Equal((170_000, 5), (Hero.gold, Hero.HeroJoinGuildData!.GuildData.Arms));
        player.Do(209000025);
        player.Read("<size=90>{0} owls</size>");
        player.Do(209000026);
        player.Do("Edit");
        player.Write("Hoot!");
        player.Shoot("board");
        player.Do(Yes);
        player.Read("Hoot!");
        player.Do("Attend");
        player.Press(Key.Escape);
        player.Do("Donate");
        player.Do("Give");
        player.Shoot("donation");
        player.Do("Give");
        player.Do("Give");
        Assert.Equal((60_000, 400, 115), (Hero.gold, VezDataManager.User.cash_point, Hero.guild_coin));
        player.Press(Key.Escape);
        player.Do(209000007);
        player.Do("Buy");
        player.Do(Yes, Yes);
        player.Shoot("shop");
        VezNetworkManger.Web!.ReqGuildShopBuyCount();
        player.WaitForServer();
        Assert.Equal((95, 1), (Hero.guild_coin, Assert.Single(Hero.DicGuildProductPurchaseCount).Value));

        server.Skip(TimeSpan.FromMinutes(1));
        player.WaitFor("three to knock", () =>
        {
            VezNetworkManger.Web!.ReqGetGuildMemberInfo(false);
            return Hero.GuildWaitingUserList.Count == 3;
        }, 0);
        player.Do(209000005, 209000061);
        player.Shoot("requests");
        string[] knockers = [.. Hero.GuildWaitingUserList.Select(applicant => applicant.HeroNickName)];
        foreach (var knocker in knockers[..2])
        {
            player.DoFor(knocker, "Manage");
            player.Do(209000068);
        }
        player.Do(209000071, Yes);
        player.Do("Members");
        player.DoFor(knockers[0], "Manage");
        player.Shoot("manage");
        player.Do(209000065, Yes);
        player.DoFor(knockers[1], "Manage");
        player.Do(209000063, Yes);
        player.Do(209000004);
        player.Do("Settings");
        player.Shoot("settings");
        player.Do(209000045, Yes);
        player.Read(Texts.OthersAreLeftInGuild);
        player.Do(Yes, 209000024, 209000011, Yes);
        player.CompareWithFreshSignIn();
        Assert.True(Hero.HeroJoinGuildData!.GuildData is { IsFreeJoin: true, MemberCount: 2, Noice: "Hoot!" });

        player.Open("Guild");
        player.Do(209000005);
        player.DoFor(knockers[0], "Manage");
        player.Do(209000064, Yes);
        player.DoFor(name, "Manage");
        player.Do(Yes);
        player.Open("Guild");
        player.DoFor("TeaBreak", "Join");
        player.Read(Texts.NoGuildRightNow);

        player.StartAgain(() => server.Skip(TimeSpan.FromHours(25)));
        player.Watch(1);
        player.Open("Guild");
        player.DoFor("TeaBreak", "Join");
        player.Do(Yes);
        player.Shoot("own-guild");
        player.Do("Attend"); // is greeted
        player.Do("Attend"); // and led to what waits since yesterday
        player.Shoot("attendance");
        player.Do("Reward");
        Assert.Equal(110, Hero.guild_coin);
        player.Press(Key.Escape); // what it was
        player.Press(Key.Escape);
        player.Open("Guild");
        player.Do(209000005);
        player.Shoot("members");
        player.Do("Sort");
        player.Click<TabToggle>("who gives most", order => order.TabID == 2 && order.GetAbove<SortMenu>());
        Assert.NotEqual(GuildPosition.MASTER, FirstMember());
        player.Do(209000004, 209000005);
        Assert.Equal(GuildPosition.MASTER, FirstMember());
        player.Do("Look");
        player.Read(217000031);

        // No tab leads to the ranking.
        var ranking = VezUIManager.Instance.FindPopupUI<GuildPopupUI>(PopupUIType.LobbyGuildPopupUI)!.GameObject.GetAllBelow<GuildRanking>(inactive: true).Single();
        ranking.OnEnter();
        ranking.OnDispose();

        VezUIManager.Instance.HideAllPopupUI();
        VezProxyManager.GetGameProxy()!.ShowPopupUI(PopupUIType.LobbyGuildMainPopupUI);
        player.Shoot("hub");
        player.Do("ToWar");
        player.Read(209000208);
        Assert.False(VezUIManager.Instance.FindActivePopupUI(PopupUIType.LobbyGuildPopupUI));
        player.CompareWithFreshSignIn();
    }

    static GuildPosition FirstMember() => Person.Seen<GuildMemberScrollItem>().First().Member.GuildPositionType;
}
