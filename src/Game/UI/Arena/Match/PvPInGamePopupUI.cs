using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.InGame;
using Rules.Matches;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>
/// The two bars of a duel, and its clock. Against a hero whom the game leads, that clock runs here and ends the fight.
/// </summary>
public sealed class PvPInGamePopupUI : UIPopup
{
    /// <summary>A time that no knock-out can have: it tells the server that the clock has run out.</summary>
    const int Overtime = 10;

    const int UnknownHP = 10000;

    [Content] FighterCard m_cPCLife, m_cEnemyLife;
    [Content] BossHPUI m_cUserHP, m_cEnemyHP;
    [Content] Image m_cRageGaugeImage;
    [Content] Text m_cTime;

    float m_fTime, m_fMaxTime;
    int secondsShown;

    public override PopupUIType GetPopupUIType() => PopupUIType.InGamePvPUI;

    protected override void OnShowPopup(object? obj)
    {
        Fill(m_cPCLife, m_cUserHP, FighterCard.Own(MyHero.StandingIn(MyHero.currentBattleType)));
        Fill(m_cEnemyLife, m_cEnemyHP, FindRival());
        m_fTime = m_fMaxTime = MatchRules.RowOf(MyHero.currentBattleType).m_iPlayTime;
        secondsShown = -1;
        ShowTime((int)m_fTime);
        SetRageValue(0);
        if (GameMainUI.Current?.GetUIObject() is not { } screen)
            return;
        screen.GetPanelPC.Show(false);
        screen.GetBuffPanelUI.Show(false);
    }

    static ArenaLoadingInfo? FindRival()
    {
        if (MyHero.currentBattleType == BattleType.SYNC_DUEL)
            return VezDataManager.ArenaPVPData.SyncDuelHeroInfo is { } live ? ArenaLoadingInfo.Of(live) : null;
        return Now.PVPOpponentHero is { } stored ? FighterCard.Of(stored) : null;
    }

    static void Fill(FighterCard card, BossHPUI bar, ArenaLoadingInfo? player)
    {
        var health = Actors.GetPlayer(player?.HeroIdx ?? 0).Actor()?.Attr.MaxHP ?? UnknownHP;
        card.SetInfo(player);
        bar.Init(health, health);
    }

    protected override void OnFrame()
    {
        if (MyHero.currentBattleType == BattleType.SYNC_DUEL || !MyHero.IsPvPCountDown || m_fTime <= 0
            || VezControllerManager.Instance.GamePauseFlag)
            return;
        m_fTime -= Time.Delta;
        VezGameSystem.Instance.PVPBattleTime = m_fMaxTime - m_fTime;
        ShowTime((int)m_fTime);
        if (m_fTime <= 0 && m_cUserHP.HasHealth && m_cEnemyHP.HasHealth)
            TimeOver();
    }

    /// <summary>The greater share of health wins.</summary>
    public void TimeOver()
    {
        VezGameSystem.Instance.PVPBattleTime = m_fMaxTime + Overtime;
        Bus?.GameClear(Actors.IsPvPDuelWin());
    }

    void ShowTime(int seconds)
    {
        if (seconds != secondsShown)
        {
            secondsShown = seconds;
            m_cTime.SetText(ArenaIngameUI.Clock(seconds));
        }
    }

    public void SetRageValue(float fRageRate) => m_cRageGaugeImage.FillAmount = Math.Min(fRageRate, 1);

    public override void OnChangePVPPlayerHP(float value, float maxValue) => m_cUserHP.SetDamage(value);

    public override void OnChangePVPBotEHP(float value, float maxValue) => m_cEnemyHP.SetDamage(value);

    public override void OnHidePVPLifeGaugeBar() => GameObject.SetActive(false);

    public override void UpdateArenaGamePlayingTime(int remainSec) => ShowTime(remainSec / 1000);

    public override void OnChangePlayerRageGauge(float fValue, float fMaxValue) =>
        SetRageValue(fMaxValue > 0 ? fValue / fMaxValue : 0);
}
