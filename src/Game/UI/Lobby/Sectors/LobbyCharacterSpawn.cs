using System.Collections;
using System.Numerics;
using Engine.Core;
using Game.App;
using Game.Battle;
using Game.Tables;

namespace Game.UI.Lobby;

/// <summary>Brings heroes with their partners and followers into the lobby's present place, and takes them away again.</summary>
public sealed class LobbyCharacterSpawn : EventMessageHandler
{
    const string PlayerTag = "Pc";

    readonly List<LobbyPlayerLifeObject> m_listSpawned = [];
    LobbySectorFSM? m_lobbySector;
    uint m_uiCurrentID;
    Routine? loading;

    static VezPlayerManager Players => VezPlayerManager.Instance;

    protected override void OnCreate() => m_lobbySector = Get<LobbySectorFSM>();

    // ---- The hero that is played

    public override void OnCreateLobbyCharacter()
    {
        var hero = VezDataManager.Hero;
        m_uiCurrentID = (uint)hero.hero_id;
        RemoveSpanwedCharacter();
        SpawnImmediate(m_uiCurrentID, hero.hero_idx, eLobbyPlayerFsm.Walk);
        SpawnImmediate(hero.CreatureId, hero.CreatureIdx, eLobbyPlayerFsm.Walk);
        SpawnFollower(hero.Type, eLobbyPlayerFsm.Walk);
    }

    public override void OnChangeLobbyCreature()
    {
        var hero = VezDataManager.Hero;
        if (Players.GetSpiritScript<LobbyPlayerLifeObject>() is { } old)
            m_listSpawned.Remove(old);
        Players.RemovePlayer(hero.CreatureIdx);
        SpawnImmediate(hero.CreatureId, hero.CreatureIdx, eLobbyPlayerFsm.NIdle);
    }

    /// <summary>Who was only looked at belongs to the account now.</summary>
    public override void OnChangeActiveHero()
    {
        var hero = VezDataManager.Hero;
        foreach (var one in m_listSpawned)
            if (one.SerialID < 0)
                Players.ChangeToProperIdx(one.SerialID, one.IsHero ? hero.hero_idx : hero.CreatureIdx);
    }

    // ---- Others, to be looked at

    public override void OnLoadLobbyPlayer(uint uID, eLobbyPlayerFsm initState)
    {
        if (uID == m_uiCurrentID)
            return;
        var (hero, partner) = GetCharacterIdentify(uID);
        RemoveSpanwedCharacter();
        SpawnImmediate(hero.Id, hero.Index, initState);
        SpawnImmediate(partner.Id, partner.Index, initState);
        m_uiCurrentID = uID;
    }

    public override void OnLoadLobbyPlayerAsync(uint uID, eLobbyPlayerFsm initState)
    {
        if (uID == m_uiCurrentID)
            return;
        var (hero, partner) = GetCharacterIdentify(uID);
        RemoveSpanwedCharacter();
        m_uiCurrentID = uID;
        loading = StartRoutine(CoLoad(hero, partner, initState));
        SpawnFollower((CharacterConstant)uID, eLobbyPlayerFsm.NIdle);
    }

    /// <summary>Both with their index in the account; below 0 if it has no such hero.</summary>
    static ((uint Id, long Index) Hero, (uint Id, long Index) Partner) GetCharacterIdentify(uint uID)
    {
        if (VezTemplateManager.PC.GetPCInfo(uID) is not { m_eChangeType: CharacterType.HERO } row
            || VezTemplateManager.PC.GetPCInfo(row.m_uChangeTargetID) is not { m_eChangeType: CharacterType.SPIRIT } partner)
            throw new ClientException.WrongHeroID(uID);
        var owned = VezDataManager.User.GetHero(row.m_eCharacterConstant);
        return ((row.m_uID, owned?.hero_idx ?? -1), (partner.m_uID, owned?.CreatureIdx ?? -1));
    }

    /// <summary>Both come in the same frame, however long their clips take.</summary>
    IEnumerator CoLoad((uint Id, long Index) hero, (uint Id, long Index) partner, eLobbyPlayerFsm initState)
    {
        VezProxyManager.GetGameProxy()?.LockUI(true, false, true, false);
        foreach (var (id, index) in new[] { hero, partner })
        {
            var made = CreateCharacter(id, index);
            made?.SetVisible(false);
            yield return Wait.Frame;
            made?.LoadAnimationClips();
            Place(made);
        }
        foreach (var one in m_listSpawned)
            one.SetFsmInputMsg(initState, 0f);
        yield return Wait.Frame;
        foreach (var one in m_listSpawned)
            one.SetVisible(true);
        EndLoading();
    }

    void EndLoading()
    {
        loading = null;
        VezProxyManager.GetGameProxy()?.LockUI(false, true, true, false);
    }

    // ---- Making and removing

    LobbyPlayerLifeObject? CreateCharacter(uint id, long lSerialID)
    {
        var made = (lSerialID < 0 ? Players.CreateTemporaryPlayer(id, default, Quaternion.Identity, PlayerTag)
            : Players.CreatePlayer(lSerialID, id, default, Quaternion.Identity, PlayerTag))?.Get<LobbyPlayerLifeObject>();
        if (made != null)
            m_listSpawned.Add(made);
        return made;
    }

    /// <param name="idx">Its index in the account; below 0 for somebody whom it does not have.</param>
    public LobbyPlayerLifeObject? SpawnImmediate(uint id, long idx, eLobbyPlayerFsm initState) => Begin(CreateCharacter(id, idx), initState);

    void SpawnFollower(CharacterConstant hero, eLobbyPlayerFsm initState)
    {
        if (VezDataManager.User.GetHero(hero)?.GetEquipFollower() is not { } follower)
            Players.RemoveAllLobbyFollower();
        else if (Players.GetFollower(follower.TID) == null)
            SpawnFollower(follower.FollowerInfo.m_uFollowerMonsterResourceTIDRef, follower.TID, initState);
    }

    /// <summary>There is one at a time.</summary>
    public LobbyPlayerLifeObject? SpawnFollower(uint body, long lSerialID, eLobbyPlayerFsm initState)
    {
        if (Players.GetFollower(lSerialID) is { } there)
        {
            there.SetActive(true);
            return Begin(there.Get<LobbyPlayerLifeObject>(), initState);
        }
        Players.RemoveAllLobbyFollower();
        return Begin(Players.CreateFollower(lSerialID, body, default, Quaternion.Identity)?.Get<LobbyPlayerLifeObject>(), initState);
    }

    LobbyPlayerLifeObject? Begin(LobbyPlayerLifeObject? made, eLobbyPlayerFsm initState)
    {
        made?.LoadAnimationClips();
        Place(made);
        made?.SetFsmInputMsg(initState, 0f);
        return made;
    }

    void Place(LobbyPlayerLifeObject? made)
    {
        if (m_lobbySector)
            made?.SetLobbySector(m_lobbySector.GetCurrentSectorInfo());
    }

    void RemoveSpanwedCharacter()
    {
        if (loading != null)
        {
            loading.Stop();
            EndLoading();
        }
        foreach (var one in m_listSpawned)
            if (one)
                Players.RemovePlayer(one.SerialID);
        m_listSpawned.Clear();
    }
}
