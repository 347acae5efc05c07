using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Tables;
using Game.UI.Framework;

namespace Game.UI.Arena;

/// <summary>The party, and how far each of it has loaded.</summary>
public sealed class WorldBossLoadingUI : UIEventMessageHandler
{
    const int LastReport = 90;
    const float SecondsToSeeIt = 1.5f;

    /// <summary>By the places in the party.</summary>
    [Content] List<FighterCard> m_partyInfoList = [];

    [Content] Text m_txtBoss;

    int currentLoadingPer;

    protected override void OnStart()
    {
        base.OnStart();
        var party = VezDataManager.worldBossData;
        foreach (var (i, card) in m_partyInfoList.Index())
        {
            card.SetInfo(party.GetOtherHeroLoadingInfo(party.Members.FirstOrDefault(member => member.PosIndex == i + 1)?.HeroIdx ?? 0));
            card.Show(card.Player != null);
        }
        m_txtBoss.SetText(party.currentSelectedBossInfo?.m_uTitleStringTIDRef ?? WorldBossWords.Name);
        After(SecondsToSeeIt, static () => (VezSceneManager.CurrentScene as WorldBossLoadingScene)?.StartLoadingScene());
    }

    public override void OnShowLoadingProgress(float fPer)
    {
        var percent = (int)(fPer * 100);
        if (percent <= LastReport && percent != currentLoadingPer)
            VezNetworkManger.TCP_PVP?.ReqTcpPvpLoading(percent, false);
        OnArenaLoadingPercent(VezDataManager.Hero.hero_idx, currentLoadingPer = percent, false);
    }

    public override void OnHideLoadingProgress() => OnShowLoadingProgress(LastReport / 100f);

    public override void OnArenaLoadingPercent(long heroIdx, float loadingPer, bool LoadingComplete) =>
        m_partyInfoList.Find(card => card.Player?.HeroIdx == heroIdx)?.SetProgress(LoadingComplete ? 100 : (int)loadingPer);
}
