/*
 * Checks who stands where in the lobby's places, and what is left behind when a place, a hero, a
 * spirit or a party changes. The fixture opens the lobby on the road; tests then move with GoTo,
 * raise lobby events or spawn models, and call Play so that loading and movement can go on. Cast
 * names those who are seen, Seen holds their models and Sector is the present place. WhoStandsAt
 * turns numbered places into hero numbers for the arena and the world boss.
 */
using Game.App;
using Game.Battle;
using Game.UI.Lobby;
using OvrinCommon;
using Rules.Tables;
using static Game.Tests.LobbyFixture;
using static Game.UI.Lobby.ELobbySectorType;

namespace Game.Tests;

public sealed class LobbyPlaceTests : IDisposable
{
    /// <summary>
    /// LoopBG is also the name of a component, which the test of the moving road looks up by its
    /// namespace.
    /// </summary>
    const ELobbySectorType Road = ELobbySectorType.LoopBG;
    const string Arena = "Lobby/ArenaMatchingSector";
    const string BossRoom = "Lobby/WorldBossRoom_1";

    /// <summary>
    /// xUnit makes a new instance for each test case, so each one starts in a fresh lobby.
    /// </summary>
    readonly LobbyFixture lobby = new();

    public void Dispose() => lobby.Dispose();

    [Fact]
    public void Each_place_shows_its_own_company_whichever_came_before()
    {
        (ELobbySectorType Place, object? Param, string Cast)[] places =
        [
            (Road, null, "Pip Shadow Sina"),
            (Normal, null, "Pip Shadow Sina"),
            (Gacha, null, ""),
            (Raid, "Lobby/RaidRoom_1", "Pip Sina"),
            (WorldBoss, BossRoom, "Sina"),
            (ArenaMatching, Arena, "Sina"),
            (HeroInfoView, View(0), "Shadow Sina"),
            (CharacterView, View(VezDataManager.Hero.CreatureIdx), "Shadow"),
            (CharacterView, View(FollowerId, isPlayer: false), "Pip"),
        ];
        // Goes through all 81 ordered pairs of the nine entries, a place after itself included,
        // because what a place leaves behind may show only in the next one.
        foreach (var before in places)
            foreach (var (place, param, cast) in places)
            {
                lobby.GoTo(before.Place, before.Param);
                lobby.GoTo(place, param);

                Assert.Equal((place, cast), (LobbyFixture.Place, Cast));
                // Exactly one sector may be found, and it must be the current one; a former place
                // that stays up fails here.
                Assert.Same(Sector, Assert.Single(Places.GameObject.GetAllBelow<LobbySectorInfo>()));
                // Walking belongs to the road alone: whoever comes from it has to stop, and
                // whoever returns has to start again.
                Assert.All(Seen, one => Assert.Equal(place == Road, one.GetCurrentStateType() == eLobbyPlayerFsm.Walk));
                Assert.All(Seen, one => Assert.InRange((one.Transform.Position - Sector.Transform.Position).Length(), 0, 4));
                // Both views have the lobby's camera off, and leaving them must turn it on again.
                var isView = place is HeroInfoView or CharacterView;
                Assert.Equal(!isView, Game.Stage.VezCameraManager.Instance.LobbyCamera!.Enabled);
            }
    }

    [Fact]
    public void While_a_spirit_is_looked_at_all_take_the_place_for_anybody_where_there_is_one()
    {
        var own = View(VezDataManager.Hero.hero_idx);
        lobby.GoTo(CharacterView, own);
        var heroes = Sector.GetSpawnInfo(CharacterConstant.SINA)!.spawnPoint;
        var anybody = Sector.GetSpawnInfo(CharacterConstant.NONE)!.spawnPoint;
        // Moved so that it can't coincide with the hero's own place; otherwise the checks below
        // could not tell the two apart.
        anybody.Position += new System.Numerics.Vector3(1, 0, 2);
        Assert.NotEqual(default, LobbyFixture.Hero.ViewOffset);

        var spirit = Spawner.SpawnImmediate((CharacterConstant)2001, -1, eLobbyPlayerFsm.Spawn1, true, 0)!;
        // Marks the spirit as the one being looked at, which decides the places on the next move.
        // The hero then shares the spirit's spot and drops its own view offset.
        VezDataManager.GameData.PossessionModelSerialID = spirit.SerialID;
        lobby.GoTo(CharacterView, own);
        Assert.Equal(anybody.Position, spirit.Transform.Position);
        Assert.Equal((anybody.Position, default), (LobbyFixture.Hero.Transform.Position, LobbyFixture.Hero.ViewOffset));

        // In this view the three still stand apart, even with a spirit being looked at.
        lobby.GoTo(HeroInfoView, own);
        Assert.Equal(3, Seen.DistinctBy(one => one.Transform.Position).Count());

        // With the spirit gone, the hero must return to the place meant for it.
        Spawner.RemovePossessionCharacter(spirit.SerialID);
        lobby.GoTo(CharacterView, own);
        Assert.Equal(heroes.Position, LobbyFixture.Hero.Transform.Position);
    }

