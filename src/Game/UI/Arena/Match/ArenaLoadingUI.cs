using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>Who meets whom, and how far each of them has loaded. The player's side is on the left.</summary>
public sealed class ArenaLoadingUI : MatchLoadingUI
{
    const uint TeamAverage = 255070005, Points = 255100008;

    /// <summary>The player, the mate, and two opponents.</summary>
    [Content] List<FighterCard> m_TeamInfoList = [];

    [Content] Text m_BlueAverageText, m_RedAverageText;

    protected override List<FighterCard> Cards => m_TeamInfoList;

    static ArenaPvPGameData Match => VezDataManager.ArenaPVPData;

    protected override void SetTeamInfo()
    {
        var enemies = Match.GetEnemyHeroLoadingInfoList();
        ArenaLoadingInfo?[] players =
        [
            Match.MyArenaLoadingInfo,
            Match.GetOtherHeroLoadingInfo(Match.GetMyTeamHeroIdx()),
            enemies.ElementAtOrDefault(0),
            enemies.ElementAtOrDefault(1),
        ];
        foreach (var (card, player) in m_TeamInfoList.Zip(players))
        {
            card.Show(player != null);
            card.SetInfo(player);
        }
        FighterCard.SetValidTopRankCheck(m_TeamInfoList);
        var text = MyHero.currentBattleType == BattleType.TEAM ? TeamAverage : Points;
        m_BlueAverageText.SetTextFormat(text, Average(players[..2]));
        m_RedAverageText.SetTextFormat(text, Average(players[2..]));

        static int Average(ArenaLoadingInfo?[] team) => (int)(team.Average(player => player?.RankPoint) ?? 0);
    }

    protected override void StartLoadingScene() =>
        (VezSceneManager.CurrentScene as ArenaLoadingScene)?.StartLoadingScene();
}
