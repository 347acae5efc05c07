using Game.Model;
using Game.Net;
using OvrinProtocol;
using Server.Accounts;
using Server.Chat;
using Server.Web;

namespace Server.Login;

/// <summary>How players get into the game.</summary>
[Family]
static class Logins
{
    public static CreateAccountResponse CreateAccount(Call call, CreateAccountRequest request)
    {
        Call.Require(request.PlatformCode == (int)PlatformCode.GUEST, ErrorCode.InvalidPlatform);
        var account = call.Server.Accounts.Create(request.PlatformCode);
        return new() { Platformid = account.Record.PlatformIds[request.PlatformCode], UserIdx = account.Index };
    }

    /// <summary>Ends the session that the account had: the player is somewhere else now.</summary>
    public static LoginResponse Login(Call call, LoginRequest request)
    {
        var user = call.User;
        Call.Require(user.HeroList.Count > 0, ErrorCode.HeroNoneCreateHeroFirstBeforeLogin);
        user.SessionId = SessionKeys.NewSession();
        call.Server.Chat.Dismiss(user.UserIdx);
        var reply = new LoginResponse
        {
            UserInfo = user.Clone(),
            CurrentUtcDate = (DateTime.UtcNow + NetworkData.ServerZone - DateTime.MinValue).TotalSeconds,
            ServerKey = ChatServer.Key,
            ChattringServerList = { Channels.OnServer(ChatServer.Key) },
            ChattingServerConnectionList = { [ChatServer.Key] = call.Server.Chat.Information },
        };
        (reply.UserInfo.SessionKey, reply.UserInfo.SessionIv) = call.Server.Keys.Of(user.SessionId);
        return reply;
    }
}
