using System.Numerics;
using Engine.Graphics;
using Game.App;
using Game.Battle;
using Game.Net;
using Game.Net.Link;
using Game.UI.Arena;
using Game.UI.InGame;
using Rules.Fight;
using Rules.Model;
using Rules.Tables;
using static Playthrough.Tests.WorldBossSteps;

namespace Playthrough.Tests;

/// <summary>Real games in the server's room, at the pace of the clock.</summary>
public sealed class WorldBossFightTests : Journey
{
    public override void Dispose()
    {
        Environment.SetEnvironmentVariable("ZARN_CHEATS", null);
        base.Dispose();
    }

    static BaseLifeObject? Erenos => Person.Seen<NetMonsterFsmLifeObject>().FirstOrDefault();
    static bool HasResult => Person.Seen<WorldBossResultPopupUI>().Any();
    static bool HasHit => Boss.GetPartyRank(VezDataManager.Hero.hero_idx) is { damage: > 0 };

    static string Result() =>
        string.Join(", ", Boss.worldBossRewardList.Select(one => $"{one.heroInfo.HeroNickname} {one.damage}"));

    /// <summary>As this game has counted it, hit by hit.</summary>
    static string Count() => string.Join(", ",
        from member in Boss.Members let own = Boss.GetPartyRank(member.HeroIdx)! orderby own.rank select $"{member.HeroNickname} {own.damage}");

    static void LeaveBoss(int percent) => VezNetworkManger.TCP_PVP!.ReqCheatGame("setbosshp", percent);

    /// <summary>The server's word has moved it, and it shows what is left of the limit.</summary>
    static void CheckClock()
    {
        var screen = GameMainUI.Current!;
        var limit = Boss.currentSelectedBossInfo!.m_iTimeLimit;
        var text = screen.GetUIObject().GetTimeUI.GetBelow<Engine.UI.Text>()!;
        Assert.Equal(TimeSpan.FromSeconds(limit - screen.TimePanel.GetElapsedTime).ToString(@"mm\:ss"), text.Value);

        VezProxyManager.GetGameProxy()!.UpdateArenaGamePlayingTime(125_400);
        Assert.Equal(("02:05", limit - 125), (text.Value, screen.TimePanel.GetElapsedTime));
    }

    /// <summary>Cuts the counts short, for all in the room.</summary>
    static void SetOut(Person captain)
    {
        captain.Click("Right");
        captain.WaitForState(eWorldBossLobbyState.StartGame);
        ArenaSteps.SkipCount();
        captain.WaitFor("the loading", () => Person.Seen<WorldBossLoadingUI>().Any());
        captain.Shoot("loading");
        captain.WaitFor("the scene", () => VezDataManager.ArenaPVPData.PVP_TimeState == ArenaTimeState.InGameReadyTime, seconds: 90);
        ArenaSteps.SkipCount();
        captain.WaitFor("the start", () => VezDataManager.ArenaPVPData.bMatchStart);
    }

