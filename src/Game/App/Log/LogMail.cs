namespace Game.App;

/// <summary>
/// Reports by mail for whoever tests the game. The variable ZARN_REPORT_MAIL names the mailbox that they come from and
/// go to: smtp://NAME:PASSWORD@HOST with a whole address as NAME, its @ written as %40. Without it nothing is sent.
/// </summary>
public static class LogMail
{
    const string Variable = "ZARN_REPORT_MAIL";

    public static Task Send(string szMessage) => Send(szMessage, "", null);

    /// <summary>Sends a report, with a picture if there is one.</summary>
    public static Task Send(string szMessage, string szImgName, byte[]? arrImgByte)
    {
        if (!Uri.TryCreate(Environment.GetEnvironmentVariable(Variable), UriKind.Absolute, out var server))
            return Task.CompletedTask;
        var mailbox = Uri.UnescapeDataString(server.UserInfo.Split(':')[0]);
        return SendEmail.Send(new(server, mailbox, [mailbox], "Error Report!", szMessage)
        {
            file = arrImgByte == null ? null : (szImgName, arrImgByte),
        });
    }
}
