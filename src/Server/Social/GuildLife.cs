/*
 * Handles a member's daily attendance, its reward, donations and the guild's shop. Each method
 * takes the guild from StoredGuild.Own and the hero's own progress from GuildDays, which stays
 * with the hero when it changes guilds. Rewards and donations pay out through Credit, in coins and
 * contribution, and Buy spends the coins. The daily marks and the purchases are cleared by
 * GuildDays when a new day or week begins.
 */
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Social;

/// <summary>What members do day by day: look in, donate, and spend what that earns.</summary>
[Family]
static class GuildLife
{
    public static GuildAttendanceResponse Attend(Call call, GuildAttendanceReqeust request)
    {
        var guild = StoredGuild.Own(call).Guild;
        var days = call.State<GuildDays>();
        // The mark belongs to the hero and not to the guild, so attending in one guild and joining
        // another doesn't count twice.
        Call.Require(!days.HasAttended, ErrorCode.AlreadyAttended);
        days.HasAttended = true;
        // Raises today's count only; TakeReward goes by PresentYesterday.
        guild.PresentToday++;
        return new() { GuildAttendance = GUILD_ATTENDANCE_TYPE.Complete };
    }

    public static GetGuildAttendanceRewardResponse TakeReward(Call call, GetGuildAttendanceRewardRequest request)
    {
        var (guild, self) = StoredGuild.Own(call);
        var days = call.State<GuildDays>();
        // One error covers both cases: the reward was taken today, or yesterday's attendance
        // reached no tier.
        if (days.IsRewarded || GuildRules.AttendanceReward(guild.PresentYesterday) is not { } tier)
            throw new Refusal(ErrorCode.AlreadyReceivedReward);
        days.IsRewarded = true;
        Wallet.Earn(call, MoneyType.GOLD, tier.m_iRewardGold);
        Credit(call, self, tier.m_iRewardGuildCoin, tier.m_iRewardGuildContribute);
        return call.Tell(new GetGuildAttendanceRewardResponse
        {
            Gold = call.Hero.Gold, GuildCoin = call.Hero.GuildCoin,
            WeeklyContribution = self.Weekly, AccumulatedContribution = self.Accumulated,
        });
    }

    public static GuildDonationResponse Donate(Call call, GuildDonationRequest request)
    {
        var (guild, self) = StoredGuild.Own(call);
        var days = call.State<GuildDays>();
        // The number of today's donation is the row to look up: DonationStep goes from 0 to 1, and
        // row 1 sets the currency, price and reward. When the table has no further row, donating
        // is over for the day.
        var step = Tables.GuildDonation.FindContext((uint)++days.DonationStep)
            ?? throw new Refusal(ErrorCode.CannotUseGuildContents);
        Wallet.Pay(call, step.m_eDonation, step.m_iDonationCost);
        Credit(call, self, step.m_iRewardGuildCoin, step.m_iRewardGuildContribute);
        // Grow changes the guild's experience, so the reply reads guild.Exp after it.
        var rises = guild.Grow(step.m_iRewardGuildExp);
        return call.Tell(new GuildDonationResponse
        {
            DonationStep = days.DonationStep, WeeklyContribution = self.Weekly,
            AccumulatedContribution = self.Accumulated,
            IsGuildLevelUp = rises, GuildExp = guild.Exp,
        });
    }

    /// <summary>
    /// Coins go to the hero's wallet to be spent, while contribution is kept on the member's
    /// record. Spending coins in the shop therefore doesn't lower a member's contribution.
    /// </summary>
    static void Credit(Call call, StoredGuild.Member self, int coins, int contribution)
    {
        Wallet.Earn(call, MoneyType.GUILD_COIN, coins);
        self.Weekly += contribution;
        self.Accumulated += contribution;
    }

    public static GuildShopBuyCountResponse TellPurchases(Call call, GuildShopBuyCountRequest request)
    {
        StoredGuild.Own(call);
        // Only products bought this week have an entry; one that is missing from the reply was
        // bought 0 times.
        var purchases = call.State<GuildDays>().Purchases
            .Select(bought => new GuildShopBuyCount { ItemId = bought.Key, BuyCount = bought.Value });
        return new() { BuyCount = { purchases } };
    }

    public static BuyGuildShopItemResponse Buy(Call call, BuyGuildShopItemRequest request)
    {
        var guild = StoredGuild.Own(call).Guild;
        var purchases = call.State<GuildDays>().Purchases;
        var product = Tables.GuildStore.FindContext((uint)request.ItemId)
            ?? throw new Refusal(ErrorCode.CannotUseGuildContents);
        Call.Require(guild.Level >= product.m_iOpenLevel, ErrorCode.NotEnoughGuildLevel);
        // The count includes this purchase. With a limit of 3, the counts 1, 2 and 3 pass and the
        // fourth is refused.
        var count = purchases[request.ItemId] = purchases.GetValueOrDefault(request.ItemId) + 1;
        Call.Require(count <= product.m_iLimitCount, ErrorCode.NotEnoughBuyCount);
        Wallet.Pay(call, MoneyType.GUILD_COIN, product.m_iGuildCoinValue);
        Rewards.Grant(call, product.m_eRewardType, product.m_uProductID, product.m_iProductValue);
        return call.Tell(new BuyGuildShopItemResponse());
    }
}
