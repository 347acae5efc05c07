using System.Collections;
using System.Numerics;
using Engine.Core;
using Game.App;
using Game.Render;
using Rules.Tables;

namespace Game.Battle;

// How actors come and go. Who can't be made is null, and the log has said why.
partial class VezPlayerManager
{
    const int PlayerLayer = 10, MonsterLayer = 11, BossLayer = 12;
    const float m_fDeadMobCheckTime = 1;

    // Indices of the account are above 0.
    static long m_lTemporarySerialID = -1;

    /// <summary>Monsters that are gone but for the missiles that they still have in the air, and when they may go.</summary>
    readonly List<(BaseLifeObject Monster, double Due)> m_listDelayDeadMob = [];

    float m_fAccumDeadMobCheckTime;

    static bool IsLobby => VezSceneManager.CurrentScene?.GetSceneType() is SceneType.LobbyScene or SceneType.IntroScene;

    /// <summary>A hero, a partner or a spirit. Whoever had that id before gives way.</summary>
    /// <param name="lTagSerialID">Whom it changes places with.</param>
    /// <param name="bNetPlayer">Somebody else leads it, and a server tells what it does.</param>
    /// <param name="_bPlayer">Otherwise the unit is a monster's body, to be looked at in the lobby.</param>
    public GameObject? CreatePlayer(long lSerialID, uint uiUnitCode, Vector3 v3Pos, Quaternion qRot, string szTagName,
        long lTagSerialID = 0, bool bNetPlayer = false, bool _bPlayer = true)
    {
        var row = _bPlayer ? Tables.PC.GetPCInfo(uiUnitCode) : null;
        var path = _bPlayer ? null : GetMonsterPath(uiUnitCode, isLobby: true);
        if (row != null)
            path = GetModelPath(row, IsLobby, lSerialID, bNetPlayer);
        if (Make(path, uiUnitCode, v3Pos, qRot) is not { } made)
            return null;
        made.Tag = szTagName;
        RemovePlayer(lSerialID);
        if (szTagName == OwnTag && !bNetPlayer)
            TakeAsOwn(made, lSerialID, row?.m_eChangeType);
        if (IsLobby)
            made.GetOrAdd<LobbyPlayerLifeObject>().SetInfo(lSerialID, uiUnitCode, lTagSerialID, _bPlayer);
        else if (bNetPlayer)
            made.GetOrAdd<NetPlayerFsmLifeObject>().SetInfo(lSerialID, uiUnitCode, lTagSerialID);
        else
            made.GetOrAdd<PlayerFsmLifeObject>().SetInfo(lSerialID, uiUnitCode, lTagSerialID);
        GameObjectFactory.SetLayerRecursively(made, PlayerLayer);
        AddPlayer(lSerialID, made);
        VezLogManager.Debug("CreatePlayer(SerialID={0}, UnitCode={1})", lSerialID, uiUnitCode);
        return made;
    }

    void TakeAsOwn(GameObject made, long id, CharacterType? type)
    {
        if (type == CharacterType.HERO)
            m_goMainPlayer = made;
        else if (type == CharacterType.SPIRIT)
            m_goChangePlayer = made;
        else if (type == CharacterType.SPIRIT_MOB)
            m_lSpiritMobPlayerSerialID = id;
    }

    public GameObject? CreateChangePlayer(long lSerialID, uint uiUnitCode, Vector3 v3Pos, Quaternion qRot, string szTagName,
        long lTagSerialID) =>
        CreatePlayer(lSerialID, uiUnitCode, v3Pos, qRot, szTagName, lTagSerialID);

    /// <summary>Makes a hero whom the account does not have.</summary>
    public GameObject? CreateTemporaryPlayer(uint uiUnitCode, Vector3 v3Pos, Quaternion qRot, string szTagName,
        long lTagSerialID = 0) =>
        CreatePlayer(--m_lTemporarySerialID, uiUnitCode, v3Pos, qRot, szTagName, lTagSerialID);

