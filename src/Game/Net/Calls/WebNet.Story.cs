using Game.App;
using Game.Model;
using Game.UI.Account;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.Net;

/// <summary>The stages of the story: fought here, begun and paid for by the server.</summary>
partial class WebNet
{
    const uint RiftsAreOpen = 131003002;

    public void ReqStartScenario(uint uiScenarioID) =>
        SendRequest(MsgID.MsgStartScenario, new StartScenarioRequest { ScenarioId = (int)uiScenarioID });

    void ResStartScenario(StartScenarioResponse reply)
    {
        MyHero.ApplyStatusInfoUpdate(reply.StatusInfo);
        Bus?.OnResStartScenario((uint)reply.ScenarioId);
    }

    public void ReqClearScenario(int iClearSec) => SendRequest(MsgID.MsgClearScenario, new ClearScenarioRequest
    {
        ClearSec = iClearSec,
        ScenarioID = (int)Now.CurrentStageID,
        ClientStatusInfo = StatusInfo.ConvertToCommonStatusInfo(MyHero.GetStatusInfo()),
    }, bLock: false);

    void ResClearScenario(ClearScenarioResponse reply, ClearScenarioRequest? request)
    {
        Now.IsStageFirstClear = reply.IsFirstClear;
        if (reply.IsFirstClear)
            MyHero.scenario_state.Add(StoryRules.Cleared);
        var result = new StoryContentsResult(reply.Heroupdateinfos, reply.Userupdateinfos, ReplyChanges.TakeUp(reply));
        Bus?.OnRefreshMoney();
        Bus?.OnResClearScenario(result);
        if (reply.IsFirstClear
            && request != null
            && Tables.Scenario.FindContext((uint)request.ScenarioID) is { } stage)
            TellFirstClear(stage);
    }

    /// <summary>Has the lobby say what the first victory in a stage has opened.</summary>
    static void TellFirstClear(ScenarioInfo stage)
    {
        if (stage.m_uClearPopUpStringTIDRef != 0)
            Screens.ReserveMessage(new OpenGetMessage
            {
                message = TemplateExtension.GetText(stage.m_uClearPopUpStringTIDRef),
                iconPath = stage.m_szClearPopUpIcon,
            });
        if (VezDataManager.User.heroData_list.Count != 1)
            return;
        if (Enum.TryParse<AdjustEventType>($"STORY{stage.m_uID}_END", out var reached))
            VezGameServicesManager.Instance.SetAdjustEvent(reached);
        if (stage.m_uClearPopUpStringTIDRef == RiftsAreOpen)
            VezGameServicesManager.Instance.SetAdjustEvent(AdjustEventType.DIMENSIONAL_Unlock);
    }
}
