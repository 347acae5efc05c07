using Game.App;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net.Link;

// What the player's blows do in a live match. Outside of one, nothing of this is sent.
partial class TCPPVPRequest
{
    public static bool ReqValidCheck()
    {
        if (m_TcpReqState == TcpReqState.RoomOut)
            return false;
        return VezSceneManager.CurrentScene?.GetSceneType() switch
        {
            SceneType.ArenaScene =>
                VezDataManager.ArenaPVPData.bMatchStart && Now.PVP_MatchingState == MatchingState.Matching,
            SceneType.WorldBossScene => true,
            _ => false,
        };
    }

    /// <summary>Tells that a full blitz gauge has gone unused.</summary>
    public void ReqTcpPvPResetBlitzPointRequest()
    {
        if (ReqValidCheck())
            Session.PVPGame.TcpSend(MsgID.MsgTcppvPresetBlitzPoint, new TCPPvPResetBlitzPointRequest());
    }

    /// <param name="iHitFsmStatus">How the blow moves its target, and with which parameter.</param>
    /// <param name="iFsmStatus">The attacker's state.</param>
    public void ReqTcpPVPHit(long lSerialID, long lTargetSerialID, uint uiTargetEntity, uint uiHitType, uint uiSkillCode,
        int iHitFsmStatus, int iParam, int iFsmStatus, PCSkillSet eSkillSet, int iSkillSequence)
    {
        if (ReqValidCheck())
            Session.PVPGame.TcpSend(MsgID.MsgTcppvphit, new TCPPVPHitRequest
            {
                HitType = uiHitType,
                MyCharacter = lSerialID,
                MyEntity = CurrentEntity,
                MyFsmStatus = iFsmStatus,
                EnemyCharacter = lTargetSerialID,
                EnemyEntity = uiTargetEntity,
                EnemyInputType = iHitFsmStatus,
                EnemyRadian = iParam,
                Skillid = uiSkillCode,
                PcSkillSetId = (uint)eSkillSet,
                SkillSequence = iSkillSequence,
            });
    }

    public void ReqTcpPvpAttackMissile(uint uiUnitCode, long lSerialID, long lTargetSerialID, uint uiCurSkillCode,
        int iSkillSequence, int iNatkSequence)
    {
        if (ReqValidCheck())
            Session.PVPGame.TcpSend(MsgID.MsgTcppvpattackMissile, new TCPPVPAttackMissile
            {
                MissileId = uiUnitCode,
                MyCharacter = lSerialID,
                EnemyCharacter = lTargetSerialID,
                Skillid = uiCurSkillCode,
                SkillSequence = uiCurSkillCode != 0 ? iSkillSequence : iNatkSequence,
            });
    }

    public void ReqTcpPVPGetBuff(long lSerialID, int iBuffNode, uint uiBaseBuffID)
    {
        if (ReqValidCheck())
            Session.PVPGame.TcpSend(MsgID.MsgTcppvPgetBuff, new TCPPVPGetBuffRequest
            {
                Character = lSerialID,
                BuffNode = iBuffNode,
                BaseBuffId = uiBaseBuffID,
            });
    }
}
