using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Space;
using Game.App;
using Rules.Fight;
using Rules.Model;
using Rules.Tables;

namespace Game.Battle;

/// <summary>
/// Whatever lives in a battle or stands in the lobby. Its object stays on the ground; the pose below it is what jumps and flies.
/// Whoever makes one sets it up (<c>SetInfo</c>) before its first frame.
/// </summary>
public partial class BaseLifeObject : FSMSystem
{
    protected long m_lSerialID, m_lTagSerialID;
    protected uint m_uiUnitID;
    protected CharacterType m_eCharType;

    /// <summary>From how far a normal attack may begin.</summary>
    protected float m_fAddNatkAbleDist = 1.65f;

    /// <summary>How far a normal attack reaches.</summary>
    protected float m_fNatkHitDist = 1.95f;

    /// <summary>How near to its target a dash before a normal attack ends.</summary>
    protected float m_fNatkDashDist = 4;

    /// <summary>Seconds for which somebody stays who comes only for a while.</summary>
    protected float m_fAliveTime;

    /// <summary>Seconds for which such a one has been there.</summary>
    protected float m_fAccumAliveTime;

    protected Vector3 m_v3AddHitPos;
    protected float m_fAddHitAngle;
    protected GameObject? m_goTargetObject;
    protected ObjectDummyList? m_cDummyList;

    HashSet<string>? complaints;

    /// <summary>What the registry and the servers call it.</summary>
    public long SerialID => m_lSerialID;

    /// <summary>Whom it changes places with; 0 for nobody.</summary>
    public long TagSerialID { get => m_lTagSerialID; set => m_lTagSerialID = value; }

    /// <summary>Its row among the heroes or the monsters.</summary>
    public uint UnitID { get => m_uiUnitID; set => m_uiUnitID = value; }

    public uint EntityID { get; set; }
    public CharacterType CharType => m_eCharType;
    public float AliveTime { get => m_fAliveTime; set => m_fAliveTime = value; }
    public float AliveAccumTime => m_fAccumAliveTime;

    /// <summary>How far to the right (x) and ahead (z) of it its blows have their middle now.</summary>
    public Vector3 AddHitPos => m_v3AddHitPos;

    /// <summary>By how many degrees its blows are turned now.</summary>
    public float AddHitAngle => m_fAddHitAngle;

    /// <summary>Others may choose it as their target.</summary>
    public bool EnableTageting { get; set; } = true;

    /// <summary>It belongs to a cut-scene.</summary>
    public bool EventActor { get; set; }

    protected override void OnCreate()
    {
        m_cAnimationComponent = GetBelow<ClipPlayer>(inactive: true);
        m_goTPose = m_cAnimationComponent?.GameObject;
        m_cNavMeshAgent = Get<NavAgent>();
        if (m_cNavMeshAgent)
        {
            m_fNavRadiusOri = m_cNavMeshAgent.Radius;
            m_iNavWalkAblePre = m_cNavMeshAgent.AreaMask;
            m_cCharacterController = Get<CapsuleCollider>() ?? AddBody(m_cNavMeshAgent);
            m_fCollisionRadiusOri = m_cCharacterController.Radius;
        }
        SetDummyList();
    }

    /// <summary>Adds the shape by which triggers notice it.</summary>
    CapsuleCollider AddBody(NavAgent agent)
    {
        var body = GameObject.Add<CapsuleCollider>();
        body.Radius = agent.Radius;
        body.Height = agent.Height;
        body.Center = new(0, agent.Height / 2, 0);
        return body;
    }

    /// <summary>Only the registry may call this: it has to find the actor under the new id.</summary>
    public void ChangeSerialID(long newSerialID)
    {
        if (Actors.GetPlayer(newSerialID) || Actors.GetMonster(newSerialID))
            VezLogManager.Error("Invalid operation. Use \"VezPlayerManaget::ChangeToProperIdx\"");
        else
            m_lSerialID = newSerialID;
    }

    /// <summary>Tells the current state of something. False if it has no answer to that.</summary>
    public virtual bool SetFsmInputMsg(eInputType eInput, object? oParam = null) =>
        CurrentState?.OnInput(Boxed.Of(eInput), oParam) ?? false;

    public virtual void SetForceDeadState(bool bDropItem)
    {
        SetMinusHp(Attr.HP);
        SetFsmInputMsg(eInputType.eDead, Boxed.Of(bDropItem));
    }

    /// <summary>
    /// Whether it has not complained of that before: a fault of the content is told once for each actor, and not in
    /// each frame.
    /// </summary>
    protected bool IsFirstComplaint(string about) => (complaints ??= []).Add(about);

    // ---- What it is

    public bool IsHero() => m_eCharType == CharacterType.HERO;