    [Theory]
    [InlineData(CharacterView, null)]
    [InlineData(Raid, "Lobby/Nowhere")]
    public void What_cannot_be_shown_leaves_the_present_place_and_the_way_back(ELobbySectorType place, string? param)
    {
        // The lobby began on the road, so there is a place to go back to behind this one.
        lobby.GoTo(Gacha);
        lobby.GoTo(place, param);
        Assert.Equal(Gacha, LobbyFixture.Place);
        Assert.True(Sector.GameObject.ActiveSelf);

        // The first step back still ends in Gacha, the second reaches the road, and a third has
        // nowhere further to go and stays there.
        foreach (var back in new[] { Gacha, Road, Road })
        {
            lobby.GoTo(Previous);
            Assert.Equal(back, LobbyFixture.Place);
        }
    }

    [Fact]
    public void The_teams_of_the_arena_stand_across_from_each_other_until_it_is_left()
    {
        var match = VezDataManager.ArenaPVPData;
        match.MyArenaTeam = PVP_TEAM.Blue;
        PVPOtherHero[] others = [Other(901, 1, PVP_TEAM.Red), Other(902, 3, PVP_TEAM.Blue), Other(903, 2, PVP_TEAM.Red)];
        match.UpdateArenaPvPOtherHeroList(others);
        lobby.GoTo(ArenaMatching, Arena);

        // The first opponent is announced twice, as 901, 901, 902, 903. The repeat must neither
        // take a second place nor raise the count above 3.
        foreach (var other in others.Prepend(others[0]))
            Events.CreateMatchingPlayer(other);
        lobby.Play();

        // Places 0 and 1 are for the own team, 2 and 3 for the other. 902 is blue like the player
        // and so stands second, although it was announced after 901.
        Assert.Equal([VezDataManager.Hero.hero_idx, 902, 901, 903], WhoStandsAt(Sector.GetArenaMatchingSpawnInfo, 0));
        Assert.Equal(3, match.LoadCharacterCount);

        // Kept because Sector will mean the road after the move, and the room left behind is asked
        // whether its place 2, where 901 stood, is free again.
        var room = Sector;
        match.ClearArenaData();
        lobby.GoTo(Road);
        Assert.Equal("Pip Shadow Sina", Cast);
        Assert.False(room.IsArenaSpawnPlayer(2));
    }

