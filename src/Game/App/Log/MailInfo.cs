using System.Net;
using System.Net.Mail;

namespace Game.App;

/// <summary>A mail, and the mailbox that sends it.</summary>
/// <param name="server">The mailbox and its server, as "smtp://NAME:PASSWORD@HOST:PORT"; the connection is always
/// encrypted.</param>
public sealed record MailInfo(Uri server, string from, IReadOnlyList<string> listTo, string subject, string body)
{
    const int UsualPort = 587, Patience = 5000;

    public string displayName { get; init; } = "";

    /// <summary>A file that is attached under its name; none if null.</summary>
    public (string Name, byte[] Bytes)? file { get; init; }

    /// <summary>Sends the mail, and returns when the server has taken it.</summary>
    public void Send()
    {
        using var mail = new MailMessage { From = new(from, displayName), Subject = subject, Body = body };
        foreach (var to in listTo)
            mail.To.Add(to);
        if (file is { } attached)
            mail.Attachments.Add(new(new MemoryStream(attached.Bytes), attached.Name, "application/octet-stream"));
        var account = server.UserInfo.Split(':', 2);
        using var client = new SmtpClient(server.Host, server.Port > 0 ? server.Port : UsualPort)
        {
            EnableSsl = true,
            Timeout = Patience,
            Credentials = new NetworkCredential(Uri.UnescapeDataString(account[0]), Uri.UnescapeDataString(account[^1])),
        };
        client.Send(mail);
    }
}
