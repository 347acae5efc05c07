using Engine.Input;
using Game.App;
using Game.UI.Arena;
using Game.UI.Framework;
using Game.UI.Lobby;
using Game.UI.Social;
using Rules.Tables;
using static Game.UI.Arena.eWorldBossLobbyState;
using static Playthrough.Tests.WorldBossSteps;

namespace Playthrough.Tests;

public sealed class WorldBossLobbyTests : Journey
{
    const uint ReallyLeave = 257020018, NoParty = 257020022, HasBrokenUp = 257020025, ByNight = 257030002;

    static bool IsAsked => VezUIManager.Instance.FindActivePopupUI(PopupUIType.WorldBossReceiveInvite);

    static void Back(Person player, eWorldBossLobbyState? to)
    {
        player.Press(Key.Escape);
        player.WaitForState(to);
    }

    static void Peek(Person player, string button, PopupUIType screen)
    {
        var below = VezUIManager.Instance.GetActivePopup();
        player.Click(button);
        player.WaitForPopup(screen);
        player.Shoot(button);
        player.Press(Key.Escape);
        player.WaitForPopup(below);
    }

    [Fact]
    public void The_back_key_leads_out_of_each_state_and_his_hours_go_over_midnight()
    {
        var player = Begin("Odessa", Veteran);
        player.Click("WorldBoss");
        player.WaitForLink();
        player.Shoot("lobby");
        Peek(player, "Prizes", PopupUIType.WorldBossCrearReward);
        player.Click("Ranking");
        player.WaitForServer();
        Peek(player, "OwnReward", PopupUIType.WorldBossReward);
        Peek(player, "GuildReward", PopupUIType.WorldBossReward);
        player.Click("Close");
        player.Click("Difficulty2");
        player.WaitFor("the reason", () => Person.Sees("First beat Bright Erenos (Normal)"));
        VezUIManager.Instance.HidePopupUI(PopupUIType.MsgSystem);
        Assert.Equal(WorldBossLevel.NORMAL, Boss.currentSelectedBossInfo!.m_eWorldBossLevel);

        player.Click("Right");
        player.Click(Confirm);
        player.Read(NoParty);
        player.Click(Confirm);
        player.WaitForState(Create);
        Back(player, Enter);
        player.StartParty();
        player.Click("Right");
        player.WaitForState(QuickStartCaptain);
        Assert.False(Person.CanClick("Right"), "a double click would set out");
        player.Shoot("looking");
        Back(player, Enter);
        player.StartParty();
        player.Click("Back");
        player.Read(ReallyLeave);
        VezNetworkManger.TCP_PVP!.ReqStartWorldBoss(); // the party sets out while he thinks
        player.WaitForState(StartGame);
        player.Click(Confirm);
        player.WaitForState(Enter);
        Back(player, null);
        player.StartParty();
        player.Click("Right");
        player.Click("Right");
        player.WaitForState(StartGame);
        Back(player, null);
        Assert.False(VezDataManager.GameData.IsWorldBossLogin);

        // From tomorrow on he comes by night from ten until one.
        foreach (var row in Tables.WorldBoss.Collection.Values)
            (row.m_iOpenTime, row.m_iEndTime) = row.m_eWorldBossType == WorldBossType.ERENOS_LIGHT ? (9, 11) : (22, 1);
        var midnight = VezDataManager.NetData.ServerTime.Date.AddDays(2);
        VezDataManager.NetData.ServerTime = midnight.AddSeconds(-1);
        player.WaitForPopup(PopupUIType.WorldBossNotice);
        player.Shoot("notice");
        player.WaitForPopup(PopupUIType.None);
        VezDataManager.NetData.ServerTime = midnight.AddMinutes(30);
        player.StartParty();
        player.Read(ByNight);
        player.Shoot("night");
        VezDataManager.NetData.ServerTime = midnight.AddHours(1);
        player.Read(Texts.ErenosIsAway);
        player.Click(Confirm);
        player.WaitForState(null);
    }

    [Fact]
    public void An_invitation_runs_out_a_call_in_the_chat_leads_in_and_the_party_outlasts_its_captain()
    {
        var player = Begin("Odessa", Veteran);
        var other = BeginElsewhere("Maro", CharacterConstant.RESIAK, Veteran);
        player.Befriend(other);
        other.Do(person =>
        {
            person.StartParty();
            person.Invite("Odessa");
        });
        player.WaitForPopup(PopupUIType.WorldBossReceiveInvite);
        player.Shoot("invited");
        LobbyUI.Current!.EnterWorldBoss(); // he was on his way there
        player.WaitFor("the invitation to run out", () => !IsAsked, seconds: 40);
        player.WaitForLink(); // nobody has taken him into a party

        player.Click("Right");
        player.Click(Confirm);
        player.Read(NoParty);
        player.KeepsRealTime = true; // the invitation waits half a minute
        other.Do(person => person.Invite("Odessa"));
        player.WaitFor("an invitation below the question", () => IsAsked);
        player.Click(Confirm);
        player.WaitFor("a party of his own", () => State == Create);
        player.Click("Accept");
        player.WaitForState(JointParty);
        player.KeepsRealTime = false;
        Assert.False(Person.CanClick("News"), "a notice would lead out of the party");
        player.Click("Right");
        player.Click(Confirm);
        player.WaitForState(Enter);

        other.Do(person =>
        {
            person.WaitFor("her to be gone", () => Boss.Members.Count == 1);
            person.Invite("Odessa");
        });
        player.WaitForPopup(PopupUIType.WorldBossReceiveInvite);
        other.Do(person =>
        {
            Back(person, Enter);
            person.StartParty();
            person.Click("Left");
            person.Click("Call");
            person.WaitForPopup(PopupUIType.WorldBossInvite);
            person.Click("Close");
        });
        player.Click("Accept");
        player.Read(HasBrokenUp);
        Assert.Equal((Enter, false), (State, Boss.IsInvited));

        player.Click("Talk");
        player.Click("the call", () => Person.Seen<ChattingItem>().FirstOrDefault(line => line.m_cChatData.partyId != 0)
            ?.Transform.FindDescendant("Text_Content") as Engine.UI.RectTransform);
        Boss.SetInviteInfo(party: 1, serverKey: 0, "localhost", serverPort: 1); // somebody else calls him on his way
        player.WaitForState(JointParty);
        VezNetworkManger.TCP_PVP!.ReqChatting_Party("Here I am");
        other.Do(person => person.WaitFor("her words", () => Person.Sees("Here I am")));
        player.Press(Key.Escape);
        player.Read(ReallyLeave);
        player.Press(Key.Escape);
        Assert.Equal(JointParty, State);
        other.Die();
        player.WaitForState(Create);
        Assert.Single(Boss.Members);
    }
}