    [Fact]
    public void A_party_against_the_world_boss_waits_for_its_room_and_follows_who_comes_and_goes()
    {
        var party = VezDataManager.worldBossData;
        var own = VezDataManager.Hero.hero_idx;

        Announce(Other(900, 1, place: 4)); // a party that is over before its room is there
        // The room is not open yet, so nobody is placed and the lobby's usual company stays. Place
        // 9 is none of the room's four places, so 903 is not shown later.
        Announce(Other(901, 1, place: 1), Other(own, 2, place: 2), Other(902, 3, place: 3), Other(903, 3, place: 9));
        Assert.Equal((0, "Pip Shadow Sina", true), (party.LoadCharacterCount, Cast, party.IsPlayerIn));

        lobby.GoTo(WorldBoss, BossRoom);
        // Opening the room brings in the waiting party, the latest one and not that of 900. The
        // count of 3 matches those who stand there.
        Assert.Equal([901, own, 902, 0], WhoStandsAt(Sector.GetWorldBossSpawnInfo, 1));
        Assert.Equal(3, party.LoadCharacterCount);

        // 901 has left, and the other two move up to the places now given to them.
        Announce(Other(own, 2, place: 1), Other(902, 3, place: 2));
        Assert.Equal([own, 902, 0, 0], WhoStandsAt(Sector.GetWorldBossSpawnInfo, 1));

        // The player stands second when the party ends, and must come back to the first place
        // alone.
        Announce(Other(902, 3, place: 1), Other(own, 2, place: 2));
        party.ClearWorldBossData();
        Events.OnLeaveWorldBossParty();
        lobby.Play();
        Assert.Equal([own, 0, 0, 0], WhoStandsAt(Sector.GetWorldBossSpawnInfo, 1));

        void Announce(params PVPOtherHero[] members)
        {
            // The list comes before the events that place its members, and the count starts again
            // from 0, so it tells of this announcement only.
            party.UpdateWorldBossOtherHeroList(members);
            party.LoadCharacterCount = 0;
            foreach (var member in members)
                Events.CreateWorldBossPlayer(member);
            lobby.Play();
        }
    }

    [Fact]
    public void A_spirit_and_another_follower_are_shown_alone_and_do_not_stay()
    {
        var spirit = Spawner.SpawnImmediate((CharacterConstant)2001, -1, eLobbyPlayerFsm.Spawn1, true, 0)!;
        lobby.GoTo(CharacterView, View(spirit.SerialID));
        // The spirit keeps the state it was spawned in; being shown doesn't send it into another
        // one.
        Assert.Equal(("Mon_Temper", eLobbyPlayerFsm.Spawn1), (Cast, spirit.GetCurrentStateType()));

        lobby.GoTo(Previous);
        Assert.Equal("Pip Shadow Sina", Cast);
        Events.OnResChangeActiveHero(); // it is nobody's partner
        Assert.NotSame(spirit.GameObject, VezPlayerManager.Instance.GetSpiritObject());
        Spawner.RemovePossessionCharacter(spirit.SerialID);
        lobby.Play();
        // The variable still refers to the object, so this relies on the engine's own comparison,
        // by which a destroyed object equals null.
        Assert.True(spirit == null);

        var first = VezPlayerManager.Instance.GetFollower(FollowerId);
        var second = Spawner.SpawnImmediate(CharacterConstant.ALL, 9002, eLobbyPlayerFsm.Event1, false, 2)!;
        // Asks for follower 2, the number given last when it was spawned. The first follower is
        // then destroyed, not just hidden.
        lobby.GoTo(CharacterView, View(2, false));
        Assert.Same(second, Assert.Single(Seen));
        Assert.True(first == null);
    }

    [Fact]
    public void Of_two_heroes_chosen_at_once_the_later_one_comes_and_the_own_one_returns_with_its_follower()
    {
        Events.LoadLobbyPlayerAsync((uint)CharacterConstant.RESIAK, eLobbyPlayerFsm.Tag);
        // Asked for before the first hero can arrive, so the earlier request must come to nothing
        // and leave no model behind.
        Events.LoadLobbyPlayerAsync((uint)CharacterConstant.RAI, eLobbyPlayerFsm.Walk);
        lobby.Play(0.4f);
        Assert.Equal("Rai Wise", Cast);
        Assert.All(Seen, one => Assert.Equal(eLobbyPlayerFsm.Walk, one.GetCurrentStateType()));

        var block = Sector.GetBelow<UI.Lobby.LoopBG>()!.Blocks[0];
        // Gives the walk time to settle. Over the next second the block must move as far as the
        // hero's speed says, or the feet would seem to slide.
        lobby.Play(3);
        var before = block.LocalPosition.X;
        lobby.Play(1);
        Assert.Equal(Seen[0].GetCurrentMoveSpeed(), block.LocalPosition.X - before, 0.1f);
        var skins = Seen.SelectMany(one => one.GameObject.GetAllBelow<Engine.Graphics.SkinnedMeshRenderer>());
        Assert.All(skins, skin => Assert.True(skin.Enabled));

        // The same hero is asked for twice, first to load over time and then at once. The late
        // arrival must not add a second Sina or put her back to Tag.
        Events.LoadLobbyPlayerAsync((uint)CharacterConstant.SINA, eLobbyPlayerFsm.Tag);
        Events.LoadLobbyPlayer((uint)CharacterConstant.SINA, eLobbyPlayerFsm.Walk); // she was still on her way
        lobby.Play(1);
        Assert.Equal("Pip Shadow Sina", Cast);
        Assert.Equal(eLobbyPlayerFsm.Walk, LobbyFixture.Hero.GetCurrentStateType());

        // Rai is only looked at. The event goes by the hero in play, so Sina returns with her own
        // company.
        Events.LoadLobbyPlayer((uint)CharacterConstant.RAI, eLobbyPlayerFsm.Walk);
        Events.OnResChangeActiveHero(); // she is played, whoever was looked at
        lobby.Play();
        Assert.Equal("Pip Shadow Sina", Cast);
    }

