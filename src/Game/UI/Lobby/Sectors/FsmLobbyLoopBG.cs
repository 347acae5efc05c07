using System.Numerics;
using Engine.Core;
using Engine.Space;
using Game.App;
using Game.Battle;
using Game.Stage;
using Game.Tables;
using Game.UI.Framework;

namespace Game.UI.Lobby;

/// <summary>The way that the hero walks behind the lobby's menu. It leads through the land that the story has come to.</summary>
public sealed class FsmLobbyLoopBG(LobbySectorFSM parent) : FsmLobbyBase(parent, ELobbySectorType.LoopBG)
{
    const string Plain = "Lobby/Lobby_Loop_Theme1";
    const float SecondsToPace = 0.35f;

    readonly List<LoopBG> m_loopContext = [];
    BoxCollider? m_bgClickCollider;
    float pace;

    public override void OnEnter(object? oParam)
    {
        if (SectorInfo == null)
        {
            m_sectorInfo = LoadSectorObject(FindResourcePath()) ?? LoadSectorObject(Plain);
        }
        else if (oParam is string path && LoadSectorObject(path) is { } other)
        {
            EngineObject.DestroyNow(m_sectorInfo!.GameObject);
            m_sectorInfo = other;
            VezLogManager.Warning("Force loading lobby sector : {0}", path);
        }
        if (SectorInfo is not { } sector)
            return;
        sector.GameObject.GetAllBelow(m_loopContext, inactive: true);
        Show(sector);
        pace = 0;
        LetWalk(Hero);
        LetWalk(Spirit);
        LetWalk(Follower);
        CreateObjectButton(sector);

        static void LetWalk(LobbyPlayerLifeObject? one)
        {
            one?.GameObject.SetActive(true);
            one?.GoToState(eLobbyPlayerFsm.Walk, 0f);
        }
    }

    /// <summary>The land of the chapter that comes next.</summary>
    static string FindResourcePath()
    {
        var next = (uint)Math.Min(VezDataManager.Hero.PendingScenarioID, VezTemplateManager.Scenario.FindScenarioMaxCount(ModeType.STORY));
        return VezTemplateManager.Scenario.FindContext(next, true) is { } stage
            && VezTemplateManager.WorldMap.FindByChapter(stage.m_eChapter) is { m_szLobbySectorPrefab: { Length: > 1 } land } ? land : Plain;
    }

    /// <summary>What is touched when nobody is.</summary>
    void CreateObjectButton(LobbySectorInfo sector)
    {
        if (sector.GetBelow<ObjectButton>(inactive: true) != null)
            return;
        m_bgClickCollider = sector.GetBelow<BoxCollider>(inactive: true) ?? new GameObject(nameof(BoxCollider), sector.Transform).Add<BoxCollider>();
        m_bgClickCollider.GameObject.GetOrAdd<ObjectButton>().AddClickEventListener(OnClickEmptySpace);
    }

    static void OnClickEmptySpace() => VezProxyManager.GetGameProxy()?.OnClickNothing();

    public override void OnUpdate()
    {
        if (SectorInfo is not { } sector)
            return;
        // Nobody stops or starts from one frame to the next.
        var speed = Hero?.GetCurrentMoveSpeed() ?? 0;
        pace += (speed - pace) * Math.Min(1, Time.Delta / SecondsToPace);
        foreach (var land in m_loopContext)
            land.Move((land.UseBGSpeed ? land.Speed : pace) * Time.Delta);
        UpdateColliderTransform(sector);
    }

    /// <summary>Covers the whole view, behind those who stand there.</summary>
    void UpdateColliderTransform(LobbySectorInfo sector)
    {
        if (!m_bgClickCollider || VezCameraManager.Instance.Camera is not { } camera)
            return;
        var depth = Vector3.Distance(sector.PositionDummy.Position, sector.LookatDummy.Position) * 1.5f;
        var (low, high) = (camera.ViewportToWorld(new(0, 0, depth)), camera.ViewportToWorld(new(1, 1, depth)));
        var way = high - low;
        var plane = m_bgClickCollider.Transform;
        plane.Position = (low + high) / 2;
        plane.Rotation = camera.Transform.Rotation;
        plane.LocalScale = new(MathF.Sqrt(way.X * way.X + way.Z * way.Z), Math.Abs(way.Y) * 1.2f, 0.1f);
    }
}
