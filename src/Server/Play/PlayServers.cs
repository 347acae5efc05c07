using Ovrin2Protocol;
using Server.Web;

namespace Server.Play;

[Family]
static class PlayServers
{
    public static GetPvpServerDnsResponse FindPlayServer(Call call, GetPvpServerDnsRequest request)
    {
        var address = call.Server.Play.Address;
        return new()
        {
            ConnectPvpServerDNS = address.Address.ToString(),
            ConnectPvpServerPort = address.Port, ServerKey = PlayServer.Key,
        };
    }
}
