using Game.App;
using Game.Battle;
using OvrinCommon;
using Rules.Model;

namespace Game.UI.Lobby;

// The heroes of other players, dressed as they are.
partial class LobbyCharacterSpawn
{
    const string OtherTag = "PcBotE";

    public void OnCreateMatchingPlayer(
        int spawnidx, PVPOtherHero participant, LobbySectorInfo sector, eLobbyPlayerFsm initState)
    {
        var match = VezDataManager.ArenaPVPData;
        if (sector.GetArenaMatchingSpawnInfo(spawnidx) is not { } place)
            return;
        Take(place, participant, sector);
        if (SpawnOther(participant, match, place, initState))
            VezLogManager.Debug(" 매칭 캐릭터 생성 완료 번호 : {0}", ++match.LoadCharacterCount);
    }

    /// <summary>The player's own hero only goes to its place, and counts like the others.</summary>
    public void OnCreateWorldBossPlayer(
        int spawnidx, PVPOtherHero participant, LobbySectorInfo sector, eLobbyPlayerFsm initState)
    {
        var party = VezDataManager.worldBossData;
        var place = sector.GetWorldBossSpawnInfo(spawnidx);
        if (place != null)
            Take(place, participant, sector);
        if (participant.HeroIdx == MyHero.hero_idx)
        {
            if (place != null)
                Actors.GetHeroScript<LobbyPlayerLifeObject>()?.WaitAt(place.spawnPoint, eLobbyPlayerFsm.NIdle);
        }
        else if (place == null
            || party.GetPvPOtherPlayer(participant.HeroIdx) == null
            || !SpawnOther(participant, party, place, initState))
        {
            return;
        }
        party.LoadCharacterCount++;
        VezLogManager.Debug(" worldBoss Character Spawn : {0}", participant.HeroIdx);
    }

    /// <summary>Nobody has two places, and no place two heroes.</summary>
    static void Take(LobbyNumberedSpawnInfo place, PVPOtherHero participant, LobbySectorInfo sector)
    {
        if (sector.FindPlaceOf(participant.HeroIdx) is { } before)
            Vacate(before);
        Vacate(place);
        place.heroIdx = participant.HeroIdx;
    }

    /// <summary>Whoever stands there is gone, unless it is the player's own hero.</summary>
    public static void Vacate(LobbyNumberedSpawnInfo place)
    {
        if (place.heroIdx != 0 && place.heroIdx != MyHero.hero_idx)
            Actors.RemovePlayer(place.heroIdx);
        place.heroIdx = 0;
    }

    /// <summary>False if it has no model.</summary>
    static bool SpawnOther(PVPOtherHero participant, PartyData party, LobbyNumberedSpawnInfo place, eLobbyPlayerFsm initState)
    {
        var point = place.spawnPoint;
        var model = Actors.CreatePlayer(
            participant.HeroIdx, (uint)participant.HeroId, point.Position, point.Rotation, OtherTag);
        if (model?.Get<LobbyPlayerLifeObject>() is not { } made)
            return false;
        if (party.GetPvPOtherPlayer(participant.HeroIdx) is { } known)
            Actors.GetPlayer(known.CreatureIdx)?.SetActive(false);
        made.LoadAnimationClips();
        if (party.GetOutfits(participant.HeroIdx) is { } outfits)
            made.EquipOutfitsAll(outfits!);
        made.WaitAt(point, initState);
        return true;
    }
}
