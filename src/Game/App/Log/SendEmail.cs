using System.Net.Mail;
using System.Security.Authentication;

namespace Game.App;

/// <summary>Sends mails while the game goes on.</summary>
public static class SendEmail
{
    /// <summary>Sends a mail. It ends when that is on its way, or can't be sent: then the log says why.</summary>
    public static async Task Send(MailInfo mailInfo)
    {
        VezLogManager.Debug("Send Email");
        try
        {
            await Task.Run(mailInfo.Send);
        }
        catch (Exception e) when (e is SmtpException or AuthenticationException or FormatException or ArgumentException)
        {
            VezLogManager.Error("The mail is not sent: {0}", e.Message);
        }
    }
}
