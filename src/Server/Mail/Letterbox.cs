using OvrinCommon;
using OvrinProtocol;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Mail;

/// <summary>Shows what waits for the player, and hands it out.</summary>
[Family]
static class Letterbox
{
    public static GetMailCountResponse Count(Call call, GetMailCountRequest request) =>
        new() { MailCount = Waiting(call).Count };

    public static MailBoxResponse List(Call call, MailBoxRequest request) => new() { MailList = { Shown(call) } };

    /// <summary>
    /// One mail, or with 0 all but those paid with real money, the oldest first. One whose things
    /// or money find no room stays, whole, and so does one with a thing that no table knows any
    /// longer. One that is gone meanwhile gives nothing: the list tells so.
    /// </summary>
    public static ReceiveMailResponse Receive(Call call, ReceiveMailRequest request)
    {
        var amounts = new List<Reward>();
        foreach (var letter in Waiting(call))
        {
            var isAsked = request.MailIdx == 0
                ? letter.Mail.PurchasePriceType != (int)PurchasePriceType.INAPP
                : letter.Mail.MailIdx == request.MailIdx;
            if (!isAsked || !letter.Rewards.All(Rewards.IsKnown) || !Rewards.Fit(call, [.. letter.Rewards, .. amounts]))
                continue;
            foreach (var bag in Bags(call))
                bag.Letters.Remove(letter);
            Rewards.Grant(call, letter.Rewards.Where(reward => reward.IsThing()));
            amounts.AddRange(letter.Rewards.Where(reward => !reward.IsThing()));
        }
        var sums = amounts.AggregateBy(
            reward => reward with { Amount = 0 }, 0, (sum, reward) => Progress.Sum(sum, reward.Amount));
        foreach (var (kind, sum) in sums)
            Rewards.Grant(call, kind with { Amount = sum });
        return call.Tell(new ReceiveMailResponse { MailList = { Shown(call) } });
    }

    static Postbag[] Bags(Call call) => [call.State<Postbag>(), call.AccountState<Postbag>()];

    /// <summary>The hero's mail and the account's, the oldest first. What has expired is thrown away.</summary>
    static List<Postbag.Letter> Waiting(Call call)
    {
        foreach (var bag in Bags(call))
            bag.Letters.RemoveAll(letter => letter.Expires <= Calendar.Now);
        return [.. Bags(call).SelectMany(bag => bag.Letters).OrderBy(letter => letter.Mail.MailIdx)];
    }

    /// <summary>The mail as the client lists it, the newest first.</summary>
    static IEnumerable<MailBox> Shown(Call call) => Waiting(call)
        .Select(letter => new MailBox(letter.Mail) { ExpireTime = (letter.Expires - Calendar.Now).TotalSeconds })
        .Reverse();
}
