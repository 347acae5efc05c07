using System.Numerics;
using Engine.Core;
using Rules.Fight;
using Rules.Tables;

namespace Game.Battle;

// Who can be aimed at. Each query empties the list that it fills.
partial class VezPlayerManager
{
    readonly List<GameObject> m_listTargets = [];
    readonly Stack<List<GameObject>> spareLists = [];

    /// <summary>The stage is over. Changes of heroes and cut-scenes that end after it don't open the fight again.</summary>
    bool isOver;

    /// <summary>While it is off, nobody finds anybody: during a change of heroes, and when the stage is won.</summary>
    public bool IsTargetsWithTag { get => field && !isOver; set; } = true;

    /// <summary>A list for everybody's queries. It holds until the next one.</summary>
    public List<GameObject> GetTargetList() => m_listTargets;

    /// <summary>
    /// The enemies of an actor, for whoever is going to hit them: who is hit may well ask for targets of its own.
    /// </summary>
    public HeldTargets HoldTargets(GameObject goOwner)
    {
        GetTargetsWithTag(goOwner, m_listTargets);
        return new(m_listTargets, spareLists);
    }

    /// <summary>A copy of a list of targets, lent until it is disposed of.</summary>
    public readonly struct HeldTargets : IDisposable
    {
        readonly List<GameObject> copy;
        readonly Stack<List<GameObject>> spare;

        internal HeldTargets(List<GameObject> targets, Stack<List<GameObject>> spare)
        {
            this.spare = spare;
            copy = spare.Count > 0 ? spare.Pop() : [];
            copy.AddRange(targets);
        }

        public List<GameObject>.Enumerator GetEnumerator() => copy.GetEnumerator();

        public void Dispose()
        {
            copy.Clear();
            spare.Push(copy);
        }
    }

    // ---- Sides

    /// <summary>The enemies of an actor.</summary>
    public void GetTargetsWithTag(GameObject goOwner, List<GameObject> listTarget)
    {
        if (!Begin(listTarget))
            return;
        if (goOwner.Tag != ActorTag.Mob)
        {
            AddMonsters(listTarget, null, static mob => !mob.IsTrapMonster() && !mob.IsNpcObject());
            if (goOwner.Tag == ActorTag.PcBotE)
                AddMainPlayer(listTarget, goOwner);
            if (goOwner.Tag != ActorTag.Follower)
                AddHeroes(listTarget, goOwner.Tag == ActorTag.PcBotE ? ActorTag.PcBot : ActorTag.PcBotE);
        }
        else if (goOwner.Actor()?.IsNpcObject() == true)
        {
            AddMonsters(listTarget, null, IsHostile);
        }
        else
        {
            if (m_goMainPlayer)
                listTarget.Add(m_goMainPlayer);
            AddMonsters(listTarget, null, IsFriendly);
        }
    }

    /// <summary>Everybody but the actor itself, on whichever side.</summary>
    public void GetTargetsWithTagAll(GameObject goOwner, List<GameObject> listTarget)
    {
        if (!Begin(listTarget))
            return;
        AddMainPlayer(listTarget, goOwner);
        AddMonsters(listTarget, goOwner, static mob => !mob.IsTrapMonster());
    }

    /// <summary>The others of an actor's own side.</summary>
    public void GetTargetsWithTagAlly(GameObject goOwner, List<GameObject> listTarget)
    {
        if (!Begin(listTarget))
            return;
        if (goOwner.Tag == ActorTag.Mob && goOwner.Actor()?.IsNpcObject() != true)
        {
            AddMonsters(listTarget, goOwner, IsHostile);
        }
        else if (goOwner.Tag != ActorTag.PcBotE) // a rival's help is not for the player
        {
            AddMainPlayer(listTarget, goOwner);
            AddMonsters(listTarget, goOwner, IsFriendly);
        }
    }

    static bool IsHostile(BaseLifeObject mob) => !mob.IsNpcObject() && mob.IsTargetingAbleObject();

