using System.Collections;
using Engine.Core;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Game.UI.InGame;
using Rules.Tables;

namespace Game.Stage;

/// <summary>
/// Builds the layout of the stage that is played, knows its places, and ends it exactly once. It goes with its scene.
/// </summary>
public sealed class VezStageManager : MonoSingleton<VezStageManager>
{
    const string LayoutTag = "StagePrefab";

    /// <summary>The first of these words in the name of a layout says what it is.</summary>
    static readonly (string Word, eStageType Type)[] types =
    [
        ("Guard", eStageType.eGuard),
        ("Defence", eStageType.eDefence),
        ("Offence", eStageType.eOffence),
        ("Trace", eStageType.eTrace),
        ("Kill", eStageType.eKill),
        ("Zarn", eStageType.eZarn),
        ("PVP", eStageType.ePvP),
        ("TEAM", eStageType.eArenaPVP),
    ];

    GameObject? m_goStageRoot, m_goStartPoint;
    SectorInfo? m_sectorInfo;

    public eStageType CurStageType { get; private set; }

    public GameObject? StartPoint => m_goStartPoint ? m_goStartPoint : null;

    /// <summary>The stage has been decided.</summary>
    public bool EndStage { get; private set; }

    // ---- The layout

    /// <summary>Builds the stage of what is played, in the place of the one before. Null if there is none.</summary>
    public SectorInfo? InitStage()
    {
        m_sectorInfo = null;
        if (LoadStagePrefab(FindResourcePath()) is not { } root)
            return null;
        for (var i = 0; i < root.Transform.ChildCount && !m_sectorInfo; i++)
            m_sectorInfo = root.Transform.GetChild(i).Get<SectorInfo>();
        if (!m_sectorInfo)
            return null;
        m_sectorInfo.InitializeInfo();
        m_goStageRoot = root;
        SetSectorType(root);
        root.GetAllBelow<SpawnSummoner>().ForEach(summoner => summoner.PreLoadPlayer());
        return m_sectorInfo;
    }

    public static string FindResourcePath()
    {
        return Now.GamePlayType switch
        {
            ContentType.SCENARIO or ContentType.TUTORIAL =>
                Tables.Scenario.FindContext(Now.CurrentStageID)?.m_szIngamePrefab,
            ContentType.ZARN =>
                Tables.ZarnSpawn.FindContext(Now.ZarnStageContext?.uSpawnID ?? 0)?.m_szIngamePrefab,
            ContentType.RAID => Tables.RaidTemplate.FindContext(Now.CurrentStageID)?.m_szIngamePrefab,
            ContentType.DAILY => Tables.DailyInvasion.FindContext(Now.SelectedDailyID)?.m_szIngamePrefab,
            ContentType.BATTLE => Tables.Battle.FindContext(Now.CurrentStageID)?.m_szIngamePrefab,
            ContentType.INFINITE_TOWER =>
                Tables.InfiniteTower.FindContext(Now.CurrentStageID)?.m_szIngamePrefab,
            ContentType.REVERSE_STORY =>
                Tables.ReverseStory.FindContext(Now.CurrentStageID)?.m_szIngamePrefab,
            ContentType.WORLDBOSS => "GameMode/WorldBoss",
            _ => null,
        } ?? "";
    }

    public static GameObject? LoadStagePrefab(string szPath)
    {
        DestroyStagePrefab();
        var root = VezAssetBundleManager.Instantiate(szPath);
        if (root?.Tag != LayoutTag)
        {
            DestroyNow(root);
            return null;
        }
        root.SetActive(true);
        return root;
    }

    public static void DestroyStagePrefab()
    {
        VezFenceManager.Instance.Clear();
        GameObject.FindAllTagged(LayoutTag).ForEach(DestroyNow);
    }

    public void SetSectorType(GameObject goStageRoot) => CurStageType = TypeOf(goStageRoot);

