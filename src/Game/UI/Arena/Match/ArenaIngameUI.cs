using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Rules.Matches;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>
/// Over a live match: its beginning, and for teams the clock, who is left, who has felled whom, and who has taken what.
/// </summary>
public sealed class ArenaIngameUI : UIPopup
{
    const uint YouHaveTaken = 255080022, HasTaken = 255080002;
    const int ReadyFrom = 3000, StartFrom = 2000;
    const float SecondsOfStart = 1.5f;

    [Content] Text m_PlayingTimeText, m_BlueTeamScore, m_RedTeamScore, m_BuffLogText;
    [Content] GameObject ScoreObject, m_ResignPlayerObject, m_ReadyObject, m_StartObject, m_DeathPanel, m_BuffLogObject;
    [Content] ArenaKillLogModule m_KillLogModule;

    /// <summary>The heroes who have fallen or left.</summary>
    readonly HashSet<long> gone = [];

    bool m_IsStart;

    static ArenaPvPGameData Match => VezDataManager.ArenaPVPData;
    static bool IsTeamMatch => MyHero.currentBattleType == BattleType.TEAM;

    public static string Clock(int seconds) => $"{Math.Max(0, seconds) % 3600 / 60:d2}:{Math.Max(0, seconds) % 60:d2}";

    public override PopupUIType GetPopupUIType() => PopupUIType.InGameArenaUI;

    protected override void OnShowPopup(object? obj)
    {
        foreach (var part in (ReadOnlySpan<GameObject>)[m_ResignPlayerObject, m_ReadyObject, m_StartObject, m_DeathPanel, m_BuffLogObject])
            part.SetActive(false);
        ScoreObject.SetActive(IsTeamMatch);
        m_PlayingTimeText.SetText(Clock(MatchRules.RowOf(MyHero.currentBattleType).m_iPlayTime));
        m_KillLogModule.OnEnter();
        gone.Clear();
        SetScore();
        foreach (var leaver in Match.ResignHeroList)
            OnResignPlayer(leaver.Heroidx, leaver.Team);
        m_IsStart = false;
        VezControllerManager.Instance.SetWarp(true);
    }

    protected override void OnHidePopup() => VezControllerManager.Instance.SetWarp(false);

    public override void UpdateArenaInGameRemainTime(int remainSec)
    {
        m_ReadyObject.SetActive(!m_IsStart && remainSec is < ReadyFrom and >= StartFrom);
        if (m_IsStart || remainSec >= StartFrom)
            return;
        m_IsStart = true;
        m_StartObject.SetActive(true);
        After(SecondsOfStart, HideGameInfoObject);
    }

    void HideGameInfoObject()
    {
        m_ReadyObject.SetActive(false);
        m_StartObject.SetActive(false);
        VezControllerManager.Instance.SetWarp(false);
    }

    /// <summary>The match runs, whatever has become of its cues.</summary>
    public override void UpdateArenaGamePlayingTime(int remainSec)
    {
        HideGameInfoObject();
        m_PlayingTimeText.SetText(Clock(remainSec / 1000));
    }

    public override void OnActiveDeadPanel(bool isActive) => m_DeathPanel.SetActive(isActive && IsTeamMatch);

    public override void OnAddKillLog(long iKillerIDX, long iDeaderIDX)
    {
        if (!IsTeamMatch || Match.FindPlayer(iDeaderIDX) is not { } dead)
            return;
        gone.Add(dead.HeroIdx);
        SetScore();
        if (Match.FindPlayer(iKillerIDX) is { } killer)
            m_KillLogModule.AddKillLog(killer, dead);
    }

    public override void OnAddBuffLog(long iUserIdx, uint BuffTemplateIdx)
    {
        var condition = Tables.BattleBuffTemplate.FindContext(BuffTemplateIdx)?.m_uConditionTIDRef ?? 0;
        if (!IsTeamMatch
            || Match.FindPlayer(iUserIdx) is not { } taker
            || Tables.Condition.FindContext(condition) is not { } buff)
            return;
        var name = TemplateExtension.GetText(buff.m_uStringNameTIDRef);
        m_BuffLogText.SetText(MyHero.IsOwnBody(iUserIdx)
            ? TemplateExtension.GetTextFormat(YouHaveTaken, name)
            : TemplateExtension.GetTextFormat(HasTaken, taker.HeroNickname, name));
        m_BuffLogObject.Replay();
    }

    public override void OnResignPlayer(long resignPlayerIdx, int Team)
    {
        if (Match.GetPvPOtherPlayer(resignPlayerIdx) is not { } leaver)
        {
            VezLogManager.Error("resign : FindHero is Null");
            return;
        }
        if (Team == (int)Match.MyArenaTeam)
            m_ResignPlayerObject.SetActive(true);
        gone.Add(leaver.HeroIdx);
        SetScore();
        Actors.RemovePlayer(leaver.HeroIdx);
        Actors.RemovePlayer(leaver.CreatureIdx);
    }

    /// <summary>The own side is always the blue one, like the rings under its feet.</summary>
    void SetScore()
    {
        var size = MatchRules.RowOf(MyHero.currentBattleType).m_iMaxPlayer / 2;
        var enemies = Match.GetEnemyList();
        var enemiesGone = enemies.Count(enemy => gone.Contains(enemy.HeroIdx));
        m_BlueTeamScore.SetText((size - (gone.Count - enemiesGone)).ToString());
        m_RedTeamScore.SetText((size - enemiesGone).ToString());
        Bus?.OnActiveDeadPanel(gone.Contains(MyHero.hero_idx) && !gone.Contains(Match.GetMyTeamHeroIdx()));
    }
}
