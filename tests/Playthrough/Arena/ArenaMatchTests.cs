using System.Numerics;
using Engine.Input;
using Game.App;
using Game.Battle;
using Game.Net;
using Game.Net.Link;
using Game.Stage;
using Game.UI.Arena;
using Game.UI.Framework;
using OvrinCommon;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>Real games in the server's real rooms, at the pace of the clock.</summary>
public sealed class ArenaMatchTests : Journey
{
    static ArenaPvPGameData Match => VezDataManager.ArenaPVPData;

    /// <summary>Waits until a match begins, and cuts its counts short for all in the room.</summary>
    static void WaitForTheMatch(Person player, bool isSeen = false)
    {
        const uint everybodyIsHere = 255070004;
        player.WaitFor("a full room", () => Match.PVP_TimeState == ArenaTimeState.MatchingTime && Match.LoadCharacterCount > 0);
        player.Read(everybodyIsHere);
        if (isSeen)
            player.Shoot("matched");
        WorldBossReceiveInvitePopupUI.Follow(); // a party's call leads nobody out of it
        ArenaSteps.SkipCount();
        player.WaitFor("the loading", () => Person.Seen<ArenaLoadingUI>().Any());
        if (isSeen)
            player.Shoot("loading");
        player.WaitFor("the scene", () => Match.PVP_TimeState == ArenaTimeState.InGameReadyTime || Match.bMatchStart);
        ArenaSteps.SkipCount();
        player.WaitFor("the start", () => Match.bMatchStart);
    }

    static void PlayToTheEnd(Person player)
    {
        player.WaitFor("the start", () => Match.bMatchStart && ArenaSteps.Result == null, seconds: 90);
        player.Fight("the result", () => ArenaSteps.Result != null);
    }

    static void FightFor(Person player, float seconds, Action? eachFrame = null)
    {
        var end = Time.Now + seconds;
        player.Fight("some seconds", () =>
        {
            eachFrame?.Invoke();
            return Time.Now > end;
        });
    }

    /// <summary>Calls off a search for a match, and begins another over a line that can be made bad.</summary>
    static BadLine SearchOverLine(Person player)
    {
        player.Click("Btn_1");
        player.WaitForPopup(PopupUIType.ArenaMatchingUI);
        player.Press(Key.Escape);
        player.WaitForPopup(PopupUIType.ArenaPopupUI);
        Assert.Equal(MatchingState.None, VezDataManager.GameData.PVP_MatchingState);
        TCPPVPRequest.Leave();
        var line = new BadLine(ClientNet.GameServerTCPPort);
        VezDataManager.GameData.PVP_MatchingState = MatchingState.Matching;
        BaseTCPNet.ConnectGameServer(ClientNet.GameServerTCPPort, BadLine.Host, 1);
        return line;
    }

    [Fact]
    public void Two_players_agree_on_a_team_match_over_a_bad_line_and_the_next_one_outlasts_a_game_that_dies()
    {
        const uint youAreDown = 255080004;
        const uint victory = 255080103;
        const uint defeat = 255080104;
        const uint draw = 255080105;
        server.StartsAt = server.StartsAt.Date.AddHours(20);
        var player = Begin("Odessa", ArenaSteps.Veteran);
        var other = BeginElsewhere("Maro", CharacterConstant.RAI, ArenaSteps.Veteran);
        other.Do(person => person.OpenLeague("Team"));
        player.OpenLeague("Team");
        player.KeepsRealTime = true;

        using var line = SearchOverLine(player);
        other.Begin(person =>
        {
            person.KeepsRealTime = true;
            person.Click("Btn_1");
            PlayToTheEnd(person);
        });
        WaitForTheMatch(player, isSeen: true);
        Assert.Contains(Match.GetEnemyList(), enemy => enemy.HeroNickname == "Maro");
        line.IsBad = true;
        FightFor(player, 4);
        player.ShootNow("team");
        VezNetworkManger.TCP_PVP!.ReqCheatGame("sethp", 0);
        player.Watch(2.5f); // his fall is over, but his mate fights on
        player.Read(youAreDown);
        player.Shoot("down");
        player.Click("Button_Pause");
        player.Click("GiveUp"); // and he doesn't answer before the end
        ArenaSteps.Hurry(1);
        player.WaitFor("the result", () => ArenaSteps.Result != null);
        other.Finish();
        player.Shoot("result");
        Assert.Equal(ArenaSteps.Healths(), other.Ask(_ => ArenaSteps.Healths()));
        Assert.Contains($"{VezDataManager.Hero.hero_idx}:0", ArenaSteps.Healths());
        Assert.Equal(PVP_RESULT_STATUS.Lose, ArenaSteps.Result!.ResultStatus);
        Assert.Equal(PVP_RESULT_STATUS.Win, other.Ask(_ => ArenaSteps.Result!.ResultStatus));

        other.Begin(person =>
        {
            person.Click("Again");
            PlayToTheEnd(person);
        });
        player.Click("Again");
        WaitForTheMatch(player);
        var maro = Match.Members.Single(member => member.HeroNickname == "Maro");
        WatchOthersRun(player);
        Assert.True(line.Lost > 0, "no datagram was lost");
        other.Die();
        player.WaitFor("the other's hero to go", () => !VezPlayerManager.Instance.GetPlayer(maro.HeroIdx));
        ArenaSteps.Hurry(0);
        player.WaitFor("the result", () => ArenaSteps.Result != null);
        Assert.Equal(PVP_RESULT_STATUS.Win, ArenaSteps.Result!.ResultStatus);
        player.KeepsRealTime = false;

        // One that was broken off has no winner and no loser.
        var brokenOff = new PvPResult { ResultStatus = PVP_RESULT_STATUS.Disconnect };
        VezProxyManager.GetGameProxy()!.ShowPopupUI(PopupUIType.InGameArenaResultUI, brokenOff);
        player.WaitFor("the way out", () => Person.CanClick("ToLobby"));
        Assert.DoesNotContain((uint[])[victory, defeat, draw], word => Person.Sees(TemplateExtension.GetText(word)));
        player.Click("ToLobby");
        player.WaitForScene(SceneType.LobbyScene);
        player.CompareWithFreshSignIn();
    }