    /// <summary>The server has given somebody who was only looked at to the account.</summary>
    public bool ChangeToProperIdx(long tempIdx, long lProperIdx)
    {
        if (m_mapUser.Remove(tempIdx) is not { } player)
        {
            VezLogManager.Error("The temporary player object for that id \"{0}\" does not exist", tempIdx);
            return false;
        }
        RemovePlayer(lProperIdx);
        player.ChangeSerialID(lProperIdx);
        m_mapUser.Add(lProperIdx, player);
        return true;
    }

    /// <summary>Null also if the id is taken.</summary>
    /// <param name="bNetMonster">A server tells what it does.</param>
    public GameObject? CreateMonster(long lSerialID, uint uiUnitCode, Vector3 v3Pos, Quaternion qRot, eSpawnType eSpawnAni,
        bool bNetMonster = false)
    {
        if (m_mapMob[lSerialID]
            || Make(GetMonsterPath(uiUnitCode, isLobby: false), uiUnitCode, v3Pos, qRot) is not { } made)
            return null;
        MonsterLifeObject monster = bNetMonster
            ? made.GetOrAdd<NetMonsterFsmLifeObject>()
            : made.GetOrAdd<MonsterFsmLifeObject>();
        monster.SetInfo(lSerialID, uiUnitCode, eSpawnAni);
        GameObjectFactory.SetLayerRecursively(made, monster.IsBossMonster() ? BossLayer : MonsterLayer);
        AddMonster(lSerialID, made);
        Bus?.CreateMonster(lSerialID);
        return made;
    }

    public GameObject? CreateFollower(long lSerialID, uint uiUnitCode, Vector3 v3Pos, Quaternion qRot,
        eSpawnType eSpawnAni = eSpawnType.None)
    {
        if (Make(GetMonsterPath(uiUnitCode, IsLobby), uiUnitCode, v3Pos, qRot) is not { } made)
            return null;
        Dismiss(m_mapFollower.Remove(lSerialID));
        if (IsLobby)
            made.GetOrAdd<LobbyPlayerLifeObject>().SetInfo(lSerialID, uiUnitCode, 0, false);
        else
            made.GetOrAdd<FollowerFsmLifeObject>().SetInfo(lSerialID, uiUnitCode, eSpawnAni);
        GameObjectFactory.SetLayerRecursively(made, MonsterLayer);
        AddFollower(lSerialID, made);
        return made;
    }

    // These take care of an actor that somebody else has made.
    public void AddPlayer(long lSerialID, GameObject player) => Add(m_mapUser, lSerialID, player);
    public void AddMonster(long lSerialID, GameObject monster) => Add(m_mapMob, lSerialID, monster);
    public void AddFollower(long lSerialID, GameObject follower) => Add(m_mapFollower, lSerialID, follower);

    void Add(Roster roster, long id, GameObject body)
    {
        body.Transform.SetParent(Transform, keepWorld: true);
        roster.Add(id, body.Actor()!);
    }

    /// <summary>Units without a row of which the log has told already.</summary>
    readonly HashSet<uint> missedUnits = [];

    GameObject? Make(string? path, uint unit, Vector3 place, Quaternion turn)
    {
        var made = VezAssetBundleManager.ResourcesLoad<GameObject>(path ?? "") is { } model
            ? waitingBodies.Take(model, place, turn)
            : null;
        if (!made && missedUnits.Add(unit))
            VezLogManager.Error("unitCode={0} is null.", unit);
        return made;
    }

    // ---- Models

    /// <summary>Partners look as their core has made them; spirits have the bodies of monsters.</summary>
    static string GetModelPath(PCInfo row, bool isLobby, long id = 0, bool isNet = false) => row.m_eChangeType switch
    {
        CharacterType.SPIRIT_MOB => Variant("Monster/" + row.m_szModelFile, isLobby ? "_Lobby" : ""),
        CharacterType.SPIRIT =>
            Variant("Player/" + GetCostumeModelPath(row, id, isNet), VezSceneManager.Instance.IsSceneUseLOD() ? "_LOD" : ""),
        _ => "Player/" + row.m_szModelFile,
    };

