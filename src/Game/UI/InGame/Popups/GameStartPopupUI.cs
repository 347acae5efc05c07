using System.Collections;
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Stage;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static Rules.Tables.TemplateExtension;

namespace Game.UI.InGame;

/// <summary>The name of what is played and what it asks for, for a moment at its start.</summary>
public sealed class GameStartPopupUI : UIPopup
{
    const uint ZarnStage = 251010019, HellStage = 251010020, DailyLevels = 200020091;
    const uint Tower = 258010001, SpecialFloor = 258030013, Floor = 258030001, Reversed = 145220101;

    [Content] float m_fDelay, m_fDuration;
    [Content] GameObject m_goCard;
    [Content] Text m_text, m_txtTask;

    static GameData Play => VezDataManager.GameData;

    public override PopupUIType GetPopupUIType() => PopupUIType.InGameStartUI;

    protected override void OnShowPopup(object? obj)
    {
        m_text.Value = Title();
        m_txtTask.Value = GameMainUI.Current?.Task?.Words ?? "";
        m_goCard.SetActive(false);
        GameObject.Replay();
        StartRoutine(ShowCard());
        if (Play.GamePlayType == ContentType.ZARN)
            VezUIManager.Instance.After(m_fDuration, static () => VezUIManager.Instance.ShowCanvasGroup(CanvasGroupType.Hud | CanvasGroupType.Static));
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

    static string Title() => VezSceneManager.CurrentScene?.GetSceneType() switch
    {
        SceneType.GameScene when Play.GamePlayType == ContentType.ZARN => Of(VezTemplateManager.Zarn, Play.ZarnStageContext?.uID ?? 0, ZarnTitle),
        SceneType.GameScene when Play.GamePlayType != ContentType.SCENARIO => "",
        SceneType.RaidScene => Of(VezTemplateManager.RaidTemplate, Play.SelectedRaidID,
            raid => $"{GetText(raid.m_uTitleStringTIDRef)} {GetText(raid.m_uNameStringTIDRef)}"),
        SceneType.DailyInvasionScene => Of(VezTemplateManager.DailyInvasion, Play.SelectedDailyID,
            day => GetTextFormat(day.m_uIngameTitleStringTIDRef, GetText(DailyLevels + (uint)day.m_iLevel))),
        SceneType.InfiniteTowerScene => Of(VezTemplateManager.InfiniteTower, Play.CurrentStageID, TowerTitle),
        SceneType.ReverseStoryScene => Of(VezTemplateManager.ReverseStory, Play.CurrentStageID,
            stage => $"{GetText(stage.m_uChapterStringTIDRef)} {GetText(Reversed)}"),
        _ => Of(VezTemplateManager.Scenario, Play.CurrentStageID, stage => GetText(stage.m_uStageNameStringTIDRef)),
    };

    static string Of<T>(BaseStandardTemplate<T> table, uint id, Func<T, string> title) where T : BaseStandardContext, new() =>
        table.Contains(id) ? title(table.FindContext(id)!) : "";

    static string ZarnTitle(ZarnInfo stage) => $"[{GetText(stage.m_uTitleStringTIDRef)}]\n" +
        GetTextFormat(stage.m_eModeType == ModeType.ZARN_HELL ? HellStage : ZarnStage, GameData.GetZarnLevelText(stage.m_eZarnLevel), stage.m_iLevel);

    static string TowerTitle(InfiniteTowerInfo floor) => $"{GetText(Tower)} " +
        GetTextFormat(floor.m_eInfiniteTowerSubType == InfiniteTowerSubType.SPECIAL ? SpecialFloor : Floor, floor.m_iFloorString);
}
