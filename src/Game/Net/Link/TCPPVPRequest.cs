namespace Game.Net.Link;

/// <summary>The play link: matches against other players, and parties against the world boss.</summary>
public sealed class TCPPVPRequest : BaseTCPNet
{
    protected override void OnPhysicsStep() => ChunkDispatch.TakeAll(Session.PVPGame);

    protected override void OnQuit()
    {
        Session.PVPGame.TcpClose();
        Session.PVPGame.UDPClose();
    }
}
