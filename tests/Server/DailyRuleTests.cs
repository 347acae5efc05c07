using Game.UI.Lobby;
using Google.Protobuf;
using Ovrin2Protocol;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Mail;
using Server.Web;

namespace Server.Tests;

/// <summary>Nothing is claimed twice, early, or by another hero.</summary>
public sealed class DailyRuleTests : IDisposable
{
    readonly TestServer server = new();
    readonly Player player, other;

    public DailyRuleTests()
    {
        player = server.Enter("Sina");
        other = server.Enter("Rai");
    }

    public void Dispose() => server.Dispose();

    static ErrorCode Ask(Player who, MsgID id, IMessage request) => who.Send(id, request).Item2!.ErrorCode;

    IList<MailBox> Mail() => player.Ask<MailBoxResponse>(MsgID.MsgGetMailList, new MailBoxRequest()).MailList;

    [Theory]
    [InlineData(MsgID.MsgCompleteQuest)]
    [InlineData(MsgID.MsgCompleteAchieve)]
    [InlineData(MsgID.MsgCompleteMainQuest)]
    [InlineData(MsgID.MsgCompleteJourneyEvent)]
    [InlineData(MsgID.MsgCompleteContentPlayEvent)]
    [InlineData(MsgID.MsgAccessTimeGetReward)]
    public void A_reward_is_given_once_when_it_is_due_and_to_who_has_earned_it(MsgID claim)
    {
        long FirstAchievement() => server.Act(player, call => call.Hero.AchieveList.Keys.FirstOrDefault());
        IMessage Request() => claim switch
        {
            MsgID.MsgCompleteQuest => new CompleteQuestRequest { QuestId = 102 },
            MsgID.MsgCompleteAchieve => new CompleteAchieveRequest { AchieveIdx = FirstAchievement() },
            MsgID.MsgCompleteMainQuest => new CompleteMainQuestRequest { Id = 101 },
            MsgID.MsgCompleteJourneyEvent => new CompleteJourneyEventRequest { JourneyEventId = 1, GroupId = 1 },
            MsgID.MsgCompleteContentPlayEvent => new CompleteContentPlayEventRequest { ContentPlayEventTemplateID = 1 },
            _ => new AccessTimeGetRewardRequest { CurrentAccessTimeMins = 120 },
        };
        Assert.Equal(Refusal.Silently, Ask(player, claim, Request()));

        Calendar.Now += TimeSpan.FromMinutes(5);
        for (var i = 0; i < 5; i++)
            server.Act(player, call =>
            {
                Progress.Count(call, AchieveType.STORY);
                Progress.Played(call, ContentPlayType.ZARN_ALL, cleared: true);
            });
        var request = Request();

        Assert.Equal([Refusal.Silently, ErrorCode.Ok, Refusal.Silently],
            [Ask(new(server.Port, other.PlatformId), claim, request), Ask(player, claim, request), Ask(player, claim, request)]);
    }

    [Fact]
    public void A_hero_has_the_missions_that_it_can_do_and_gets_another_when_its_place_has_opened()
    {
        const int Duels = 106;
        List<int> Missions() =>
            server.Act(player, call => call.Hero.QuestList.Values.Select(quest => quest.QuestId).ToList());
        Assert.All(Missions(), id => Assert.Equal(0u, QuestRules.OpensWith(Tables.Quest.Collection[(uint)id].m_eQuestType)));

        server.Act(player, call => call.Hero.ZarnStageInfoMap.Add((int)QuestRules.OpensWith(QuestType.PVP_COMPLETE), new()));
        Calendar.Now += TimeSpan.FromDays(1);
        _ = Ask(player, MsgID.MsgGetMailList, new MailBoxRequest());

        Assert.Contains(Duels, Missions());
    }

    [Fact]
    public void The_journey_goes_step_by_step_to_its_last_reward()
    {
        ErrorCode Take(uint id) => Ask(player, MsgID.MsgCompleteJourneyEvent, new CompleteJourneyEventRequest
        {
            JourneyEventId = (int)id, GroupId = 1,
        });
        var rows = Tables.JourneyEventTemplate.Collection.Values;
        foreach (var step in rows.GroupBy(row => row.m_iJourneyStep))
        {
            server.Act(player, call => rows.ToList().ForEach(row => Progress.Count(call, row.m_eAchieveType, row.m_iClearValue)));
            Assert.All(rows.Where(row => row.m_iJourneyStep > step.Key || row.m_eJourneyType != JourneyType.CHAIN),
                row => Assert.NotEqual(ErrorCode.Ok, Take(row.m_uID)));
            var tasks = step.Where(row => row.m_eJourneyType == JourneyType.CHAIN).Reverse().ToList();
            Assert.All(tasks.Concat(step.Except(tasks)), row => Assert.Equal(ErrorCode.Ok, Take(row.m_uID)));
        }

        Assert.Equal(rows.Count, Mail().Count);
    }

    [Fact]
    public void The_calendar_of_the_month_begins_anew_and_who_was_long_away_is_welcomed_back()
    {
        var month = new AttendanceRequest { AttendanceIdx = (int)player.Login.UserInfo.Notify.Attendance[0].AttendanceIdx };
        Assert.Equal(Refusal.Silently, Ask(other, MsgID.MsgAttendance, month));
        for (var day = 1; day <= 29; day++, Calendar.Now += TimeSpan.FromDays(1))
            Assert.Equal([ErrorCode.Ok, ErrorCode.AlreadyAttended],
                [Ask(player, MsgID.MsgAttendance, month), Ask(player, MsgID.MsgAttendance, month)]);

        Assert.Equal([101, 128], Mail().Take(2).Select(mail => mail.ItemId));
        Assert.Equal([1, 2, 4], Calendars());
        Calendar.Now += TimeSpan.FromDays(14);
        Assert.Equal([1, 2, 4, 3], Calendars());

        IEnumerable<int> Calendars() => new Player(server.Port, player.PlatformId)
            .Login.UserInfo.Notify.Attendance.Select(calendar => calendar.AttendanceTemplateId);
    }

    [Fact]
    public void A_mail_is_for_its_hero_for_once_and_for_a_month()
    {
        for (var i = 0; i < 2; i++)
            server.Act(player, call => Post.Send(call, 1, Reward.Money(MoneyType.GOLD, 10)));
        int Take(Player who, long mail) => who.Ask<ReceiveMailResponse>(MsgID.MsgReceiveMail,
            new ReceiveMailRequest { MailIdx = mail }).Rewarddata.Count;
        var first = Mail()[0].MailIdx;

        Assert.Equal([0, 1, 0], [Take(other, first), Take(player, first), Take(player, first)]);
        Calendar.Now += TimeSpan.FromDays(31);
        Assert.Equal(0, Take(player, 0));
    }

    [Theory]
    [InlineData("1:4:100|1:6:5", "100 5")]
    [InlineData("1:4|x:4:7|1:4:99999999999|2:123:8|10:1:9||1:6:5", "5")]
    [InlineData("", "")]
    public void A_malformed_entry_of_a_mail_is_skipped(string entries, string amounts)
    {
        var mail = new MailBox { MailType = (int)MailType.REWARD_PUSH, ItemString = entries };

        Assert.Equal(amounts, string.Join(' ', mail.GetPostBoxReward().Select(reward => reward.Value)));
    }
}
