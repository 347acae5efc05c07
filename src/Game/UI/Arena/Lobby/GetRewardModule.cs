using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>
/// What the day and the week bring in a league. Each button takes what is due, or else shows what there is to earn.
/// </summary>
public sealed class GetRewardModule : Component
{
    const uint ForMatches = 255050004, ForTier = 255050005, ForGrade = 255050007, ForPlaces = 255050008, ForPlace = 255050009;

    [Content] Text m_DailyRewardCountText, m_LeagueRemainText;
    [Content] Slider m_DailyRewardSlider, m_LeagueRewardSlider;
    [Content] GameObject m_DailyRewardNotiObject, m_LeagueRewardNotiObject;
    [Content] Image m_DailyRewardImage;

    readonly LeagueClock clock = new();
    BattleType m_eBattleType;

    PvPData Standing => MyHero.StandingIn(m_eBattleType);

    /// <summary>Who has no grade yet is rewarded like the lowest.</summary>
    public static List<BattleDailyRewardInfo> StepsOfTheDay(BattleType type) =>
        Tables.BattleDailyReward.GetBattleDailyRewardList(GradeOfTheDay(type), type, BattleRewardType.DAILY);

    static RankGrade GradeOfTheDay(BattleType type) =>
        (RankGrade)Math.Max(1, (int)MyHero.StandingIn(type).DailyRewardGrade);

    public void RewardInitialize(BattleType type)
    {
        m_eBattleType = type;
        clock.SetLeagueTime(Standing.LeagueResetTimeSec);
        SetDailyReward();
        UpdateLeagueTime();
    }

    public void SetDailyReward()
    {
        var steps = StepsOfTheDay(m_eBattleType);
        var played = Standing.DailyRewardPlayCount;
        var target = steps.Count == 0
            ? 0
            : steps[Math.Min(Standing.DailyReceiveRewardCount, steps.Count - 1)].m_iPlayValue;
        m_DailyRewardNotiObject.SetActive(Standing.CheckDailyReward(m_eBattleType));
        m_DailyRewardImage.Sprite = Tables.Rank.GetBattleDailyRewardIcon(GradeOfTheDay(m_eBattleType), m_eBattleType);
        m_DailyRewardCountText.SetText($"{played} / {target}");
        m_DailyRewardSlider.Value = target > 0 ? played / (float)target : 0;
    }

    protected override void OnFrame() => UpdateLeagueTime();

    void UpdateLeagueTime()
    {
        m_LeagueRewardNotiObject.SetActive(Standing.IsLeagueGetItReward);
        clock.UpdateLeagueTime((m_LeagueRemainText, m_LeagueRewardSlider));
    }

    public void OnClickDailyReward()
    {
        if (Tutorials.IsTutorialFocusing())
            return;
        if (Standing.CheckDailyReward(m_eBattleType))
            Web?.ReqRequireDailyReward(m_eBattleType);
        else
            BattleDailyRewardPopupUI.Open(m_eBattleType);
    }

    public void OnClickLeagueReward()
    {
        if (Tutorials.IsTutorialFocusing())
            return;
        if (Standing.IsLeagueGetItReward)
            Web?.ReqRequireLeagueReward(m_eBattleType, false);
        else
            BattleLeagueRewardPopupUI.Open(m_eBattleType);
    }

    /// <summary>The next step has just been taken, and is not counted yet.</summary>
    public void ShowDailyReward()
    {
        if (StepsOfTheDay(m_eBattleType).ElementAtOrDefault(Standing.DailyReceiveRewardCount) is { } step)
            MessagePopupExtension.RewardDlg(TemplateExtension.GetTextFormat(ForMatches, step.m_iPlayValue),
                MoneyRow.Of(step.m_iGold, step.m_iCashBonus, step.m_iHonorPoint));
    }

    public void ShowLeagueReward()
    {
        if (Tables.Rank.FindContext((uint)Standing.LeagueRewardGradeSyncTemplateID) is not { } rank)
        {
            VezLogManager.Error("OnShowLeagueRewardMessage : rewardInfo is null");
            return;
        }
        var name = TemplateExtension.GetText(rank.m_uNameStringTIDRef);
        var title = rank switch
        {
            { m_eViewRankGrade: < RankGrade.MASTER } => TemplateExtension.GetTextFormat(ForTier, name, rank.m_iTier),
            { m_iRankMin: 0, m_iRankMax: 0 } => TemplateExtension.GetTextFormat(ForGrade, name),
            { m_iRankMin: < 5, m_iRankMax: < 5 } => TemplateExtension.GetTextFormat(ForPlace, name, rank.m_iRankMin),
            _ => TemplateExtension.GetTextFormat(ForPlaces, name, rank.m_iRankMin, rank.m_iRankMax),
        };
        MessagePopupExtension.RewardDlg(title, MoneyRow.Of(rank.m_iGold, rank.m_iCashBonus, rank.m_iHonorPoint));
    }
}
