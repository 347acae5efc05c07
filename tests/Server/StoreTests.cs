using Google.Protobuf;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Accounts;
using Server.Deeds;
using Server.MadeUp;
using Server.Storage;
using Server.Web;

namespace Server.Tests;

/// <summary>What the server keeps, and what it does when the disk lets it down.</summary>
public sealed class StoreTests : IDisposable
{
    sealed class Ledger
    {
        public List<Item> Gifts = [];
    }

    /// <summary>Gives Rai so much gold, and notes it first.</summary>
    static class Bank
    {
        public static ExpandInventoryResponse Give(Call call, ExpandInventoryRequest request)
        {
            call.States.Of<Ledger>().Gifts.Add(new() { ItemIdx = call.NextIndex() });
            Wallet.Earn(call.For("rai")!, MoneyType.GOLD, request.ExpandCount);
            Wallet.Pay(call, MoneyType.GOLD, request.ExpandCount);
            return new();
        }
    }

    readonly TestServer server = new(typeof(Bank));
    readonly List<string> logged = [];

    public StoreTests() => Log.Written += Note;

    public void Dispose()
    {
        Log.Written -= Note;
        server.Dispose();
    }

    void Note(Severity level, string text, Exception? exception) => logged.Add(text);

    string StoreFile => Path.Combine(server.Folder, Store.FileName);

    static ErrorCode Give(Player player, int gold) =>
        player.Send(MsgID.MsgExpandInventory, new ExpandInventoryRequest { ExpandCount = gold }).Item2!.ErrorCode;

    [Fact]
    public void A_request_changes_all_accounts_and_states_that_it_touches_or_none()
    {
        var sina = server.Enter("Sina");
        server.Enter("Rai");
        server.Act(sina, call => call.Hero.Gold = 10);
        (int Sina, int Rai, int Gifts) Look() => server.Now.Act(call =>
            (call.For("Sina")!.Hero.Gold, call.For("Rai")!.Hero.Gold, call.States.Of<Ledger>().Gifts.Count));

        Assert.Equal([ErrorCode.Ok, ErrorCode.GoldShortage], [Give(sina, 7), Give(sina, 7)]);
        Assert.Equal((3, 7, 1), Look());
        server.StartAgain();
        Assert.Equal((3, 7, 1), Look());
    }

    [Fact]
    public void Files_of_accounts_are_taken_over_and_a_damaged_one_is_told_and_kept()
    {
        var folder = Directory.CreateDirectory(Path.Combine(server.Folder, "accounts")).FullName;
        var index = 900_000L;
        var user = new User
        {
            UserIdx = index, HeroList = { NewHero.Create(CharacterConstant.RAI, "Elder", () => ++index) }, ActiveHeroIdx = index = 900_001,
        };
        var elder = user.HeroList[0];
        var whole = Belongings(elder);
        elder.ManufactureLevel = 0;
        elder.Notify.RaidMissionListNotify[0].MissionId = 11;
        elder.RunepageList.Clear();
        File.WriteAllBytes(Path.Combine(folder, "900000.account"), new StoredAccount
        {
            User = user, PlatformIds = { [1] = "old" }, LastIndex = 901_000,
        }.ToByteArray());
        File.WriteAllBytes(Path.Combine(folder, "950000.account"),
            new StoredAccount { User = new() { UserIdx = 950_000 } }.ToByteArray()); // cut short
        File.WriteAllBytes(Path.Combine(server.Folder, "secret"), []);
        server.StartAgain();

        Assert.Equal(whole, Belongings(new Player(server.Port, "old").Login.UserInfo.HeroList.Single()));
        Assert.True(server.Enter("Sina").Login.UserInfo.UserIdx > 950_000);
        Assert.Equal(["900000.account.taken", "950000.account.broken"], Directory.GetFiles(folder).Select(Path.GetFileName).Order());
        Assert.Equal(2, logged.Count(line => line.Contains("is damaged")));
        Assert.Equal(32, new FileInfo(Path.Combine(server.Folder, "secret")).Length);

        static (string, int, int, string) Belongings(Hero hero) =>
            (hero.Nickname, hero.ManufactureLevel, hero.RunepageList.Count, hero.Notify.RaidMissionListNotify.ToString());
    }

    [Fact]
    public void A_damaged_account_is_told_and_never_written_over()
    {
        var sina = server.Enter("Sina");
        server.Now.Dispose();
        using (var database = new Database(StoreFile))
            database.Run("UPDATE accounts SET record = substr(record, 1, 40) WHERE idx = $1", sina.Login.UserInfo.UserIdx);
        server.StartAgain();

        Assert.Equal(ErrorCode.InvalidData,
            Player.Unknown(server.Port).Send(MsgID.MsgLogin, new LoginRequest { PlatformId = sina.PlatformId }).Item2!.ErrorCode);
        Assert.Contains(logged, line => line.Contains("is damaged"));
        server.Enter("Rai");
        server.Now.Dispose();
        using var after = new Database(StoreFile);
        Assert.Equal(40L, after.Value("SELECT length(record) FROM accounts WHERE idx = $1", sina.Login.UserInfo.UserIdx));
    }

