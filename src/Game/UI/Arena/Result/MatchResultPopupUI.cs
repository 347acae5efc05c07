using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using OvrinCommon;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>How a match has ended, what it has made of the hero's rank, and the ways on.</summary>
public abstract class MatchResultPopupUI : UIPopup
{
    [Content] GameObject m_WinObject, m_LoseObject, m_DrawObject, m_PerfectObject, m_HonorBuffIcon;
    [Content] Text m_WinningStreakCount, m_EarnWinningStreakBonusValueText;
    [Content] Text m_RankPointValueText, m_RankPointPlusValueText, m_HonorValueText;
    [Content] Image m_HonorImage;
    [Content] ResultRankModule m_RankModule;
    [Content] ExtendedButton m_LobbyButton, m_ExitButton, m_btnMainQuest;
    [Content] AreanaMatchButton m_ResultMatchButtonModule = new();

    public PvPResult Result { get; private set; } = new();

    protected abstract BattleType Type { get; }
    protected abstract bool IsPerfect { get; }

    /// <summary>A live match that was broken off has neither winner nor loser.</summary>
    protected virtual bool IsLost => Result.ResultStatus == PVP_RESULT_STATUS.Lose;

    protected virtual bool IsHonorPointBuffed => false;

    protected override void OnShowPopup(object? obj)
    {
        Result = obj as PvPResult ?? new();
        Screens.HideCanvasGroup(CanvasGroupType.Hud); // names and bars would peep out from behind it
        SetWinLose(Result.ResultStatus == PVP_RESULT_STATUS.Win);
        SetRankInfo();
        m_btnMainQuest.SetActive(MyHero.IsClearMainQuest());
        OnRefreshMatchButton();
    }

    void SetWinLose(bool isWon)
    {
        m_WinObject.SetActive(isWon);
        m_DrawObject.SetActive(Result.ResultStatus == PVP_RESULT_STATUS.Draw && !IsLost);
        m_LoseObject.SetActive(IsLost);
        m_PerfectObject.SetActive(isWon && IsPerfect);
        m_WinningStreakCount.SetText(isWon ? TemplateExtension.GetTextFormat(Texts.InARow, Result.WinningStreakCount) : "–");
    }

    void SetRankInfo()
    {
        m_RankPointValueText.SetText((Result.RankPointCurrent + Result.EarnWinningStreakPoint).ToString("N0"));
        var color = Result.EarnRankPoint < 0 ? "Bad" : "Good";
        var bonus = Result.EarnWinningStreakPoint;
        m_RankPointPlusValueText.SetText($"<color={color}>{Result.EarnRankPoint:+0;−0;±0}</color>");
        m_EarnWinningStreakBonusValueText.SetText(bonus > 0 ? $"+{bonus}" : "");
        m_HonorValueText.Value = $"+{Result.HonorPoint}";
        m_HonorValueText.Color = IsHonorPointBuffed ? RewardItem.BuffedValueColor : Color.White;
        m_HonorImage.Sprite = GameData.HonorPointIcon;
        m_HonorBuffIcon.SetActive(IsHonorPointBuffed);
        m_RankModule.Show(Result, Type);
    }

    protected override void OnFrame()
    {
        MatchDialogs.UpdateResignTime(MyHero.StandingIn(Type));
        SetEnableButton(!m_RankModule.IsChangingGrade);
    }

    void SetEnableButton(bool isEnable)
    {
        if (m_LobbyButton.interactable == isEnable)
            return;
        m_LobbyButton.interactable = isEnable;
        m_ExitButton.interactable = isEnable;
        m_ResultMatchButtonModule.MatchButton.interactable = isEnable;
    }

    public override void OnRefreshMatchButton() => m_ResultMatchButtonModule.OnRefresh(Type);

    public override void OnRefreshMoney() => OnRefreshMatchButton();

    public virtual void GotoLobby() => MatchDialogs.GoToLobby(LobbyModeType.MODE_LOBBY);

    /// <summary>To the screen of its league.</summary>
    public abstract void GotoLeague();

    public void GotoMatch()
    {
        if (!VezSceneManager.Instance.IsLoading && MatchDialogs.IsMatchStart(Type, isInLobby: false))
            MatchAgain();
    }

    protected abstract void MatchAgain();

    public void OnClickGuideQuest() => MatchDialogs.GoToLobby(LobbyModeType.MODE_MAINQUEST);
}
