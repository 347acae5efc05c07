using Game.App;
using Game.UI.Framework;

namespace Game.UI.Arena;

/// <summary>
/// Those who load the same fight, and how far each of them is. The others hear of the player's progress from here.
/// </summary>
public abstract class MatchLoadingUI : UIEventMessageHandler
{
    const int LastReport = 90;
    const float SecondsToSeeIt = 1.5f;

    int currentLoadingPer;

    protected abstract List<FighterCard> Cards { get; }

    protected abstract void SetTeamInfo();

    protected abstract void StartLoadingScene();

    protected override void OnStart()
    {
        base.OnStart();
        SetTeamInfo();
        After(SecondsToSeeIt, StartLoadingScene);
    }

    public override void OnShowLoadingProgress(float fPer)
    {
        var percent = (int)(fPer * 100);
        if (percent <= LastReport && percent != currentLoadingPer)
            VezNetworkManger.TCP_PVP?.ReqTcpPvpLoading(percent, false);
        currentLoadingPer = percent;
        CardOf(MyHero.hero_idx)?.SetProgress(percent);
    }

    public override void OnHideLoadingProgress() => VezNetworkManger.TCP_PVP?.ReqTcpPvpLoading(LastReport, false);

    public override void OnArenaLoadingPercent(long heroIdx, float loadingPer, bool LoadingComplete)
    {
        if (heroIdx != MyHero.hero_idx)
            CardOf(heroIdx)?.SetProgress(LoadingComplete ? 100 : (int)loadingPer);
    }

    FighterCard? CardOf(long heroIdx) => Cards.Find(card => card.Player?.HeroIdx == heroIdx);
}