    [Fact]
    public void Two_friends_and_two_made_up_players_beat_him_and_agree_on_who_has_hit_hardest()
    {
        var player = Begin("Odessa", CharacterConstant.RAI, SystemLanguage.English, Veteran);
        var other = BeginElsewhere("Maro", CharacterConstant.RESIAK, Veteran);
        player.Befriend(other);
        player.StartParty();
        player.Invite("Maro");
        other.Do(person =>
        {
            person.Click("Accept");
            person.WaitForState(eWorldBossLobbyState.JointParty);
        });
        player.KeepsRealTime = true;
        player.WaitFor("Maro", () => Boss.Members.Count == 2 && Person.CanClick("Right"));
        player.Click("Right");
        player.WaitFor("a full party", () => Boss.IsPartyFull && !Boss.IsPlayerIn);
        player.Shoot("party");
        other.Begin(person =>
        {
            person.KeepsRealTime = true;
            person.WaitFor("the start", () => VezDataManager.ArenaPVPData.bMatchStart, seconds: 120);
            person.Fight("the result", () => HasResult);
        });
        SetOut(player);

        player.Fight("all to have hit, and him to use a skill", () => Boss.Members.All(one => Boss.GetPartyRank(one.HeroIdx)!.damage > 0)
            && Erenos is NetMonsterFsmLifeObject { CurFsm: eMobFsm.INS }, seconds: 60);
        player.Watch(0.5f);
        player.ShootNow("fight");
        CheckClock();
        player.Fight("somebody to be hurt", () => Person.Seen<PlayerLifeObject>().Any(hero => hero.Attr.GetHPRate() < 1), seconds: 60);
        LeaveBoss(60);
        player.Fight("a new phase", () => Erenos is NetMonsterFsmLifeObject { CurFsm: eMobFsm.Cutscene });
        player.Watch(1.2f);
        player.ShootNow("phase");
        LeaveBoss(1);
        player.Fight("the result", () => HasResult);
        other.Finish();
        player.KeepsRealTime = false;
        player.Shoot("result");
        Assert.True(Boss.IsWin);
        Assert.Equal([Result(), Result(), Result()], [Count(), other.Ask(_ => Result()), other.Ask(_ => Count())]);
        Assert.All(Boss.worldBossRewardList, one => Assert.InRange(one.rewardInfoNormalList.Count, 2, 3));
        var damages = Boss.worldBossRewardList.ToDictionary(one => one.heroInfo.HeroNickname, one => one.damage);

        other.Begin(person =>
        {
            person.KeepsRealTime = false;
            person.Click("ToLobby");
            person.WaitForScene(SceneType.LobbyScene);
            person.CompareWithFreshSignIn();
        });
        player.Press(Engine.Input.Key.Escape);
        player.WaitForLink();
        Assert.Equal((2, WorldBossLevel.EXPERT), (VezDataManager.Hero.worldBossTicket, Boss.maxCanClearLevel));
        player.Click("Ranking");
        player.WaitFor("the hero's place", () => Boss.myRanking > 0);
        player.Shoot("ranking");
        var rankers = VezDataManager.Hero.WorldBossRankerList;
        var list = Person.Seen<WorldBossRankingPopupUI>().Single().GetBelow<Engine.UI.ScrollView>()!.Content;
        player.WaitFor("the last page", () =>
        {
            list.AnchoredPosition = new(0, list.Size.Y);
            return rankers.Count == Boss.totalWorldBossRankerCount;
        });
        Assert.All(["Odessa", "Maro"], name => Assert.Equal(damages[name], rankers.Single(one => one.HeroNickname == name).LeagueRankPoint));
        player.CompareWithFreshSignIn();
        Assert.Equal(WorldBossLevel.EXPERT, Boss.maxCanClearLevel);
        other.Finish();

        player.Cheat("setstory 15"); // which opens guilds
        VezNetworkManger.Web!.ReqRecommendGuild();
        player.WaitForServer();
        var open = VezDataManager.Hero.RecommendGuildList.Where(guild => guild.IsFreeJoin && guild.Vacant > 0);
        VezNetworkManger.Web.ReqJoinGuild(open.MaxBy(guild => guild.MemberCount)!.ServerIdx, true);
        player.WaitForServer();
        player.StartAgain(() => server.Skip(TimeSpan.FromDays(7)));
        player.Click("WorldBoss");
        player.WaitForLink();
        player.Click("Ranking");
        player.WaitFor("the week's reward", () => Boss.IsGetWorldBossRankReward);
        var cash = VezDataManager.User.cash_point;
        player.Click("OwnReward");
        player.WaitFor("it to be paid", () => VezDataManager.User.cash_point > cash && !Boss.IsGetWorldBossRankReward);
        player.Shoot("week");
        player.Press(Engine.Input.Key.Escape);
        var gold = VezDataManager.Hero.gold;
        player.Click("GuildReward");
        player.WaitFor("the guild's share", () => VezDataManager.Hero.gold > gold && !Boss.IsGetWorldBossGuildReward);
    }

