/*
 * Writes the player's money and ticket counts into labels and runs the countdowns beside them.
 * OnEnter and OnRefresh write the amounts, while Update touches only the countdown labels, so a
 * changed amount shows after the next OnRefresh. A label that a bar lacks is skipped. GetMoneys is
 * a separate path: it hands out the widget groups by MoneyType, from a dictionary that is filled
 * on its first use.
 */
using Engine.Core;
using Engine.UI;
using Game.App;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>
/// What the player has of money and tickets, and when the next ticket comes. A bar shows those that it has widgets for.
/// </summary>
public sealed class GoodsModule : BaseUIModule
{
    [Content] Text? m_cGoldText, m_cCashPointText, m_cGuildCoinText, m_cStaminaText;

    // How many there are of a ticket, and how long until the next.
    [Content] Text? m_cStaminaRemainTime;
    [Content] Text? m_cStaminaTextPVP, m_cStaminaRemainTimePVP;
    [Content] Text? m_cStaminaTextSyncDuel, m_cStaminaRemainTimeSyncDuel;
    [Content] Text? m_cStaminaTextArena, m_cStaminaRemainTimeArena;
    [Content] Text? m_cStaminaTextRaid, m_cStaminaRemainTimeRaid;
    [Content] Text? m_cStaminaTextWorldBoss, m_cStaminaRemainTimeWorldBoss;
    [Content] Text? m_cStaminaTextInfiniteTower, m_cStaminaRemainTimeInfiniteTower;
    [Content] Text? m_cStaminaTextDaily;
    [Content] Text? m_cHonorPoint, m_cMileageText;

    // All that belongs to one kind.
    [Content] GameObject? m_goGold, m_goCashPoint, m_goHonorPoint, m_goMileage, m_goGuildCoin;
    [Content] GameObject? m_goStamina, m_goStaminaPVP, m_goStaminaArena, m_goStaminaSyncDuel;
    [Content] GameObject? m_goStaminaWorldBoss, m_goSteminaInfiniteTower, m_goStaminaRaid, m_goStaminaDaily;

    /// <summary>
    /// Stays empty until GetMoneys is first read. A kind that this bar has no widget for is still a
    /// key, with null as its value, so callers have to test the value.
    /// </summary>
    readonly Dictionary<MoneyType, GameObject?> m_dicMoneyList = [];

    /// <summary>For each kind all that belongs to it, so that a screen can show what it needs.</summary>
    public IReadOnlyDictionary<MoneyType, GameObject?> GetMoneys
    {
        get
        {
            InitMoney(); // a screen may ask before the bar has started
            return m_dicMoneyList;
        }
    }

    public override void OnEnter()
    {
        base.OnEnter();
        OnRefresh();
    }

    void InitMoney()
    {
        // Filled once: as soon as it has entries the dictionary is kept as it is, so a widget
        // field set later wouldn't show up in it.
        if (m_dicMoneyList.Count > 0)
            return;
        m_dicMoneyList[MoneyType.HONOR_POINT] = m_goHonorPoint;
        m_dicMoneyList[MoneyType.GUILD_COIN] = m_goGuildCoin;
        m_dicMoneyList[MoneyType.GOLD] = m_goGold;
        m_dicMoneyList[MoneyType.CASH] = m_goCashPoint;
        m_dicMoneyList[MoneyType.STAMINA] = m_goStamina;
        m_dicMoneyList[MoneyType.PVP_TICKET] = m_goStaminaPVP;
        m_dicMoneyList[MoneyType.MILEAGE] = m_goMileage;
        m_dicMoneyList[MoneyType.TEAM_TICKET] = m_goStaminaArena;
        m_dicMoneyList[MoneyType.RAID_TICKET] = m_goStaminaRaid;
        m_dicMoneyList[MoneyType.DAILY_TICKET] = m_goStaminaDaily;
        m_dicMoneyList[MoneyType.SYNC_DUEL_TICKET] = m_goStaminaSyncDuel;
        m_dicMoneyList[MoneyType.WORLDBOSS_TICKET] = m_goStaminaWorldBoss;
        m_dicMoneyList[MoneyType.INFINITE_TOWER_TICKET] = m_goSteminaInfiniteTower;
    }

