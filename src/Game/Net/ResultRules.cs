using OvrinProtocol;
using Rules.Tables;
using static Game.Net.Afterwards;
using static OvrinProtocol.ErrorCode;

namespace Game.Net;

/// <summary>What the client does about each result.</summary>
public static class ResultRules
{
    const uint LinkTexts = 299000000;

    static readonly ResultRule pass = new(Reaction.Pass), ignore = new(Reaction.Ignore);

    static readonly Dictionary<ErrorCode, ResultRule> web = new()
    {
        [Ok] = pass,
        [PlatformAssociatedWithDifferentId] = pass,
        [DuplicatedNickname] = pass,
        [IncorrectLogin] = pass,
        [HeroNoneCreateHeroFirstBeforeLogin] = pass,
        [AccountLeavingStatus] = pass,
        [AccountLeaveCompleteStatus] = pass,
        [AccountSleepStatus] = pass,
        [AccountTermSanctions] = pass,
        [AccountPermanentSanctions] = pass,
        [ServerErrorArenaNotOpen] = pass,
        [CanNotBeCanceldFollowerRequest] = pass,
        [AlreadyJoinedGuild] = pass,
        [CannotFindGuild] = pass,
        [DuplicatedGuildName] = pass,
        [DonotHaveGuild] = pass,
        [AlreadyAttended] = pass,

        [NotExsitsUseridx] = ignore,
        [NotFindRuneStone] = ignore,
        [ManufactureLimitExceed] = ignore,

        [IncorrectSessionInfo] = Dialog(299000101, RestartGame),
        [Dberror] = new(Reaction.AskAgain, 254010901),
        [InvalidData] = Dialog(254010902), // the server keeps it damaged; whose it is may be another's
        [InvalidNickName] = Dialog(202020009), // the server knows more banned words than this game does
        [ThereIsNoReward] = Dialog(200020102, GotoLobby),
        [NotPlayableDayOfWeek] = Dialog(Texts.RiftHasClosed, RestartGame),
        [TicketBuyCountMax] = Dialog(254010012),

        // What a screen believed is out of date, like the stamina that was due in the next second. It stays, and so does a
        // fight.
        [InventoryFull] = Dialog(Texts.BagsAreFull),
        [StaminaShortage] = Dialog(Texts.NoStamina),
        [ShortageHellPoint] = Dialog(Texts.NoHellPoints),
        [RaidTicketShortage] = Dialog(Texts.NoRaidTickets),
        [DailyInvasionTicketShortage] = Dialog(253010035),
        [InfiniteTowerTicketShortage] = Dialog(Texts.NoTowerTickets),
        [BattleTicketShortage] = Dialog(254010016),

        [(ErrorCode)1016] = Dialog(1200012), // a product that the store did not hand over
        [JoinWaitingListFull] = Dialog(209000116),
        [NotGuildMember] = Dialog(Texts.NoGuildRightNow),
        [GuildReJoinTimeNotPassed] = Dialog(Texts.NoGuildRightNow),
        [GuildJoinPenaltyRemain] = Dialog(Texts.NoGuildRightNow),
        [AlreadyJoinGuildOrDontFindHero] = Dialog(209000031, AskForGuildMembers),
        [NotGuildMasterOrSecondMaster] = new(Reaction.Notice, Texts.GuildHasChanged),
        [NotGuildMaster] = new(Reaction.Notice, 209000084),
        [GuildMemberFull] = Dialog(Texts.GuildIsFull, AskForGuildMembers), // these four: somebody else was quicker
        [SubMasterCountMax] = Dialog(Texts.EnoughDeputyMasters, AskForGuildMembers),
        [CanNotBreakRemainMember] = Dialog(Texts.OthersAreLeftInGuild, AskForGuildMembers),
        [DoNotLeaveGuildMaster] = Dialog(Texts.MasterCannotLeave, AskForGuildMembers),
        [AlreadyReceivedReward] = new(Reaction.Notice, Texts.ReceivedAlready),
        [YouCanNotGiveBlessings] = Dialog(208000103), // asked for in the last second, over a slow line
        [EmptyMail] = Dialog(Texts.NoLetters),
        [InfiniteTowerResetRecords] = Dialog(Texts.TowersHaveTurned, LeaveTower),
        [InfiniteTowerNoEntryTime] = Dialog(Texts.TowersAreClosed, LeaveTower),
        [InvalidCoupon] = Dialog(203090003),
        [ExpiredCoupon] = Dialog(203090004),
        [UsedCoupon] = Dialog(203090005),
        [NoRewardsForCoupon] = Dialog(203090006),
    };

    static readonly Dictionary<ErrorCode, ResultRule> link = new()
    {
        [Ok] = ignore, // a message that nothing takes up
        [InvalidHeroId] = ignore,
        [InvalidSkillId] = ignore,
        [TcpErrorNotExistTarget] = ignore,
        [TcpErrorSkillCooltimeError] = ignore,
        [TcpErrorNotExistSkill] = ignore,
        [TcpErrorPartyErrorOpenScenarioLow] = ignore,
        [TcpErrorWebRequest] = Dialog(299000101, RestartGame),
        [TcpErrorPartyErrorInvalidPartyId] = new(Reaction.Notice, 257020025),
        [BattleTicketShortage] = new(Reaction.Notice, Texts.NoBossTickets), // the arena has a message of its own for that
        [TcpErrorPartyErrorPartyFull] = new(Reaction.Notice, 257020013),
        [TcpErrorPartyErrorPartyInGame] = new(Reaction.Notice, 257020014),
    };

    /// <summary>For replies of the web server. Results that no player can bring about end in a restart.</summary>
    /// <param name="asked">Not every server keeps the reverse story: one that doesn't refuses the question in its own
    /// way.</param>
    public static ResultRule OfWeb(ErrorCode code, MsgID asked = MsgID.MsgNone) =>
        web.GetValueOrDefault(code, asked == MsgID.MsgReverseStoryInfo ? ignore : Dialog(0, RestartGame));

    /// <summary>What the client does about a message of a link that its operation does not deal with.</summary>
    public static ResultRule OfLink(ErrorCode code) =>
        link.GetValueOrDefault(code, new(Reaction.Notice, LinkTexts + (uint)code));

    /// <summary>The same for datagrams. In the middle of a match, nothing takes the player out of it.</summary>
    public static ResultRule OfDatagram(ErrorCode code) => OfLink(code) switch
    {
        { Reaction: Reaction.Ignore } when code != TcpErrorPartyErrorOpenScenarioLow => ignore,
        _ => new(Reaction.Notice, LinkTexts + (uint)code),
    };

    static ResultRule Dialog(uint text, Afterwards then = GoOn) => new(Reaction.Dialog, text, then);
}
