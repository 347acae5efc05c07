using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>Addresses of badges. Capitals don't count in them.</summary>
public static class BadgeAddress
{
    /// <summary>Every address that there is, each before those below it.</summary>
    public static IEnumerable<string> All => Enum.GetNames<NoticeableType>().SelectMany(WayTo).Distinct();

    /// <summary>"Hero", "Hero_Core", "Hero_Core_New".</summary>
    static IEnumerable<string> WayTo(string address) =>
        Above(address) is "" ? [address] : WayTo(Above(address)).Append(address);

    /// <summary>"" above the topmost ones.</summary>
    public static string Above(string address) => address[..Math.Max(0, address.LastIndexOf('_'))];

    public const string OfOvrinBoxes = "World_Zarn_Ovrinbox";

    public static string OfOvrinBox(OvrinBoxGrade grade) => $"{OfOvrinBoxes}_{grade}";

    /// <summary>The rewards for the stars of a level.</summary>
    public static string OfZarnStars(ZarnCategory category, ZarnLevel level, ModeType mode) =>
        $"World_Zarn_{category}_{NameOf(mode)}_{level}";

    /// <summary>The rewards for clearing its stages, once and often.</summary>
    public static string OfZarnReward(ZarnCategory category, ZarnLevel level, ModeType mode) =>
        $"World_Zarn_Reward_{category}_{NameOf(mode)}_{level}";

    static string NameOf(ModeType mode) => mode switch
    {
        ModeType.ZARN => "Normal",
        ModeType.ZARN_HELL => "Hell",
        _ => "",
    };

    public static string OfRaid(uint group) => $"Challenge_Raid_Reward_{group}";

    public static string OfRaid(uint group, RaidLevel level) => $"{OfRaid(group)}_{level}";

    public static string OfCodex(CodexType codex, GradeType grade) =>
        $"Codex_Reward_{(codex == CodexType.COSTUME ? "" : "Equip_")}{codex}_{grade.ToString().Replace("GRADE_", "")}";
}
