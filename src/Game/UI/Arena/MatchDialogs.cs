using Game.App;
using Game.UI.Framework;
using Rules.Matches;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>What a player is told who wants to fight another one and can't.</summary>
public static class MatchDialogs
{
    const uint Penalty = 255060001, PenaltyLasts = 255060002, TooLittleCash = 200020108;

    /// <summary>If not, the player has been told why, or is offered tickets.</summary>
    /// <param name="isInLobby">Where the shop is at hand. After a match, the server says whether the season still takes
    /// another.</param>
    public static bool IsMatchStart(BattleType type, bool isInLobby)
    {
        var hero = MyHero;
        var price = MatchRules.RowOf(type).m_iChargeCash;
        if (isInLobby && MatchRules.IsSeasonEnding(type, VezDataManager.NetData.ServerTime))
            MessagePopupExtension.ConfirmDlg(Texts.SeasonEndsSoon);
        else if (hero.StandingIn(type).RemainingDaliyResignTimeSec is > 0 and var seconds)
            ShowPenalty(seconds);
        else if (!MatchRules.NeedsTickets(hero.TicketsFor(type)))
            return true;
        else if (!isInLobby && VezDataManager.User.cash_point < price)
            MessagePopupExtension.ConfirmDlg(TemplateExtension.GetTextFormat(TooLittleCash, VezDataManager.User.cash_point));
        else if (!Refuse.Cash(price))
            OfferTickets(type);
        return false;
    }

    public static void ShowPenalty(double seconds) =>
        TimerPopupUI.Open(new() { titleStringID = Penalty, messageStringID = PenaltyLasts, timeValue = seconds });

    public static void OfferTickets(BattleType type)
    {
        var row = MatchRules.RowOf(type);
        var title = type switch { BattleType.DUEL => 254010008u, BattleType.TEAM => 255060005u, _ => 255100004u };
        MessagePopupExtension.BuyDlg(TemplateExtension.GetText(title), TemplateExtension.GetTextFormat(title + 1, row.m_iChargeValue),
            MoneyType.CASH, row.m_iChargeCash, () => Web?.ReqPurchaseBattleTicket(type), null);
    }

    /// <summary>Each frame of a screen from which a match can be begun.</summary>
    public static void UpdateResignTime(PvPData standing) =>
        standing.RemainingDaliyResignTimeSec = Math.Max(0, standing.RemainingDaliyResignTimeSec - Time.RealDelta);

    public static void GoToLobby(LobbyModeType mode)
    {
        VezGameSystem.Instance.LobbyMode = mode;
        VezSceneManager.Instance.LoadScene(SceneType.LobbyScene, 0);
    }
}
