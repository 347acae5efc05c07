using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Matches;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>Who is best in a grade. More of them are fetched when the list is drawn near its end.</summary>
public sealed class BattleRankModule : Component
{
    public const int REQUEST_RANKER_COUNT = MatchRules.RankersOfAPage;
    const int LastPage = 4, RankPageMax = (int)RankGrade.MASTER;

    [Content] ListModule<BattleRankerData> m_ScrollModule = new();
    [Content] ScrollView m_RankScrollRect;
    [Content] ExtendedButton m_PreRankButton, m_NextRankButton;
    [Content] Text m_CurrentRankText;

    BattleType m_battleType;
    int m_RankingDragPage;
    bool m_IsRequestDrag;

    /// <summary>The grade that is shown.</summary>
    public int RankPage { get; private set => field = Math.Clamp(value, 1, RankPageMax); } = 1;

    public void OnEnter(BattleType type)
    {
        m_battleType = type;
        m_ScrollModule.OnEnter();
        var grade = MyHero.StandingIn(type).LeagueRankGrade;
        Turn(grade);
        ShowName(Math.Max(1, grade)); // legends share the page of the masters, and find their own name over it
        OnRefresh(false);
    }

    /// <summary>Lists the heroes of the grade. Those with the same points share a place.</summary>
    public void OnRefresh(bool isDraging)
    {
        var rankers = MyHero.RankersOf(m_battleType);
        for (var i = 1; i < rankers.Count; i++)
            if (rankers[i].LeagueRankPoint == rankers[i - 1].LeagueRankPoint)
                rankers[i].Ranking = rankers[i - 1].Ranking;
        m_ScrollModule.Show(rankers, keepsPlace: isDraging);
        m_IsRequestDrag = m_RankingDragPage < LastPage
            && rankers.Count == (m_RankingDragPage + 1) * REQUEST_RANKER_COUNT;
    }

    public void OnDispose() => m_ScrollModule.OnDispose();

    public void OnUIClickPreRankPage() => Ask(RankPage - 1);

    public void OnUIClickNextRankPage() => Ask(RankPage + 1);

    void Ask(int grade)
    {
        Turn(grade);
        AskForPage();
    }

    void Turn(int grade)
    {
        RankPage = grade;
        m_RankingDragPage = 0;
        m_PreRankButton.SetActive(RankPage > 1);
        m_NextRankButton.SetActive(RankPage < RankPageMax);
        ShowName(RankPage);
    }

    void ShowName(int grade) =>
        m_CurrentRankText.SetText(Tables.Rank.GetRankGradeName((RankGrade)grade, m_battleType));

    void AskForPage()
    {
        m_IsRequestDrag = false;
        Web?.ReqRequireBattleInfoList(m_battleType, m_RankingDragPage, RankPage, RankingType.RANK_RANKING, bLock: false);
    }

    protected override void OnFrame()
    {
        if (!m_IsRequestDrag || !IsNearEnd(m_RankScrollRect))
            return;
        m_RankingDragPage++;
        AskForPage();
    }

    public static bool IsNearEnd(ScrollView list) =>
        list.Content.AnchoredPosition.Y >= 0.85f * (list.Content.Size.Y - ((RectTransform)list.Transform).Size.Y);
}
