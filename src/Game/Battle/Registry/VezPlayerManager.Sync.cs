using System.Numerics;
using Game.App;
using Game.UI.InGame;
using Rules.Fight;
using Rules.Model;
using Rules.Tables;

namespace Game.Battle;

// What a server tells of the actors of a live match. Whoever is not here is passed over.
partial class VezPlayerManager
{
    /// <summary>Those with whom the player shares a room.</summary>
    public static PartyData Party => Now.IsWorldBossLogin ? VezDataManager.worldBossData : VezDataManager.ArenaPVPData;

    /// <summary>Whoever the server calls so; 0 is nobody.</summary>
    BaseLifeObject? Named(long serial)
    {
        if (serial == 0)
            return null;
        return IsNetMonster(serial) ? m_mapMob[serial] : m_mapUser[serial];
    }

    /// <param name="lTargetSerialID">Whom a monster is after.</param>
    /// <param name="fMultiplySyncTime">How many intervals of reports it has for the way.</param>
    public void ResSyncUser(long lSerialID, Vector3 v3Pos, Vector3 v3LookAt, Vector3 v3LocalPos, long lTargetSerialID, uint uiSequence,
        float fMultiplySyncTime)
    {
        var actor = Named(lSerialID);
        (actor as IReplica)?.SyncMovePoint(v3Pos, v3LookAt, v3LocalPos, uiSequence, fMultiplySyncTime);
        if (actor && IsNetMonster(lSerialID) && Named(lTargetSerialID) is PlayerLifeObject target)
            Bus?.OnWorldBossTargetPlayer(target.HeroSerialID);
    }

    public void ResSyncStatus(long lSerialID, int iStatus, string szAniName, bool bExitStatus) =>
        (Named(lSerialID) as IReplica)?.SyncStatus(iStatus, szAniName, bExitStatus);

    /// <param name="v3MonsterDir">Where a monster turns before it fires.</param>
    public void ResSyncAttackMissile(uint uiUnitCode, long lSerialID, long lTargetSerialID, uint uiCurSkillCode, Vector3 v3MonsterDir)
    {
        if (Named(lSerialID) is not { } owner || owner is not IReplica replica)
            return;
        if (IsNetMonster(lSerialID))
        {
            replica.SyncForceLookAt(v3MonsterDir);
            if (lTargetSerialID == 0 && !IsDyingAllPlayer())
                VezLogManager.Error("--------------------------------->MobID {0} MissileCode {1} MissileTarget 0", lSerialID, uiUnitCode);
        }
        VezMissileManager.Instance.AttackMissile(uiUnitCode, owner.GameObject, Named(lTargetSerialID)?.GameObject, uiCurSkillCode,
            eInputType.eEventNatk);
    }

    public void ResSyncRagePoint(int iRagePoint, int iRagePointMax) =>
        GetMainPlayerScript()?.OnSyncRagePoint(iRagePoint, iRagePointMax);

    /// <param name="uiCurHP">What the server leaves the target. It is what counts.</param>
    /// <param name="iHitFsmStatus">How the blow moves its target, and with which parameter.</param>
    public void ResSyncUnderAttack(long lSerialID, long lTargetSerialID, uint uiHitType, uint uiDamage, uint uiCurHP, bool bCritical,
        int iHitFsmStatus, int iParam, uint uiBlitzPoint, uint uiBlitzPointMax, uint uiRagePoint, uint uiRagePointMax)
    {
        var attacker = Named(lSerialID);
        var target = Named(lTargetSerialID);
        var damage = int.CreateSaturating(uiDamage);
        if (attacker && IsOwnPlayer(attacker.GameObject))
        {
            if (uiBlitzPointMax != 0)
                attacker.OnSyncSuccessAttack(int.CreateSaturating(uiBlitzPoint), int.CreateSaturating(uiBlitzPointMax));
            attacker.OnSyncRagePoint(int.CreateSaturating(uiRagePoint), int.CreateSaturating(uiRagePointMax));
        }
        if (!target)
            return;
        if (attacker && IsOwnPlayer(target.GameObject))
            target.UnderAttackChangeStatus(attacker.GameObject, (eInputType)iHitFsmStatus, Boxed.Of(iParam));
        var partner = Named(target.TagSerialID);
        partner?.UnderAttackTagPlayerSync(damage);
        target.UnderAttackPlayerSync(damage, (HitType)uiHitType is HitType.NormalMissile or HitType.SkillMissile, bCritical);
        if (attacker is PlayerLifeObject hero
            && IsNetMonster(lTargetSerialID)
            && VezSceneManager.Instance.IsCurrentSceneType(SceneType.WorldBossScene))
        {
            VezDataManager.worldBossData.UpdateWorldBossDamageData(hero.HeroSerialID, damage);
            GameMainUI.Current?.UpdateWorldBossDamageRankUI();
        }
        if (target.Attr.CheckSyncHP(int.CreateSaturating(uiCurHP)) && !target.IsDying() && uiCurHP > 0)
        {
            target.Attr.SyncHP(int.CreateSaturating(uiCurHP));
            partner?.Attr.SyncHP(target.Attr.HP);
            (target as PlayerLifeObject)?.OnUIPlayerHP();
        }
    }

    public void ResSyncCondition(long lSerialID, long lTargetSerialID, uint uiCondition)
    {
        if (Named(lSerialID) is not { } source || Named(lTargetSerialID) is not SkillLifeObject target)
            return;
        if (Tables.Condition.FindContext(uiCondition) is not { } row)
            VezLogManager.Warning("ResSyncCondition Error ConditionID - {0}", uiCondition);
        else if (!target.IsNetMonster() || row.m_eUse != UseType.DEBUFF)
            target.PlayCondition(row, source.GameObject);
    }

    public void ResSyncHeal(long lTargetSerialID, int iHealAmount)
    {
        if (Named(lTargetSerialID) is not { } target || iHealAmount <= 0)
            return;
        target.UnderHeal(iHealAmount);
        Named(target.TagSerialID)?.UnderHealTagPlayerSync(iHealAmount);
    }

    /// <summary>Hero and partner may have changed places since the server has looked: the one on the field falls.</summary>
    public void ResSyncDeath(long lSerialID)
    {
        var dead = Named(lSerialID);
        dead?.SetForceDeadState(true);
        if (dead && Named(dead.TagSerialID) is { GameObject.ActiveSelf: true } other)
            other.SetForceDeadState(true);
    }
}
