using Engine.UI;
using Game.App;
using Game.Battle;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.Lobby;
using OvrinCommon;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>The world behind the lobby's screens. The test goes to its places as their screens would.</summary>
public sealed class PlacesTests : Journey
{
    const string OverHero = "Image_RotateBoard_Player";

    readonly Person player;

    public PlacesTests() => player = Begin("Places", CharacterConstant.RESIAK, SystemLanguage.English);

    private protected override bool Draws => true;

    static GameProxy Events => VezProxyManager.GetGameProxy()!;
    static HeroData Own => VezDataManager.Hero;
    static LobbyPlayerLifeObject Hero => VezPlayerManager.Instance.GetHeroScript<LobbyPlayerLifeObject>()!;

    [Fact]
    public void The_hero_is_touched_dressed_and_led_through_every_place()
    {
        player.WaitFor("the picture", () => !AutoFade.isFade);
        Own.AddFollower(Rules.Model.Follower.Create(new() { FollowerIdx = 9001, FollowerId = 1, Grade = 1 }));
        Own.SetEquipFollowerIdx(9001);
        Events.CreateLobbyCharacter();
        See("road", ELobbySectorType.LoopBG);
        Assert.Equal(0, player.MeasureSteadyFrame());
        TouchTheHero();

        VezUIManager.Instance.HideCanvasGroup(CanvasGroupType.Static);
        VisitRooms();
        VisitParties();
        VisitStudios();
    }

    void TouchTheHero()
    {
        var way = Hero.Transform.LocalYaw;
        player.Drag(OverHero, 150);
        player.WaitFor("the hero to face the way again", () => Math.Abs(Hero.Transform.LocalYaw - way) < 1);
        player.Touch(right: 0.26f); // the follower: who walks answers no touch, and nobody stops for it
        player.Watch(2);
        player.Touch(right: 0.8f);
        player.WaitFor("the hero to stop", () => Hero.GetCurrentStateType() == eLobbyPlayerFsm.NIdle);
        player.Click(OverHero);
        player.WaitFor("the hero to answer", () => Hero.GetCurrentStateType() is eLobbyPlayerFsm.Lobby1 or eLobbyPlayerFsm.Lobby2);
        player.Watch(0.4f);
        player.Shoot("touched");
        player.WaitFor("the answer to end", () => Hero.GetCurrentStateType() == eLobbyPlayerFsm.NIdle);
        player.Touch(right: 0.8f);
        player.WaitFor("the hero to walk on", () => Hero.GetCurrentStateType() == eLobbyPlayerFsm.Walk);
    }

    void VisitRooms()
    {
        var lands = Tables.WorldMap.Collection.Values.Select(chapter => chapter.m_szLobbySectorPrefab).Distinct();
        foreach (var land in lands)
            See(Path.GetFileName(land), ELobbySectorType.LoopBG, land);
        See("hideout", ELobbySectorType.Normal);
        See("wishes", ELobbySectorType.Gacha);
        for (var raid = 1; raid <= 4; raid++)
            See($"raid-{raid}", ELobbySectorType.Raid, $"Lobby/RaidRoom_{raid}");
    }

    void VisitParties()
    {
        PVPOtherHero[] others = [Other(2, 1, PVP_TEAM.Blue), Other(3, 2, PVP_TEAM.Red), Other(1, 3, PVP_TEAM.Red)];
        VezDataManager.ArenaPVPData.MyArenaTeam = PVP_TEAM.Blue;
        VezDataManager.ArenaPVPData.UpdateArenaPvPOtherHeroList(others);
        Array.ForEach(others, Events.CreateMatchingPlayer);
        Events.ChangeLobbySector(ELobbySectorType.ArenaMatching, "Lobby/ArenaMatchingSector");
        player.Watch(3); // until all have arrived
        player.Shoot("arena");
        Assert.Equal(3, VezDataManager.ArenaPVPData.LoadCharacterCount);

        for (var boss = 1; boss <= 2; boss++)
        {
            others = [new() { HeroIdx = Own.hero_idx, PosIndex = 1 }, Other(3, boss * 3 - 2), Other(2, 4 - boss), Other(1, boss + 1)];
            for (var i = 1; i < others.Length; i++)
                others[i].PosIndex = i + 1;
            VezDataManager.worldBossData.UpdateWorldBossOtherHeroList(others);
            Events.ChangeLobbySector(ELobbySectorType.LoopBG);
            Array.ForEach(others, Events.CreateWorldBossPlayer);
            See($"world-boss-{boss}", ELobbySectorType.WorldBoss, $"Lobby/WorldBossRoom_{boss}");
        }
        Assert.Equal(8, VezDataManager.worldBossData.LoadCharacterCount);
    }

