using Game.App;
using Game.Model;
using Rules.Model;
using Rules.Tables;
using static Game.Tests.TableRows;
using RewardInfo = Rules.Model.RewardInfo;

namespace Game.Tests;

/// <summary>What the game knows beside the account, and what it keeps on the device.</summary>
public sealed class SessionTests : IDisposable
{
    readonly string file = Path.GetTempFileName();
    readonly GameData session = new();

    public SessionTests()
    {
        File.Delete(file);
        Preferences.Open(file);
        Tables.CreateTemplate();
    }

    public void Dispose()
    {
        File.Delete(file);
        Preferences.Open(file);
    }

    [Theory]
    [InlineData("", false)]
    [InlineData("a", false)]
    [InlineData("ab", true)]
    [InlineData("영웅2022", true)]
    [InlineData("นักรบ", true)]
    [InlineData("twelve12345a", true)]
    [InlineData("thirteen12345", false)]
    [InlineData("two words", false)]
    [InlineData("Grüße", false)]
    public void A_hero_may_be_called(string name, bool isAllowed) =>
        Assert.Equal(isAllowed, GameData.NickNamingCheck(name));

    [Fact]
    public void Banners_follow_each_other_in_a_ring_and_offers_are_shown_once()
    {
        ProductBannerInfo Row(int order, uint group, uint product) => new()
        {
            m_iBannerOrder = order, m_uBannerGroupID = group, m_uProductShopProductTIDRef = product,
            m_eBannerType = BannerType.PRODUCT, m_bIsProgress = product != 9,
        };
        Fill(Tables.ProductBanner, Row(3, 7, 3), Row(2, 5, 2), Row(1, 7, 1), Row(0, 6, 9));

        Assert.Equal([7u, 5u], session.m_dicBannerInfo.Keys);
        var first = session.m_dicBannerInfo[7];
        Assert.Equal([1u, 3u], first.dicProduct.Keys);
        Assert.Same(first, first.nextBanner.nextBanner);
        Assert.True(session.SetFirstOpenBannerData());
        Assert.Equal([7u, 5u, 0u],
            Enumerable.Range(0, 3).Select(_ => session.GetfirstOpenProductBannerData()?.m_uBannerGroupID ?? 0));
    }

    [Fact]
    public void What_is_kept_has_the_names_and_forms_that_older_versions_wrote()
    {
        Assert.Equal((true, false),
            (session.GetCostumeIsView(ItemEquipSlotType.COSTUME_WEAPON), session.GetFilter("RuneColorBlue")));
        session.ChattingIsPublic = false;
        session.GuestPlatformID = "me";
        session.SetFilter("RuneColorRed", true);
        session.SetCostumeView(ItemEquipSlotType.COSTUME_WEAPON, false);
        Preferences.Set("PrevLoginType", 5);
        Preferences.Save();

        Preferences.Open(file);
        Assert.Equal(("True", "False", "me", "False"), (Preferences.GetText("RuneColorRed"), Preferences.GetText("Public"),
            Preferences.GetText("GuestPlatformID"), Preferences.GetText("COSTUME_WEAPON")));
        Assert.Equal("Tavolen", session.GetPrevLoginType().ToString());
        Preferences.Set("PrevLoginType", 99);
        Assert.Equal("None", session.GetPrevLoginType().ToString());
    }

    [Fact]
    public void A_guest_whom_a_server_refuses_is_kept_for_another_one()
    {
        foreach (var guest in (string[])["home", "", "away", "", "far", "away"])
            session.PlayGuest(guest);

        var nextDay = new GameData();
        Assert.Equal(("away", "far", "home", null),
            (nextDay.GuestPlatformID, nextDay.GuestAfter("away"), nextDay.GuestAfter("far"), nextDay.GuestAfter("home")));
    }

