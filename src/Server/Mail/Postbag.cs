using OvrinCommon;
using Server.Deeds;

namespace Server.Mail;

/// <summary>The mail that waits for a hero, or for an account.</summary>
sealed class Postbag
{
    /// <param name="Mail">What the client is shown.</param>
    /// <param name="Rewards">What is really inside.</param>
    public sealed record Letter(MailBox Mail, List<Reward> Rewards, DateTime Expires);

    public List<Letter> Letters = [];
}
