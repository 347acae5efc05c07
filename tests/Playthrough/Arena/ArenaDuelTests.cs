using Engine.UI;
using Game.App;
using Game.Battle;
using Game.UI.Arena;
using Game.UI.Framework;
using OvrinCommon;
using OvrinProtocol;
using Protocol.Packets;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

public sealed class ArenaDuelTests : Journey
{
    static HeroData Hero => VezDataManager.Hero;

    static void WaitForTheDuel(Person player)
    {
        player.WaitFor("the next duel", IsAnnounced);
        player.WaitFor("the count", () => Hero.IsPvPCountDown);

        static bool IsAnnounced() =>
            ArenaSteps.Result == null && !Hero.IsPvPCountDown && Person.Seen<PvPStartPopupUI>().Any();
    }

    /// <summary>Makes a new account lose a duel, which thereby has the lowest rank.</summary>
    void LoseADuel(string name)
    {
        var stranger = Player.Unknown(server.Port);
        var guest = stranger.Ask<CreateAccountResponse>(MsgID.MsgCreateAccount, new CreateAccountRequest
        {
            PlatformCode = (int)PlatformCode.GUEST,
        }).Platformid;
        stranger.Ask<CreateHeroResponse>(MsgID.MsgCreateHero, new CreateHeroRequest
        {
            Platformid = guest,
            HeroID = (int)CharacterConstant.RAI,
            Nickname = name,
        });
        var loser = new Player(server.Port, guest);
        loser.Ask<CheatGameResponse>(MsgID.MsgCheatGame, new CheatGameRequest { CheatMsg = "setzarn", CheatValue = 50 });
        var duel = loser.Ask<StartDuelResponse>(MsgID.MsgStartDuel, new StartDuelRequest()).DuelPvpIdx;
        loser.Ask<EndDuelResponse>(MsgID.MsgEndDuel, new EndDuelRequest { DuelPvpIdx = duel });
    }

    [Theory, MemberData(nameof(Languages))]
    public void Duels_are_won_and_lost_and_bring_a_new_grade_and_the_rewards_of_the_day_and_the_week(SystemLanguage language)
    {
        const uint newSeason = 255060008;
        var player = Begin($"Duelist{(int)language}", CharacterConstant.RESIAK, language, [.. ArenaSteps.Veteran, "wear 5"]);
        player.Click("Arena");
        player.Shoot("hub");
        player.Click("Duel");
        player.Click("Higher");
        player.WaitForServer();
        Assert.All(Hero.PvPRankerList, ranker => Assert.Equal((int)RankGrade.SILVER, ranker.LeagueRankGrade));
        player.Shoot("league");
        foreach (var table in (string[])["Ranks", "Daily", "League"])
        {
            player.Click(table);
            player.Shoot(table);
            player.Click(table == "Daily" ? Confirm : Texts.OkToClose);
        }

        player.Click("Btn_1");
        player.WaitFor("the opponent", () => Person.Seen<PvPStartPopupUI>().Any());
        player.Shoot("versus");
        player.WaitFor("the count", () => Hero.IsPvPCountDown);
        player.Fight("a few hits", IsRivalHurt);
        player.ShootNow("fight");
        player.Fight("the result", () => ArenaSteps.Result != null);
        Assert.False(Person.CanClick("Again"), "whoever still strikes would begin the next duel");
        Assert.Equal(PVP_RESULT_STATUS.Win, ArenaSteps.Result!.ResultStatus);
        Assert.Equal((int)RankGrade.BRONZE, Hero.PvPInfo.LeagueRankGrade);
        player.Watch(2);
        player.Shoot("won");

        // Who does nothing is beaten, or has less health when the time is up.
        player.Click("Again");
        WaitForTheDuel(player);
        player.WaitFor("the defeat", () => ArenaSteps.Result != null, seconds: 130);
        Assert.True(ArenaSteps.Result is { ResultStatus: PVP_RESULT_STATUS.Lose, EarnRankPoint: < 0 });
        player.Watch(2);
        player.Shoot("lost");

        // The way to the top is too long to be played: this is how it ends.
        Person.Seen<ResultRankModule>().Single().Show(new()
        {
            RankGradeBefore = (int)RankGrade.CRYSTAL,
            RankTierBefore = 1,
            RankGradeCurrent = (int)RankGrade.MASTER,
            RankPointCurrent = 5000,
            Ranking = 3,
        }, BattleType.DUEL);
        player.Read("#3");
        player.Shoot("master");

        while (Hero.PvPInfo.LeagueRankGrade == (int)RankGrade.BRONZE)
        {
            player.Click("Again");
            WaitForTheDuel(player);
            VezProxyManager.GetGameProxy()!.GameClear(true);
            player.WaitFor("the result", () => ArenaSteps.Result != null);
        }
        player.WaitFor("the new grade", () => Person.CanClick("RankUp"));
        player.Shoot("grade");
        var points = Hero.PvPInfo.LeagueRankPoint;
        player.Click("ToLeague");
        player.WaitForPopup(PopupUIType.PvPPopupUI);
        Assert.Equal(points, Hero.PvPInfo.LeagueRankPoint); // the server has told them anew
        var gold = Hero.gold;
        player.Click("Daily");
        player.WaitFor("the day's reward", () => Hero.gold > gold);
        player.Shoot("reward");
        player.CompareWithFreshSignIn();

        player.StartAgain(() => server.Skip(TimeSpan.FromDays(5)));
        player.Click("Arena");
        player.Click("Duel");
        player.Read(newSeason);
        player.Click(Confirm);
        gold = Hero.gold;
        player.Click("League");
        player.WaitFor("the week's reward", () => Hero.gold > gold && !Hero.PvPInfo.IsLeagueGetItReward);
        Assert.Equal(0, BattlePlayerInfoModule.ComputeOdds(0, 0));
        Assert.Equal(66, BattlePlayerInfoModule.ComputeOdds(3, 2));

        static bool IsRivalHurt() =>
            Person.Seen<PlayerFsmLifeObject>().Any(body => body.IsBotE() && body.Attr.GetHPRate() < 0.9f);
    }


