using System.Net;
using System.Text.Json;

namespace Server.Web;

/// <summary>What the game asks first of all: whether it may start, and where its servers are.</summary>
static class ServiceInformation
{
    public static string ToJson(GameServer server) => JsonSerializer.Serialize(new
    {
        Code = "0",
        Msg = "",
        ext = "",
        data = new { versionStatus = "1" },
        Url = new
        {
            zones = new[]
            {
                Zone("web", server.Address),
                Zone("chat", server.Chat.Address),
                Zone("pvp", server.Play.Address),
            },
        },
    });

    static object Zone(string name, IPEndPoint server) =>
        new { zName = name, zServer = server.ToString(), zIsChecking = false };
}
