using System.Text;
using OvrinProtocol;
using Server.Web;

namespace Server.Reports;

/// <summary>What players ask of whoever runs this server. Each letter becomes a file, which he alone can read.</summary>
[Family]
static class Letters
{
    public static CustomerCenterEmailResponse Take(Call call, CustomerCenterEmailRequest request)
    {
        var buyer = request.PurchaseNickName is "" ? "" : $"Bought by: {request.PurchaseNickName}\n";
        var letter = $"From: {request.SenderEmailAddress}\nAbout: {request.ServiceType}\n{buyer}Subject: {request.Subject}\n\n{request.Body}\n";
        var name = $"{DateTime.UtcNow:yyyyMMdd-HHmmss-fff}-{call.Account.Index}.txt";
        AtomicFile.Write(Path.Combine(call.Server.Letters, name), Encoding.UTF8.GetBytes(letter), isPrivate: true);
        return new();
    }
}
