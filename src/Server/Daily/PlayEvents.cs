using OvrinCommon;
using OvrinProtocol;
using Rules.Tables;
using Server.Deeds;
using Server.Mail;
using Server.Web;
using static Rules.Tables.ContentPlayType;

namespace Server.Daily;

/// <summary>Rewards for playing kinds of battles so often in a day.</summary>
[Family]
static class PlayEvents
{
    public static CompleteContentPlayEventResponse Complete(Call call, CompleteContentPlayEventRequest request)
    {
        var id = request.ContentPlayEventTemplateID;
        var count = call.Hero.ContentPlayEventList.FirstOrDefault(held => held.TemplateID == id);
        var row = Tables.ContentPlayEvent.Collection.GetValueOrDefault((uint)id);
        Call.Require(row != null && count is { Rewarded: false } && count.CurrentValue >= row.m_iClearValue,
            Refusal.Silently);
        count.Rewarded = true;
        call.State<News>().PlayEvents.Add(count.TemplateID);
        Post.Send(call, MailType.CONTENT_PLAY_EVENT, row.m_uID,
            [new(row.m_eRewardType, row.m_uRewardTIDRef, row.m_iRewardValue)]);
        return call.Tell(new CompleteContentPlayEventResponse());
    }

    internal static void Count(Call call, ContentPlayType kind, bool cleared)
    {
        if (kind == NONE) // no event asks for it
            return;
        var counts = cleared || kind is PVP or PVP_REALTIME; // a match is fought, whoever wins
        var held = call.Hero.ContentPlayEventList;
        foreach (var row in Tables.ContentPlayEvent.Collection.Values)
        {
            if (row.m_eContentPlayType != (cleared ? CONTENT_CLEAR : CONTENT_FAIL)
                && !(counts && Covers(row.m_eContentPlayType, kind)))
                continue;
            if (held.FirstOrDefault(count => count.TemplateID == row.m_uID) is not { } count)
                held.Add(count = new()
                {
                    TemplateID = (int)row.m_uID, TemplateGroupID = (int)row.m_uGroupID,
                    ContentPlayType = (int)row.m_eContentPlayType,
                });
            count.CurrentValue = Progress.Sum(count.CurrentValue, 1, row.m_iClearValue);
            call.State<News>().PlayEvents.Add(count.TemplateID);
        }
    }

    internal static ContentPlayEvent WithTime(ContentPlayEvent count)
    {
        count.ResetDateSec = Calendar.SecondsOfDay;
        return count;
    }

    static bool Covers(ContentPlayType wide, ContentPlayType kind)
    {
        if (kind == NONE || wide == kind)
            return kind != NONE;
        return Covers(wide, kind switch
        {
            >= ZARN_OF_ILLUSIONS_UPPER and <= ZARN_OF_CHAOS_CENTRAL => ZARN_ALL + (int)kind / 100 % 10,
            > ZARN_ALL and <= ZARN_OF_CHAOS => ZARN_ALL,
            > RAID_ALL and <= RAID_NOX => RAID_ALL,
            _ => NONE,
        });
    }

    [At(Moment.Login)]
    static void SetTimes(Call call)
    {
        foreach (var count in call.Hero.ContentPlayEventList)
            WithTime(count);
    }

    [At(Moment.NewDay)]
    static void BeginDay(Call call)
    {
        foreach (var count in call.Hero.ContentPlayEventList.Where(count => count.CurrentValue > 0))
        {
            count.CurrentValue = 0;
            count.Rewarded = false;
            call.State<News>().PlayEvents.Add(count.TemplateID);
        }
    }
}
