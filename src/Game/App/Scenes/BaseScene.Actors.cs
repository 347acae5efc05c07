using System.Numerics;
using Engine.Core;
using Game.Battle;
using Rules.Fight;

namespace Game.App;

// The player's own party, at the place where a battle begins.
partial class BaseScene
{
    // The account has no index for these two.
    const long SpiritMobSerialID = long.MaxValue - 1, FollowerSerialID = long.MaxValue - 2;

    const uint StandaloneSpirit = 10001;
    const float FollowerDistance = 3;

    static readonly Vector3 nowhere = new(0, -1000, 0);

    protected Vector3 m_v3StartPoint;
    protected Quaternion m_qRot = Quaternion.Identity;

    /// <summary>
    /// The object of that name, its place, and where somebody faces who stands upright there. None if the scene lacks
    /// it.
    /// </summary>
    public static GameObject? GetStartPoint(string szStartPointName, out Vector3 position, out Quaternion rotation)
    {
        var point = GameObject.Find(szStartPointName) ?? GameObject.Find("StandAlone" + szStartPointName);
        if (!point)
        {
            VezLogManager.Error("The scene has no start point \"{0}\"", szStartPointName);
            position = nowhere;
            rotation = Quaternion.Identity;
            return null;
        }
        var ahead = point.Transform.Forward;
        position = point.Transform.Position;
        rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(ahead.X, ahead.Z));
        return point;
    }

    /// <summary>Makes the hero, which it answers, and its partner, who waits unseen for its turn.</summary>
    public GameObject? CreateUserPlayer(string szStartPointName)
    {
        GetStartPoint(szStartPointName, out m_v3StartPoint, out m_qRot);
        var made = Create(MyHero.hero_idx, MyHero.hero_id, MyHero.CreatureIdx);
        made.Actor()?.EquipOutfitsAll(MyHero.GetOutfits());
        Create(MyHero.CreatureIdx, MyHero.CreatureId, MyHero.hero_idx).Actor()?.SetVisible(false);
        return made;
    }

    /// <summary>Makes the body that the hero can take, unseen until then.</summary>
    /// <param name="uSpiritMobID">0 for none.</param>
    /// <param name="bSpiritMobActive">It can be taken from the beginning.</param>
    public void CreateSpiritMob(uint uSpiritMobID, bool bSpiritMobActive)
    {
        var isAlone = VezGameSystem.IsStandAlone;
        var unit = isAlone ? StandaloneSpirit : uSpiritMobID;
        if (unit != 0)
        {
            Create(SpiritMobSerialID, unit, 0).Actor()?.SetVisible(false);
            OnLoadPossessionSound(unit);
        }
        if (Bus is not { } events)
            return;
        if (bSpiritMobActive || isAlone)
            events.OnUnLockTagMob(true);
        // With its picture the button appears, for one that still sleeps, too.
        if (IconOf(unit) is { Length: > 0 } icon)
            events.OnChangeSlotIcon((int)ActiveSlotType.TAG_MONSTER, icon);
    }

    static string IconOf(uint spirit)
    {
        if (MyHero.GetEquipPossession() is { } own && own.PcId == spirit)
            return own.AwakeInfo?.m_szAwakeIconImage ?? own.PossessionInfo.m_szIconImage;
        var spirits = Tables.PossessionBase.Collection.Values;
        return spirits.FirstOrDefault(row => row.m_uPCTIDRef == spirit)?.m_szIconImage ?? "";
    }

    public static void OnLoadPossessionSound(uint uSpiritMobID)
    {
        if (Tables.PC.GetPCInfo(uSpiritMobID) is { } row)
            VezSoundManager.Instance.LoadAdditionalAudioController(row.m_szAudioPrefab);
    }

    /// <summary>Makes the follower that the hero has taken along, some steps behind its owner.</summary>
    public void CreateFollower(GameObject goOwner)
    {
        if (MyHero.GetEquipFollower()?.FollowerInfo is not { } row)
            return;
        var place = m_v3StartPoint - FollowerDistance * goOwner.Transform.Forward;
        var unit = row.m_uFollowerMonsterResourceTIDRef;
        var made = Actors.CreateFollower(FollowerSerialID, unit, place, m_qRot, eSpawnType.None);
        if (made.Actor<FollowerLifeObject>() is not { } follower)
            return;
        follower.Owner = goOwner;
        follower.SetStatus(MyHero);
        Bus?.OnChangeSlotIcon((int)ActiveSlotType.FOLLOWER_ATTACK, row.m_szSmallIcon);
    }

    /// <summary>Makes one of the player's three bodies (hero, partner, spirit), ready to fight.</summary>
    GameObject? Create(long lSerialID, uint uiUnitCode, long lTagSerialID)
    {
        var made = Actors.CreateChangePlayer(lSerialID, uiUnitCode, m_v3StartPoint, m_qRot, ActorTag.Pc, lTagSerialID);
        if (made.Actor<PlayerFsmLifeObject>() is { } actor)
        {
            actor.InitAutoPathMode("AutoModePath");
            actor.LoadAnimationClips();
            actor.SetStatus(MyHero);
        }
        return made;
    }
}
