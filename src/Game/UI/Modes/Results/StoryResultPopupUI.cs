using Game.Model;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>A stage of the story that was won, or of the reverse story.</summary>
public sealed class StoryResultPopupUI : BaseResultPopupUI
{
    static readonly uint[] lessons = [12030, 13030, 14030, 15210];

    static bool IsReversed => Now.GamePlayType == ContentType.REVERSE_STORY;

    protected override MsgID ClearRequest => IsReversed ? MsgID.MsgClearReverseStory : MsgID.MsgClearScenario;

    public override PopupUIType GetPopupUIType() => PopupUIType.InGameStoryResultUI;

    protected override void OnShowPopup(object? obj)
    {
        base.OnShowPopup(obj);
        if (IsReversed)
            Web?.ReqClearReverseStory(m_iClearSec, Now.BestCombo);
        else
            Web?.ReqClearScenario(m_iClearSec);
        BlurBattle();
    }

    public override void OnResClearScenario(StoryContentsResult resultData) => Present(resultData);

    protected override void OnButtonsShown()
    {
        var stage = Now.CurrentStageID;
        if (IsReversed
            ? !ReverseStoryRules.LeadsOn(stage)
            : stage >= Tables.Scenario.FindScenarioMaxCount(ModeType.STORY))
            m_cResultViewer.SetBtn_LastStage();
        if (IsReversed)
            return;
        foreach (var lesson in lessons)
            Tutorials.CheckStartTutorial(lesson, TutoTermsType.STAGE_CLEAR, stage.ToString());
    }
}
