using System.Collections;
using System.Numerics;
using Engine.Core;
using Game.App;
using Game.Battle;
using Rules.Failures;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>
/// Brings heroes with their partners and followers into the lobby's present place, and takes them away again.
/// </summary>
public sealed partial class LobbyCharacterSpawn : EventMessageHandler
{
    readonly List<LobbyPlayerLifeObject> m_listSpawned = [];
    LobbySectorFSM? m_lobbySector;
    uint m_uiCurrentID;
    Routine? loading;

    protected override void OnCreate() => m_lobbySector = Get<LobbySectorFSM>();

    // ---- The hero that is played

    public override void OnCreateLobbyCharacter()
    {
        var hero = MyHero;
        m_uiCurrentID = (uint)hero.hero_id;
        RemoveSpanwedCharacter();
        SpawnImmediate(m_uiCurrentID, hero.hero_idx, eLobbyPlayerFsm.Walk);
        SpawnImmediate(hero.CreatureId, hero.CreatureIdx, eLobbyPlayerFsm.Walk);
        OnLoadLobbyFollower(hero.Type, eLobbyPlayerFsm.Walk);
    }

    public override void OnChangeLobbyCreature()
    {
        var hero = MyHero;
        RemoveSpanwedCreature();
        var made = SpawnImmediate(hero.CreatureId, hero.CreatureIdx, eLobbyPlayerFsm.NIdle);
        if (made != null && m_lobbySector && m_lobbySector.CurrentState is FsmLobbyCharacterView studio)
            studio.Replace(made);
    }

    /// <summary>
    /// Who was only looked at belongs to the account now. If the choice has closed before the answer, another one walks there.
    /// </summary>
    public override void OnChangeActiveHero()
    {
        var hero = MyHero;
        foreach (var one in m_listSpawned)
            if (one.SerialID < 0 && one.PcInfo?.m_eChangeType != CharacterType.SPIRIT_MOB)
                Actors.ChangeToProperIdx(one.SerialID, one.IsHero() ? hero.hero_idx : hero.CreatureIdx);
        OnLoadLobbyPlayer((uint)hero.hero_id, eLobbyPlayerFsm.Walk);
    }

    // ---- Others, to be looked at

    public override void OnLoadLobbyPlayer(uint uID, eLobbyPlayerFsm initState)
    {
        if (uID == m_uiCurrentID && loading == null) // who is still on the way would do what was asked before
            return;
        var (hero, partner) = GetCharacterIdentify(uID);
        RemoveSpanwedCharacter();
        SpawnImmediate(hero.Id, hero.Index, initState);
        SpawnImmediate(partner.Id, partner.Index, initState);
        if (uID == MyHero.hero_id)
            OnLoadLobbyFollower(MyHero.Type, initState); // it went while another hero was looked at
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
        OnLoadLobbyFollower((CharacterConstant)uID, eLobbyPlayerFsm.NIdle);
    }

    /// <summary>Both with their index in the account; below 0 if it has no such hero.</summary>
    static ((uint Id, long Index) Hero, (uint Id, long Index) Partner) GetCharacterIdentify(uint uID)
    {
        if (Tables.PC.GetPCInfo(uID) is not { m_eChangeType: CharacterType.HERO } row
            || Tables.PC.GetPCInfo(row.m_uChangeTargetID) is not { m_eChangeType: CharacterType.SPIRIT } partner)
            throw new ClientException.WrongHeroID(uID);
        var owned = VezDataManager.User.GetHero(row.m_eCharacterConstant);
        return ((row.m_uID, owned?.hero_idx ?? -1), (partner.m_uID, owned?.CreatureIdx ?? -1));
    }

    /// <summary>Both come in the same frame, however long their clips take.</summary>
    IEnumerator CoLoad((uint Id, long Index) hero, (uint Id, long Index) partner, eLobbyPlayerFsm initState)
    {
        Bus?.LockUI(true, false, true, false);
        foreach (var (id, index) in new[] { hero, partner })
        {
            if (CreateCharacter(id, index) is not { } made)
                continue;
            made.SetVisible(false);
            yield return made.CoLoadAnimationClips();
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
        Bus?.LockUI(false, true, true, false);
    }

    // ---- Making and removing

    LobbyPlayerLifeObject? CreateCharacter(uint id, long lSerialID)
    {
        var model = lSerialID < 0
            ? Actors.CreateTemporaryPlayer(id, default, Quaternion.Identity, VezPlayerManager.OwnTag)
            : Actors.CreatePlayer(lSerialID, id, default, Quaternion.Identity, VezPlayerManager.OwnTag);
        var made = model?.Get<LobbyPlayerLifeObject>();
        if (made != null)
            m_listSpawned.Add(made);
        return made;
    }

    /// <summary>Somebody for a screen to show, at once. None if it has no model.</summary>
    /// <param name="charType">The row of a hero, a partner or a spirit; not read for a follower.</param>
    /// <param name="idx">Its index in the account, below 0 if it has none; for a follower, the row of its body.</param>
    /// <param name="bPlayer">False for a follower.</param>
    /// <param name="lSerialID">The row of the follower.</param>
    public LobbyPlayerLifeObject? SpawnImmediate(
        CharacterConstant charType, long idx, eLobbyPlayerFsm initState, bool bPlayer, long lSerialID) =>
        bPlayer ? SpawnImmediate((uint)charType, idx, initState) : SpawnFollower((uint)idx, lSerialID, initState);

    LobbyPlayerLifeObject? SpawnImmediate(uint id, long idx, eLobbyPlayerFsm initState) =>
        Begin(CreateCharacter(id, idx), initState);

    void OnLoadLobbyFollower(CharacterConstant hero, eLobbyPlayerFsm initState)
    {
        if (VezDataManager.User.GetHero(hero)?.GetEquipFollower() is not { } follower)
            Actors.RemoveAllLobbyFollower();
        else if (Actors.GetFollower(follower.TID) == null)
            SpawnFollower(follower.FollowerInfo.m_uFollowerMonsterResourceTIDRef, follower.TID, initState);
    }

    /// <summary>There is one at a time.</summary>
    LobbyPlayerLifeObject? SpawnFollower(uint body, long lSerialID, eLobbyPlayerFsm initState)
    {
        if (Actors.GetFollower(lSerialID) is { } there)
        {
            there.SetActive(true);
            return Begin(there.Get<LobbyPlayerLifeObject>(), initState);
        }
        Actors.RemoveAllLobbyFollower();
        var made = Actors.CreateFollower(lSerialID, body, default, Quaternion.Identity);
        return Begin(made?.Get<LobbyPlayerLifeObject>(), initState);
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

    /// <summary>The spirit that a screen has shown goes again.</summary>
    public void RemovePossessionCharacter(long lSerialID) => RemoveSpawned(lSerialID);

    void RemoveSpanwedCreature() => RemoveSpawned(MyHero.CreatureIdx);

    void RemoveSpawned(long lSerialID)
    {
        m_listSpawned.RemoveAll(one => one.SerialID == lSerialID);
        Actors.RemovePlayer(lSerialID);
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
                Actors.RemovePlayer(one.SerialID);
        m_listSpawned.Clear();
    }
}
