using Game.App;
using Game.UI.Framework;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>
/// Lets a <see cref="Monkey"/> loose. $PRESSES says for how long, $SEED in which order. Again and again it has to find
/// the lobby, and to have there what a fresh sign-in brings; between such sessions, hours pass.
/// </summary>
public abstract class MonkeyJourney : Journey
{
    const int PressesOfAnOuting = 150;
    const int OutingsOfASession = 10;
    const int HoursBetweenSessions = 11;
    const uint StaminaUsed = 3301;

    static readonly int presses = Setting("PRESSES", 300);
    static readonly int seed = Setting("SEED", 1);

    // All doors are open to both.
    static readonly string[] poor = ["setlevel 20", "setstory 15", "setzarn 50"];

    static readonly string[] rich =
    [
        "setlevel 60", "setstory 15", "setzarn 50", "wear 5",
        "addgold 50000000", "addcash 30000", "addstamina 200", "addmaterials 100", "addsouls 200", "addhonor 5000",
        "addguildcoin 5000", "addfriendpoint 500", "addraidticket 5", "addboxes 5", "addmail 8", "addhellpoint 50",
    ];

    readonly Diary diary = new();
    readonly Random luck = new(seed);
    FickleServer? fickle;
    Person player = null!;
    Monkey monkey = null!;

    private protected override string Service => fickle?.Address ?? server.Address;

    static int Setting(string name, int otherwise) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), out var value) ? value : otherwise;

    public override void Dispose()
    {
        diary.Dispose();
        fickle?.Dispose();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    private protected void LetLoose(bool isRich, bool serverIsFickle)
    {
        fickle = serverIsFickle ? new(server.Address, seed, diary.Note) : null;
        GetsNews = true;
        player = Begin(isRich ? "Rich" : "Poor", isRich ? rich : poor);
        player.Expect(""); // the diary collects them all
        monkey = new(player, diary, seed) { HasTime = presses > PressesOfAnOuting * OutingsOfASession };
        if (isRich)
            GiveThings();
        while (diary.Presses < presses)
        {
            try
            {
                PlaySession();
                if (diary.Presses >= presses)
                    break;
                if (isRich)
                {
                    player.Cheat(rich);
                    GiveThings();
                }
            }
            catch (Monkey.Stuck stuck)
            {
                diary.Fault(stuck.Message, seen: player.TellScreen());
            }
            BeFickle(false);
            player.Relaunch(() => server.Skip(TimeSpan.FromHours(HoursBetweenSessions)));
            Console.WriteLine($"{diary.Presses} presses on {monkey.Tried} things, "
                + $"{fickle?.Mishaps ?? 0} mishaps of the server; {diary.Coverage}");
        }
        Assert.True(diary.Faults == "", diary.Faults);
    }

    void PlaySession()
    {
        BeFickle(true);
        for (var outing = 0; outing < OutingsOfASession && diary.Presses < presses; outing++)
        {
            for (var end = diary.Presses + PressesOfAnOuting; diary.Presses < end;)
                monkey.Play();
            monkey.GoToLobby();
        }
        BeFickle(false);
        if (fickle != null) // what the lobby looks up may have been refused
        {
            VezSceneManager.Instance.LoadScene(SceneType.LobbyScene, 0);
            player.Step();
            monkey.SignIn();
        }
        foreach (var (index, calendar) in VezDataManager.User.AttendanceDictionary.ToArray())
            if (calendar.AttendanceResetTimeSec < 0) // or the next sign-in would take the day's gift
                VezNetworkManger.Web!.ReqAttendance(index);
        monkey.WaitForServer();
        CompareWithFreshSignIn();
    }

    void CompareWithFreshSignIn()
    {
        var played = ModelLines.Of(VezDataManager.User);
        List<string> mayDiffer = [];
        // The lobby looks these up when it opens, and only for the hero that is played then.
        if (diary.HasOpenedSinceAsked(PopupUIType.LobbyHeroSelectUI) && VezDataManager.User.heroData_list.Count > 1)
            mayDiffer.AddRange([".friendList[", ".HeroJoinGuildData.", ".KnowsSpirits", ".PossessionDataDic["]);
        // The start of a reverse stage can't tell that its stamina has counted; the next reply with achievements does.
        if (diary.HasOpenedSinceAsked(PopupUIType.LobbyReverseStoryInfoUI))
            mayDiffer.Add($".AchieveList[{StaminaUsed}]");

        player.Relaunch();
        if (!monkey.SignIn())
            throw new Monkey.Stuck("the game has forgotten its player");
        var fresh = ModelLines.Of(VezDataManager.User);
        played.RemoveAll(MayDiffer);
        fresh.RemoveAll(MayDiffer);
        try
        {
            ModelLines.AssertSame(played, fresh);
        }
        catch (Xunit.Sdk.XunitException difference)
        {
            diary.Fault(difference.Message);
        }

        bool MayDiffer(string line) => mayDiffer.Exists(line.Contains);
    }

    /// <summary>Several of a kind, as most that is made of them needs.</summary>
    void GiveThings()
    {
        var hero = (CharacterConstant)VezDataManager.Hero.hero_id;
        Give("addcostume", Tables.ItemCostume.Collection.Values.Where(row => row.m_eCharacter == hero));
        Give("additem", Tables.ItemEquip.Collection.Values.Where(row => row.m_eCharacter == hero));
        Give("addrune", Tables.ItemRune.Collection.Values);
        Give("addcore", Tables.ItemCore.Collection.Values);

        void Give(string command, IEnumerable<BaseStandardContext> rows)
        {
            foreach (var row in luck.GetItems([.. rows], 2))
                player.Cheat([.. Enumerable.Repeat($"{command} {row.m_uID}", 3)]);
        }
    }

    void BeFickle(bool isSo) => fickle?.IsFickle = isSo;
}
