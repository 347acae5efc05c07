using Engine.Input;
using Game.App;
using Game.UI.Framework;
using Game.UI.Lobby;
using Game.UI.Social;
using static Playthrough.Tests.SocialSteps;

namespace Playthrough.Tests;

/// <summary>What one does while the other looks at it.</summary>
public sealed class SocialMeanwhileTests : Journey
{
    const uint HasGone = 206040002, NotAnyMore = 217001041, MakeDeputy = 209000065, Dismiss = 209000066, MakeMaster = 209000064, Members = 209000005;

    [Fact]
    public void Words_for_somebody_who_has_gone_reach_nobody_else()
    {
        var odessa = Begin("Odessa");
        odessa.Open("Chat");
        VezProxyManager.GetGameProxy()!.OnChattingOnCheckNickName("Maro"); // as the menu of his face does; by now he is not here
        VezProxyManager.GetGameProxy()!.OnChattingOnSetNickName("Maro");
        odessa.Enter("Are you still there?");
        odessa.Hand.Type("The treasure ");
        odessa.ReadOf(HasGone, "Maro");
        odessa.Shoot("he-has-gone");
        odessa.Hand.Type("is below the mill");
        odessa.Press(Key.Enter);
        odessa.Enter("Hello, everybody");
        odessa.Hear("Hello, everybody");
        Assert.Equal(["Hello, everybody"], Lines.Where(line => line.sendNickName == "Odessa").Select(line => line.message));
    }

    [Fact]
    public void Screens_catch_up_with_what_others_have_done()
    {
        var odessa = Begin("Odessa", ReadyForGuilds);
        var maro = BeginElsewhere("Maro", cheats: ReadyForGuilds);
        maro.Do(p =>
        {
            p.Open("Friends");
            p.Do(217000005);
            p.Enter("Odessa");
            p.DoFor("Odessa", "Ask");
        });
        VezSceneManager.Instance.LoadScene(SceneType.LobbyScene, 0);
        odessa.WaitForScene(SceneType.LobbyScene);
        odessa.WaitFor("the dot of a request", () => VezBadgeManager.Instance.GetValue(NoticeableType.Friend_Accept));
        odessa.Open("Friends");
        odessa.Do(217000003);
        odessa.DoFor("Maro", "Accept");
        odessa.Do(217000002);
        maro.Do(p =>
        {
            p.Do(217000002);
            p.DoFor("Odessa", "Part");
            p.Do(Yes);
        });
        odessa.DoFor("Maro", "Look");
        odessa.Do(217000033);
        odessa.ReadOf(NotAnyMore);
        odessa.Read(217000031);
        odessa.Do("Back");
        odessa.WaitFor("the list without him", () => !Person.Seen<FriendScrollItem>().Any(row => row.m_scrollData.NickName == "Maro"));

        odessa.Found("Owls", isFreeJoin: true);
        maro.Do(p =>
        {
            p.Open("Guild");
            p.Enter("Owls");
            p.DoFor("Owls", "Join");
            p.Do(Yes);
        });
        odessa.Do(Members);
        odessa.DoFor("Maro", "Manage");
        odessa.Do(MakeDeputy, Yes);
        maro.Do(p =>
        {
            p.Do(Members);
            p.Click("Requests");
        });
        odessa.DoFor("Maro", "Manage");
        odessa.Do(Dismiss, Yes);
        maro.Do(p => p.WaitFor("his place", () => !Person.CanClick("Requests")));
        odessa.DoFor("Maro", "Manage");
        odessa.Do(MakeMaster, Yes);
        maro.Do(p =>
        {
            p.WaitFor("his place", () => Person.CanClick("Requests"));
            p.Do(209000004);
            p.Read("Maro");
            p.Do(Members);
            p.DoFor("Odessa", "Manage");
        });
        VezNetworkManger.Web!.ReqLeaveGuild();
        maro.Do(p => p.WaitForPopup(PopupUIType.LobbyGuildPopupUI));
    }
}
