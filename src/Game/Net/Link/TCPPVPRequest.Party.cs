using Game.App;
using Ovrin2Protocol;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net.Link;

// Parties against the world boss.
partial class TCPPVPRequest
{
    /// <summary>Until the server has agreed, its lists of members are about a party that the player has left.</summary>
    internal static bool IsLeavingParty { get; set; }

    public void ReqTcpCreateParty(int worldbossTemplateId) =>
        Ask(MsgID.MsgTcppvpCreateParty, new TCPPvpCreatePartyRequest
        {
            Pvptype = (int)BattleType.WORLDBOSS,
            WorldbossTemplateId = worldbossTemplateId,
        });

    public void ReqTcpFindParty(int worldbossTemplateId) =>
        Ask(MsgID.MsgTcppvpFindParty, new TCPPvpFindPartyRequest { WorldbossTemplateId = worldbossTemplateId });

    public void ReqTcpJoinParty(int worldbossTemplateId, ulong partyid) =>
        Ask(MsgID.MsgTcppvpJoinParty, new TCPPvpJoinPartyRequest
        {
            Pvptype = (int)BattleType.WORLDBOSS,
            WorldbossTemplateId = worldbossTemplateId,
            PartyId = partyid,
        });

    public void ReqTcpLeaveParty()
    {
        IsLeavingParty = true;
        Session.PVPGame.TcpSend(MsgID.MsgTcppvpLeaveParty, new TCPPvpLeavePartyRequest());
    }

    /// <summary>Lets strangers join from now on.</summary>
    public void ReqTcpAllowParticipateParty() =>
        Session.PVPGame.TcpSend(MsgID.MsgTcppvpAllowParticipateParty, new TCPPvpAllowParticipatePartyRequest
        {
            PartyId = VezDataManager.worldBossData.partyId,
            AllowParticipate = true,
        });

    public void ReqStartWorldBoss() =>
        Session.PVPGame.TcpSend(MsgID.MsgTcppvpStartWorldBoss, new TCPPvpStartWorldBossRequest());

    /// <summary>Leaves the party and its fight, if there are any, and hangs up.</summary>
    public static void LeaveWorldBoss()
    {
        Leave();
        var match = VezDataManager.ArenaPVPData;
        Now.PVP_MatchingState = MatchingState.None;
        IsLeavingParty = false;
        match.bMatchStart = false;
        match.PVP_TimeState = ArenaTimeState.None;
    }
}
