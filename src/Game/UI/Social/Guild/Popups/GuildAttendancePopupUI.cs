using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>How many members came yesterday and today, and what that is worth to each.</summary>
public sealed class GuildAttendancePopupUI : UIPopup
{
    const uint Yesterday = 209000055, Today = 209000054, NobodyCame = 209000126;

    [Content] Text m_YesterdayText, m_TodayText;
    [Content] ExtendedButton m_RewardButton;

    /// <summary>One for each row of the table.</summary>
    [Content] List<GuildAttendanceScrollItem> m_tiers = [];

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyGuildAttendancePopupUI;

    protected override void OnShowPopup(object? obj) => OnRefreshGuild();

    public override void OnRefreshGuild()
    {
        m_YesterdayText.Value = Words(Yesterday, OwnGuild.Guild.AttendanceCount);
        m_TodayText.Value = Words(Today, OwnGuild.Standing.TodayAttendanceCount);
        m_RewardButton.SetGrayedOut(!OwnGuild.Standing.AttendanceRewardAvailable);
        SetRewardItem();
    }

    /// <summary>A new day has begun.</summary>
    public override void OnResGetMyGuildInfo() => OnRefreshGuild();

    void SetRewardItem()
    {
        var rows = Tables.GuildAttendance.Collection.Values;
        if (rows.Count != m_tiers.Count)
        {
            VezLogManager.Error("AttendanceCount or AttendancePopup ScrollChildItem Check.");
            return;
        }
        var reached = GuildRules.AttendanceReward(OwnGuild.Guild.AttendanceCount);
        foreach (var (tier, row) in m_tiers.Zip(rows))
            tier.SetInfo(row, row == reached);
    }

    public void OnClickGetReward()
    {
        if (!Refuse.Briefly(OwnGuild.Guild.AttendanceCount < 1, NobodyCame)
            && !Refuse.Briefly(!OwnGuild.Standing.AttendanceRewardAvailable, Texts.ReceivedAlready))
            Web?.ReqGetGuildAttendanceReward();
    }
}

/// <summary>So many members in a day, and what each of them gets for that.</summary>
public sealed class GuildAttendanceScrollItem : Component
{
    const uint Present = 209000053;

    [Content] Text m_AttendanceCountText;
    [Content] Text m_RewardGoldValueText, m_RewardGuildCoinValueText, m_RewardGuildContributionValueText;
    [Content] GameObject m_reachedMark;

    /// <param name="isReached">It is the one that yesterday has earned.</param>
    public void SetInfo(GuildAttendanceInfo tier, bool isReached)
    {
        m_AttendanceCountText.Value = Words(Present, tier.m_iHeadcount);
        m_RewardGoldValueText.Value = tier.m_iRewardGold.ToString("N0");
        m_RewardGuildCoinValueText.Value = tier.m_iRewardGuildCoin.ToString("N0");
        m_RewardGuildContributionValueText.Value = tier.m_iRewardGuildContribute.ToString("N0");
        m_reachedMark.SetActive(isReached);
    }
}
