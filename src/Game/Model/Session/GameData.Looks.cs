using Engine.Assets;
using Engine.Graphics;
using Game.App;
using Game.Tables;

namespace Game.Model;

/// <summary>Pictures and words that many screens share.</summary>
partial class GameData
{
    const string CharacterFolder = "UI/Character/Icon_", FlagFolder = "UI/UI_NationalFlag/";

    public static Sprite? GoldIconSprite => VezTemplateManager.Money.GetMoneyIcon(MoneyType.GOLD);
    public static Sprite? CashIconSprite => VezTemplateManager.Money.GetMoneyIcon(MoneyType.CASH);
    public static Sprite? MilegeIconSprite => VezTemplateManager.Money.GetMoneyIcon(MoneyType.MILEAGE);
    public static Sprite? HonorPointIcon => VezTemplateManager.Money.GetMoneyIcon(MoneyType.HONOR_POINT);
    public static Sprite? FriendPointIcon => VezTemplateManager.Money.GetMoneyIcon(MoneyType.FRIEND_POINT);
    public static Sprite? ArenaIconSprite => VezTemplateManager.Money.GetMoneyIcon(MoneyType.TEAM_TICKET);
    public static Sprite? SyncDuelIconSprite => VezTemplateManager.Money.GetMoneyIcon(MoneyType.SYNC_DUEL_TICKET);
    public static Sprite? PvPIconSprite => VezTemplateManager.Money.GetMoneyIcon(MoneyType.PVP_TICKET);
    public static Sprite? GachaIcon => Content.Load<Sprite>("UI/UI_Icon/Gacha_Honor_1");

    /// <summary>A hero or a spirit; none for others.</summary>
    public static Sprite? FaceBigImg(CharacterConstant id) => Face(id, "_N");

    public static Sprite? FaceSmallImg(CharacterConstant id) => Face(id, "");

    static Sprite? Face(CharacterConstant id, string ending) => id switch
    {
        >= CharacterConstant.RESIAK and <= CharacterConstant.RAI => Content.Load<Sprite>($"{CharacterFolder}Hero_{(int)id}_lobby{ending}"),
        >= CharacterConstant.TOOTH and <= CharacterConstant.WISE => Content.Load<Sprite>($"{CharacterFolder}God_{(int)id - 1000}_Lobby{ending}"),
        _ => null,
    };

    /// <summary>The flag of a country, or one for all.</summary>
    public static Sprite? GetNationalFlagIcon(string CountryCode) =>
        Content.Load<Sprite>(FlagFolder + (Content.Exists<Sprite>(FlagFolder + CountryCode) ? CountryCode : "OLYMPIC"));

    public static Sprite? GetPVPRankIcon(RankGrade grade, BattleType type) => GetPVPRankIcon(VezTemplateManager.Rank.GetRankIconPath(grade, type));

    /// <summary>By the id of its row.</summary>
    public static Sprite? GetPVPRankIcon(int templateid) => GetPVPRankIcon(VezTemplateManager.Rank.FindContext((uint)templateid)?.m_szIcon ?? "");

    public static Sprite? GetPVPRankIcon(string iconPath) => iconPath == "" ? null : Content.Load<Sprite>(iconPath);

    public static string GetZarnLevelText(ZarnLevel level) => LevelText(level, 251010002);

    public static string GetRaidlevelText(ZarnLevel level) => LevelText(level, 252000001);

    /// <param name="before">The text before that of the first level.</param>
    static string LevelText(ZarnLevel level, uint before) => level switch
    {
        ZarnLevel.NONE => "",
        >= ZarnLevel.NORMAL and <= ZarnLevel.MASTER => TemplateExtension.GetText(before + (uint)level),
        _ => throw new ClientException.InvalidConsantValue(typeof(ZarnLevel), (int)level),
    };

    public static string GetWeekdayText(DayType day) => TemplateExtension.GetText(day switch
    {
        DayType.NONE => 207020019,
        >= DayType.MONDAY and <= DayType.SUNDAY => 253010005 + (uint)day,
        DayType.ALLDAY => 253010026,
        _ => throw new ClientException.InvalidConsantValue(typeof(DayType), (int)day),
    });

    public static DayType GetToday(DayOfWeek today) => today == DayOfWeek.Sunday ? DayType.SUNDAY : (DayType)today;
}
