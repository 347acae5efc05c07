using OvrinCommon;
using Rules.Failures;
using Rules.Model;
using Rules.Tables;
using static Rules.Tables.TemplateExtension;

namespace Game.UI.Lobby;

/// <summary>
/// What a mail says and holds. Most name only a row, of the shop, a calendar or an event, and the rest follows from
/// that.
/// </summary>
public static class PostDataExtension
{
    const string MailIcon = "UI/UI_Icon/Icon_Mail";
    const uint ForComingBy = 205020001, HasArrived = 205020002, ThanksForBuying = 205020004, IsInside = 205020005,
        ForEventDay = 205020006, FromEventShop = 205020007, Subscription = 205020008, ForPlaying = 205020009,
        FromJourney = 205020010, Received = 1000000;

    /// <summary>It was paid with real money, and can be sent back as long as it is not taken.</summary>
    public static bool IsPurchase(this MailBox mail) => mail.PurchasePriceType == (int)PurchasePriceType.INAPP;

    /// <summary>Until it is thrown away.</summary>
    public static double SecondsLeft(this MailBox mail) =>
        Math.Max(0, mail.ExpireTime - (Time.RealNow - Now.PostListedAt));

    public static string GetPostBoxDataName(this MailBox mail) => mail.Title switch
    {
        "" => GetText(TitleOf(mail)),
        var title => uint.TryParse(title, out var id) ? GetText(id) : title,
    };

    public static string GetPostBoxDataMessage(this MailBox mail) => (MailType)mail.MailType switch
    {
        _ when mail.Message != "" => mail.Message,
        MailType.SHOP_PRODUCT when Product(mail) is { } product => MessageOf(product),
        MailType.SPECIAL_PRODUCT when Special(mail) is { } special && ConditionOf(special) is not "" and var condition =>
            GetTextFormat(Subscription, condition),
        MailType.MONEY when mail.GetPostBoxReward() is [var money] => GetTextFormat(Received, money.Name, money.Value),
        MailType.MATERIAL when mail.GetPostBoxReward() is [var material] => GetTextFormat(HasArrived, material.Name),
        MailType.ATTENDANCE_REWARD or MailType.CONTENT_PLAY_EVENT or MailType.JOURNEY_EVENT
            when mail.GetPostBoxReward() is [{ SavedType: RewardType.MONEY or RewardType.MATERIAL } gift] =>
            GetTextFormat(IsInside, gift.Name),
        _ => "",
    };

    public static string GetPostBoxDataIcon(this MailBox mail) => (MailType)mail.MailType switch
    {
        MailType.ATTENDANCE_REWARD when Day(mail) is { } day =>
            Tables.Attendance.GetAttendanceID_byAttendanceRewardID(day.m_uGroupID)?.m_szIcon,
        MailType.SHOP_PRODUCT => Product(mail)?.m_szIcon,
        MailType.MONEY => mail.GetPostBoxReward().FirstOrDefault()?.IconPath,
        MailType.CONTENT_PLAY_EVENT => Row(Tables.ContentPlayEvent, mail)?.m_szIcon,
        _ => null,
    } ?? MailIcon;

    /// <summary>What can't be read, and what no table knows, is left out.</summary>
    public static List<RewardInfo> GetPostBoxReward(this MailBox mail) =>
        [.. Contents(mail).Select(Known).OfType<RewardInfo>()];

    static IEnumerable<(RewardType Type, uint Id, int Amount)> Contents(MailBox mail) => (MailType)mail.MailType switch
    {
        MailType.ATTENDANCE_REWARD when Day(mail) is { } row =>
            [(row.m_eRewardType, row.m_uRewardTIDRef, row.m_iRewardValue)],
        MailType.CONTENT_PLAY_EVENT when Row(Tables.ContentPlayEvent, mail) is { } row =>
            [(row.m_eRewardType, row.m_uRewardTIDRef, row.m_iRewardValue)],
        MailType.JOURNEY_EVENT when Row(Tables.JourneyEventTemplate, mail) is { } row =>
            [(row.m_eRewardType, row.m_uRewardTIDRef, row.m_iRewardValue)],
        MailType.SHOP_PRODUCT when Product(mail) is { m_eShopProductType: ShopProductType.MONEY } row =>
            [(RewardType.MONEY, row.m_uProductID, row.m_iProductValue)],
        MailType.SHOP_PRODUCT when Product(mail) is { m_eShopProductType: ShopProductType.MATERIAL } row =>
            [(RewardType.MATERIAL, row.m_uProductID, mail.ItemEa)],
        MailType.SPECIAL_PRODUCT when Special(mail) is { } row =>
            row.m_uPurchaseID.Select((id, i) => ((RewardType)row.m_ePurchaseItemType[i], id, row.m_iPurchaseValue[i])),
        MailType.REWARD_PUSH => mail.ItemString.Split('|').Select(ReadEntry),
        var type => [(KindOf(type), (uint)mail.ItemId, mail.ItemEa)],
    };

