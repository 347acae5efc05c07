/*
 * Passes orders on to the actors in the rosters m_mapUser, m_mapMob and m_mapFollower, or to the
 * one being led. Methods for many walk a roster and cast to the type that knows the order, so
 * actors of another type are passed over without an error. Those for one go through Led,
 * GetMainPlayerScript or GetSpiritObject, and do nothing, or answer 0 or false, while nobody is
 * there. KillAllMonster takes a longer path: it marks the stage as over, then starts a delayed
 * routine for each monster that is to fall.
 */
using System.Collections;
using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.Render;
using Game.UI.Framework;
using Rules.Fight;
using Rules.Model;
using Rules.Tables;

namespace Game.Battle;

// What scenes, cut-scenes and lessons want of everybody at once, or of whoever is on the field.
partial class VezPlayerManager
{
    /// <summary>
    /// The delays add up from the first monster on: three of them fall after 0.05, 0.10 and 0.15
    /// seconds.
    /// </summary>
    const float SecondsBetweenKills = 0.05f;

    // ---- The end of a stage

    public void SetStageClear()
    {
        foreach (var player in m_mapUser)
            (player as PlayerLifeObject)?.SetStageClear();
        isOver = true;
    }

    /// <summary>Lets the ordinary monsters fall one after the other, since the stage is won.</summary>
    public void KillAllMonster()
    {
        SetStageClear();
        VezTimeManager.Instance.OnClearGameScene();
        if (DirectionGuideHUD.IsInstance)
            DirectionGuideHUD.Instance!.Hide();
        // Grows only for a monster that is chosen, so NPCs and bosses leave no gap in the series.
        var seconds = 0f;
        foreach (var mob in m_mapMob)
            if (IsThere(mob) && !mob.IsNpcObject() && !mob.IsBossMonster())
                StartRoutine(DelayKillMonster(seconds += SecondsBetweenKills, mob));
    }

    static IEnumerator DelayKillMonster(float fTime, BaseLifeObject cMob)
    {
        yield return Wait.Seconds(fTime);
        // The monster may have been destroyed or have begun to die during the wait, so both are
        // asked only now.
        if (cMob && !cMob.IsDying())
            cMob.SetForceDeadState(true);
    }

    /// <summary>Lets its boss triumph when the time of a raid is up.</summary>
    public void PlayEventRaidMonsterOver()
    {
        // Without a raid monster, or if the first one found is no MonsterFsmLifeObject, nothing
        // happens, and the others are not killed either.
        if (m_mapMob.Find(static mob => mob.IsRaidMonster()) is not MonsterFsmLifeObject boss)
            return;
        boss.PlayRaidOverEvent();
        KillAllMonster();
    }

    // ---- Monsters

    /// <summary>It sees as far as its row says again.</summary>
    public void ResetMonsterSight(long uID) => (m_mapMob[uID] as MonsterFsmLifeObject)?.ReSetSightRangeInfo(-1);

    /// <summary>
    /// The default of -1 is the value with which ResetMonsterSight gives a single monster back the
    /// sight of its row.
    /// </summary>
    public void ResetAllMonsterSight(float fSightRange = -1)
    {
        foreach (var mob in m_mapMob)
            (mob as MonsterFsmLifeObject)?.ReSetSightRangeInfo(fSightRange);
    }

    public void OpenNPCNavMesh()
    {
        foreach (var mob in m_mapMob)
            AsNpc(mob)?.SetNPCNavMeshOpen();
    }

    public void CloseNPCNavMesh()
    {
        foreach (var mob in m_mapMob)
            AsNpc(mob)?.SetNPCNavMeshClose();
    }

    /// <summary>
    /// True only if the roster holds this very actor under its id. One that has left, or whose id
    /// has passed to another, fails even if its object still exists.
    /// </summary>
    public bool CheckNPCObject(GameObject goObj) =>
        goObj.Actor() is { } actor && m_mapMob[actor.SerialID] == actor && AsNpc(actor);

    /// <summary>
    /// Null unless the monster can be targeted, is an NPC and is a MonsterLifeObject; the callers
    /// use that null to skip the rest.
    /// </summary>
    static MonsterLifeObject? AsNpc(BaseLifeObject mob) =>
        mob.IsTargetingAbleObject() && mob.IsNpcObject() ? mob as MonsterLifeObject : null;

    public void SetWorldBossPhase(int iPhase)
    {
        foreach (var mob in m_mapMob)
            if (mob.IsBossMonster() && !mob.EventActor)
                (mob as MonsterLifeObject)?.SetPhaseInfo(iPhase, true);
    }

    // ---- Looks

