using OvrinProtocol;
using Protocol.Packets;
using Server.Accounts;
using Server.Chat;
using Server.Deeds;
using Server.Events;
using Server.Web;

namespace Server.Login;

/// <summary>
/// How players get into the game. Nobody here can confirm what other services prove, so
/// all players are guests, each known by a secret that only his device has.
/// </summary>
[Family]
static class Logins
{
    public static CreateAccountResponse CreateAccount(Call call, CreateAccountRequest request)
    {
        Call.Require(request.PlatformCode == (int)PlatformCode.GUEST, ErrorCode.InvalidPlatform);
        var country = request.CountryCode is [>= 'A' and <= 'Z', >= 'A' and <= 'Z'] ? request.CountryCode : "";
        var account = call.Server.Accounts.Create(request.PlatformCode, country);
        return new() { Platformid = account.Record.PlatformIds[request.PlatformCode], UserIdx = account.Index };
    }

    /// <summary>Begins a session, and ends the one that the account had: the player is somewhere else now.</summary>
    public static LoginResponse Login(Call call, LoginRequest request)
    {
        var user = call.User;
        Call.Require(user.HeroList.Count > 0, ErrorCode.HeroNoneCreateHeroFirstBeforeLogin);
        user.SessionId = SessionKeys.NewSession();
        var heroes = user.HeroList.Select(hero => hero.HeroIdx).ToList();
        call.Afterwards(() =>
        {
            call.Server.Chat.Dismiss(user.UserIdx);
            call.Server.Play.Dismiss(heroes);
        });
        foreach (var hero in call.OwnHeroes)
            hero.Pass(Moment.Login);
        var reply = new LoginResponse
        {
            UserInfo = user.Clone(),
            CurrentUtcDate = (Calendar.Now - DateTime.MinValue).TotalSeconds,
            HotTimeEvents = { HotTimes.At(Calendar.Now) },
            ServerKey = ChatServer.Key,
            ChattringServerList = { Channels.OnServer(ChatServer.Key) },
            ChattingServerConnectionList = { [ChatServer.Key] = call.Server.Chat.Information },
        };
        (reply.UserInfo.SessionKey, reply.UserInfo.SessionIv) = call.Server.Keys.Of(user.SessionId);
        return reply;
    }

    /// <summary>
    /// A guest who leaves could never prove again who he was, so the account goes at once. His game ends its
    /// links when it hears of it: a word from the chat before that would look like another login.
    /// </summary>
    public static LeaveGameResponse LeaveGame(Call call, LeaveGameRequest request)
    {
        foreach (var hero in call.OwnHeroes)
            hero.Pass(Moment.Leaving);
        call.Server.Accounts.Delete(call.Account);
        return new();
    }
}
