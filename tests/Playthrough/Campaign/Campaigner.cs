using Engine.Input;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.Stage;
using Game.UI.Arena;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>
/// Plays on from the first lobby. He tries whatever has opened, goes on with the story unless it says Hard or has just
/// beaten him, and else goes to Zarn. The hero fights alone.
/// </summary>
/// <param name="isEager">He takes every gift and learns every skill; otherwise he only wears and melts what he finds.</param>
sealed class Campaigner(Person player, LocalServer server, bool isEager)
{
    /// <param name="Asked">The power that it is said to need.</param>
    /// <param name="Health">The least share that the hero had.</param>
    /// <param name="Seconds">How long it took, without talks and results.</param>
    /// <param name="At">When it began, in seconds since he has begun to play.</param>
    public sealed record Fight(
        string Name, bool IsStory, bool IsRepeat, bool IsWon,
        int Chapter, int Level, int Power, int Asked, float Health, double Seconds, double At)
    {
        public override string ToString() =>
            $"{At / 60,4:0} min  level {Level,2}  {Name,-12} {Power / 1000,4}k of {Asked / 1000,4}k {Seconds,4:0} s  {Health,4:P0}"
            + $"{(IsRepeat ? "  again" : "")}{(IsWon ? "" : "  LOST")}";
    }

    /// <summary>Something else than the story that can be played.</summary>
    /// <param name="Clicks">The way there from the lobby.</param>
    /// <param name="Power">What it is said to need.</param>
    sealed record Mode(string Name, string Clicks, Func<bool> IsOpen, int Power = 0, bool IsFought = true);

    const int Hard = 2;
    const int LastLesson = 11;
    const int FramesToNotice = 15;
    const int SecondsToWait = 15;

    static readonly string[] dungeons = ["Illusions", "Eternity", "Chaos"];

    readonly Chores chores = new(player);
    readonly double start = Time.RealNow;
    readonly List<Mode> untried = [];
    double serverKnows = Time.RealNow;

    public List<Fight> Fights { get; } = [];

    public double Seconds => Time.RealNow - start;

    static HeroData Hero => VezDataManager.Hero;

    static int Stages => Hero.scenario_state.Count;

    static bool IsInLobby => VezSceneManager.Instance.IsCurrentSceneType(SceneType.LobbyScene);

    static List<Mode> Modes()
    {
        var raid = Tables.RaidTemplate.FindContext(101)!;
        var rift = Tables.DailyInvasion.FindContext(101)!;
        var floor = Tables.InfiniteTower.FindContext(1001)!;
        return
        [
            new("reverse story", "WorldMap Reverse Chapter_1 Stage_1 Start", () => Hero.GetZarnClearCount() > 0),
            new("duel", "Arena Duel Btn_1", () => BattlePopupUI.IsOpen(BattleType.DUEL)),
            new("rift", "Challenges Rifts Start", () => Has(rift.m_uOpenZarnTIDRef), rift.m_iOfferPower),
            new("raid", "Challenges Raids Enter Start", () => Has(raid.m_uOpenZarnTIDRef), raid.m_iOfferPower),
            new("tower", "Challenges Towers Silrum Start", () => Has(ChallengeRules.OpensTowers), floor.m_iOfferPower),
            // Where others play along, fights go at the pace of the clock: he only looks in.
            new("arena", "Arena Team Ranks", () => BattlePopupUI.IsOpen(BattleType.TEAM), IsFought: false),
            new("live duel", "Arena LiveDuel Ranks", () => BattlePopupUI.IsOpen(BattleType.SYNC_DUEL), IsFought: false),
            new("world boss", "WorldBoss", () => Stages >= Tables.WorldBoss.FindContext(11)!.m_uOpenScenarioTIDRef, IsFought: false),
        ];

        static bool Has(uint stage) => Hero.GetZarnStageState(stage) != null;
    }

    /// <summary>
    /// Plays until so many stages of the story are won; with the last one, until he has also seen everything else that
    /// is open by then.
    /// </summary>
    public void Play(int stages, Action<string> tell)
    {
        untried.AddRange(Modes());
        var isWhole = stages == Tables.Scenario.FindScenarioMaxCount(ModeType.STORY);
        while (Stages < stages || isWhole && (untried.Exists(IsReady) || Hero.GetZarnClearCount() < LastLesson))
        {
            Assert.True(Fights.Count < 150, "the story doesn't go on");
            var fights = Fights.Count;
            TakeTurn(stages);
            foreach (var fight in Fights.Skip(fights))
                tell(fight.ToString());
        }
        player.FollowLesson();
    }

    void TakeTurn(int stages)
    {
        server.Skip(TimeSpan.FromSeconds(Time.RealNow - serverKnows + 1)); // the game's time flies
        serverKnows = Time.RealNow;
        var next = Stages < stages ? Tables.Scenario.FindContext(Hero.PendingScenarioID) : null;
        if (player.FollowLesson() is [.., "Start"])
        {
            FightIt($"story {next!.m_uID}", next.m_iOfferPower, isStory: true);
            return;
        }
        var isLedToZarn = Pupil.Top == PopupUIType.LobbyZarnStagePopupUI;
        CloseAll();
        if (isEager)
            chores.DoAll();
        else
            chores.Dress();
        CloseAll();

        if (untried.Find(IsReady) is { } mode)
            Try(mode);
        else if (next != null && !IsHard(next.m_iOfferPower) && !HasJustLost && !isLedToZarn)
            Go("WorldMap Story Start", $"story {next.m_uID}", next.m_iOfferPower, isStory: true);
        else
            GoToZarn();
    }

    bool HasJustLost => Fights is [.., { IsWon: false, Asked: > 0 }];

