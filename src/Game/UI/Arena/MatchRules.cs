using Game.App;
using Game.Model;
using Game.Tables;
using Game.UI.Framework;

namespace Game.UI.Arena;

/// <summary>When somebody may fight another player, and what is said otherwise. The server goes by the same hours.</summary>
public static class MatchRules
{
    const uint Penalty = 255060001, PenaltyLasts = 255060002, SeasonEndsSoon = 255060009, ToTheShop = 208000009, TooLittleCash = 200020108;

    static readonly TimeSpan opening = TimeSpan.FromHours(19), closing = TimeSpan.FromHours(23), countingUp = TimeSpan.FromMinutes(5);

    public static BattleInfo RowOf(BattleType type) => VezTemplateManager.Battle.FindContext((uint)type) ?? new();

    /// <summary>Team matches are for the evening, so that there are teams.</summary>
    public static bool IsOpen(BattleType type, DateTime now) => type != BattleType.TEAM || now.TimeOfDay > opening && now.TimeOfDay < closing;

    public static TimeSpan UntilOpening(DateTime now) => opening - now.TimeOfDay + TimeSpan.FromDays(now.TimeOfDay > opening ? 1 : 0);

    /// <summary>The last minutes of a week, in which no match begins.</summary>
    public static bool IsSeasonEnding(DateTime now) => now.DayOfWeek == DayOfWeek.Sunday && now.TimeOfDay >= TimeSpan.FromDays(1) - countingUp;

    /// <summary>If not, the player has been told why, or is offered tickets.</summary>
    /// <param name="isInLobby">Where the shop is at hand, and the end of the season is looked at.</param>
    public static bool IsMatchStart(BattleType type, bool isInLobby)
    {
        var hero = VezDataManager.Hero;
        if (isInLobby && IsSeasonEnding(VezDataManager.NetData.ServerTime))
            MessagePopupExtension.ConfirmDlg(SeasonEndsSoon);
        else if (hero.StandingIn(type).RemainingDaliyResignTimeSec is > 0 and var seconds)
            ShowPenalty(seconds);
        else if (hero.TicketsFor(type) > 0)
            return true;
        else if (VezDataManager.User.cash_point >= RowOf(type).m_iChargeCash)
            OfferTickets(type);
        else if (isInLobby)
            MessagePopupExtension.ConfirmDlg(ToTheShop, static () => VezProxyManager.GetGameProxy()?.ShowPopupUI(PopupUIType.LobbyShopNormalPopupUI), null);
        else
            MessagePopupExtension.ConfirmDlg(TemplateExtension.GetTextFormat(TooLittleCash, VezDataManager.User.cash_point));
        return false;
    }

    public static void ShowPenalty(double seconds) => VezProxyManager.GetGameProxy()?.ShowHighPopupUI(PopupUIType.TimerPopupUI,
        new TimerPopupContext { titleStringID = Penalty, messageStringID = PenaltyLasts, timeValue = seconds });

    public static void OfferTickets(BattleType type)
    {
        var (row, title) = (RowOf(type), type switch { BattleType.DUEL => 254010008u, BattleType.TEAM => 255060005u, _ => 255100004u });
        MessagePopupExtension.BuyDlg(TemplateExtension.GetText(title), TemplateExtension.GetTextFormat(title + 1, row.m_iChargeValue),
            MoneyType.CASH, row.m_iChargeCash, () => VezNetworkManger.Web?.ReqPurchaseBattleTicket(type), null);
    }

    /// <summary>Each frame of a screen from which a match can be begun.</summary>
    public static void UpdateResignTime(PvPData standing) =>
        standing.RemainingDaliyResignTimeSec = Math.Max(0, standing.RemainingDaliyResignTimeSec - Engine.Core.Time.UnscaledDelta);

    public static void GoToLobby(LobbyModeType mode)
    {
        VezGameSystem.Instance.LobbyMode = mode;
        VezSceneManager.Instance.LoadScene(SceneType.LobbyScene, 0);
    }
}
