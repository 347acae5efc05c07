using OvrinProtocol;
using Server.Web;

namespace Server.Mail;

/// <summary>What waits for the player. Nothing on this server sends mail yet.</summary>
[Family]
static class Letterbox
{
    public static GetMailCountResponse Count(Call call, GetMailCountRequest request) => new() { MailCount = 0 };
}
