using Engine.Core;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>
/// The missions of a chapter of the reverse story: the first on top, and those of its stages in a list.
/// </summary>
public sealed class ReverseStoryFirstRewardPopupUI : UIPopup
{
    [Content] FirstRewardScrollModule m_ScrollModule = new();
    [Content] FirstRewardScrollItem m_cTopReward;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyReverseStoryFirstRewardPopupUI;

    public static void Open(ReverseStoryInfo firstStage) =>
        Bus?.ShowPopupUI(PopupUIType.LobbyReverseStoryFirstRewardPopupUI, firstStage);

    protected override void OnShowPopup(object? obj)
    {
        var group = (obj as ReverseStoryInfo)?.m_uReverseStoryMissionGIDRef ?? 0;
        m_ScrollModule.m_uMissionGroup = group;
        m_cTopReward.SetInfo(Tables.ReverseStoryMission.GetReverseMissionList(group).FirstOrDefault(), null);
        m_ScrollModule.OnEnter();
        m_ScrollModule.OnRefresh();
    }

    protected override void OnHidePopup() => m_ScrollModule.OnDispose();
}
