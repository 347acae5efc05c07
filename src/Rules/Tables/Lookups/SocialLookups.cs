/*
 * Looks up ranks, battle rewards, tickets, attendance boards, friend grades, events,
 * notifications, speech and chat channels. Most methods scan a table's Collection and take the
 * first match or all matches, so the order of the rows matters where several fit. The arena
 * methods work in two steps: grade, tier and battle type give an id, and the id gives the row. For
 * chat, m_iChannelSum is the last channel number of a band and m_iChannelValue its size: a band
 * with sum 150 and value 50 holds channels 101 to 150.
 */
using Rules.Model;

namespace Rules.Tables;

public static partial class TemplateExtension
{
    // ---- Ranks. A row is shown under one grade, and gives the rewards of another.

    static RankInfo? FindRank(RankTemplate template, RankGrade grade, BattleType type) =>
        template.Collection.Values.FirstOrDefault(rank => rank.m_eBattleType == type && rank.m_eViewRankGrade == grade);

    /// <summary>
    /// Tiers aren't compared, so every tier of a grade gets the icon of the first row that matches.
    /// </summary>
    public static string GetRankIconPath(this RankTemplate template, RankGrade grade, BattleType type) =>
        FindRank(template, grade, type)?.m_szIcon ?? "";

    public static string GetRankGradeName(this RankTemplate template, RankGrade grade, BattleType type) =>
        GetText(FindRank(template, grade, type)?.m_uNameStringTIDRef ?? 0);

    /// <summary>
    /// Matches the grade that is shown, not the one that decides the rewards. 0 means that no row
    /// fits.
    /// </summary>
    public static uint GetArenaRankID(this RankTemplate template, RankGrade grade, int tier, BattleType type) =>
        template.Collection.Values.FirstOrDefault(rank =>
            rank.m_eBattleType == type && rank.m_eViewRankGrade == grade && rank.m_iTier == tier)?.m_uID ?? 0;

    /// <summary>
    /// The text passed along is only the name that appears in the log if the row is missing; the
    /// caller then gets 0.
    /// </summary>
    public static int GetArenaViewRankPointMin(this RankTemplate template, RankGrade grade, int tier, BattleType type) =>
        FindArenaRank(template, grade, tier, type, "GetArenaRankPointMin")?.m_iRankPointMin ?? 0;

    public static int GetArenaViewRankMin(this RankTemplate template, RankGrade grade, int tier, BattleType type) =>
        FindArenaRank(template, grade, tier, type, "GetArenaRankMin")?.m_iRankMin ?? 0;

    /// <summary>
    /// The id is 0 when grade, tier and type match no row. A null row is logged under the name in
    /// who and handed back, and the callers turn it into 0.
    /// </summary>
    static RankInfo? FindArenaRank(RankTemplate template, RankGrade grade, int tier, BattleType type, string who)
    {
        var rank = template.FindContext(template.GetArenaRankID(grade, tier, type));
        if (rank == null)
            VezLogManager.Error("{0} : SyncRankInfo is null", who);
        return rank;
    }

    /// <summary>The ladder from the top.</summary>
    public static List<RankInfo> GetBattleRankList(this RankTemplate template, BattleType type) =>
        [.. template.Collection.Values
            .Where(rank => rank.m_eBattleType == type && rank.m_eRankGrade != RankGrade.NONE)
            .OrderByDescending(rank => rank.m_uID)];

    /// <summary>
    /// Compares m_eRankGrade, the grade that decides the rewards, so a grade taken from
    /// m_eViewRankGrade may find the wrong rows. The result is sorted by id and empty if nothing
    /// fits.
    /// </summary>
    public static List<BattleDailyRewardInfo> GetBattleDailyRewardList(
        this BattleDailyRewardTemplate template, RankGrade grade, BattleType type, BattleRewardType rewardType) =>
    [
        .. from reward in template.Collection.Values
           where reward.m_eBattleRewardType == rewardType
               && reward.m_eBattleType == type
               && reward.m_eRankGrade == grade
           orderby reward.m_uID
           select reward,
    ];

    /// <summary>The clocks of the tickets ask in every frame.</summary>
    public static int GetMaxTicket(this BattleTemplate template, BattleType type)
    {
        // A plain loop needs no lambda that captures type, which would allocate at each call. It
        // stops at the first battle of that type; 0 means that there is none.
        foreach (var battle in template.Collection.Values)
            if (battle.m_eBattleType == type)
                return battle.m_iTicketMax;
        return 0;
    }

    // ---- Attendance

    public static List<AttendanceRewardInfo> GetAttendanceReward(this AttendanceRewardTemplate template, uint groupID) =>
        [.. template.Collection.Values.Where(reward => reward.m_uGroupID == groupID)];

