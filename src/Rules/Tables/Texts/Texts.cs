/*
 * Gives names to ids of the string table, so that code can ask for a text without repeating its
 * number. The numbers are the link to the data: each must match the id of a row that
 * StringTemplate loads. StringTemplate.FindContext gives null without a warning for an id that
 * isn't there, unless asked to throw, so a mistyped number can go unnoticed. As constants they are
 * copied into the code that uses them, and another assembly must be rebuilt to see a change.
 */
namespace Rules.Tables;

/// <summary>
/// The numbers of texts that several screens show, grouped by the files of content/Template/Text that hold the words. What
/// only one screen shows has its number there.
/// </summary>
public static class Texts
{
    // ---- Arena
    public const uint TeamArena = 255010001;
    public const uint InARow = 255020009;
    public const uint Place = 255030003;
    public const uint SeasonEndsSoon = 255060009;
    public const uint SeasonIsOver = 255060010;
    public const uint LostTouch = 255080018;
    public const uint MasterLevel = 255090002;
    /// <summary>
    /// Stands apart from Health and Defense, at 007 against 020 and 021, so the three can't be
    /// reached by counting up from one of them.
    /// </summary>
    public const uint Attack = 255090007;
    public const uint Health = 255090020;
    public const uint Defense = 255090021;

    // ---- Bags
    public const uint NoOtherRuneLikeIt = 207090060;

    // ---- Battle
    public const uint SpiritIsTired = 250040109;

    // ---- Challenges
    public const uint Raids = 252010001;
    public const uint UnderWay = 252020013;
    public const uint NoRaidTickets = 252030008;
    public const uint Rifts = 253010001;
    public const uint EndlessTowers = 258010001;
    public const uint NoTowerTickets = 258020001;
    public const uint TowersAreClosed = 258020011;
    /// <summary>
    /// One text for each tower: this one goes with INFINITE_TOWER_SILRUM, the next with
    /// INFINITE_TOWER_INFERNO.
    /// </summary>
    public const uint EndOfSilrum = 258020012;
    public const uint EndOfInferno = 258020013;
    public const uint TowersHaveTurned = 258020014;
    public const uint Floor = 258030001;
    /// <summary>
    /// A text apart from Floor, for floors of the SPECIAL sub type.
    /// </summary>
    public const uint SpecialFloor = 258030013;

    // ---- Chat
    public const uint Guild = 206010003;
    public const uint LookingForOthers = 206050012;

    // ---- Common
    public const uint Gear = 1003;
    /// <summary>
    /// Short ids such as this one stand beside ids of nine digits in the same group, so the length
    /// of a number says nothing about its group.
    /// </summary>
    public const uint Shop = 1006;
    public const uint Costumes = 1008;
    public const uint Runes = 1009;
    public const uint Cores = 1012;
    public const uint Followers = 1015;
    public const uint Errands = 1020;
    public const uint Collection = 1022;
    public const uint LiveDuel = 1026;
    public const uint OkToClose = 5000;
    public const uint TopLevelReached = 300005;
    public const uint Ok = 200010001;
    public const uint Cancel = 200010004;
    public const uint Back = 200010005;
    public const uint ToDo = 200010010;
    public const uint Level = 200020016;
    /// <summary>
    /// Not the same text as NoStamina in the Story group, which has no word of the shop in its
    /// name.
    /// </summary>
    public const uint NoStaminaSeeShop = 200020021;
    public const uint NoHellPoints = 200020028;
    public const uint YouReceived = 200020029;
    public const uint BagsAreFull = 200020039;
    /// <summary>
    /// One text for both levels; Level and MasterLevel are texts of their own, the latter in the
    /// Arena group.
    /// </summary>
    public const uint LevelAndMasterLevel = 200020048;
    public const uint NotEnoughOf = 200020066;
    public const uint OpensAfterStage = 200020075;
    public const uint CannotBeStrengthened = 200020120;
    /// <summary>
    /// The counterpart of OpensAfterStage for stages of Zarn; choose by the kind of stage that is
    /// still to be cleared.
    /// </summary>
    public const uint OpensAfterZarnStage = 200020132;

    // ---- Friends
    public const uint NobodyNewAround = 217001029;

    // ---- Gear
    public const uint FromHeroLevel = 120000002;
    /// <summary>
    /// Starts with 129, while its neighbours start with 120 or 207: a heading here doesn't stand
    /// for one range of numbers.
    /// </summary>
    public const uint GearLevel = 129001051;
    public const uint MeltUpToTen = 207020009;
    public const uint NothingAboveAncient = 207020052;
    public const uint SoManyChosen = 207020055;
    public const uint ChooseRunes = 207030014;

    // ---- Guild
    public const uint OthersAreLeftInGuild = 209000072;
    /// <summary>
    /// A separate text from FromHeroLevel in the Gear group, in spite of the like name.
    /// </summary>
    public const uint FromLevel = 209000077;
    public const uint GuildHasChanged = 209000079;
    public const uint MasterCannotLeave = 209000089;
    public const uint EnoughDeputyMasters = 209000093;
    public const uint GuildIsFull = 209000095;
    public const uint NoGuildRightNow = 209000100;
    public const uint ReallyBuy = 209000105;
    public const uint NoLongerInGuild = 209000109;
    /// <summary>
    /// Says that something was taken before; Received in the World group is another text.
    /// </summary>
    public const uint ReceivedAlready = 209000128;

    // ---- Mail
    public const uint InYourMail = 204010017;
    public const uint AtOnce = 204020001;
    /// <summary>
    /// AtOnce, OnDay and AtLevel are three ways to say when something comes, each with an id of its
    /// own.
    /// </summary>
    public const uint OnDay = 204020002;
    public const uint AtLevel = 204020003;
    public const uint NoLetters = 205010006;
    public const uint Rewards = 205020003;
    public const uint GreetingsFromLetty = 205020103;

    // ---- SignIn
    public const uint RiftHasClosed = 108300001;
    public const uint SignInWithGoogle = 201040001;
    public const uint SignInWithFacebook = 201040002;
    public const uint NewJourney = 201040012;
    public const uint AskForName = 202020001;
    public const uint NameIsTaken = 202020005;

    // ---- Spirits
    public const uint Spirits = 222000001;
    public const uint Awakening = 222000006;
    /// <summary>
    /// Starts with 223, where the other two texts of spirits start with 222.
    /// </summary>
    public const uint SkillLevel = 223000008;

    // ---- Story
    public const uint NoStamina = 250050013;

    // ---- Workshop
    public const uint Costume = 211010009;
    /// <summary>
    /// Costume, just above, is one text and Costumes in the Common group another; don't swap them
    /// for singular and plural.
    /// </summary>
    public const uint OutOf = 213000501;

    // ---- World
    public const uint NotRightNow = 250040001;
    public const uint Zarn = 251000001;
    /// <summary>
    /// ZarnStage and HellStage are neighbours in number but separate texts, so the mode of a stage
    /// decides which to show.
    /// </summary>
    public const uint ZarnStage = 251010019;
    public const uint HellStage = 251010020;
    public const uint Received = 251020003;

    // ---- WorldBoss
    public const uint Erenos = 257010001;
    public const uint FirstClearStoryStage = 257010003;
    public const uint NoBossTickets = 257020001;
    /// <summary>
    /// Concerns the boss being away, whereas NoBossTickets concerns the player's tickets; the two
    /// cases need different texts.
    /// </summary>
    public const uint ErenosIsAway = 257020008;
}
