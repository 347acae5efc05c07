using System.Collections;
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>The name of what is played and what it asks for, for a moment at its start.</summary>
public sealed class GameStartPopupUI : UIPopup
{
    [Content] float m_fDelay, m_fDuration;
    [Content] GameObject m_goCard;
    [Content] Text m_text, m_txtTask;

    public override PopupUIType GetPopupUIType() => PopupUIType.InGameStartUI;

    protected override void OnShowPopup(object? obj)
    {
        m_text.Value = Title();
        m_txtTask.Value = GameMainUI.Current?.Task?.Words ?? "";
        m_goCard.SetActive(false);
        GameObject.Replay();
        StartRoutine(ShowCard());
        if (Now.GamePlayType == ContentType.ZARN)
            Screens.After(m_fDuration, static () => Screens.ShowCanvasGroup(CanvasGroupType.Hud | CanvasGroupType.Static));
    }

    IEnumerator ShowCard()
    {
        if (m_fDelay > 0)
            yield return Wait.Seconds(m_fDelay);
        m_goCard.SetActive(m_text.Value != "");
        yield return Wait.Seconds(m_fDuration);
        OnClickHidePopupUI();
        VezEventSceneManager.Instance.LoadEventScene("Event_Arrival")?.PlayScene(false);
    }

    /// <summary>
    /// What the banner says. The first battle has no name, though it has the scene of the story's stages.
    /// </summary>
    static string Title() => VezSceneManager.CurrentScene?.GetSceneType() switch
    {
        SceneType.GameScene when Now.GamePlayType == ContentType.ZARN =>
            StageTitle.Of(ContentType.ZARN, Now.ZarnStageContext?.uID ?? 0),
        SceneType.GameScene when Now.GamePlayType != ContentType.SCENARIO => "",
        SceneType.RaidScene => StageTitle.Of(ContentType.RAID, Now.SelectedRaidID),
        SceneType.DailyInvasionScene => StageTitle.Of(ContentType.DAILY, Now.SelectedDailyID),
        SceneType.InfiniteTowerScene => StageTitle.Of(ContentType.INFINITE_TOWER, Now.CurrentStageID),
        SceneType.ReverseStoryScene => StageTitle.Of(ContentType.REVERSE_STORY, Now.CurrentStageID),
        _ => StageTitle.Of(ContentType.SCENARIO, Now.CurrentStageID),
    };
}
