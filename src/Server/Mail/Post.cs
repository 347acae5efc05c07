using OvrinCommon;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Mail;

/// <summary>Sends rewards by mail, to any hero.</summary>
static class Post
{
    static readonly TimeSpan keptFor = TimeSpan.FromDays(30);

    /// <param name="title">The id of a text.</param>
    public static void Send(Call to, uint title, params IEnumerable<Reward> rewards)
    {
        List<Reward> inside = [.. rewards.Where(reward => !reward.IsNothing())];
        if (inside.Count == 0)
            return;
        var mail = Send(to, MailType.REWARD_PUSH, 0, inside);
        mail.Title = $"{title}";
        mail.ItemString = string.Join('|', inside.Select(reward => $"{(int)reward.Type}:{reward.Id}:{reward.Amount}"));
    }

    /// <summary>
    /// A mail whose words and pictures the client takes from a row: of the shop, an event or a calendar.
    /// </summary>
    /// <param name="receiver">ACCOUNT lets any hero of the account take it.</param>
    /// <returns>What the client is shown, for whoever has more to write on it.</returns>
    public static MailBox Send(Call to, MailType type, uint row, List<Reward> rewards,
        PostRecvType receiver = PostRecvType.HERO)
    {
        var mail = new MailBox
        {
            MailIdx = to.NextIndex(), MailType = (int)type, ItemId = (int)row, ItemEa = rewards.FirstOrDefault().Amount,
        };
        if (to.Account.IsMadeUp) // they never look
            return mail;
        var bag = receiver == PostRecvType.ACCOUNT ? to.AccountState<Postbag>() : to.State<Postbag>();
        bag.Letters.Add(new(mail, rewards, Calendar.Now + keptFor));
        return mail;
    }
}
