using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>The party, and how far each of it has loaded.</summary>
public sealed class WorldBossLoadingUI : MatchLoadingUI
{
    /// <summary>The cards of the party, by the places in it.</summary>
    [Content] List<FighterCard> m_partyInfoList = [];

    [Content] Text m_txtBoss;

    protected override List<FighterCard> Cards => m_partyInfoList;

    protected override void SetTeamInfo()
    {
        var party = VezDataManager.worldBossData;
        foreach (var (i, card) in m_partyInfoList.Index())
        {
            var member = party.Members.FirstOrDefault(one => one.PosIndex == i + 1);
            card.SetInfo(party.GetOtherHeroLoadingInfo(member?.HeroIdx ?? 0));
            card.Show(card.Player != null);
        }
        m_txtBoss.SetText(party.currentSelectedBossInfo?.m_uTitleStringTIDRef ?? Texts.Erenos);
    }

    protected override void StartLoadingScene() =>
        (VezSceneManager.CurrentScene as WorldBossLoadingScene)?.StartLoadingScene();
}