    /// <summary>Sees for some seconds that the others run, and don't leap from place to place.</summary>
    static void WatchOthersRun(Person player)
    {
        Dictionary<BaseLifeObject, Vector3> places = [];
        var fastest = 0f;
        var way = 0f;
        FightFor(player, 4, () =>
        {
            foreach (var replica in Person.Seen<NetPlayerFsmLifeObject>())
            {
                var place = replica.Transform.Position;
                if (places.TryGetValue(replica, out var before))
                {
                    var step = Vector3.Distance(place, before);
                    fastest = Math.Max(fastest, step / Time.Delta);
                    way += step;
                }
                places[replica] = place;
            }
        });
        Assert.True(way > 5 && fastest < 41, $"they went {way}, at up to {fastest} a second");
    }

    [Fact]
    public void A_live_duel_is_fought_against_a_made_up_player_and_can_be_left()
    {
        var player = Begin("Odessa", CharacterConstant.RAI, SystemLanguage.English, ArenaSteps.Veteran);
        player.OpenLeague("LiveDuel");
        player.Click("Btn_1");
        player.WaitFor("the link", () => Session.PVPGame.TCPConnected);
        VezControllerManager.Instance.TouchBackButton();
        player.Watch(1);
        Assert.True(Person.CanClick("LiveDuel"), "nobody answers any more, and the screen still waits");
        player.Click("LiveDuel");
        player.KeepsRealTime = true;
        player.Click("Btn_1");
        player.WaitForPopup(PopupUIType.ArenaMatchingUI);
        player.Shoot("looking");
        WaitForTheMatch(player);
        var own = VezPlayerManager.Instance.GetMainPlayerScript()!;
        var rival = VezPlayerManager.Instance.GetPlayer(Match.SyncDuelHeroInfo!.HeroIdx).Actor()!;
        for (var blows = 0; rival.Attr.GetHPRate() == 1; blows++)
        {
            Assert.True(blows < 30, $"{VezMissileManager.Instance.Made} blows were thrown, and none has landed");
            player.Press(Key.J);
            player.Watch(0.25f);
        }
        player.Fight("both to be hurt", () => own.Attr.GetHPRate() < 0.97f && rival.Attr.GetHPRate() < 0.95f, seconds: 20);
        player.ShootNow("live");
        player.Click("Button_Pause");
        player.WaitForPopup(PopupUIType.InGamePauseUI);
        player.Shoot("menu");
        player.Click("GiveUp");
        player.Shoot("asked");
        player.Click(Confirm);
        player.WaitForPopup(PopupUIType.ArenaPopupUI);
        Assert.Equal(1, VezDataManager.Hero.SyncDuelInfo.DailyResignCount);
        Assert.Equal(1, VezDataManager.Hero.SyncDuelInfo.LeagueLoseCount);
    }

    [Fact]
    public void Whom_the_server_turns_away_as_a_season_ends_finds_a_match_in_the_next_one()
    {
        server.StartsAt = new(2030, 1, 13, 23, 50, 0); // a Sunday
        var player = Begin("Odessa", ArenaSteps.Veteran);
        player.OpenLeague("LiveDuel");
        server.Skip(TimeSpan.FromMinutes(8)); // the game's clock is late
        for (var tries = 1; tries <= 2; tries++)
        {
            player.Click("Btn_1");
            player.Read(Texts.SeasonEndsSoon);
            player.Shoot("turned-away");
            player.Click(Confirm);
        }
        server.Skip(TimeSpan.FromMinutes(5));
        player.Click("Btn_1");
        player.WaitForPopup(PopupUIType.ArenaMatchingUI);
    }

    [Fact]
    public void A_line_that_goes_dead_in_a_duel_ends_it_and_begins_no_other()
    {
        var player = Begin("Odessa", ArenaSteps.Veteran);
        player.OpenLeague("LiveDuel");
        player.KeepsRealTime = true;
        using var line = SearchOverLine(player);
        WaitForTheMatch(player);

        line.IsDead = true;
        player.WaitFor("word of it", () => Person.Sees(TemplateExtension.GetText(Texts.LostTouch)), seconds: 45);
        player.Shoot("dead-line");
        Assert.False(Session.PVPGame.TCPConnected);
        player.KeepsRealTime = false;
        player.Click(Confirm);
        player.WaitForScene(SceneType.SplashScene);
        player.SignIn();
    }
}
