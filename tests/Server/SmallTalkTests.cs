using OvrinProtocol;
using Rules.Tables;
using Server.Deeds;
using Server.MadeUp;
using Server.Social;

namespace Server.Tests;

public sealed class SmallTalkTests : IDisposable
{
    static readonly DateTime wednesday = new(2030, 1, 9, 10, 0, 0);

    readonly TestServer server = new(); // with the content and its tables
    readonly SmallTalkLines lines = new(Content.Load<string>("SmallTalk")!);

    public void Dispose() => server.Dispose();

    [Fact]
    public void Nobody_says_what_was_said_just_before_and_each_language_stays_by_itself()
    {
        var said = new List<SmallTalkLines.Line>();
        foreach (var heard in Enumerable.Repeat<string?[]>([null, null, "Hello!", "안녕하세요", "Why?", "Mhm"], 50)
            .SelectMany(static turn => turn))
            said.Add(heard == null ? lines.Remark(wednesday) : lines.Answer(heard, wednesday));

        Assert.All(said.Zip(said.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
        Assert.All(said,
            line => Assert.Equal((false, true), (SmallTalkLines.IsKorean(line.English), SmallTalkLines.IsKorean(line.Korean))));
    }

    [Theory]
    [InlineData("Hi, everybody", "hello")]
    [InlineData("정말 고마워요", "thanks")]
    [InlineData("Which one?", "?")]
    [InlineData("This is nothing to them", "")] // no "hi" in it
    public void An_answer_is_about_what_was_said(string heard, string topic)
    {
        var answer = lines.Answer(heard, wednesday).Heard;
        Assert.True(topic == "" ? answer == "" : answer.Split(' ').Contains(topic), answer);
    }

    [Fact]
    public void Who_only_listens_keeps_nobody_company()
    {
        using var talk = new SmallTalk(server.Now, static () => false);
        using var listener = new Chatter(server.Enter("Rai"));
        using var speaker = new Chatter(server.Enter("Sina"));
        speaker.Say(MsgID.MsgPublicChatting, new PublicChatting { Message = "Hello!" });

        Assert.Equal("Sina", speaker.Hear<PublicChatting>(MsgID.MsgPublicChatting).SenderNickname);
        Assert.NotNull(talk.Find(speaker.Hear<PublicChatting>(MsgID.MsgPublicChatting).SenderNickname));
    }

    [Fact]
    public void Made_up_players_were_last_here_when_they_left_or_spoke_whatever_the_hour()
    {
        List<(bool IsHere, DateTime Last)> Look() => server.Now.Act(call =>
            MadeUpPlayers.All(call).Select(one => (Presence.IsHere(one), Presence.LastVisitUtc(one))).ToList());

        var before = Look();
        for (var hour = 0; hour < 48; hour++, before = Look())
        {
            Calendar.Now += TimeSpan.FromHours(1);
            Assert.All(Look().Zip(before), now => Assert.True(now.First.Last >= now.Second.Last.AddSeconds(-1), $"{now}"));
            Assert.InRange(before.Count(one => one.IsHere), before.Count / 6, before.Count / 2);
        }
        server.Now.Act(call => MadeUpPlayers.All(call).ForEach(Presence.Show));
        Assert.All(Look(), one => Assert.True(one.IsHere));
        Calendar.Now += TimeSpan.FromHours(1);
        Assert.All(Look(), one => Assert.True(one.Last >= Presence.Utc(Calendar.Now).AddHours(-1.1)));
    }

    [Fact]
    public void Every_day_somebody_knows_its_rift()
    {
        for (var day = wednesday; day < wednesday.AddDays(7); day = day.AddDays(1))
        {
            var name = day.DayOfWeek.ToString().ToUpperInvariant();
            var rift = Tables.DailyInvasion.Collection.Values.First(row => row.m_eDayType.ToString() == name);
            var answers = string.Join(' ', Enumerable.Range(0, 20).Select(_ => lines.Answer("today", day).English));
            Assert.Contains(TemplateExtension.GetText(rift.m_uNameStringTIDRef), answers, StringComparison.Ordinal);
        }
    }
}
