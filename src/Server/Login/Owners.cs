using Google.Protobuf;
using OvrinProtocol;
using Server.Accounts;

namespace Server.Login;

/// <summary>Finds out whose request it is that comes without a session.</summary>
static class Owners
{
    public static Account? Of(IMessage? request, AccountStore accounts) => request switch
    {
        CreateHeroRequest { Platformid: var id } => accounts.FindByPlatformId(id),
        LoginRequest { PlatformId: var id } => accounts.FindByPlatformId(id),
        TutorialClearListRequest { Platformid: var id } => accounts.FindByPlatformId(id),
        _ => null,
    };
}
