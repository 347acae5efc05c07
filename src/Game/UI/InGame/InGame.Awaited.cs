using Game.Battle;
using Game.Net.Link;
using Game.Tables;

namespace Game.UI.InGame;

// What the screen calls of actors before they are there. Real members go before these.
static class Awaited
{
    extension(MonsterLifeObject mob)
    {
        public MonsterResInfo? MonsterResInfo => null;
    }

    extension(TCPPVPRequest link)
    {
        public void ReqTCPPVPLogOut() { }
        public void ReqTcpPvPResetBlitzPointRequest() { }
    }
}