    [Fact]
    public void News_wait_for_the_account_that_left_them()
    {
        var account = new SampleAccount();
        var session = VezDataManager.GameData;
        var net = VezDataManager.NetData;
        net.SetUserData(account.Record);
        session.GetNewItemIDXs.AddRange([3, 1L << 40]);
        session.chattingBlockList.Add(new() { nickName = "Loud", bActive = true });
        VezDataManager.InitNetworkData();
        net.SetUserData(account.Record);
        VezDataManager.ClearData(); // back at the title
        session.Clear();

        account.Record.UserIdx++;
        net.SetUserData(account.Record);
        VezDataManager.LoadBadgeFromPlayerPrefs();
        Assert.Empty(session.GetNewItemIDXs);

        account.Record.UserIdx--;
        net.SetUserData(account.Record);
        Preferences.Set("RuneBadge", "[1, oh");
        VezDataManager.LoadBadgeFromPlayerPrefs();
        Assert.Equal([3, 1L << 40], session.GetNewItemIDXs);
        Assert.Equal(["Loud"], new GameData().chattingBlockList.Select(target => target.nickName));
        session.Clear();
    }

    [Theory]
    [InlineData(SystemLanguage.English, "2nd apple Apple Apples Berg Zebra 가람 나비 늑대")]
    [InlineData(SystemLanguage.Korean, "2nd 가람 나비 늑대 apple Apple Apples Berg Zebra")]
    public void Names_follow_each_other_as_the_language_has_them(SystemLanguage language, string names)
    {
        LocalizeSetting.SetLanguage(language);
        Assert.Equal(names, string.Join(' ', names.Split(' ').Order(StringComparer.Ordinal).Order(GameData.NameOrder)));
        LocalizeSetting.SetLanguage(SystemLanguage.English);
    }

    [Fact]
    public void A_player_changes_the_language_there_and_back()
    {
        Assert.False(LocalizeSetting.SetLanguage(SystemLanguage.Japanese));
        Assert.True(LocalizeSetting.SetLanguage(SystemLanguage.Korean));
        Assert.Equal(("확인", "ko"), (LocalizeSetting.GetText(ConstString.COMMON_BUTTON_CONFIRM), LocalizeSetting.GetISOLanguageCode(LocalizeSetting.CurrentLanguage)));
        Assert.Equal("한국어", LocalizeSetting.CurrentLanguageName);
        Assert.True(LocalizeSetting.SetLanguage(SystemLanguage.English));
        Assert.Contains("350MB", LocalizeSetting.GetTextFormat(ConstString.ASSETBUNDLE_DOWNLOAD_INSUFFICIENT_SPACE, 350));
        Assert.Equal(["中文", "中文 (繁體)", "Spanish", "", ""],
            new[] { "zh", "zh-TW", "es", "xx", "" }.Select(LocalizeSetting.GetLanguageName));
    }

    [Fact]
    public void Gold_of_a_stage_is_counted_and_no_line_of_its_rewards()
    {
        _ = new SampleAccount();
        static List<RewardInfo> Rewards() => [new(MoneyType.CASH, 1), new(MoneyType.GOLD, 20), new(MoneyType.GOLD, 3)];

        var story = new StoryContentsResult(new() { HasLevel = true, Level = 2 },
            new() { HasMasterExp = true, AddMasterExp = 7 }, Rewards());
        Assert.Equal((true, 7, 20, 2), (story.IsAnyLevelUp, story.AcquireExp, story.AcquireGold, story.RewardList.Count));

        var zarn = new ZarnContentsResult(new() { AddExp = 5 }, null, new() { GainStar = 3 }, Rewards(), Rewards());
        Assert.Equal((false, 5, 46, 1, 3),
            (zarn.IsAnyLevelUp, zarn.AcquireExp, zarn.AcquireGold, zarn.ZarnSpecialReward.Count, zarn.GainStar));
        Assert.Equal(9, new ZarnContentsResult(new(), new() { HasMasterExp = true, AddMasterExp = 9 }, null, [], []).AcquireExp);
    }
}
