using OvrinCommon;
using OvrinProtocol;
using Server.Accounts;
using Server.Rules;

namespace Server.Web;

/// <summary>What an operation has at hand while it answers a request. The account is locked, and saved afterwards.</summary>
sealed class Call(GameServer server, Account? account, bool hasSession)
{
    public GameServer Server => server;

    /// <summary>The player has logged in; without it, anybody who knows the account's id may have sent the request.</summary>
    public bool HasSession => hasSession;

    /// <summary>Null only before the login, when the request names no account that exists.</summary>
    public Account? Known => account;

    public Account Account => account ?? throw new Refusal(ErrorCode.IncorrectLogin);

    public User User => Account.User;

    /// <summary>The hero that the player has chosen.</summary>
    public Hero Hero => Account.Hero ?? throw new Refusal(ErrorCode.InvalidHeroIdx);

    /// <summary>What the request has changed of the account so far, for the reply; null if nothing.</summary>
    public UserUpdateInfos? UserChanges => Changes.Between<UserUpdateInfos>(Account.Saved.User, User);

    /// <summary>The same of the chosen hero.</summary>
    public HeroUpdateInfos? HeroChanges =>
        Changes.Between<HeroUpdateInfos>(Account.Saved.User.HeroList.FirstOrDefault(h => h.HeroIdx == Hero.HeroIdx) ?? new(), Hero);

    /// <summary>Refuses the request unless the condition holds.</summary>
    public static void Require(bool condition, ErrorCode otherwise)
    {
        if (!condition)
            throw new Refusal(otherwise);
    }
}