    public override void OnRefresh()
    {
        var account = VezDataManager.User;
        Set(m_cGoldText, CommonUtil.Amount(MyHero.gold));
        Set(m_cCashPointText, CommonUtil.Amount(account.cash_point));
        // The limit is looked up from the hero's level and the account's master level, so a rise
        // in either can change the number behind the slash.
        Set(m_cStaminaText, $"{MyHero.stamina}/{Tables.PCLevel.GetMaxStamina(MyHero.level, account.MasterLevel)}");
        // Duel, team and sync duel tickets show the bare count; their limits come from the battle
        // table and only decide in Update whether a countdown runs.
        Set(m_cStaminaTextPVP, MyHero.pvpTicket.ToString());
        Set(m_cMileageText, CommonUtil.Amount(account.mileage_point));
        Set(m_cHonorPoint, CommonUtil.Amount(MyHero.honorPoint));
        Set(m_cStaminaTextRaid, $"{MyHero.raidTicket}/{HeroData.RaidTickets}");
        Set(m_cStaminaTextWorldBoss, $"{MyHero.worldBossTicket}/{HeroData.WorldBossTickets}");
        Set(m_cStaminaTextInfiniteTower, $"{MyHero.infiniteTowerTicket}/{HeroData.TowerTickets}");
        Set(m_cStaminaTextArena, MyHero.teamTicket.ToString());
        Set(m_cStaminaTextDaily, $"{MyHero.dailyTicket}/{HeroData.DailyTickets}");
        Set(m_cGuildCoinText, CommonUtil.Amount(MyHero.guild_coin));
        Set(m_cStaminaTextSyncDuel, MyHero.SyncDuelTicket.ToString());
    }

    /// <summary>Counts down to the next tickets. The owner calls it in each frame.</summary>
    public void Update()
    {
        // Daily tickets are left out here, as they have a count but no countdown label.
        var hero = MyHero;
        Count(m_cStaminaRemainTime, hero.IsMaxStamina, hero.stamina_remaining_time_sec);
        Count(m_cStaminaRemainTimeRaid, hero.IsMaxRaidTicket, hero.raid_remaining_time_sec);
        Count(m_cStaminaRemainTimeWorldBoss, hero.IsMaxWorldBossTicket, hero.worldBoss_remaining_time_sec);
        Count(m_cStaminaRemainTimePVP, hero.pvpTicket, BattleType.DUEL, hero.pvpTicketRemainingTimeSec);
        Count(m_cStaminaRemainTimeArena, hero.teamTicket, BattleType.TEAM, hero.ArenaInfo.RemainingBattleTicketTimeSec);
        Count(m_cStaminaRemainTimeSyncDuel, hero.SyncDuelTicket, BattleType.SYNC_DUEL, hero.SyncDuelInfo.RemainingBattleTicketTimeSec);
        Count(m_cStaminaRemainTimeInfiniteTower, hero.IsMaxInfiniteTicket, hero.infiniteTower_remaining_time_sec);
    }

    /// <summary>
    /// Full means at or above the table's limit: with a limit of 5, having 5 or 6 tickets hides the
    /// countdown and having 4 shows it.
    /// </summary>
    void Count(Text? label, int tickets, BattleType type, double remainTime) =>
        Count(label, tickets >= Tables.Battle.GetMaxTicket(type), remainTime);

    void Count(Text? label, bool isFull, double remainTime)
    {
        if (!label)
            return;
        // Showing repeats in each frame because the clock has to move; hiding is done only while
        // the label is still active.
        if (!isFull)
            ShowRemainTime(label, (float)remainTime);
        else if (label.IsActive)
            HideRemainTime(label);
    }

    public void ShowRemainTime(Text? label, float remainTime)
    {
        if (!label)
            return;
        // ClockText cuts to whole seconds and takes anything below zero as zero, so 125.9 becomes
        // 02:05 and a time that has run out stays at 00:00.
        label.Value = ClockText.Of(remainTime);
        // Count hides the label when tickets are full, so it has to be switched on again once one
        // has been spent.
        label.GameObject.SetActive(true);
    }

    public void HideRemainTime(Text? label)
    {
        if (label)
            label.GameObject.SetActive(false);
    }

    static void Set(Text? label, string text)
    {
        if (label)
            label.Value = text;
    }
}
