using Game.Battle;
using Game.Render;
using OvrinProtocol;
using Protocol.Packets;
using Rules.Model;
using Rules.Tables;

namespace Game.Net.Link;

/// <summary>What the others do in a live match, and what the server has decided.</summary>
partial class Response
{
    static void ResPvPRoomMove(PVPRoomMove move) => Move(move, 1);

    static void ResPvPRoomMoveUDP(PVPRoomMove move) => Move(move, 1);

    /// <summary>Moves others by messages that come half as often.</summary>
    static void ResPvPRoomMoveSub(PVPRoomMove move) => Move(move, 2);

    static void Move(PVPRoomMove move, float intervals)
    {
        if (move.Pos.ToVector() is not { } place || move.Lookat.ToVector() is not { } ahead)
            return;
        var body = move.LogicalPos.ToVector() ?? default;
        Actors.ResSyncUser(move.CharacterIdx, place, ahead, body, move.TargetCharacterIdx, move.Sequence, intervals);
    }

    static void ResPvPStatus(TCPPVPStatus status) =>
        Actors.ResSyncStatus(status.MyCharacter, status.EFsmStatus, status.Motion, status.ExitStatus);

    static void ResPvPAttackMissile(TCPPVPAttackMissile shot) =>
        Actors.ResSyncAttackMissile(shot.MissileId, shot.MyCharacter, shot.EnemyCharacter, shot.Skillid,
            shot.MonsterLookat.ToVector() ?? default);

    static void ResPvPHit(TCPPVPHitResponse hit) => Actors.ResSyncUnderAttack(
        hit.MyCharacter, hit.EnemyCharacter, hit.HitType, hit.Damage, hit.CurrentEvemyHp, hit.Critical,
        hit.EnemyInputType, hit.EnemyRadian, hit.BlitzPoint, hit.BlitzPointMax, hit.RagePoint, hit.RagePointMax);

    static void ResPvPCondition(TCPPVPCondition laid) =>
        Actors.ResSyncCondition(laid.MyCharacter, laid.EnemyCharacter, laid.ConditionId);

    static void ResPvPHeal(TCPPVPHeal heal) => Actors.ResSyncHeal(heal.TargetCharacter, heal.HealAmount);

    static void ResPvPDeath(TCPPVPDeathResponse death)
    {
        VezLogManager.Debug("{0} has felled {1}", death.KillCharacter, death.DeathCharacter);
        Bus?.OnAddKillLog(death.KillCharacter, death.DeathCharacter);
        Actors.ResSyncDeath(death.DeathCharacter);
    }

    static void ResPvPNotiRagePoint(TCPPvPNotiRagePointResponse rage) =>
        Actors.ResSyncRagePoint(int.CreateSaturating(rage.RagePoint), int.CreateSaturating(rage.RagePointMax));

    static void ResPvPRegenBuff(TCPPVPRegenBuffResponse item)
    {
        if (Tables.BattleBuffBaseTemplate.FindContext(item.BaseBuffId) is not { } node
            || Tables.BattleBuffTemplate.FindContext(item.BattleBuffTemplateId) is not { } row)
            return;
        var looks = row.m_szBuffResource;
        var place = BaseTemplate.ConvertStringToVector3(node.m_szBuffNodeCoordinate);
        var kind = Util.StringToEnum(looks, eCommonEffect.None);
        if (VezEffectManager.Instance.PlayEffectCommon(kind, place, looks) is { } shown)
            shown.GetOrAdd<BuffItem>().Init(item.BuffNode, item.BaseBuffId, item.BattleBuffTemplateId);
    }

    static void ResPvPGetBuff(TCPPVPGetBuffResponse taken)
    {
        Bus?.OnAddBuffLog(taken.Character, taken.BattleBuffTemplateId);
        VezEffectManager.Instance.StopCommonBuffEffect(taken.BattleBuffTemplateId);
    }
}
