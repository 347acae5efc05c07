using System.Numerics;
using Engine.Graphics.Particles;
using Game.App;
using Game.Model;
using Game.Render;
using Game.UI.Framework;
using Game.UI.InGame;
using Rules.Model;
using Rules.Tables;

namespace Game.Stage;

/// <summary>
/// A stage of Zarn. The server has said where it is played and what drops; the tables say who comes behind each gate.
/// </summary>
public sealed partial class ZarnFunction : BaseContentFunction
{
    const uint ToZarn = 251010037;

    ZarnStageContext m_msc = null!;
    ZarnInfo m_zarnInfo = null!;
    ZarnMapInfo? m_zarnMapInfo;
    ZarnSpawnInfo m_zarnSpawnInfo = null!;
    ZarnMonsterInfo? m_bossZarnMonsterInfo;
    SectorInfo m_cSectorInfo = null!;

    // ---- The beginning

    public override bool CheckContentSetting()
    {
        if (Now.ZarnStageContext is not { } context)
            return false;
        m_msc = context;
        m_zarnInfo = Tables.Zarn.FindContext(m_msc.uID, true)!;
        m_zarnMapInfo = Tables.ZarnMap.FindContext(m_msc.uMapID, true)!;
        m_zarnSpawnInfo = Tables.ZarnSpawn.FindContext(m_msc.uSpawnID, true)!;
        QueuePhases();
        if (VezStageManager.Instance.InitStage() is not { } sector)
            return false;
        // Somebody to guard, if there is anybody.
        VezSpawnManager.Instance.PreloadMonster(sector.GameObject.GetAllBelow<SpawnMonster>());
        m_cSectorInfo = sector;
        sector.InitializeZarnState();
        sector.AddEventHandlerToGateTriggers(DoActivateTrigger);
        VezSpawnManager.Instance.WrittenOff += OnGone;

        var group = ZarnRules.BossGroup(m_zarnInfo, m_zarnMapInfo, m_zarnSpawnInfo);
        var bosses = Tables.ZarnMonster.GetMonsterInfoList(group);
        m_bossZarnMonsterInfo = bosses.ElementAtOrDefault(Dice.Range(0, bosses.Count));
        PreloadStageMob();
        // A quick hero is at the first gate before the fade is over.
        VezSpawnManager.Instance.SetMonsterCount(CalculateStageMobCount());
        CheckHellMode();
        ChooseGimmick();
        return true;
    }

    void PreloadStageMob() => VezSpawnManager.Instance.PreloadMonster(
        m_queZarnMonsterInfo.SelectMany(phase => phase)
            .Append(m_bossZarnMonsterInfo)
            .OfType<ZarnMonsterInfo>()
            .Select(row => row.m_uMonsterResourceTIDRef)
            .Concat(m_queSpecialSpawn.Select(group => RowOf(group).m_uMonsterResourceTIDRef)).Distinct());

    /// <summary>Embers rise over the screen.</summary>
    void CheckHellMode()
    {
        const float pace = 3;
        if (!m_zarnInfo.IsHell() || GameMainUI.Current is not { } screen)
            return;
        var effect = VezEffectManager.Instance.PlayUIEffect("UI/Effect/Fx_Ingame_Redlight_Hell", screen.Transform, 1, true, 1);
        if (effect?.resObject is not { } embers)
        {
            VezLogManager.Error("HellMode effect is null");
            return;
        }
        embers.GetAllBelow<ParticleSystem>().ForEach(system => system.Pace = pace);
        embers.Transform.LocalPosition = Vector3.Zero;
        embers.Transform.LocalScale = Vector3.One;
    }

    void ChooseGimmick()
    {
        if (Dice.Range(0, Odds.Certain) >= m_zarnSpawnInfo.m_iGimmickChance
            || Tables.ZarnGimmick.GetZarnGimmickID(m_zarnSpawnInfo.m_uZarnGimmickGroupIDRef) is not { } gimmick)
            return;
        var monster = gimmick.m_uMonsterResourceTIDRef;
        Actors.PreloadMobResources(monster);
        m_cSectorInfo.SetGimmickMobInfo(monster, TemplateExtension.GetText(gimmick.m_uStringTIDNameRef));
    }

