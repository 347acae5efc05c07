using System.Text;
using OvrinProtocol;
using Server.Deeds;
using Server.Web;

namespace Server.Reports;

/// <summary>
/// What players ask of whoever runs this server. Each letter becomes a file, which he alone can read.
/// </summary>
[Family]
static class Letters
{
    /// <summary>Twice what the game's page lets anybody write, and more than anybody has to say on one day.</summary>
    const int MostText = 4000, MostADay = 20;

    sealed class Written
    {
        public int Day, Count;
    }

    public static CustomerCenterEmailResponse Take(Call call, CustomerCenterEmailRequest request)
    {
        var buyer = request.PurchaseNickName is "" ? "" : $"Bought by: {request.PurchaseNickName}\n";
        var letter = $"From: {request.SenderEmailAddress}\nAbout: {request.ServiceType}\n{buyer}"
            + $"Subject: {request.Subject}\n\n{request.Body}\n";
        var written = call.AccountState<Written>();
        written.Count = written.Day == Calendar.Day ? written.Count + 1 : 1;
        written.Day = Calendar.Day;
        Call.Require(letter.Length <= MostText && written.Count <= MostADay, Refusal.Silently);
        var name = $"{DateTime.UtcNow:yyyyMMdd-HHmmss-fff}-{call.Account.Index}.txt";
        AtomicFile.Write(Path.Combine(call.Server.Letters, name), Encoding.UTF8.GetBytes(letter), isPrivate: true);
        return new();
    }
}