    [Fact]
    public void Who_falls_alone_has_lost_and_keeps_the_ticket()
    {
        var player = Begin("Odessa", Veteran);
        player.StartParty();
        player.Click("Right");
        player.KeepsRealTime = true;
        SetOut(player);
        player.Click("Panel(Auto)");
        player.WaitFor("blows both ways", () => HasHit && VezPlayerManager.Instance.GetMainPlayerScript()!.Attr.GetHPRate() < 1, seconds: 60);
        player.ShootNow("alone");
        player.Click("Button_Pause");
        player.Click("GiveUp");
        VezNetworkManger.TCP_PVP!.ReqCheatGame("sethp", 0);
        player.WaitFor("his fall", VezPlayerManager.Instance.IsDyingAllPlayer);
        Person.Seen<PausePopupUI>().Single().GiveupAction(); // his yes comes too late
        player.WaitFor("the result", () => HasResult);
        player.KeepsRealTime = false;
        player.Read(257030026);
        player.Click("ToLobby");
        player.WaitForScene(SceneType.LobbyScene);
        Assert.Equal((3, false), (VezDataManager.Hero.worldBossTicket, VezDataManager.GameData.IsWorldBossLogin));
    }

    [Fact]
    public void The_console_names_his_next_skill_and_ends_him()
    {
        Environment.SetEnvironmentVariable("ZARN_CHEATS", "1");
        var player = Begin("Odessa", Veteran);
        player.StartParty();
        player.Click("Right");
        player.KeepsRealTime = true;
        SetOut(player);
        GameMainUI.Current!.OnUIClickGameConsole();
        player.WaitFor("him", () => Erenos);
        var skills = Tables.Monster.Collection[Boss.currentSelectedBossInfo!.m_uMonsterResourceTIDRef].m_arrSkillTIDRef;
        var late = skills.First(id => Tables.Skill.Collection.GetValueOrDefault(id) is { m_bIsPhase1Use: false });
        Enter($"setskillid {late}");
        player.WaitFor("the skill", () => Erenos is NetMonsterFsmLifeObject { CurFsm: eMobFsm.INS, CurSkillInfo: var skill } && skill?.m_uID == late);
        player.ShootNow("console");
        var hero = VezPlayerManager.Instance.GetMainPlayerScript<PlayerLifeObject>()!;
        var fallen = Erenos!.Transform;
        hero.SetForcePosition(fallen.Position + Camera.Main!.Transform.Forward.Flat() * 6); // where he hides the hero
        Enter("killboss 0");
        player.WaitFor("the result", () => HasResult);
        player.Shoot("killed");
        Assert.True(Boss.IsWin);
        Assert.True(Vector3.Distance(Camera.Main.Transform.Position, hero.Transform.Position) < Vector3.Distance(Camera.Main.Transform.Position, fallen.Position) - 3);

        void Enter(string line)
        {
            player.Write(line);
            player.Press(Engine.Input.Key.Enter);
        }
    }

    [Fact]
    public void A_line_that_goes_dead_before_him_ends_the_fight_with_a_word()
    {
        var player = Begin("Odessa", Veteran);
        player.Click("WorldBoss");
        player.WaitForLink();
        TCPPVPRequest.Leave();
        using var line = new BadLine(ClientNet.GameServerTCPPort);
        VezDataManager.GameData.PVP_MatchingState = MatchingState.WorldBoss;
        BaseTCPNet.ConnectGameServer(ClientNet.GameServerTCPPort, BadLine.Host, 1);
        player.WaitForLink();
        player.StartParty();
        player.Click("Right");
        player.KeepsRealTime = true;
        SetOut(player);

        line.IsDead = true;
        player.WaitFor("word of it", () => Person.Sees(TemplateExtension.GetText(Texts.LostTouch)), seconds: 45);
        player.Shoot("dead-line");
        player.KeepsRealTime = false;
        player.Click(Confirm);
        player.WaitForScene(SceneType.SplashScene);
        player.SignIn();
        Assert.Equal(3, VezDataManager.Hero.worldBossTicket);
    }
}