    static string GetCostumeModelPath(PCInfo partner, long id, bool isNet)
    {
        var hero = (CharacterConstant)partner.m_uChangeTargetID;
        var costume = isNet
            ? Party.GetCoreCostumeModelPath(id)
            : VezDataManager.User.GetHero(hero)?.GuardianLook.CostumeModelPath;
        return string.IsNullOrEmpty(costume) ? partner.m_szModelFile : costume;
    }

    /// <summary>A monster may have a finer model for being looked at, and a simpler one for crowds.</summary>
    static string? GetMonsterPath(uint unit, bool isLobby) =>
        Tables.Monster.GetMonsterResInfo(unit) is { } row
            ? Variant("Monster/" + row.m_szModelFile, isLobby ? "_Lobby" : "_LOD")
            : null;

    static string Variant(string path, string ending) =>
        Content.Exists<GameObject>(path + ending) ? path + ending : path;

    // ---- Going

    public void RemovePlayer(long lSerialID, float fDelayTime = 0) => Dismiss(m_mapUser.Remove(lSerialID), fDelayTime);

    /// <summary>Its object is the caller's from now on.</summary>
    public void RemoveFollower(long lSerialID) => StopEffects(m_mapFollower.Remove(lSerialID));

    public void RemoveAllLobbyFollower() => m_mapFollower.RemoveAll().ForEach(follower => Dismiss(follower));

    /// <summary>Takes a fallen monster away. Its body lies for some seconds, and longer while its missiles fly.</summary>
    public void RemoveMonster(long lSerialID, float fDelayTime)
    {
        if (m_mapMob[lSerialID] is not { } monster)
            return;
        StopEffects(monster);
        if (HasMissiles(monster))
            m_listDelayDeadMob.Add((m_mapMob.Remove(lSerialID)!, Time.Now + fDelayTime));
        else
            StartRoutine(DelayRemoveMonster(lSerialID, fDelayTime));
    }

    IEnumerator DelayRemoveMonster(long lSerialID, float fDelayTime)
    {
        yield return Wait.Seconds(fDelayTime);
        DestroyNow(m_mapMob.Remove(lSerialID)?.GameObject);
    }

    void UpdateDelayDeadMob()
    {
        if ((m_fAccumDeadMobCheckTime += Time.Delta) <= m_fDeadMobCheckTime)
            return;
        m_fAccumDeadMobCheckTime = 0;
        for (var i = m_listDelayDeadMob.Count - 1; i >= 0; i--)
            if (m_listDelayDeadMob[i] is var (monster, due) && Time.Now > due && !HasMissiles(monster))
            {
                m_listDelayDeadMob.RemoveAt(i);
                DestroyNow(monster.GameObject);
            }
    }

    static bool HasMissiles(BaseLifeObject owner) =>
        VezMissileManager.IsInstance() && VezMissileManager.Instance.CheckMissileOwner(owner.GameObject);

    /// <summary>A scene ends: every actor goes, and all that was still to happen to them.</summary>
    public void RemoveAllPlayer()
    {
        StopRoutines();
        List<BaseLifeObject> all = [.. m_mapUser.RemoveAll(), .. m_mapMob.RemoveAll(), .. m_mapFollower.RemoveAll()];
        foreach (var actor in all.Concat(m_listDelayDeadMob.Select(dead => dead.Monster)))
            DestroyNow(actor.GameObject);
        m_listDelayDeadMob.Clear();
        m_listUnderNatkMob.Clear();
        IsTargetsWithTag = true;
        isOver = false;
        ResetPreloadedMob();
    }

    static void Dismiss(BaseLifeObject? actor, float seconds = 0)
    {
        StopEffects(actor);
        Destroy(actor?.GameObject, seconds);
    }

    /// <summary>What stays with an actor goes with it.</summary>
    static void StopEffects(BaseLifeObject? actor)
    {
        if (actor && VezEffectManager.IsInstance())
            VezEffectManager.Instance.StopAllLoopEffectRef(actor.GameObject);
    }
}