    static bool IsFriendly(BaseLifeObject mob) => mob.IsNpcObject();

    bool Begin(List<GameObject> list)
    {
        list.Clear();
        return IsTargetsWithTag;
    }

    void AddMonsters(List<GameObject> list, GameObject? but, Func<BaseLifeObject, bool> isMeant)
    {
        foreach (var mob in m_mapMob)
            if (!mob.IsDying() && mob.EnableTageting && mob.GameObject != but && isMeant(mob))
                list.Add(mob.GameObject);
    }

    void AddMainPlayer(List<GameObject> list, GameObject but)
    {
        if (GetMainPlayerScript() is { } hero && hero.GameObject != but && !hero.IsDying())
            list.Add(hero.GameObject);
    }

    void AddHeroes(List<GameObject> list, string tag)
    {
        foreach (var hero in m_mapUser)
            if (hero.GameObject.Tag == tag && hero.GameObject.ActiveInHierarchy && !hero.IsDying())
                list.Add(hero.GameObject);
    }

    /// <summary>Fills the common list with those whom a skill is for, but for those whom it has hit already.</summary>
    public void SetSAttackTargetType(eSkillTargetType eCurTargetType, GameObject goAttacker)
    {
        m_listTargets.Clear();
        if (eCurTargetType is eSkillTargetType.eTarget or eSkillTargetType.eTarget_Me)
            GetTargetsWithTag(goAttacker, m_listTargets);
        else if (eCurTargetType is eSkillTargetType.eAlly or eSkillTargetType.eMe_eAlly)
            GetTargetsWithTagAlly(goAttacker, m_listTargets);
        else if (eCurTargetType is eSkillTargetType.eAll or eSkillTargetType.eTarget_Ally)
            GetTargetsWithTagAll(goAttacker, m_listTargets);
        else if (eCurTargetType == eSkillTargetType.eTarget_Far
            && goAttacker.Actor() is { } attacker
            && attacker.IsAliveTarget())
            m_listTargets.Add(attacker.TargetObject!);
        GetTargetWithIgnore(goAttacker, m_listTargets);
    }

    /// <summary>Takes out those whom its dash has hit already.</summary>
    public void GetTargetWithIgnore(GameObject goOwner, List<GameObject> listTarget)
    {
        if (goOwner.Actor<SkillLifeObject>() is { } owner)
            foreach (var hit in owner.GetIgnoreTargetList())
                listTarget.Remove(hit);
    }

    public void SetTargetWithIgnore(GameObject goOwner, GameObject goTarget) =>
        goOwner.Actor<SkillLifeObject>()?.GetIgnoreTargetList().Add(goTarget);

    public void GetTargetsWithExcludeBroken(List<GameObject> listTarget) =>
        listTarget.RemoveAll(static one => one && one.ActiveSelf && one.Actor()?.IsBrokenObject() == true);

    public void RemoveMonsterTargeting()
    {
        foreach (var mob in m_mapMob)
            if (!mob.IsDying())
                mob.SetTarget(null);
    }

    // ---- One of them. With a range of the owner, distances count from skin to skin.

    public GameObject? GetNatkAbleNearTarget(GameObject goPlayer, float fDistance, float fOwnerRange) =>
        GetSatkAbleNearTarget(goPlayer, ref fDistance, fOwnerRange);

    /// <param name="fDistance">Becomes that of the one who is found.</param>
    public GameObject? GetSatkAbleNearTarget(GameObject goPlayer, ref float fDistance, float fOwnerRange)
    {
        SetSAttackTargetType(eSkillTargetType.eTarget, goPlayer);
        return Nearest(goPlayer, ref fDistance, fOwnerRange, CanBeStruck);
    }

    public GameObject? GetNatkAbleStandUpTarget(GameObject goPlayer, float fDistance, float fOwnerRange)
    {
        SetSAttackTargetType(eSkillTargetType.eTarget, goPlayer);
        return Nearest(goPlayer, ref fDistance, fOwnerRange, static one => CanBeStruck(one) && !one.IsDownStateTarget());
    }

