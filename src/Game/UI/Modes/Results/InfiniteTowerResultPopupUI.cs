using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>
/// How a floor has ended. It is opened with whether that was won, or with the error in place of which no answer came.
/// </summary>
public sealed class InfiniteTowerResultPopupUI : BaseResultPopupUI
{
    const uint Victory = 200020090, Defeat = 200020069, GoOn = 258030015, OnceMore = 258030009;

    /// <summary>Of a usual floor; the next text is for a special one.</summary>
    const uint Cleared = 258020005, Failed = 258020007;

    [Content] GameObject m_objFaild;
    [Content] Text m_txtFloor;
    [Content] List<RetryBuff> m_listBuff = [];

    protected override MsgID ClearRequest => MsgID.MsgClearInfiniteTower;

    public override PopupUIType GetPopupUIType() => PopupUIType.InGameInfiniteTowerResultPopupUI;

    public static void Open(bool isCleared) =>
        Bus?.ShowPopupUI(PopupUIType.InGameInfiniteTowerResultPopupUI, isCleared);

    public static void Open(ErrorCode code) => Bus?.ShowPopupUI(PopupUIType.InGameInfiniteTowerResultPopupUI, code);

    protected override void OnShowPopup(object? obj)
    {
        base.OnShowPopup(obj);
        BlurBattle();
        m_objFaild.SetActive(obj is false);
        m_txtFloor.Show(obj is bool);
        if (obj is bool isCleared && Now.InfiniteInfo is { } floor)
            SetResult(floor, isCleared);
        else
            OnRequestFailed(ClearRequest, obj as ErrorCode? ?? default);
    }

    void SetResult(InfiniteTowerInfo floor, bool isCleared)
    {
        VezSoundManager.Instance.PlayUISound(isCleared ? "common_ui_StageClear_01" : "common_ui_GameOver_01");
        m_txtResult.SetText(isCleared ? Victory : Defeat);
        var isSpecial = floor.m_eInfiniteTowerSubType == InfiniteTowerSubType.SPECIAL;
        m_txtFloor.SetTextFormat((isCleared ? Cleared : Failed) + (isSpecial ? 1u : 0), floor.m_iFloorString);
        SetBuffData(floor);
        m_cResultViewer.OnEnter();
        m_cResultViewer.m_cToContents?.SetText(isCleared ? GoOn : OnceMore);
        m_isResultUIComplite = true;
    }

    void SetBuffData(InfiniteTowerInfo floor)
    {
        var falls = InfiniteTowerPopupUI.RecordOf(floor.m_eInfiniteTowerMainType).iFailedCount;
        m_listBuff.ForEach(buff => buff.SetInfo(floor, falls, onlyLatestShines: true));
    }

    public override void OnRefreshInfiniteTower(object? _obj)
    {
        if (_obj is List<RewardInfo> rewards)
            StartRoutine(m_cRewardViewer.SetInfo(rewards, bIsAllCreate: true));
    }
}