    [Fact]
    public void Those_who_are_coming_in_are_sent_on_when_they_have_arrived()
    {
        var hero = LobbyFixture.Hero;
        var scene = (LobbyScene)VezSceneManager.CurrentScene!;
        hero.GoToState(eLobbyPlayerFsm.Tag, null);
        // The routine waits for the running entrance to end before it sets the next state: after
        // 0.1 seconds the hero is still in Tag, 6 seconds later it walks.
        scene.StartRoutine(scene.CoWaitTagEnd(eLobbyPlayerFsm.Walk, null));
        lobby.Play(0.1f);
        Assert.Equal(eLobbyPlayerFsm.Tag, hero.GetCurrentStateType());

        lobby.Play(6);
        Assert.Equal(eLobbyPlayerFsm.Walk, hero.GetCurrentStateType());
    }

    [Fact]
    public void An_awakened_spirit_wears_the_skin_of_its_step()
    {
        var spirit = Tables.PossessionBase.Collection.Values.First();
        // The texture is given to step 5 only, so step 4 shows that the skin really depends on the
        // step.
        Tables.PossessionAwake.GetPossessionAwakeInfo(spirit.m_uPossessionAwakeTIDRef, 5)!.m_szTextureName = "Glint_Gold";
        var gold = VezAssetBundleManager.ResourcesLoad<Engine.Graphics.Texture>("Monster/Texture/Glint_Gold");

        Assert.Equal([false, true], [IsGolden(4), IsGolden(5)]);

        bool IsGolden(int step)
        {
            // Set before the spawn, since the model gets its skin while it is made.
            VezDataManager.GameData.PossessionPrevAwakeStep = step;
            var model = Spawner.SpawnImmediate((CharacterConstant)spirit.m_uPCTIDRef, -1, eLobbyPlayerFsm.Spawn1, true, 0)!;
            // Hidden skins are searched as well, because the spirit need not be visible in this
            // place.
            lobby.Play();
            var isGolden = model.GameObject.GetAllBelow<Engine.Graphics.SkinnedMeshRenderer>(inactive: true)
                .Exists(skin => skin.SharedMaterial!.Texture == gold);
            Spawner.RemovePossessionCharacter(model.SerialID);
            lobby.Play();
            return isGolden;
        }
    }

    /// <summary>
    /// The creature's number is the hero's plus 1000, as 901 and 1901, so the two can't be mixed up
    /// unnoticed.
    /// </summary>
    static PVPOtherHero Other(long index, int hero, PVP_TEAM team = default, int place = 0) =>
        new() { HeroIdx = index, HeroId = hero, CreatureIdx = index + 1000, Team = team, PosIndex = place };

    /// <summary>
    /// Answers whose models stand at four places in turn, with 0 where nobody is. Nobody may stand anywhere else.
    /// </summary>
    static long[] WhoStandsAt(Func<int, LobbyNumberedSpawnInfo?> place, int first)
    {
        // Positions must match exactly, and two models at one place make SingleOrDefault throw.
        long[] found = [.. Enumerable.Range(first, 4)
            .Select(i => Seen.SingleOrDefault(one => one.Transform.Position == place(i)!.spawnPoint.Position)?.SerialID ?? 0)];
        // A model that stands elsewhere is in Seen but not in the found numbers, so the counts
        // differ.
        Assert.Equal(Seen.Count, found.Count(index => index != 0));
        return found;
    }
}
