using Engine.Core;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Tools.Bench.Battle;

namespace Tools.Fights;

/// <summary>Whole battles, played by the game's own code without a window and without a server.</summary>
sealed class Trials : IDisposable
{
    /// <summary>Seconds, where a row has no limit of its own.</summary>
    public const int Longest = 300;

    const float Frame = 1 / 30f;

    sealed class Referee : EventMessageHandler
    {
        public bool? Result;
        public override void OnGameClear(bool bClear) => Result ??= bClear;
    }

    readonly Client client;
    readonly Referee referee;
    int seed;

    public Trials()
    {
        UserFolder.Root = Directory.CreateTempSubdirectory("fights-").FullName;
        Log.Shown = Severity.Error;
        client = new(Project.Here.Output, null, WindowKind.None);
        client.World.KeepsAssets = true;
        PlayUntil(() => VezSceneManager.CurrentScene is SplashScene { IsLoading: false } && !VezSceneManager.Instance.IsLoading, 120);
        referee = new GameObject("Referee").Add<Referee>();
        referee.GameObject.MakePersistent();
    }

    static PlayerLifeObject? Hero =>
        VezPlayerManager.Instance.GetMainPlayerScript<PlayerLifeObject>() is { } hero && hero ? hero : null;

    bool IsOver => referee.Result != null || Hero is { } hero && hero.IsDying();

    public void Dispose()
    {
        client.Dispose();
        Directory.Delete(UserFolder.Root, recursive: true);
    }

    /// <param name="isWhole">Not only the automatic mode, but also with care, and standing still.</param>
    /// <param name="luck">Each number throws other dice.</param>
    public Outcome Play(Battle battle, Contender who, bool isWhole, int luck)
    {
        seed = (int)((battle.Id * 2654435761L + luck) * 7919 % int.MaxValue); // neighbours would begin alike
        var plain = Automatic(battle, who, isCareful: false);
        if (!isWhole)
            return plain;
        var careful = Automatic(battle, who, isCareful: true);
        return plain with { IsWonWithCare = careful.IsWon, LostWithCare = careful.Lost, Idle = StandStill(battle, who) };
    }

    bool PlayUntil(Func<bool> isSo, double seconds)
    {
        for (var end = Time.RealNow + seconds; !isSo() && Time.RealNow < end;)
        {
            client.World.Step(Frame);
            if (VezUIManager.IsInstance())
                Trial.SkipTalk();
        }
        return isSo();
    }

    void Open(Battle battle, Contender who)
    {
        PlayUntil(() => !VezSceneManager.Instance.IsLoading && !AutoFade.isFade, 60);
        who.SignIn();
        Dice.Seed(seed);
        VezDataManager.GameData.eContinueAuto = eAutoMode.Mode_Skill;
        VezDataManager.GameData.ZarnResultContext = null;
        if (battle.Zarn is { } zarn)
            VezDataManager.GameData.SetGamePlayInfo(battle.Content, zarn);
        else
            VezDataManager.GameData.SetGamePlayInfo(battle.Content, battle.Id);
        VezSceneManager.Instance.LoadScene(battle.Scene, battle.Zarn?.uMapID ?? battle.Id);
        PlayUntil(() => VezSceneManager.Instance.IsLoading, 5);
        if (!PlayUntil(HasBegun, 60))
            throw new InvalidOperationException($"{battle.Name} never began");
        referee.Result = null; // the one before may have ended in the meantime

        bool HasBegun() =>
            VezSceneManager.Instance.IsCurrentSceneType(battle.Scene)
            && !VezSceneManager.Instance.IsLoading
            && !AutoFade.isFade;
    }

    Outcome Automatic(Battle battle, Contender who, bool isCareful)
    {
        Open(battle, who);
        var ground = new RedGround();
        var before = -1;
        var lowest = 1f;
        var boss = 0f;
        var lost = 0f;
        var blow = 0f;
        var unwarned = 0f;
        PlayUntil(() =>
        {
            if (Hero is { } hero)
            {
                if (before > hero.Attr.HP)
                {
                    var share = (before - hero.Attr.HP) / (float)hero.Attr.MaxHP;
                    lost += share;
                    blow = Math.Max(blow, share);
                    if (!ground.HasWarned)
                        unwarned = Math.Max(unwarned, share);
                }
                before = hero.Attr.HP;
                lowest = Math.Min(lowest, hero.Attr.GetHPRate());
                ground.Look(hero.Transform.Position);
                if (isCareful)
                    ground.Leave(hero);
            }
            if (boss == 0 && VezPlayerManager.Instance.IsBossAlive())
                boss = VezTimeManager.Instance.RealPlayTime;
            return IsOver;
        }, battle.Limit + 40);
        var time = VezTimeManager.Instance.RealPlayTime;
        ground.Rest();
        PlayUntil(() => referee.Result != null, 4);
        return new(battle.Kind, battle.Name, battle.Level, who.Power,
            IsWon: referee.Result == true, time, Boss: boss > 0 ? time - boss : 0, lowest, lost, blow, unwarned,
            IsWonWithCare: false, LostWithCare: 0, Idle: 0);
    }

    /// <summary>He fights his way to the first enemies, and then does nothing more.</summary>
    /// <returns>Seconds until all is lost; 0 if it isn't at the end.</returns>
    float StandStill(Battle battle, Contender who)
    {
        Open(battle, who);
        if (!PlayUntil(() => IsOver || HasMetSomebody(), battle.Limit) || IsOver)
            return 0;
        var start = VezTimeManager.Instance.RealPlayTime;
        PlayUntil(() =>
        {
            if (VezControllerManager.Instance.IsAutoMoveMode) // a cut-scene gives it back
                VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_None;
            return IsOver;
        }, battle.Limit);
        return referee.Result == false || Hero is { } hero && hero.IsDying()
            ? VezTimeManager.Instance.RealPlayTime - start
            : 0;

        static bool HasMetSomebody() =>
            VezFenceManager.Instance.IsInBattle || VezPlayerManager.Instance.GetNearTarget(Hero!.GameObject, 4);
    }
}
