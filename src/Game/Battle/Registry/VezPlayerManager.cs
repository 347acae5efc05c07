using Engine.Core;
using Game.App;
using Game.Stage;
using Rules.Tables;

namespace Game.Battle;

/// <summary>
/// All actors of a battle or the lobby, by the ids under which the server knows them. What it answers is never a destroyed one,
/// so ?. serves.
/// </summary>
public sealed partial class VezPlayerManager : MonoSingleton<VezPlayerManager>
{
    /// <summary>The tag of the player's own heroes and partners.</summary>
    public const string OwnTag = ActorTag.Pc;

    /// <summary>In a live match, the ids above it are those of monsters.</summary>
    public const long LastPlayerSerialID = 0x10000000;

    readonly Roster m_mapUser = new(), m_mapMob = new(), m_mapFollower = new();

    /// <summary>The one on the field.</summary>
    GameObject? m_goMainPlayer;

    /// <summary>The one who waits for its turn.</summary>
    GameObject? m_goChangePlayer;

    long m_lSpiritMobPlayerSerialID;
    bool m_bIsDmgUpRot;

    public Roster Monsters => m_mapMob;

    /// <summary>Yes and no by turns, so that those who are launched together spin differently.</summary>
    public bool IsDmgUpRot => m_bIsDmgUpRot = !m_bIsDmgUpRot;

    protected override void Init()
    {
        Layers.Name(PlayerLayer, "playerObject");
        Layers.Name(MonsterLayer, "monsterObjects");
    }

    protected override void OnFrame()
    {
        UpdateDelayDeadMob();
        foreach (var player in m_mapUser)
            (player as PlayerLifeObject)?.Skillset?.Update();
    }

    // ---- Finding

    public GameObject? GetPlayer(long lSerialID) => m_mapUser[lSerialID]?.GameObject;
    public GameObject? GetMonster(long lSerialID) => m_mapMob[lSerialID]?.GameObject;
    public GameObject? GetFollower(long lSerialID) => m_mapFollower[lSerialID]?.GameObject;

    /// <summary>The first of that kind that lives.</summary>
    public GameObject? GetMonsterOfKind(uint uiTemplateID) =>
        m_mapMob.Find(mob => mob.UnitID == uiTemplateID && !mob.IsDying())?.GameObject;

    /// <summary>Whoever is on the field; in the lobby, the hero that is shown.</summary>
    public GameObject? GetMainPlayer() => m_goMainPlayer ? m_goMainPlayer : null;

    public GameObject? GetChangePlayer() => m_goChangePlayer ? m_goChangePlayer : null;
    public BaseLifeObject? GetMainPlayerScript() => m_goMainPlayer.Actor();
    public BaseLifeObject? GetChangePlayerScript() => m_goChangePlayer.Actor();
    public T? GetMainPlayerScript<T>() where T : class => m_goMainPlayer.Actor<T>();
    public T? GetChangePlayerScript<T>() where T : class => m_goChangePlayer.Actor<T>();
    public CharacterConstant GetMainPlayerType() => (CharacterConstant)(GetMainPlayerScript()?.UnitID ?? 0);
    public CharacterConstant GetChangePlayerType() => (CharacterConstant)(GetChangePlayerScript()?.UnitID ?? 0);

    public void SetMainPlayer(GameObject? player) => m_goMainPlayer = player;

    public GameObject? GetHeroObject() => GetPlayer(MyHero.hero_idx);
    public GameObject? GetSpiritObject() => GetPlayer(MyHero.CreatureIdx);
    public T? GetHeroScript<T>() where T : class => GetHeroObject().Actor<T>();
    public T? GetSpiritScript<T>() where T : class => GetSpiritObject().Actor<T>();

    public T? GetFollowerScript<T>() where T : class =>
        MyHero.GetEquipFollower() is { } follower ? GetFollower(follower.TID).Actor<T>() : null;

    public bool IsMainPlayer(GameObject? goPlayer) => goPlayer && goPlayer == m_goMainPlayer;
    public bool IsMainPlayer(long lSerialID) => IsMainPlayer(GetPlayer(lSerialID));
    public bool IsChangePlayer(GameObject? goPlayer) => goPlayer && goPlayer == m_goChangePlayer;

    /// <summary>One of the player's own: on the field, or waiting for its turn.</summary>
    public bool IsOwnPlayer(GameObject? goPlayer) => IsMainPlayer(goPlayer) || IsChangePlayer(goPlayer);

    public static bool IsNetMonster(long lSerialID) => lSerialID > LastPlayerSerialID;

    /// <param name="bIncludeDeadMob">Also those that only stay for their missiles.</param>
    public List<MonsterLifeObject> GetMonsterWithType(MonsterType type, bool bIncludeDeadMob) =>
    [
        .. m_mapMob.ToList().Concat(bIncludeDeadMob ? m_listDelayDeadMob.Select(dead => dead.Monster) : [])
            .OfType<MonsterLifeObject>().Where(mob => mob && mob.Attr.MobType == type),
    ];

    /// <summary>Against whom a duel is fought; none where there are several.</summary>
    public BaseLifeObject? FindRival()
    {
        BaseLifeObject? rival = null;
        foreach (var one in m_mapUser)
            if (one.GameObject.ActiveInHierarchy && one.IsBotE())
            {
                if (rival != null)
                    return null;
                rival = one;
            }
        return rival;
    }

    public MonsterLifeObject? FindSpawnedMonster(MobSpawnInfo spawnInfo) =>
        m_mapMob.Find(mob => mob is MonsterLifeObject monster && monster.m_cMobSpawnInfo == spawnInfo) as MonsterLifeObject;

    // ---- How the battle stands

    /// <summary>The player's own hero is in a battle and has HP left.</summary>
    public bool IsMainPlayerAlive => GetMainPlayerScript<PlayerLifeObject>() is { } hero && !hero.IsDying();

    public bool IsDyingMainPlayer() => GetMainPlayerScript()?.IsDying() ?? false;

    public bool IsDyingAllPlayer() =>
        !m_mapUser.Find(static one => one is PlayerLifeObject && one.GameObject.ActiveSelf && !one.IsDying());

    public bool IsAllDeadPlayerWithTag(string szTagName) =>
        !m_mapUser.Find(one => one.GameObject.Tag == szTagName && !one.IsDying() && one.IsTargetingAbleObject());

    /// <summary>Whether the player has won a duel whose time is up: the larger share of HP wins.</summary>
    public bool IsPvPDuelWin()
    {
        if (GetMainPlayerScript() is not { } hero)
            return false;
        return m_mapUser.Find(static one => one.GameObject.ActiveInHierarchy && one.IsBotAll()) is not { } rival
            || hero.Attr.GetHPRate() > rival.Attr.GetHPRate();
    }

    /// <summary>A monster is after somebody.</summary>
    public bool IsBattleState() =>
        m_mapMob.Find(static mob => !mob.IsDying() && mob.IsTargetingAbleObject() && mob.IsTarget());

    public bool IsBossAlive() => FindBoss();

    public BaseLifeObject? FindBoss() => m_mapMob.Find(static mob => mob.IsBossMonster() && !mob.IsDying());

    /// <summary>The one whom the hero guards or escorts, while there is one.</summary>
    public BaseLifeObject? Ward => m_mapMob.Find(static mob => mob.IsNpcBossObject() && !mob.IsDying());

    /// <summary>A spirit has time left.</summary>
    public bool IsPlayAbleSpiritMobPlayer() =>
        m_mapUser.Find(static one => one.IsSpiritMob() && one.AliveAccumTime != 0);
}