    /// <summary>
    /// Gives the same number as the length of GetAttendanceReward, without building the list.
    /// </summary>
    public static int GetAttendanceRewardCount(this AttendanceRewardTemplate template, uint groupID) =>
        template.Collection.Values.Count(reward => reward.m_uGroupID == groupID);

    /// <summary>The board that everybody has.</summary>
    public static uint GetMonthAttendanceID(this AttendanceTemplate template) =>
        template.Collection.Values.FirstOrDefault(board => board.m_eAttendanceType == AttendanceType.MAIN)?.m_uID ?? 0;

    /// <summary>
    /// Goes backwards from a group of rewards to its board, and returns the board's row, not its
    /// id.
    /// </summary>
    public static AttendanceInfo? GetAttendanceID_byAttendanceRewardID(this AttendanceTemplate template, uint groupID) =>
        template.Collection.Values.FirstOrDefault(board => board.m_uAttendanceRewardTIDRef == groupID);

    // ---- Friends, events, notifications, talks

    public static FriendGradeInfo? GetFriendRank(this FriendGradeTemplate template, FriendGradeType type) =>
        template.Collection.Values.FirstOrDefault(grade => grade.m_eFriendGradeType == type);

    /// <summary>The grade that so many days have reached; none before the first.</summary>
    public static FriendGradeInfo? GetFriendRank(this FriendGradeTemplate template, int days)
    {
        // Relies on rows that come in rising order of m_iMaintainDate, because it stops at the
        // first one that is too high. With grades at 0, 10 and 30 days, 15 days stop at 30 and
        // give the grade of 10.
        FriendGradeInfo? reached = null;
        foreach (var grade in template.Collection.Values)
        {
            // A grade counts as reached on its very day, since only a greater number stops the
            // loop. If the first row is already too high, the result is still null.
            if (grade.m_iMaintainDate > days)
                return reached;
            reached = grade;
        }
        // Reached when no row asks for more days, so this is the top grade, or null for an empty
        // table.
        return reached;
    }

    public static List<EventContentInfo> GetEventList(this EventContentTemplate template) =>
        [.. template.Collection.Values.Where(entry => entry.m_bIsEventView)];

    /// <summary>
    /// An event that exists but has another type gives false, just like an unknown id.
    /// </summary>
    public static bool IsInEventAttenDance(this EventContentTemplate template, EventType type, uint eventID) =>
        template.Collection.TryGetValue(eventID, out var entry) && entry.m_eEventType == type;

    public static LocalPushInfo? GetLocalPushInfo(this LocalPushTemplate template, LocalPushType type) =>
        template.Collection.Values.FirstOrDefault(push => push.m_eLocalPushType == type);

    /// <summary>
    /// Last in the order of the table, which is not compared with the ids; null if the table is
    /// empty.
    /// </summary>
    public static MainQuestInfo? GetLastMainQuestInfo(this MainQuestTemplate template) =>
        template.Collection.Values.LastOrDefault();

    public static List<MovieScriptInfo> GetMovieScriptGroup(this MovieScriptTemplate template, uint groupID) =>
        [.. template.Collection.Values.Where(line => line.m_uGroupID == groupID)];

    /// <summary>What a hero says in a speech bubble.</summary>
    public static string FindCharacterString(this TalkBoxTemplate template, uint uiTID, CharacterConstant eChar)
    {
        if (template.FindContext(uiTID) is not { } bubble)
            return "";
        // A 0 means that this hero has no words of its own here, so the line kept under NONE is
        // used.
        var text = bubble.m_dicStringTIDRef[eChar];
        return GetText(text != 0 ? text : bubble.m_dicStringTIDRef[CharacterConstant.NONE]);
    }

    // ---- Chat. The channels of all languages have numbers in a row.

    public static ChannelInfo? GetChannelInfo(this ChannelTemplate template, int channel) =>
        template.Collection.Values.FirstOrDefault(band =>
            channel > band.m_iChannelSum - band.m_iChannelValue && channel <= band.m_iChannelSum);

    /// <summary>
    /// Takes the id of a band's row, not the channel number that GetChannelInfo takes.
    /// </summary>
    public static string GetChannelName(this ChannelTemplate template, uint bandID)
    {
        // The text id for the name of the band with the code "gb"; the names of other bands come
        // from LocalizeSetting.
        const uint global = 206010018;
        if (!template.Collection.TryGetValue(bandID, out var band))
            return "";
        return band.m_szLanguageCode == "gb" ? GetText(global) : LocalizeSetting.GetLanguageName(band.m_szLanguageCode);
    }
}
