using System.Numerics;
using Game.App;
using Game.Battle;
using Game.Net;
using Game.Net.Link;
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

    /// <summary>Cuts the counts short, for all in the room.</summary>
    static void WaitForTheMatch(Person player, bool isSeen = false)
    {
        player.WaitFor("a full room", () => Match.PVP_TimeState == ArenaTimeState.MatchingTime && Match.LoadCharacterCount > 0);
        player.Read(255070004);
        if (isSeen)
            player.Shoot("matched");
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

    [Fact]
    public void Two_players_agree_on_a_team_match_over_a_bad_line_and_the_next_one_outlasts_a_game_that_dies()
    {
        server.StartsAt = server.StartsAt.Date.AddHours(20);
        var player = Begin("Odessa", ArenaSteps.Veteran);
        var other = BeginElsewhere("Maro", CharacterConstant.RAI, ArenaSteps.Veteran);
        other.Do(person => person.OpenLeague("Team"));
        player.OpenLeague("Team");
        player.KeepsRealTime = true;

        // A search that is called off; the next one goes over the line.
        player.Click("Btn_1");
        player.WaitForPopup(PopupUIType.ArenaMatchingUI);
        player.Press(Engine.Input.Key.Escape);
        player.WaitForPopup(PopupUIType.ArenaPopupUI);
        Assert.Equal(MatchingState.None, VezDataManager.GameData.PVP_MatchingState);
        TCPPVPRequest.Leave();
        using var line = new BadLine(ClientNet.GameServerTCPPort);
        VezDataManager.GameData.PVP_MatchingState = MatchingState.Matching;
        BaseTCPNet.ConnectGameServer(ClientNet.GameServerTCPPort, BadLine.Host, 1);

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
        player.Read(255080004);
        player.Shoot("down");
        ArenaSteps.Hurry(1);
        player.WaitFor("the result", () => ArenaSteps.Result != null);
        other.Finish();
        player.Shoot("result");
        Assert.Equal(ArenaSteps.Healths(), other.Ask(_ => ArenaSteps.Healths()));
        Assert.Contains($"{VezDataManager.Hero.hero_idx}:0", ArenaSteps.Healths());
        Assert.Equal((PVP_RESULT_STATUS.Lose, PVP_RESULT_STATUS.Win), (ArenaSteps.Result!.ResultStatus, other.Ask(_ => ArenaSteps.Result!.ResultStatus)));

        other.Begin(person =>
        {
            person.Click("Again");
            PlayToTheEnd(person);
        });
        player.Click("Again");
        WaitForTheMatch(player);
        var maro = Match.Members.Single(member => member.HeroNickname == "Maro");
        Dictionary<BaseLifeObject, Vector3> places = [];
        var fastest = 0f;
        var way = 0f;
        FightFor(player, 4, () =>
        {
            var seen = Person.Seen<NetPlayerFsmLifeObject>()
                .ToDictionary(replica => (BaseLifeObject)replica, replica => replica.Transform.Position);
            foreach (var (replica, place) in seen.Where(one => places.ContainsKey(one.Key)))
            {
                var step = Vector3.Distance(place, places[replica]);
                fastest = Math.Max(fastest, step / Time.Delta);
                way = way + step;
            }
            places = seen;
        });
        Assert.True(way > 5 && fastest < 41 && line.Lost > 0, $"they went {way}, at up to {fastest} a second, and {line.Lost} datagrams were lost");
        other.Die();
        player.WaitFor("the other's hero to go", () => !VezPlayerManager.Instance.GetPlayer(maro.HeroIdx));
        ArenaSteps.Hurry(0);
        player.WaitFor("the result", () => ArenaSteps.Result != null);
        Assert.Equal(PVP_RESULT_STATUS.Win, ArenaSteps.Result!.ResultStatus);
        player.KeepsRealTime = false;

        // One that was broken off has no winner and no loser.
        VezProxyManager.GetGameProxy()!.ShowPopupUI(PopupUIType.InGameArenaResultUI, new PvPResult { ResultStatus = PVP_RESULT_STATUS.Disconnect });
        Assert.DoesNotContain((uint[])[255080103, 255080104, 255080105], word => Person.Sees(TemplateExtension.GetText(word)));
        player.Click("ToLobby");
        player.WaitForScene(SceneType.LobbyScene);
        player.CompareWithFreshSignIn();
    }

    [Fact]
    public void A_live_duel_is_fought_against_a_made_up_player_and_can_be_left()
    {
        var player = Begin("Odessa", CharacterConstant.RAI, SystemLanguage.English, ArenaSteps.Veteran);
        player.OpenLeague("LiveDuel");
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
            player.Press(Engine.Input.Key.J);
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
        Assert.Equal((1, 1), (VezDataManager.Hero.SyncDuelInfo.DailyResignCount, VezDataManager.Hero.SyncDuelInfo.LeagueLoseCount));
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
        player.Click("Btn_1");
        player.WaitForPopup(PopupUIType.ArenaMatchingUI);
        player.Press(Engine.Input.Key.Escape);
        player.WaitForPopup(PopupUIType.ArenaPopupUI);
        TCPPVPRequest.Leave();
        using var line = new BadLine(ClientNet.GameServerTCPPort);
        VezDataManager.GameData.PVP_MatchingState = MatchingState.Matching;
        BaseTCPNet.ConnectGameServer(ClientNet.GameServerTCPPort, BadLine.Host, 1);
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
