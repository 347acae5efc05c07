using OvrinProtocol;

namespace Game.Net.Link;

partial class TCPPVPRequest
{
    /// <summary>What a developer tells the room through the console.</summary>
    public void ReqCheatGame(string command, int value) =>
        Session.PVPGame.TcpSend(MsgID.MsgCheatGame, new CheatGameRequest { CheatMsg = command, CheatValue = value });
}
