using System.Numerics;
using Engine.Core;
using Game.App;
using OvrinProtocol;
using Protocol.Packets;
using Rules.Fight;
using Rules.Tables;

namespace Game.Net.Link;

// Where the player's hero is in a live match, and what it is doing. Outside of one, nothing of this is sent.
partial class TCPPVPRequest
{
    static uint CurrentEntity =>
        Now.IsWorldBossLogin ? VezDataManager.worldBossData.PVPEntity : VezDataManager.ArenaPVPData.PVPEntity;

    /// <summary>Tells where the hero is, by the quick way, which may lose it.</summary>
    /// <param name="v3LocalPos">How far the body is off its place.</param>
    public void ReqTcpPvpRoomMove(long lSerialID, Vector3 v3Pos, Quaternion qRot, Vector3 v3LookAt, Vector3 v3LocalPos,
        uint uiSequence)
    {
        if (!ReqValidCheck())
            return;
        var move = new PVPRoomMove
        {
            Entity = CurrentEntity,
            UserIdx = VezDataManager.User.user_idx,
            CharacterIdx = lSerialID,
            MoveType = PVP_MOVE_TYPE.MoveSync,
            Pos = v3Pos.ToWire(),
            LogicalPos = v3LocalPos.ToWire(),
            Rotation = qRot.ToWire(),
            Lookat = v3LookAt.ToWire(),
            Sequence = uiSequence,
        };
        Session.PVPGame.UdpSend(MsgID.MsgUdppvproomMove, move, CurrentEntity);
    }

    /// <summary>Tells where the hero is, by the sure way.</summary>
    public void ReqTcpPvpRoomMoveSub(long lSerialID, Vector3 v3Pos, Quaternion qRot, Vector3 v3LookAt, Vector3 v3LocalPos,
        uint uiSequence)
    {
        if (!ReqValidCheck())
            return;
        var move = new PVPRoomMoveSub
        {
            Entity = CurrentEntity,
            UserIdx = VezDataManager.User.user_idx,
            CharacterIdx = lSerialID,
            MoveType = PVP_MOVE_TYPE.MoveSync,
            Pos = v3Pos.ToWire(),
            LogicalPos = v3LocalPos.ToWire(),
            Rotation = qRot.ToWire(),
            Lookat = v3LookAt.ToWire(),
            Sequence = uiSequence,
        };
        Session.PVPGame.TcpSend(MsgID.MsgTcppvproomMoveSub, move, CurrentEntity);
    }

    /// <param name="iFsmStatus">The state that it enters or leaves; -1 if only its clip changes.</param>
    /// <param name="v3LocalPos">Where its body is in the world.</param>
    /// <param name="eSkillSet">None leaves the skill out.</param>
    public void ReqTcpPvpStatus(long lSerialID, int iFsmStatus, string szAniName, bool bExitStatus, Transform trPlayer,
        Vector3 v3LocalPos, uint uiSkillCode, ActiveSlotType eSlot, PCSkillSet eSkillSet, int iSkillSequence)
    {
        if (!ReqValidCheck())
            return;
        var status = new TCPPVPStatus
        {
            MyCharacter = lSerialID,
            Motion = szAniName,
            ExitStatus = bExitStatus,
            EFsmStatus = iFsmStatus,
            SkillSequence = iSkillSequence,
            Pos = trPlayer.Position.ToWire(),
            LogicalPos = v3LocalPos.ToWire(),
            Rotation = trPlayer.Rotation.ToWire(),
            Lookat = (trPlayer.Position + trPlayer.Forward).ToWire(),
        };
        if (eSkillSet != PCSkillSet.NONE)
        {
            status.SkillId = uiSkillCode;
            status.ActiveSlotType = (uint)eSlot;
            status.PcSkillSetId = (uint)eSkillSet;
        }
        Session.PVPGame.TcpSend(MsgID.MsgTcppvpstatus, status);
    }

    /// <summary>Tells that the link after a skill has been asked for.</summary>
    public void ReqTcpPVPSkillReserve(PCSkillSet eSkillSet)
    {
        if (!ReqValidCheck())
            return;
        VezLogManager.Debug("ReqTcpPVPSkillReserve");
        Session.PVPGame.TcpSend(MsgID.MsgTcppvpskillReserve,
            new TCPPVPSkillReserve { PcSkillSetId = (uint)eSkillSet + 1 });
    }
}