    void VisitStudios()
    {
        var view = RectTransform.Create("View", VezUIManager.Instance.GetTopPanel()).GameObject.Add<RawImage>();
        view.Rect.Fill();

        Look("own-clothes", Own.hero_idx);
        view.GameObject.Add<TargetRotate>()
            .OnEnter(VezCameraManager.Instance.UiHDROutput!.Get<Engine.Graphics.Camera>()!, ["playerObject"]);
        var before = Hero.Transform.LocalYaw;
        player.Drag("View", 30);
        Assert.Equal(-30, (Hero.Transform.LocalYaw - before + 540) % 360 - 180, 8f);

        var gear = Tables.ItemEquip.Collection.Values
            .Where(row => row.m_eCharacter == Own.Type && row.m_eGrade == GradeType.GRADE_HERO)
            .DistinctBy(row => row.m_eEquipSlot);
        foreach (var row in gear)
            VezPlayerManager.Instance.EquipOutfit(new(row), isCollectionView: true);
        Look("gear", Own.hero_idx);
        foreach (var color in new uint[] { 0, 2 })
        {
            WearCostume(color);
            Look($"costume-{color}", Own.hero_idx);
        }

        Look("with-partner", 0, studio: ELobbySectorType.HeroInfoView);
        Look("follower", 1, isPlayer: false);
        VezDataManager.GameData.PossessionPrevAwakeStep = 5;
        var spawner = VezObjectManager.Instance.World!.Get<LobbyCharacterSpawn>()!;
        Look("spirit", spawner.SpawnImmediate((CharacterConstant)2001, -1, eLobbyPlayerFsm.Spawn1, true, 0)!.SerialID);

        void Look(string name, long index, bool isPlayer = true, ELobbySectorType studio = ELobbySectorType.CharacterView)
        {
            Events.ChangeLobbySector(studio, new CharacterViewContext(view.Rect, index, eViewType.Info, isPlayer));
            view.Texture = VezCameraManager.Instance.UiHDROutput!.PostEffectsRenderTexture;
            player.Watch(1.5f);
            player.Shoot(name);
        }
    }

    static void WearCostume(uint color)
    {
        foreach (var (slot, id) in Costume((int)Own.hero_id, 2))
        {
            var index = 9100 + slot;
            var piece = new OvrinCommon.Costume { CostumeIdx = index, CostumeId = id, CostumeColor = color };
            Own.UpdateCostume(Rules.Model.Costume.Create(piece));
            Own.EquipCostume(index, true);
            var look = OutfitData.Find((ItemEquipSlotType)slot, (uint)id)!;
            VezPlayerManager.Instance.EquipOutfit(look, isCollectionView: false);
        }
    }

    void See(string name, ELobbySectorType place, string? path = null)
    {
        Events.ChangeLobbySector(place, path);
        player.Watch(1);
        player.Shoot(name);
    }

    static PVPOtherHero Other(int hero, int family, PVP_TEAM team = default) =>
        new() { HeroIdx = 8000 + hero * 10 + family, HeroId = hero, Team = team, RenderItemIdMap = { Costume(hero, family) } };

    /// <summary>The five pieces of a family, by their slots.</summary>
    static Dictionary<int, int> Costume(int hero, int family) =>
        Enumerable.Range(1, 5)
            .ToDictionary(place => place + OutfitData.ToCostumes, place => 201003000 + hero * 10000000 + place * 10000 + family);
}