    static RewardType KindOf(MailType type) => type switch
    {
        MailType.MONEY => RewardType.MONEY,
        MailType.MATERIAL => RewardType.MATERIAL,
        MailType.ITEM_EQUIP => RewardType.ITEMEQUIP,
        MailType.ITEM_COSTUME => RewardType.ITEMCOSTUME,
        MailType.ITEM_CORE => RewardType.ITEMCORE,
        MailType.ITEM_SOUL_STONE => RewardType.SOULSTONE,
        _ => RewardType.NONE,
    };

    static (RewardType, uint, int) ReadEntry(string entry) =>
        entry.Split(':') is [var first, var second, var third]
            && int.TryParse(first, out var type)
            && uint.TryParse(second, out var id)
            && int.TryParse(third, out var amount)
            ? ((RewardType)type, id, amount)
            : default;

    static RewardInfo? Known((RewardType Type, uint Id, int Amount) entry)
    {
        try
        {
            return entry.Type is >= RewardType.MONEY and <= RewardType.SOULSTONE
                ? new(entry.Type, entry.Id, entry.Amount)
                : null;
        }
        catch (BaseClientException)
        {
            return null;
        }
    }

    static uint TitleOf(MailBox mail) => (MailType)mail.MailType switch
    {
        MailType.ATTENDANCE_REWARD =>
            Day(mail)?.m_eAttendanceSubType == AttendanceSubType.EVENT ? ForEventDay : ForComingBy,
        MailType.SHOP_PRODUCT when Product(mail) is { } row =>
            row.m_eShopType == ShopType.EVENT_SHOP ? FromEventShop : row.m_uNameStringTIDRef,
        MailType.SPECIAL_PRODUCT
            when Special(mail) is { } row && Tables.ShopProduct.GetShopProductProductID(row.m_uGroupID) is { } product =>
            product.m_uNameStringTIDRef,
        MailType.CONTENT_PLAY_EVENT => ForPlaying,
        MailType.JOURNEY_EVENT => FromJourney,
        _ => PostPopupUI.Mail,
    };

    static string MessageOf(ShopProductInfo product) => product.m_eShopProductType switch
    {
        var type when product.m_eShopType == ShopType.EVENT_SHOP || type is ShopProductType.PACKAGE or ShopProductType.MONEY =>
            GetTextFormat(ThanksForBuying, GetText(product.m_uNameStringTIDRef)),
        ShopProductType.MATERIAL =>
            GetTextFormat(ThanksForBuying, GetText(Tables.Storage.Collection[product.m_uProductID].m_uNameStringTIDRef)),
        ShopProductType.MONTHLY or ShopProductType.CHARACTER_LEVEL or ShopProductType.MASTER_LEVEL =>
            GetText(product.m_uInfoStringTIDRef),
        _ => "",
    };

    static string ConditionOf(SpecialProductInfo row) => row.m_eTermsGetType switch
    {
        _ when row.m_eTermsGetDivisionType == TermsGetDivisionType.IMMEDIATELY => GetText(Texts.AtOnce),
        TermsGetType.DAILY => GetTextFormat(Texts.OnDay, row.m_iValue),
        TermsGetType.CHARACTER_LEVEL or TermsGetType.MASTER_LEVEL => GetTextFormat(Texts.AtLevel, row.m_iValue),
        _ => "",
    };

    static T? Row<T>(BaseStandardTemplate<T> table, MailBox mail) where T : BaseStandardContext, new() =>
        table.Collection.GetValueOrDefault((uint)mail.ItemId);

    static AttendanceRewardInfo? Day(MailBox mail) => Row(Tables.AttendanceReward, mail);

    static ShopProductInfo? Product(MailBox mail) => Row(Tables.ShopProduct, mail);

    static SpecialProductInfo? Special(MailBox mail) =>
        Tables.SpecialProduct.Collection.GetValueOrDefault((uint)mail.ItemId);
}