    static bool IsHard(int power) => RecommendModule.Judge(Hero.GetHeroWarPoint, power) == Hard;

    static bool IsReady(Mode mode) => mode.IsOpen() && !IsHard(mode.Power);

    void Try(Mode mode)
    {
        untried.Remove(mode);
        if (mode.IsFought)
        {
            Go(mode.Clicks, mode.Name, mode.Power);
            return;
        }
        ClickThrough(mode.Clicks, () => Pupil.Top != PopupUIType.None);
        if (mode.Clicks == "WorldBoss")
            player.WaitForLink();
    }

    /// <summary>
    /// Plays the easiest stage of Zarn that is new to him, unless that is too hard or has just beaten him; then the best
    /// that he knows.
    /// </summary>
    void GoToZarn()
    {
        var open = Tables.Zarn.Collection.Values
            .Where(row => row.m_eZarnLevel == ZarnLevel.NORMAL && !row.IsHell() && row.IsAvailable())
            .OrderBy(row => row.m_iOfferPower)
            .ToList();
        var fresh = open.Find(row => Hero.GetZarnStageState(row.m_uID) == null);
        var known = open.FindLast(row => Hero.GetZarnStageState(row.m_uID) != null);
        var hasLostThere = HasJustLost && !Fights[^1].IsStory;
        var dares = fresh != null && !IsHard(fresh.m_iOfferPower) && !hasLostThere;
        var stage = dares ? fresh! : known ?? fresh!;
        Assert.True(stage.CheckStamina(), "he has to wait for stamina");
        var dungeon = dungeons[(int)stage.m_eZarnCategory];
        Go($"WorldMap Zarn {dungeon} NORMAL Stage_{stage.m_iLevel} Start", $"Zarn {stage.m_uID}", stage.m_iOfferPower, isRepeat: stage == known);
    }

    void Go(string clicks, string name, int asked, bool isStory = false, bool isRepeat = false)
    {
        ClickThrough(clicks, () => !IsInLobby || VezSceneManager.Instance.IsLoading);
        FightIt(name, asked, isStory, isRepeat);
    }

    void ClickThrough(string clicks, Func<bool> hasArrived) =>
        Assert.True(clicks.Split(' ').All(ClicksSoon) && ComesSoon(hasArrived), $"{clicks} ends in {Pupil.Top}");

    bool ClicksSoon(string thing)
    {
        player.WaitForServer();
        while (Pupil.Top is PopupUIType.Review or >= PopupUIType.MsgConfirm)
            player.Press(Key.Escape);
        if (!ComesSoon(() => Person.CanClick(thing)))
            return false;
        player.Click(thing);
        return true;
    }

    bool ComesSoon(Func<bool> isSo)
    {
        var end = Time.RealNow + SecondsToWait;
        player.WaitFor("what a click brings", () => isSo() || Time.RealNow > end);
        return isSo();
    }

    void FightIt(string name, int asked, bool isStory, bool isRepeat = false)
    {
        var chapter = Stages / 5 + 1;
        var level = Hero.level;
        var power = Hero.GetHeroWarPoint;
        var health = 1f;
        var isWon = true;
        var began = Seconds;
        player.WaitFor($"{name} to begin", () => !IsInLobby && !VezSceneManager.Instance.IsLoading);
        var seconds = 0f;
        while (!IsInLobby)
        {
            player.WaitFor($"something to answer in {name}", () =>
            {
                if (!IsInLobby && !VezSceneManager.Instance.IsLoading)
                    Watch();
                return IsInLobby || Pupil.Top != PopupUIType.None && Time.Frame % FramesToNotice == 0;
            }, seconds: 400);
            isWon &= health > 0 && Pupil.Top is not (PopupUIType.InGameFailedUI or PopupUIType.MsgPrice);
            Answer();
            Assert.True(Seconds - began < 900, $"{name} doesn't end, in {Pupil.Top}");
        }
        player.WaitForScene(SceneType.LobbyScene);
        Fights.Add(new(name, isStory, isRepeat, isWon, chapter, level, power, asked, health, seconds, began));

        void Watch()
        {
            if (VezPlayerManager.Instance.GetMainPlayerScript<PlayerLifeObject>() is not { } hero || !hero)
                return;
            health = Math.Min(health, hero.Attr.GetHPRate());
            if (Pupil.Top is PopupUIType.None or PopupUIType.InGamePvPUI)
                seconds += Time.Delta;
            if (health > 0
                && !AutoFade.isFade
                && VezControllerManager.Instance is { EAutoMode: not eAutoMode.Mode_Skill } hands
                && !hands.IsWarping())
                hands.EAutoMode = eAutoMode.Mode_Skill;
        }
    }

    /// <summary>He reads no talk, pays for no second life, and goes back to the lobby.</summary>
    void Answer()
    {
        player.WaitForServer();
        if (IsInLobby || VezSceneManager.Instance.IsLoading || AutoFade.isFade)
            return;
        if (Pupil.Top == PopupUIType.MsgPrice)
            player.Click(Texts.Cancel);
        else if (Pupil.Top >= PopupUIType.MsgConfirm)
            player.CloseDialog();
        else if (Array.Find(["Skip", "ToLobby", "ToLeague"], Person.CanClick) is { } button)
            player.Click(button);
    }

    void CloseAll()
    {
        for (var tries = 0; tries == 0 || Pupil.Top != PopupUIType.None; tries++)
        {
            Assert.True(tries < 200, $"{Pupil.Top} doesn't close");
            if (Pupil.Top == PopupUIType.WorldBossLobby)
                player.Press(Key.Escape);
            else
                VezUIManager.Instance.HideAllPopupUI();
            player.WaitForServer();
            player.Watch(0.2f);
        }
    }
}