    public override void OnInitScene()
    {
        VezEffectManager.Instance.PreLoadCommonEffect(ePreLoadContentsType.ZARN, true);
        Screens.HideCanvasGroup(CanvasGroupType.Hud | CanvasGroupType.Static);
    }

    public override void OnStartBGM()
    {
        if (m_zarnMapInfo != null)
            StartMusic(m_zarnMapInfo.m_szAudioPrefab, m_zarnMapInfo.m_szBGM);
    }

    public override void OnGameStart()
    {
        base.OnGameStart();
        ScenarioFunction.SetAutoMode();
        ResultContentStringID = ToZarn;
        GameMainUI.Current?.ShowTask(StageTask.Of(
            m_zarnSpawnInfo.m_szIngamePrefab,
            m_zarnInfo.m_eModeType,
            m_zarnInfo.m_iTimeLimit,
            m_bossZarnMonsterInfo?.m_uMonsterResourceTIDRef ?? 0));
        Bus?.ShowPopupUI(PopupUIType.InGameStartUI);
        GameMainUI.Current?.InitTimaPanel(m_zarnInfo.m_iTimeLimit);
        VezTimeManager.Instance.OnStartGameScene();
    }

    int CalculateStageMobCount() => m_queZarnMonsterInfo.Sum(phase => phase.Count) + (IsAvailableBossSpawn() ? 1 : 0);

    bool IsAvailableBossSpawn() => m_bossZarnMonsterInfo != null && m_cSectorInfo.GetZarnBossSpawner();

    // ---- The end, and what follows

    public override void OnGameClear(bool bSuccess) => Now.ZarnResultContext = new()
    {
        IsClear = bSuccess,
        PlaySec = VezTimeManager.Instance.RealPlayTimeInSecond,
        SpecialClearInfoList = m_listKilledSpecialMobInfo
            .ConvertAll(killed => new OvrinCommon.ClearZarnSpecialInfos { SpecialMonsterKillIndex = { killed } }),
    };

    public override PopupUIType FindResultPopupType() => PopupUIType.InGameZarnResultUI;

    /// <summary>The stage that follows this one by itself; null if none does, or it is not open.</summary>
    public static ZarnInfo? GetContinueStageInfo(ZarnInfo played)
    {
        if (Now.IsRepeatPlayMode)
            return played;
        return Now.IsSequencePlayMode && played.Neighbour(1) is { } next && next.IsAvailable() ? next : null;
    }

    /// <summary>Begins the same stage once more, whether or not others follow it.</summary>
    public override void OnRestart() => Begin(m_zarnInfo);

    public override void OnNext()
    {
        if (GetContinueStageInfo(m_zarnInfo) is { } next)
            Begin(next);
    }

    static void Begin(ZarnInfo stage)
    {
        if (!Refuse.If(stage.IsHell() && !stage.CheckHellPoint(), Texts.NoHellPoints)
            && !Refuse.If(!stage.HasStamina(), Texts.NoStamina)
            && !Refuse.Room(RewardType.ITEMEQUIP, ZarnRules.RoomNeeded)
            && !Refuse.Room(RewardType.ITEMRUNE, ZarnRules.RoomNeeded))
            Web?.ReqStartZarn(stage.m_uID);
    }

    public override void OnExit() => m_queZarnMonsterInfo.Clear();

    public override void OnClickEventToLobby() => Leave(LobbyModeType.MODE_LOBBY);

    public override void OnClickEventToContents() => Leave(LobbyModeType.MODE_ZARN_LEVEL);

    public override void OnClickEventToNextStageInfo() =>
        Leave(m_zarnInfo.Neighbour(1) != null ? LobbyModeType.MODE_ZARN_NEXT : LobbyModeType.MODE_ZARN_LEVEL);

    public override void OnClickEventToRetry() => Leave(LobbyModeType.MODE_ZARN_READY);

    public override void OnClickEventToStopRetry() => Now.StopConsecutivePlay();

    public override void OnClickMainQuest() => EndStage(LobbyModeType.MODE_MAINQUEST);

    static void Leave(LobbyModeType to)
    {
        Now.StopConsecutivePlay();
        EndStage(to);
    }
}