    public static eStageType TypeOf(GameObject layout) => Array.Find(types, one => layout.Name.Contains(one.Word)).Type;

    // ---- Its places. Each is null if the layout lacks it.

    public GameObject? GetSectorObject() => m_sectorInfo ? m_sectorInfo.GameObject : null;

    public void SetStartPointObject(GameObject? goObj) => m_goStartPoint = goObj;

    public string GetStartPointName() => StartPoint?.Name ?? "StartPoint";

    public Transform? GetStartEventPoint() => GetSectorObject()?.Transform.Find("EventPoint/Start");

    public Transform? GetEndEventPoint() => GetSectorObject()?.Transform.Find("EventPoint/End");

    public GameObject? GetEventScene(string szName) => Find(szName)?.GameObject;

    /// <summary>A place to which monsters leap, counted from 1 on.</summary>
    public GameObject? GetEventNode(int iNodeNum) =>
        Find("EventNodeTeleport") is { } nodes && iNodeNum >= 1 && iNodeNum <= nodes.ChildCount
            ? nodes.GetChild(iNodeNum - 1).GameObject
            : null;

    /// <summary>A group of the layout appears round whoever calls it.</summary>
    public void SpawnEventSummon(string szSpawnObjectName, GameObject goOwner, float fOwnerRadius, float fDist)
    {
        Find(szSpawnObjectName)?.Get<SpawnSummoner>()?.ReSetNodePosRot(goOwner, fOwnerRadius + fDist);
        SpawnEventNodeSummon(szSpawnObjectName);
    }

    /// <summary>A group of the layout appears where it stands.</summary>
    public void SpawnEventNodeSummon(string szSpawnObjectName) =>
        Find(szSpawnObjectName)?.Get<SpawnSummoner>()?.StartSpawn(szSpawnObjectName.Contains("_Rand"));

    Transform? Find(string path) => m_goStageRoot ? m_goStageRoot.Transform.Find(path) : null;

    /// <summary>The player is still learning, and can't lose.</summary>
    public bool IsTutorialStage() =>
        VezSceneManager.Instance.IsCurrentSceneType(SceneType.GameScene) && Tutorials.IsBeginner;

    // ---- Its end

    /// <summary>The hero has come to the end of the path: a chase is won by that.</summary>
    public void CheckEndStageMode()
    {
        if (CurStageType == eStageType.eTrace)
            SetEndStage(true, 0);
    }

    /// <summary>Ends the stage. Whether it is won, the first who calls decides.</summary>
    /// <param name="fDelayTime">Seconds until the result is told.</param>
    /// <param name="keepsScreen">Until then, what is shown stays.</param>
    public void SetEndStage(bool bSuccess, float fDelayTime, bool keepsScreen = false)
    {
        // After a defeat, a boss may still fall to what burns on him, or a ward to the monsters. A live match is over when
        // the server says so, even if the hero has fallen before.
        if (EndStage || VezSceneManager.CurrentScene is BattleScene { IsLive: false, IsOver: true })
            return;
        EndStage = true;
        if (!keepsScreen)
            Screens.HideAllPopupUI();
        VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_None;
        if (bSuccess && !keepsScreen)
        {
            HideStageUI();
            Actors.SetStageClear(); // whoever has won is struck no more
        }
        StartRoutine(StageClear(bSuccess, fDelayTime));
    }

    static IEnumerator StageClear(bool bSuccess, float fDelayTime)
    {
        if (fDelayTime != 0)
            yield return Wait.Seconds(fDelayTime);
        Bus?.GameClear(bSuccess);
    }

    public static void HideStageUI()
    {
        Screens.HideCanvasGroup(CanvasGroupType.Hud | CanvasGroupType.Static | CanvasGroupType.Tutorial);
        if (GameMainUI.Current?.GetUIObject() is not { } screen)
            return;
        screen.GetChainSkillPanelUI.SetActive(false);
        screen.GetPanelPC.SetActive(false);
    }
}