    [Fact]
    public void A_crowded_grade_brings_its_second_page_when_the_list_is_drawn_to_its_end()
    {
        const int page = BattleRankModule.REQUEST_RANKER_COUNT;
        for (var i = 0; i <= page; i++)
            LoseADuel($"Rival{i}");
        var player = Begin("Reader", ArenaSteps.Veteran);
        player.OpenLeague("Duel");
        Assert.Equal(page, Hero.PvPRankerList.Count);

        var list = Person.Seen<BattleRankModule>().Single().GetBelow<ScrollView>()!;
        player.WaitFor("the last of them", () =>
        {
            list.Content.AnchoredPosition = new(0, list.Content.Size.Y - ((RectTransform)list.Transform).Size.Y);
            return list.GameObject.GetAllBelow<Text>().Exists(text => text.Value.Contains($"Rival{page}"));
        });
        player.Shoot("second-page");
        Assert.Distinct(Hero.PvPRankerList.Select(ranker => ranker.HeroIdx));
        Assert.Equal(page + 1, Hero.PvPRankerList.Count(ranker => ranker.HeroNickname.StartsWith("Rival")));
    }

    [Fact]
    public void A_duel_that_is_given_up_is_lost_without_a_result_and_teams_have_their_hours()
    {
        var player = Begin("Quitter", ArenaSteps.Veteran);
        player.OpenLeague("Duel");
        player.Click("Btn_1");
        WaitForTheDuel(player);
        player.Click("Button_Pause");
        player.WaitForPopup(PopupUIType.InGamePauseUI);
        player.Click("GiveUp");
        player.Shoot("asked");
        player.Click(Confirm);
        player.WaitForScene(SceneType.LobbyScene);
        player.WaitForServer();
        Assert.Equal(1, Hero.PvPInfo.DailyResignCount);
        Assert.Null(ArenaSteps.Result);

        player.OpenLeague("Team");
        player.WaitFor("the hours", () => Person.Sees("Opens in") && !Person.CanClick("Btn_1"));
        player.Shoot("closed");
    }
}
