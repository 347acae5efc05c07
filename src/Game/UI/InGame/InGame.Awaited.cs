using Game.Net.Link;

namespace Game.UI.InGame;

// What the screen calls of actors before they are there. Real members go before these.
static class Awaited
{
    extension(TCPPVPRequest link)
    {
        public void ReqTCPPVPLogOut() { }
        public void ReqTcpPvPResetBlitzPointRequest() { }
    }
}
