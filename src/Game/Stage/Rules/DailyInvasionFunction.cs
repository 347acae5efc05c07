using Game.App;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.Stage;

/// <summary>The dungeon of a weekday. Its row says what wins it.</summary>
public sealed class DailyInvasionFunction : ChallengeFunction
{
    const uint ToTheRifts = 253010023;

    DailyInvasionInfo m_dailyInfo = null!;

    protected override LobbyModeType Home => LobbyModeType.MODE_INVASION;

    public override bool CheckContentSetting()
    {
        m_dailyInfo = Tables.DailyInvasion.FindContext(Now.SelectedDailyID)!;
        return m_dailyInfo != null && PrepareSpawnerStage();
    }

    public override void OnStartBGM() => StartMusic(m_dailyInfo.m_szAudioPrefab, m_dailyInfo.m_szBGM);

    public override void OnGameStart()
    {
        base.OnGameStart();
        ResultContentStringID = ToTheRifts;
        Screen?.InitTimaPanel(m_dailyInfo.m_iLimitTime);
        BeginPlay(m_dailyInfo.m_eModeType, m_dailyInfo.m_iLimitTime);
    }

    public override PopupUIType FindResultPopupType() => PopupUIType.InGameDailyInvasionResultUI;

    public override bool OnCheckProcess(uint templateID) => true;

    public override void OnRestart()
    {
        if (!Refuse.If(m_dailyInfo.m_eDayType != VezDataManager.NetData.GetToday(), Texts.RiftHasClosed))
            Web?.ReqStartDailyInvasion(Now.SelectedDailyID);
    }

    public override void OnClickEventToStopRetry() => Now.StopConsecutivePlay();
}
