using System.Numerics;
using Engine.Core;
using Engine.Space;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using Tools.Bench.Battle;

namespace Game.Tests;

/// <summary>
/// A real battle with its screen, without a window or a server. The tests of a class share one, and each opens its
/// stage anew.
/// </summary>
public sealed class StageFixture : IDisposable
{
    /// <summary>Takes down how battles end.</summary>
    sealed class Referee : EventMessageHandler
    {
        public readonly List<bool> Results = [];

        public override void OnGameClear(bool bClear) => Results.Add(bClear);
    }

    internal readonly GameFixture Game = GameFixture.Whole();
    readonly Referee referee;
    readonly Dictionary<uint, string> ownLayouts = [];

    public StageFixture()
    {
        Game.PlayToTitle();
        referee = new GameObject("Referee").Add<Referee>();
        referee.GameObject.MakePersistent();
        Log.Written += Hear;
    }

    /// <summary>What went wrong, as far as the log knows.</summary>
    public List<string> Errors { get; } = [];

    /// <summary>Each time that the open battle was said to be over: whether it was won.</summary>
    public List<bool> Results => referee.Results;

    public static PlayerLifeObject Hero => VezPlayerManager.Instance.GetMainPlayerScript<PlayerLifeObject>()!;

    /// <summary>Whoever is alive and no trap or thing to break.</summary>
    public static List<MonsterLifeObject> Monsters =>
        VezPlayerManager.Instance.GameObject
            .GetAllBelow<MonsterLifeObject>()
            .FindAll(one => !one.IsDying()
                && one.MobType is not (MonsterType.BROKEN_MONSTER or MonsterType.TRAP_MONSTER));

    /// <summary>How far a way through the stage leads to the right of the screen, and up it.</summary>
    public static Vector2 OnScreen(Vector3 way)
    {
        var right = VezCameraManager.Instance.Camera!.Transform.Right;
        return new(Vector3.Dot(way, right), Vector3.Dot(way, Vector3.Cross(right, Vector3.UnitY)));
    }

    void Hear(Severity kind, string text, Exception? exception)
    {
        if (kind >= Severity.Error)
            Errors.Add($"{text} {exception}");
    }

    /// <summary>Nothing is loaded, and no fade covers the picture.</summary>
    public static bool IsSceneSeen => !VezSceneManager.Instance.IsLoading && !AutoFade.isFade;

    /// <summary>The battle has begun, and no talk, cut-scene or popup holds the hero back.</summary>
    public static bool HasFreeHands => Trial.HasBegun
        && !VezUIManager.Instance.ReservedTalkPopup
        && !VezControllerManager.Instance.IsWarping()
        && VezUIManager.Instance.GetActivePopup() == PopupUIType.None;

    /// <summary>Opens a stage of the story, and plays until the hero has its hands free.</summary>
    /// <param name="share">Of the strength that the stage asks for.</param>
    /// <param name="layout">A stage's text, played in place of the story's own.</param>
    public void Open(
        uint stage,
        CharacterConstant kind = CharacterConstant.RESIAK,
        eAutoMode mode = eAutoMode.Mode_None,
        float share = 1,
        string? layout = null)
    {
        Begin(stage, kind, mode, share, layout);
        Assert.True(PlayUntil(() => HasFreeHands), $"stage {stage} never began: {string.Join('\n', Errors)}");
    }

    /// <summary>Opens a stage of the story, and waits for nothing.</summary>
    public void Begin(
        uint stage,
        CharacterConstant kind = CharacterConstant.RESIAK,
        eAutoMode mode = eAutoMode.Mode_None,
        float share = 1,
        string? layout = null)
    {
        PlayUntil(() => IsSceneSeen);
        var row = Tables.Scenario.FindContext(stage)!;
        ownLayouts.TryAdd(stage, row.m_szIngamePrefab);
        row.m_szIngamePrefab = layout == null ? ownLayouts[stage] : $"Test_{Guid.NewGuid():N}";
        if (layout != null)
            File.WriteAllText(Path.Combine(Game.Folder, row.m_szIngamePrefab + ".xml"), layout);
        Results.Clear();
        Errors.Clear();
        Trial.SignIn(stage, kind, share);
        Trial.Open(stage, mode);
    }

    public void Open(ReverseStoryInfo stage, CharacterConstant kind, eAutoMode mode, float share) =>
        Open(ContentType.REVERSE_STORY, SceneType.ReverseStoryScene,
            stage.m_uID, stage.m_uMonsterStatusTIDRef, stage.m_iOfferPower, kind, mode, share);

    public void Open(DailyInvasionInfo rift, CharacterConstant kind, eAutoMode mode) =>
        Open(ContentType.DAILY, SceneType.DailyInvasionScene,
            rift.m_uID, rift.m_uMonsterStatusTIDRef, rift.m_iOfferPower, kind, mode);