    /// <summary>A hero's partner.</summary>
    public bool IsSpirit() => m_eCharType == CharacterType.SPIRIT;

    /// <summary>A possessed body in place of its hero.</summary>
    public virtual bool IsSpiritMob() => m_eCharType == CharacterType.SPIRIT_MOB;

    /// <summary>It only shows what a server tells of somebody.</summary>
    public virtual bool IsNetPlayer() => false;

    /// <inheritdoc cref="IsNetPlayer"/>
    public virtual bool IsNetMonster() => false;

    /// <summary>A hero whom the player doesn't lead.</summary>
    public virtual bool IsBotAll() => false;

    /// <summary>A hero of the other side.</summary>
    public bool IsBotE() => GameObject.Tag == ActorTag.PcBotE;

    public virtual bool IsMonster() => GameObject.Tag == ActorTag.Mob;
    public virtual bool IsTrapMonster() => false;
    public virtual bool IsGimmickMonster() => false;
    public virtual bool IsBrokenObject() => false;
    public virtual bool IsNpcObject() => false;
    public virtual bool IsNpcNormalObject() => false;
    public virtual bool IsNpcBossObject() => false;
    public virtual bool IsNotMoveMonster() => false;
    public virtual bool IsNormalMonster() => false;
    public virtual bool IsHalfBossMonster() => false;
    public virtual bool IsBossMonster() => false;
    public virtual bool IsRaidMonster() => false;
    public virtual bool IsRaidPhaseMonster() => false;
    public virtual bool IsEliteMonster() => false;
    public virtual bool IsChampionMonster() => false;
    public virtual bool IsEventMonster() => false;
    public virtual bool IsSpecialMonster() => false;
    public virtual bool IsSummonMonster() => false;

    /// <summary>Its normal attack is a missile.</summary>
    public virtual bool IsRangeObject() => false;

    // ---- How it is

    /// <summary>It has no HP left.</summary>
    public bool IsDying() => Attr.IsDead();

    /// <summary>It has no HP left and lies on the ground.</summary>
    public bool IsDead() => !IsPositionAir() && IsDying();

    public bool IsPositionAir() => m_goTPose && m_goTPose.Transform.LocalPosition.Y != 0;

    public virtual bool IsRageMode() => false;
    public virtual bool IsRagePointMax() => false;

    /// <summary>
    /// What keeps all blows from hurting it now, if anything does. Where a server tells its health, that always does.
    /// </summary>
    protected virtual Miss? Shelter => Miss.LeftToServer;

    public virtual bool IsINSState() => false;
    public virtual bool IsINSPSState() => false;
    public virtual bool IsDefState() => false;
    public virtual bool IsTagState() => false;
    public virtual bool IsNatkAbleTarget() => false;
    public virtual bool IsTargetingAbleObject() => true;
    public virtual bool IsDownAtkAbleTarget() => false;
    public virtual bool IsDownStateTarget() => false;

    // ---- Its target

    /// <summary>Null if it has none; never a destroyed one.</summary>
    public GameObject? TargetObject => m_goTargetObject ? m_goTargetObject : null;

    public void SetTarget(GameObject? goTarget) => m_goTargetObject = goTarget;

    public bool IsTarget() => m_goTargetObject;

    public bool IsAliveTarget() => m_goTargetObject.Actor() is { } target && !target.IsDying();

    /// <summary>Whether it can run through its target just now.</summary>
    public bool IsNoCollisonTarget() => m_goTargetObject.Actor() is { m_cNavMeshAgent.Avoids: false };

    public float GetNAtkDahsDist() => m_fNatkDashDist;

    // ---- Its body

    public void SetDummyList() => m_cDummyList = Get<ObjectDummyList>();

    /// <summary>A point or a bone of the body, such as "Dum_Head"; the actor itself if it has none of that name.</summary>
    public GameObject GetDummy(string szDummyName)
    {
        if (m_cDummyList && m_cDummyList.GetDummyObject(szDummyName) is { } point)
            return point;
        return Transform.FindDescendant(szDummyName)?.GameObject ?? GameObject;
    }

    /// <summary>Only heroes change their clothes.</summary>
    /// <param name="isCollectionView">It is only tried on.</param>
    public virtual void EquipOutfit(OutfitData equip, bool isCollectionView) { }

    public virtual void EquipOutfitsAll(IReadOnlyDictionary<OutfitSlot, OutfitData?> equipments) { }

    /// <summary>Takes off what was shown in a slot, which then looks as the account has it again.</summary>
    public virtual void RemoveOutfit(ItemEquipSlotType slotType) { }

    /// <param name="iRightorLeft">0 for the right hand, 1 for the left one.</param>
    public virtual void SetWeaponState(bool bState, int iRightorLeft) { }
}
