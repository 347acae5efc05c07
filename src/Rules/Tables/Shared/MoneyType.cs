/*
 * Numbers the currencies, points and tickets, such as those a wish or a guild donation costs; CASH
 * and CASH_BONUS are separate kinds.
 */
namespace Rules.Tables;

public enum MoneyType
{
    NONE = 0,
    HONOR_POINT = 1,
    ASSASSIN_POINT = 2,
    GUILD_COIN = 3,
    GOLD = 4,
    SKILL_POINT = 5,
    CASH = 6,
    CASH_BONUS = 7,
    STAMINA = 8,
    PVP_TICKET = 9,
    MILEAGE = 10,
    TEAM_TICKET = 11,
    RAID_TICKET = 12,
    DAILY_TICKET = 13,
    FRIEND_POINT = 14,
    SYNC_DUEL_TICKET = 15,
    WORLDBOSS_TICKET = 16,
    INFINITE_TOWER_TICKET = 17,
}