    public void Open(InfiniteTowerInfo floor, CharacterConstant kind, eAutoMode mode) =>
        Open(ContentType.INFINITE_TOWER, SceneType.InfiniteTowerScene,
            floor.m_uID, floor.m_uMonsterStatusTIDRef, floor.m_iOfferPower, kind, mode);

    public void Open(RaidInfo raid, CharacterConstant kind, eAutoMode mode, float share = 1) =>
        Open(ContentType.RAID, SceneType.RaidScene,
            raid.m_uID, raid.m_uMonsterStatusTIDRef, raid.m_iOfferPower, kind, mode, share);

    /// <summary>Opens a raid, and waits for nothing.</summary>
    public void Begin(RaidInfo raid, CharacterConstant kind, eAutoMode mode) =>
        Begin(ContentType.RAID, SceneType.RaidScene,
            raid.m_uID, raid.m_uMonsterStatusTIDRef, raid.m_iOfferPower, kind, mode);

    /// <summary>Opens a battle that asks for that level and power, and plays until it is seen.</summary>
    void Open(
        ContentType content, SceneType scene, uint id, uint level, int power,
        CharacterConstant kind, eAutoMode mode, float share = 1)
    {
        Begin(content, scene, id, level, power, kind, mode, share);
        Assert.True(
            PlayUntil(() => VezSceneManager.Instance.IsCurrentSceneType(scene) && IsSceneSeen),
            $"{scene} never came: {string.Join('\n', Errors)}");
    }

    void Begin(
        ContentType content, SceneType scene, uint id, uint level, int power,
        CharacterConstant kind, eAutoMode mode, float share = 1)
    {
        PlayUntil(() => IsSceneSeen);
        Results.Clear();
        Errors.Clear();
        Trial.SignIn(kind, level, power, share);
        Dice.Seed((int)id);
        VezDataManager.GameData.eContinueAuto = mode;
        VezDataManager.GameData.SetGamePlayInfo(content, id);
        VezSceneManager.Instance.LoadScene(scene, id);
    }

    /// <summary>Opens a stage of Zarn, and plays until its banner is gone.</summary>
    public void Open(ZarnStageContext context, CharacterConstant kind, eAutoMode mode, float share = 1)
    {
        var row = Tables.Zarn.FindContext(context.uID)!;
        Results.Clear();
        Errors.Clear();
        Trial.SignIn(kind, row.m_uMonsterStatusTIDRef, row.m_iOfferPower, share);
        Dice.Seed((int)context.uSpawnID);
        VezDataManager.GameData.eContinueAuto = mode;
        VezDataManager.GameData.ZarnResultContext = null;
        VezDataManager.GameData.SetGamePlayInfo(ContentType.ZARN, context);
        VezSceneManager.Instance.LoadScene(SceneType.GameScene, context.uMapID);
        PlayUntil(() => VezSceneManager.Instance.IsLoading);
        PlayUntil(() => !VezSceneManager.Instance.IsLoading);
        Assert.True(VezSpawnManager.Instance.RemainMonsterCount > 0, "a kill during the fade would end the stage");
        Assert.True(
            PlayUntil(() => Trial.HasBegun && VezUIManager.Instance.GetActivePopup() == PopupUIType.None),
            $"{context.uID} never began: {string.Join('\n', Errors)}");
    }

    /// <summary>Plays until something is so, and skips talks meanwhile. Answers whether it came to be so.</summary>
    public bool PlayUntil(Func<bool> isSo, float seconds = 30) => Game.PlayUntil(() =>
    {
        Trial.SkipTalk();
        return isSo();
    }, seconds);

    public void Play(float seconds) => PlayUntil(() => false, seconds);

    /// <summary>Plays until a boss has fallen.</summary>
    /// <returns>For which share of that fight the hero was where fences and gates hide him.</returns>
    public float PlayBossAtEdge()
    {
        var all = 0;
        var atEdge = 0;
        PlayUntil(() =>
        {
            if (!VezPlayerManager.Instance.IsBossAlive())
                return all > 0;
            Assert.True(NavMesh.Current.NearestBorder(Hero.Transform.Position, 1, out var end));
            all++;
            atEdge += Vector3.Distance(Hero.Transform.Position, end) < 4 ? 1 : 0;
            return false;
        }, 180);
        return atEdge / (float)all;
    }

    /// <summary>
    /// Answers whether the battle was won; null if it is still not over, or the hero waits to be revived.
    /// </summary>
    public bool? PlayToEnd(float seconds = 330)
    {
        PlayUntil(() => Results.Count > 0 || Hero.IsDying(), seconds);
        return Results.Count > 0 ? Results[0] : null;
    }

    public void Dispose()
    {
        Log.Written -= Hear;
        Game.Dispose();
    }
}