    /// <summary>Finds the nearest who stands in its way.</summary>
    public GameObject? GetNatkAbleFrontNearTarget(GameObject goPlayer, float fDistance, float fOwnerRange)
    {
        GetTargetsWithTag(goPlayer, m_listTargets);
        var from = goPlayer.Transform;
        for (var i = m_listTargets.Count - 1; i >= 0; i--)
            if (!IsInStrip(m_listTargets[i].Actor()!, from.Position, from.Forward, 2 * fOwnerRange, fDistance + fOwnerRange))
                m_listTargets.RemoveAt(i);
        return Nearest(goPlayer, ref fDistance, fOwnerRange, CanBeStruck);
    }

    public GameObject? GetNearTarget(GameObject goPlayer, float fDistance)
    {
        GetTargetsWithTag(goPlayer, m_listTargets);
        return Nearest(goPlayer, ref fDistance, 0, IsThere);
    }

    public GameObject? GetNearAllyTarget(GameObject goPlayer, float fDistance)
    {
        GetTargetsWithTagAlly(goPlayer, m_listTargets);
        return Nearest(goPlayer, ref fDistance, 0, IsThere);
    }

    public GameObject? GetFarTargetWithSkill(GameObject goOwner, SkillInfo cSkillinfo)
    {
        GetTargetsWithTag(goOwner, m_listTargets);
        return GetFarTargetWithTargetList(goOwner, m_listTargets, cSkillinfo.m_fHitRange);
    }

    /// <summary>Only the one who is found stays in the list.</summary>
    public GameObject? GetFarTargetWithTargetList(GameObject goOwner, List<GameObject> listTarget, float fMaxDist)
    {
        GameObject? found = null;
        var farthest = 0f;
        foreach (var one in listTarget)
            if (one
                && one.ActiveSelf
                && Distance(goOwner, one) is var distance
                && distance >= farthest
                && distance <= fMaxDist)
            {
                found = one;
                farthest = distance;
            }
        listTarget.Clear();
        if (found)
            listTarget.Add(found);
        return found;
    }

    /// <summary>Whether it touches an enemy, give or take so much.</summary>
    public bool IsNearNavMeshTarget(GameObject goPlayer, float fRangeAddDist)
    {
        GetTargetsWithTag(goPlayer, m_listTargets);
        foreach (var one in m_listTargets)
            if (one.Actor() is { } enemy && !enemy.IsDying() && Touches(goPlayer.Actor()!, enemy, fRangeAddDist))
                return true;
        return false;
    }

    public bool IsNearAliveMonster(GameObject goPlayer, float fRangeDist)
    {
        foreach (var mob in m_mapMob)
            if (IsThere(mob) && Distance(goPlayer, mob.GameObject) <= fRangeDist)
                return true;
        return false;
    }

    GameObject? Nearest(GameObject owner, ref float within, float ownerRange, Func<BaseLifeObject, bool> isMeant)
    {
        GameObject? found = null;
        foreach (var one in m_listTargets)
        {
            if (one.Actor() is not { } actor || !isMeant(actor))
                continue;
            var distance = Distance(owner, one) - (ownerRange != 0 ? actor.GetRange() + ownerRange : 0);
            if (distance <= within)
            {
                found = one;
                within = distance;
            }
        }
        return found;
    }

    static bool CanBeStruck(BaseLifeObject one) => one.IsNatkAbleTarget() && one.IsTargetingAbleObject();

    static bool IsThere(BaseLifeObject one) => !one.IsDying() && one.IsTargetingAbleObject();

    static bool Touches(BaseLifeObject one, BaseLifeObject other, float gap) =>
        Distance(one.GameObject, other.GameObject) <= one.GetRange() + other.GetRange() + gap;

    static float Distance(GameObject one, GameObject other) =>
        Vector3.Distance(one.Transform.Position, other.Transform.Position);
}
