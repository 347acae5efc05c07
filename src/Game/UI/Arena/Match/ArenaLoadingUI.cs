using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Tables;
using Game.UI.Framework;

namespace Game.UI.Arena;

/// <summary>Who meets whom, and how far each of them has loaded. The player's side is on the left.</summary>
public sealed class ArenaLoadingUI : UIEventMessageHandler
{
    const uint TeamAverage = 255070005, Points = 255100008;
    const int LastReport = 90;
    const float SecondsToSeeIt = 1.5f;

    /// <summary>The player, the mate, and two opponents.</summary>
    [Content] List<FighterCard> m_TeamInfoList = [];

    [Content] Text m_BlueAverageText, m_RedAverageText;

    int currentLoadingPer;

    static ArenaPvPGameData Match => VezDataManager.ArenaPVPData;

    protected override void OnStart()
    {
        base.OnStart();
        var enemies = Match.GetEnemyHeroLoadingInfoList();
        ArenaLoadingInfo?[] players =
            [Match.MyArenaLoadingInfo, Match.GetOtherHeroLoadingInfo(Match.GetMyTeamHeroIdx()), enemies.ElementAtOrDefault(0), enemies.ElementAtOrDefault(1)];
        foreach (var (card, player) in m_TeamInfoList.Zip(players))
        {
            card.Show(player != null);
            card.SetInfo(player);
        }
        FighterCard.SetValidTopRankCheck(m_TeamInfoList);
        var text = VezDataManager.Hero.currentBattleType == BattleType.TEAM ? TeamAverage : Points;
        m_BlueAverageText.SetTextFormat(text, Average(players[..2]));
        m_RedAverageText.SetTextFormat(text, Average(players[2..]));
        After(SecondsToSeeIt, static () => (VezSceneManager.CurrentScene as ArenaLoadingScene)?.StartLoadingScene());

        static int Average(ArenaLoadingInfo?[] team) => (int)(team.Average(player => player?.RankPoint) ?? 0);
    }

    public override void OnShowLoadingProgress(float fPer)
    {
        var percent = (int)(fPer * 100);
        if (percent <= LastReport && percent != currentLoadingPer)
            VezNetworkManger.TCP_PVP?.ReqTcpPvpLoading(percent, false);
        m_TeamInfoList[0].SetProgress(currentLoadingPer = percent);
    }

    public override void OnHideLoadingProgress() => VezNetworkManger.TCP_PVP?.ReqTcpPvpLoading(LastReport, false);

    public override void OnArenaLoadingPercent(long heroIdx, float loadingPer, bool LoadingComplete)
    {
        if (m_TeamInfoList.FindIndex(card => card.Player?.HeroIdx == heroIdx) is > 0 and var other)
            m_TeamInfoList[other].SetProgress(LoadingComplete ? 100 : (int)loadingPer);
    }
}
