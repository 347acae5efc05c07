using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;
using static OvrinProtocol.E_FRIEND_REQUEST_TYPE;
using static OvrinProtocol.ErrorCode;
using FriendInfo = OvrinCommon.FriendInfo;

namespace Game.UI.Social;

/// <summary>What the player is told about friends.</summary>
static class FriendTexts
{
    public const uint ListIsFull = 217001017, TooManyWait = 217001028, AskedEnough = 217001036, PartedEnough = 217001003;
    public const uint NobodyToRefuse = 217001013, NobodyToAccept = 217001019, NothingToTakeBack = 217001023;
    public const uint NoSuchHero = 217001024, NotSent = 217001009, TooMuchOf = 217001037, NoRoomFor = 217001030;

    const uint Days = 217000013, AsFriends = 217000014;

    /// <summary>
    /// The friends' own screen numbers some of them otherwise than a hero's card and the chat do, so that a text serves
    /// two failures.
    /// </summary>
    static readonly Dictionary<ErrorCode, (uint InList, uint Elsewhere)> failures = new()
    {
        [FriendPointMaxExceed] = (217001038, TooMuchOf),
        [CashPointExceed] = (TooMuchOf, TooMuchOf),
        [FriendRequestWaitExceed] = (NoRoomFor, NoRoomFor),
        [FriendAcceptWaitExceed] = (TooManyWait, TooManyWait),
        [FriendRequestError] = (217001039, 217001038),
        [FriendCancelError] = (217001040, 217001039),
        [MyFriendMaxError] = (ListIsFull, NoRoomFor),
        [OtherFriendMaxError] = (AskedEnough, AskedEnough),
        [FriendAcceptError] = (217001041, 217001040),
        [FriendDeleteLimit] = (PartedEnough, PartedEnough),
        [FriendDeleteError] = (217001042, 217001041),
        [FriendSendGoldError] = (217001043, 217001042),
        [FriendReceiveGoldError] = (217001044, 217001043),
        [FriendRequestDailyLimitExceed] = (AskedEnough, AskedEnough),
        [MyFriendAutoMaxError] = (ListIsFull, ListIsFull),
        [OtherFriendAutoMaxError] = (217001018, 217001018),
    };

    static readonly Dictionary<E_FRIEND_REQUEST_TYPE, (uint Nobody, uint One, uint Several)> outcomes = new()
    {
        [FriendRequest] = (0, 217001025, 217001027),
        [FriendCancel] = (NothingToTakeBack, 217001020, 217001022),
        [FriendAccept] = (NobodyToAccept, 217001014, 217001016),
        [FriendReject] = (NobodyToRefuse, 217001010, 217001012),
        [FriendDelete] = (0, 217001002, 0),
    };

    public static string DaysKept(int days) => $"<color=#FFB200FF> {Words(Days, days)} </color> {Words(AsFriends)}";

    /// <summary>Of failures only the first is told, and only if nothing has succeeded.</summary>
    public static void TellOutcome(
        List<FriendInfo> done, List<FriendFailList> failed, E_FRIEND_REQUEST_TYPE type, bool isInList)
    {
        if (done is [var one] && type == FriendRequest && MyHero.friendList.ContainsKey(one.HeroIdx))
            type = FriendAccept; // the other one had asked, too
        if (done.Count == 0 && failed.Count > 0)
        {
            TellFailure(failed[0], isInList);
            return;
        }
        var texts = outcomes.GetValueOrDefault(type);
        var text = done.Count switch { 0 => texts.Nobody, 1 => texts.One, _ => texts.Several };
        if (text != 0)
            Tell(text, done.Count == 1 ? done[0].Nickname : done.Count);
    }

    public static void TellFailure(FriendFailList failure, bool isInList)
    {
        var code = CodeOf(failure);
        if (code == SearchFailed)
            MessagePopupExtension.ConfirmDlg(NoSuchHero);
        else if (failures.TryGetValue(code, out var texts))
            Tell(isInList ? texts.InList : texts.Elsewhere, code switch
            {
                FriendPointMaxExceed => Tables.Money.GetMoneyName(MoneyType.FRIEND_POINT),
                CashPointExceed => Tables.Money.GetMoneyName(MoneyType.CASH),
                _ => failure.nickName,
            });
    }

    /// <summary>Somebody has done something meanwhile, of which the screen doesn't know: it asks the server again.</summary>
    public static bool AreOutOfDate(List<FriendFailList> failed) => failed.Exists(failure => CodeOf(failure)
        is SearchFailed or FriendRequestError or FriendCancelError or FriendAcceptError or FriendDeleteError
        or FriendSendGoldError or FriendReceiveGoldError);

    static ErrorCode CodeOf(FriendFailList failure) =>
        Enum.TryParse<ErrorCode>(failure.errorCode, out var code) ? code : default;

    /// <summary>Whether the hero may ask somebody now. If not, the player is told why.</summary>
    public static bool MayAsk()
    {
        if (!MayAccept())
            return false;
        return !Refuse.Briefly(MyHero.FriendRequestWaitCount >= FriendRules.MostInList, TooManyWait)
            && !Refuse.Briefly(MyHero.FriendRequestLimitCount >= FriendRules.RequestsADay, AskedEnough);
    }

    /// <inheritdoc cref="MayAsk"/>
    public static bool MayAccept() =>
        !Refuse.Briefly(MyHero.friendList.Count >= FriendRules.MostInList, ListIsFull);
}
