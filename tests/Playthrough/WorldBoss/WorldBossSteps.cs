using Engine.Input;
using Game.App;
using Game.UI.Arena;
using Game.UI.Framework;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;

namespace Playthrough.Tests;

/// <summary>What players do on their way to Erenos.</summary>
static class WorldBossSteps
{
    public static readonly string[] Veteran = ["setlevel 40", "setstory 15", "wear 4", "learnskills"];

    public static WorldBossData Boss => VezDataManager.worldBossData;
    public static eWorldBossLobbyState? State => Person.Seen<WorldBossLobbyUI>().FirstOrDefault()?.LobbyState;

    public static void WaitForState(this Person player, eWorldBossLobbyState? state) =>
        player.WaitFor($"the boss's lobby to be {state?.ToString() ?? "gone"}", () => State == state && !AutoFade.isFade);

    public static void WaitForLink(this Person player)
    {
        player.WaitFor("the play link", () => State != null && VezDataManager.GameData.IsPvPLogin && Person.CanClick("Left") && !AutoFade.isFade);
        player.WaitForServer();
    }

    public static void StartParty(this Person player)
    {
        if (State == null)
            player.Click("WorldBoss");
        player.WaitForLink();
        player.Click("Left");
        player.WaitForState(eWorldBossLobbyState.Create);
    }

    public static void Invite(this Person player, string friend)
    {
        player.Click("Left");
        player.Read(friend);
        player.Shoot("invite");
        player.Click("Ask");
        player.WaitForPopup(PopupUIType.WorldBossInvite);
        player.Press(Key.Escape);
        player.WaitForPopup(PopupUIType.WorldBossLobby);
    }

    public static void Befriend(this Person player, OtherPerson other)
    {
        var own = VezDataManager.Hero.hero_idx;
        var theirs = other.Ask(_ => VezDataManager.Hero.hero_idx);
        Request(player, E_FRIEND_REQUEST_TYPE.FriendRequest, theirs);
        other.Do(person => Request(person, E_FRIEND_REQUEST_TYPE.FriendAccept, own));
    }

    static void Request(Person player, E_FRIEND_REQUEST_TYPE what, long heroIdx)
    {
        VezNetworkManger.Web!.ReqFriendRequest(what, [new CommonOtherHeroInfoBase { HeroIdx = heroIdx, HeroDbIdx = 1 }]);
        player.WaitForServer();
        VezUIManager.Instance.HideAllPopupUI();
    }
}
