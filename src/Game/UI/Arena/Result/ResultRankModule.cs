using System.Collections;
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using OvrinCommon;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>
/// Goes from the rank before a match to the rank after it: the gauge runs, the emblem changes, and a new grade is
/// celebrated.
/// </summary>
public sealed class ResultRankModule : Component
{
    const uint GradeAndTier = 254010013;

    /// <summary>Seconds for a whole gauge.</summary>
    const float m_GaugeSpeed = 8;

    /// <summary>Seconds for which the panel of a new grade is seen.</summary>
    const float m_CloseTime = 3;

    /// <summary>Seconds before the emblem changes.</summary>
    const float Pause = 1;

    [Content] RankBadge m_Rank, m_NewRank;
    [Content] Image m_RankGaugeImage;
    [Content] Text m_RankName, m_MoreMasterTierText, m_RankPointText, m_RenkUpMsgText;
    [Content] GameObject m_RankUpModule, m_gauge;

    PvPResult result = new();
    BattleType type;
    bool isDue;

    /// <summary>The player is to see that to its end.</summary>
    public bool IsChangingGrade { get; private set; }

    public void Show(PvPResult of, BattleType battleType)
    {
        StopRoutines();
        result = of;
        type = battleType;
        isDue = true;
        IsChangingGrade = false;
        m_RankUpModule.SetActive(false);
        ShowRank(of.RankGradeBefore, of.RankTierBefore);
        m_RankGaugeImage.FillAmount = SetRankGaugeRate(of.RankGradeBefore, of.RankTierBefore, of.RankPointBefore);
    }

    protected override void OnFrame()
    {
        if (isDue)
            StartRoutine(SetRankGauge());
        isDue = false;
    }

    /// <summary>How far so many points are through a tier. Masters have no tiers to go through.</summary>
    public float SetRankGaugeRate(int iGrade, int iTier, int iRankPoint)
    {
        if (iGrade is <= 0 or >= (int)RankGrade.MASTER)
            return iGrade <= 0 ? 0 : 1;
        var ranks = Tables.Rank;
        var rank = ranks.FindContext(ranks.GetArenaRankID((RankGrade)iGrade, iTier, type)) ?? new();
        var points = rank.m_iRankPointMax + 1 - rank.m_iRankPointMin;
        return Math.Clamp((iRankPoint - rank.m_iRankPointMin) / (float)points, 0, 1);
    }

    IEnumerator SetRankGauge()
    {
        var before = result.RankGradeBefore;
        var after = result.RankGradeCurrent;
        var way = before == after
            ? Math.Sign(result.RankTierBefore - result.RankTierCurrent)
            : Math.Sign(after - before);
        if (before != 0 && way != 0 && Math.Min(before, after) < (int)RankGrade.MASTER)
        {
            // Another tier, or a fall from the masters, is shown at once.
            IsChangingGrade = before != after && before < (int)RankGrade.MASTER;
            if (IsChangingGrade)
            {
                yield return UpdateGauge(way > 0 ? 1 : 0);
                if (after > before)
                    yield return RankGradeUp();
                yield return Wait.RealSeconds(Pause);
            }
            m_RankGaugeImage.FillAmount = way > 0 ? 0 : 1;
        }
        IsChangingGrade = false;
        ShowRank(after, result.RankTierCurrent);
        if (after < (int)RankGrade.MASTER)
        {
            var points = result.RankPointCurrent + result.EarnWinningStreakPoint;
            yield return UpdateGauge(SetRankGaugeRate(after, result.RankTierCurrent, points));
        }
    }

    IEnumerator UpdateGauge(float to)
    {
        for (var now = m_RankGaugeImage.FillAmount; now != to; m_RankGaugeImage.FillAmount = now)
        {
            yield return Wait.Frame;
            var step = Time.UnscaledDelta / m_GaugeSpeed;
            now = Math.Abs(to - now) <= step ? to : now + Math.Sign(to - now) * step;
        }
    }

    IEnumerator RankGradeUp()
    {
        m_NewRank.Set((RankGrade)result.RankGradeCurrent, result.RankTierCurrent, result.Ranking);
        m_RankPointText.SetText((result.RankPointCurrent + result.EarnWinningStreakPoint).ToString("N0"));
        m_RenkUpMsgText.SetText(NameOf(result.RankGradeCurrent, result.RankTierCurrent));
        m_RankUpModule.SetActive(true);
        VezSoundManager.Instance.PlayUISound("common_ui_PveWin_01");
        for (var shown = 0f; shown < m_CloseTime && m_RankUpModule.ActiveSelf; shown += Time.UnscaledDelta)
            yield return Wait.Frame;
        CloseRankUp();
    }

    public void CloseRankUp() => m_RankUpModule.SetActive(false);

    void ShowRank(int grade, int tier)
    {
        m_Rank.Set((RankGrade)grade, tier, result.Ranking);
        m_RankName.SetText(NameOf(grade, tier));
        m_gauge.SetActive(grade < (int)RankGrade.MASTER); // among masters, only the place counts
        var isLegend = grade >= (int)RankGrade.MASTER && result.Ranking is > 0 and <= RankBadge.Legends;
        m_MoreMasterTierText.SetText(isLegend ? $"#{result.Ranking}" : "");
    }

    string NameOf(int grade, int tier)
    {
        var name = Tables.Rank.GetRankGradeName((RankGrade)grade, type);
        var hasTiers = grade is > 0 and < (int)RankGrade.MASTER;
        return hasTiers ? TemplateExtension.GetTextFormat(GradeAndTier, name, tier) : name;
    }
}