    public void SetShadowReceive(bool bEnable) => AllLooks().ForEach(looks => looks.SetShadowReceive(bEnable));

    public void SetMipMapBias(float fBias) => AllLooks().ForEach(looks => looks.SetUseMipMap(fBias));

    /// <summary>
    /// Made afresh for each call: monsters first, then heroes, without followers. OfType drops
    /// those whose RendererSetting is null, so the callers need no check.
    /// </summary>
    List<CRTRendererSetting> AllLooks() =>
    [
        .. m_mapMob.ToList().Concat(m_mapUser.ToList())
            .Select(one => one.RendererSetting).OfType<CRTRendererSetting>(),
    ];

    public void SetVisibleSpirit(bool bVisible) => GetSpiritObject().Actor()?.SetVisible(bVisible);

    public void SetSpiritMainColor(Color cColor) => GetSpiritObject().Actor()?.SetMainColor(cColor);

    /// <inheritdoc cref="BaseLifeObject.EquipOutfit"/>
    public void EquipOutfit(OutfitData equip, bool isCollectionView) =>
        GetMainPlayerScript()?.EquipOutfit(equip, isCollectionView);

    /// <inheritdoc cref="BaseLifeObject.RemoveOutfit"/>
    public void RemoveOutfit(ItemEquipSlotType slotType) => GetMainPlayerScript()?.RemoveOutfit(slotType);

    /// <summary>The hero looks as the model says, whatever it had tried on.</summary>
    public void DressHero()
    {
        foreach (var outfit in MyHero.GetOutfits().Values)
            if (outfit != null)
                EquipOutfit(outfit, false);
    }

    public void AllLobbyPlayerChangeFsm(eLobbyPlayerFsm fsm)
    {
        foreach (var player in m_mapUser)
            if (player.IsHero())
                (player as LobbyPlayerLifeObject)?.GoToState(fsm, 0f);
    }

    // ---- Matches

    /// <summary>A ring under each hero: blue for the player's own, green for allies, red for the others.</summary>
    public void SetPlayerTeamDecalEffect()
    {
        foreach (var player in m_mapUser)
        {
            // A tag that is not one of the two for bots falls to blue.
            var ring = player.GameObject.Tag switch
            {
                ActorTag.PcBotE => eCommonEffect.Team_Red,
                ActorTag.PcBot => eCommonEffect.Team_Green,
                _ => eCommonEffect.Team_Blue,
            };
            VezEffectManager.Instance.PlayEffectCommonRef(ring, 0, player.GameObject, ring.ToString(), new(0, 0.1f, 0), Vector3.One);
            // The ring is started for a hero that is switched off too, and its loops are hidden
            // straight after.
            if (!player.GameObject.ActiveSelf)
                VezEffectManager.Instance.HideLoopEffectRef(player.GameObject);
        }
    }

    public void SetAutoPathMoveBotPlayer(bool bAutoMove)
    {
        foreach (var player in m_mapUser)
            if (player.IsBotAll())
                player.IsAutoPathMove = bAutoMove;
    }

    // ---- Followers

    public void SetFollowerAttack(GameObject goOwner)
    {
        // Only followers whose Owner is this object attack; SetFollowerOwner changes what is
        // compared here.
        foreach (var one in m_mapFollower)
            if (one is FollowerLifeObject follower && follower.Owner == goOwner)
                follower.PadFollowerAttackClick();
    }

    public void SetFollowerOwner(GameObject goOwner)
    {
        foreach (var one in m_mapFollower)
            (one as FollowerLifeObject)?.Owner = goOwner;
    }

    // ---- Whoever is on the field

    public void SetRebirthPlayer() => Led?.SetRebirth();
    /// <summary>
    /// 0 may also mean that nobody is led at the moment.
    /// </summary>
    public int GetRebirthCount() => Led?.RebirthCount ?? 0;
    public void SetMoveMainCharacter(Vector3 trPos) => GetMainPlayerScript()?.SetForcePosition(trPos);
    public void SetForceBIdleStatePlayer() => Led?.SetForceBIdleState();
    public void SetForceRagePointMax() => GetMainPlayerScript<PlayerFsmLifeObject>()?.SetForceRagePointMax();
    public void SetForceRageModeDisable() => GetMainPlayerScript<PlayerFsmLifeObject>()?.SetForceRageModeDisable();
    public void ReSetSkillSlotCoolTime(ActiveSlotType eSkillSlot, float fCoolTime = 0) =>
        Led?.UseSkillSlot(eSkillSlot, fCoolTime);
    public bool SetPlayConditionMainPlayer(ConditionInfo cInfo) => Led?.PlayCondition(cInfo, m_goMainPlayer) ?? false;
}
