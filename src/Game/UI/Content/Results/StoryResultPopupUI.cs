using Game.App;
using Game.Model;
using Game.Tables;
using Game.UI.Framework;
using OvrinProtocol;

namespace Game.UI.Contents;

public sealed class StoryResultPopupUI : BaseResultPopupUI
{
    static readonly uint[] lessons = [12030, 13030, 14030, 15210];

    protected override MsgID ClearRequest => MsgID.MsgClearScenario;

    public override PopupUIType GetPopupUIType() => PopupUIType.InGameStoryResultUI;

    protected override void OnShowPopup(object? obj)
    {
        base.OnShowPopup(obj);
        VezNetworkManger.Web?.ReqClearScenario(m_iClearSec);
        BlurBattle();
    }

    public override void OnResClearScenario(StoryContentsResult resultData) => Present(resultData);

    protected override void OnButtonsShown()
    {
        var stage = VezDataManager.GameData.CurrentStageID;
        if (stage >= VezTemplateManager.Scenario.FindScenarioMaxCount(ModeType.STORY))
            m_cResultViewer.SetBtn_LastStage();
        foreach (var lesson in lessons)
            VezTutorialManager.Instance.CheckStartTutorial(lesson, TutoTermsType.STAGE_CLEAR, stage.ToString());
    }
}
