using System.Numerics;
using Engine.Core;
using Engine.Space;
using Game.Battle;
using Game.Stage;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>
/// The way that the hero walks behind the lobby's menu. It leads through the land that the story has come to.
/// </summary>
public sealed class FsmLobbyLoopBG(LobbySectorFSM parent) : FsmLobbyBase(parent, ELobbySectorType.LoopBG)
{
    const string Plain = "Lobby/Lobby_Loop_Theme1";
    const float SecondsToPace = 0.35f;

    readonly List<LoopBG> m_loopContext = [];
    BoxCollider? m_bgClickCollider;
    float pace;

    /// <summary>The land is chosen once; only a path puts another one in its place.</summary>
    protected override LobbySectorInfo? FindSector(object? oParam)
    {
        if (SectorInfo is not { } shown)
            return LoadSectorObject(FindResourcePath()) ?? LoadSectorObject(Plain);
        if (oParam is not string path || LoadSectorObject(path) is not { } other || other == shown)
            return shown;
        VezLogManager.Warning("Force loading lobby sector : {0}", path);
        shown.SetActive(false);
        EngineObject.DestroyNow(shown.GameObject);
        return other;
    }

    protected override void SetSectorProperties(LobbySectorInfo sector, object? oParam)
    {
        base.SetSectorProperties(sector, oParam);
        sector.GameObject.GetAllBelow(m_loopContext, inactive: true);
        pace = Hero?.GetCurrentMoveSpeed() ?? 0;
        CreateObjectButton(sector);
    }

    protected override void SetCharacterPosition(LobbySectorInfo sector)
    {
        Stand(Hero, sector, eLobbyPlayerFsm.Walk);
        Stand(Spirit, sector, eLobbyPlayerFsm.Walk);
        Stand(Follower, sector, eLobbyPlayerFsm.Walk);
    }

    /// <summary>The land of the chapter that comes next.</summary>
    static string FindResourcePath()
    {
        var chapter = Modes.StoryPopupUI.StageInProgress.m_eChapter;
        return Tables.WorldMap.FindByChapter(chapter) is { m_szLobbySectorPrefab: { Length: > 1 } land }
            ? land
            : Plain;
    }

    /// <summary>What is touched when nobody is.</summary>
    void CreateObjectButton(LobbySectorInfo sector)
    {
        if (sector.GetBelow<ObjectButton>(inactive: true) != null)
            return;
        m_bgClickCollider = sector.GetBelow<BoxCollider>(inactive: true)
            ?? new GameObject(nameof(BoxCollider), sector.Transform).Add<BoxCollider>();
        m_bgClickCollider.GameObject.GetOrAdd<ObjectButton>().AddClickEventListener(OnClickEmptySpace);
    }

    static void OnClickEmptySpace() => Bus?.OnClickNothing();

    public override void OnUpdate()
    {
        if (SectorInfo is not { } sector)
            return;
        // Nobody stops or starts from one frame to the next.
        var speed = (Actors.GetMainPlayerScript() as LobbyPlayerLifeObject)?.GetCurrentMoveSpeed() ?? 0;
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
        var low = camera.ViewportToWorld(new(0, 0, depth));
        var high = camera.ViewportToWorld(new(1, 1, depth));
        var way = high - low;
        var plane = m_bgClickCollider.Transform;
        plane.Position = (low + high) / 2;
        plane.Rotation = camera.Transform.Rotation;
        plane.LocalScale = new(MathF.Sqrt(way.X * way.X + way.Z * way.Z), Math.Abs(way.Y) * 1.2f, 0.1f);
    }
}
