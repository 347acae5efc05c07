using Engine.Device;
using Game.App;
using Game.UI.Account;
using Rules.Tables;

namespace Game.Tests;

/// <summary>What a phone hears of the game: messages for later, achievements and times.</summary>
public sealed class PlatformServiceTests : IDisposable
{
    const int Daily = 11, Newbie = 12, Errand = 13;
    const uint Words = 77;

    readonly GameFixture game = new();
    readonly IPlatformServices before = IPlatformServices.Current;
    readonly PretendedServices phone = new();

    public PlatformServiceTests()
    {
        IPlatformServices.Current = phone;
        game.PlayToTitle();
        TableRows.Fill(Tables.String, new StringContext { m_uID = Words, m_szData = "Come back" });
        TableRows.Fill(Tables.LocalPush,
            Row(Daily, LocalPushType.SET_TIME), Row(Newbie, LocalPushType.INDUCE_CONNECTION_NEWBIE), Row(Errand, LocalPushType.FLLOWER_REQUEST_COMPLETE));

        static LocalPushInfo Row(uint id, LocalPushType type) =>
            new() { m_uID = id, m_eLocalPushType = type, m_uTitleStringTIDRef = Words, m_uDescStringTIDRef = Words, m_iTime = 21, m_bIsUse = true };
    }

    public void Dispose()
    {
        IPlatformServices.Current = before;
        game.Dispose();
    }

    static VezGameServicesManager Services => VezGameServicesManager.Instance;

    static void Register(double hour, LocalPushType type)
    {
        Services.Now = () => new DateTime(2030, 1, 1).AddHours(hour);
        Services.LocalPushRegister(type, 1800);
    }

    [Fact]
    public void The_title_tells_the_phone_what_is_allowed_and_learns_where_messages_reach_it() =>
        Assert.Equal(("messages True True", "this phone"), (phone.Told.Last(), VezLoginManager.Instance.PushToken));

    [Theory]
    [InlineData(LocalPushType.SET_TIME, 19.5, 1.5)]
    [InlineData(LocalPushType.SET_TIME, 21, 24)]
    [InlineData(LocalPushType.INDUCE_CONNECTION_NEWBIE, 19.5, 24)]
    [InlineData(LocalPushType.FLLOWER_REQUEST_COMPLETE, 19.5, 0.5)]
    public void Each_message_knows_its_time(LocalPushType type, double now, double hoursLater)
    {
        Register(now, type);

        Assert.Equal(hoursLater, phone.Notifications.Values.Single().TotalHours);
    }

    [Fact]
    public void What_the_options_no_longer_allow_is_withdrawn()
    {
        Register(12, LocalPushType.SET_TIME);
        Register(20, LocalPushType.INDUCE_CONNECTION_NEWBIE);

        VezDataManager.Option.NightPushAllow = false;
        Services.RefreshLocalPush();
        Assert.Equal([Daily], phone.Notifications.Keys);

        VezDataManager.Option.DayTimePushAllow = false;
        Register(12, LocalPushType.FLLOWER_REQUEST_COMPLETE);
        Assert.Empty(phone.Notifications);
    }

    [Fact]
    public void A_newcomer_is_invited_back_until_he_has_come()
    {
        Register(12, LocalPushType.INDUCE_CONNECTION_NEWBIE);

        Services.InitLocalPush();
        Assert.Equal([Daily, Newbie], phone.Notifications.Keys.Order());
        Services.InitLocalPush();
        Assert.Equal([Daily], phone.Notifications.Keys);
    }

    [Theory]
    [InlineData(false, false, "")]
    [InlineData(true, true, "achievements, scores")]
    [InlineData(true, false, "achieved slayer, score 95000, achievements, scores")]
    public void Boards_are_for_those_whom_the_platform_knows(bool isSignedIn, bool isGuest, string told)
    {
        TableRows.Fill(Tables.Achieve, new AchieveInfo { m_uID = 5, m_uGroupID = 5, m_iClearValue = 10, m_szAchieveID = "slayer" });
        phone.SignIn(LoginGoogle.ServiceName, static _ => { });
        phone.Answer(isSignedIn);
        if (isGuest)
            VezLoginManager.Instance.RemoveLoginInstance();
        phone.Told.Clear();
        Services.InitAchievementAndLeaderBoard();

        VezDataManager.InitNetworkData();
        foreach (var count in (int[])[9, 10])
            VezDataManager.Hero.UpdateAchieve(new() { GroupId = 5, AchieveId = 5, ProcessValue = count });
        Services.OnConfirmLeaderBoard(95);
        Services.ShowAchieveBoard();
        Services.ShowLeaderBoard();

        Assert.Equal(told, string.Join(", ", phone.Told));
    }
}