    [Theory]
    [InlineData("zeros in the middle")]
    [InlineData("cut short")]
    [InlineData("another head")]
    [InlineData("a changed letter")]
    [InlineData("gone")]
    [InlineData("without its log")]
    [InlineData("an unreadable reply")]
    public void A_store_that_is_damaged_gives_way_to_its_copy(string damage)
    {
        var bare = ReadStore(); // all that follows is only in its log yet
        var sina = server.Enter("Sina");
        server.Act(sina, call => call.Hero.Gold = 1234);
        new SecondCopy(server.Now.Store, server.Folder).Dispose();
        server.Now.Dispose();
        if (damage == "an unreadable reply")
            using (var database = new Database(StoreFile))
                database.Run("UPDATE accounts SET replies = zeroblob(length(replies)) WHERE idx = $1", sina.Login.UserInfo.UserIdx);
        var bytes = ReadStore();
        switch (damage)
        {
            case "zeros in the middle": bytes.AsSpan(bytes.Length / 2, 20_000).Clear(); break;
            case "cut short": Array.Resize(ref bytes, bytes.Length / 2); break;
            case "another head": bytes.AsSpan(0, 100).Fill(7); break;
            case "a changed letter": while (bytes.AsSpan().IndexOf("Sina"u8) is >= 0 and var at) bytes[at]++; break;
            case "without its log": bytes = bare; break;
        }
        File.WriteAllBytes(StoreFile, bytes);
        if (damage == "gone")
            File.Delete(StoreFile);

        Assert.NotNull(SecondCopy.GoBack(server.Folder));
        Assert.Null(SecondCopy.GoBack(server.Folder));
        server.StartAgain();

        Assert.Equal(1234, new Player(server.Port, sina.PlatformId).Login.UserInfo.HeroList.Single().Gold);
        Assert.True(damage == "gone" || File.ReadAllBytes(StoreFile + ".broken").SequenceEqual(bytes));

        byte[] ReadStore()
        {
            using var file = new FileStream(StoreFile, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            var all = new byte[file.Length];
            file.ReadExactly(all);
            return all;
        }
    }

    [Fact]
    public void Without_a_sound_copy_nothing_is_written_over()
    {
        server.Now.Dispose();
        File.WriteAllText(StoreFile, "damaged");
        File.WriteAllText(StoreFile + ".copy", "damaged, too");
        Assert.Null(SecondCopy.GoBack(server.Folder));
        Assert.Equal("damaged", File.ReadAllText(StoreFile));

        File.Delete(StoreFile);
        Assert.Equal(SecondCopy.Never, SecondCopy.GoBack(server.Folder));
        Assert.Equal("damaged, too", File.ReadAllText(StoreFile + ".copy.broken"));
    }

    [Fact]
    public void A_made_up_player_whose_record_is_damaged_stops_nobody_and_comes_back()
    {
        server.StartAgain(); // they have their guilds by now
        var company = Company();
        Assert.Contains(company, one => one.Guild != 0);
        server.Now.Dispose();
        using (var database = new Database(StoreFile))
            database.Run("UPDATE accounts SET record = substr(record, 1, 40) WHERE idx % 2 = 0");

        server.StartAgain();

        Assert.Equal(company, Company());
        server.Enter("Sina");

        List<(string, long, int, long Guild)> Company() => server.Now.Act(call => MadeUpPlayers.All(call)
            .Select(player => (player.Hero.Nickname, player.Hero.HeroIdx, player.Hero.Level, player.Hero.GuildIdx)).Order().ToList());
    }

    [Fact]
    public void A_full_disk_is_named_and_costs_only_the_request_that_found_it_full()
    {
        var sina = server.Enter("Sina");
        server.Enter("Rai");
        server.Act(sina, call => call.Hero.Gold = 100_000);
        server.Now.Store.Database.Run("PRAGMA max_page_count = 1"); // no more than it has
        var given = 0;
        while (given < 10_000 && Give(sina, 1) == ErrorCode.Ok)
            given++;
        Assert.Contains(logged, line => line.Contains("The disk is full"));

        server.Now.Store.Database.Run("PRAGMA max_page_count = 1000000");
        Assert.Equal(ErrorCode.Ok, Give(sina, 1));
        server.StartAgain();
        Assert.Equal((given + 1, given + 1), server.Now.Act(call => (call.For("Rai")!.Hero.Gold, call.States.Of<Ledger>().Gifts.Count)));
    }

    [Fact]
    public void A_report_is_logged_as_one_harmless_line()
    {
        Player.Unknown(server.Port)
            .Send(MsgID.MsgClientErrorTxt, new ClientErrorTxtRequest { Msg = "oops\n[Error] forged\u001b[2J\u202e" });

        Assert.Equal("A game reports: oops [Error] forged [2J ", Assert.Single(logged));
    }
}
