using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>What stages that followed each other have brought, counted by kind and grade. It is told once.</summary>
public sealed class ZarnSummaryPopupUI : UIPopup
{
    [Content] List<Text> m_textGrades = [];
    [Content] GameObject m_panelEquipments, m_panelRunes, m_panelMaterials;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyZarnRewardSummaryUI;

    protected override void OnShowPopup(object? obj)
    {
        foreach (var (i, text) in m_textGrades.Index())
            CommonUtil.SetGrade(GradeType.GRADE_NORMAL + i, targetTxt: text);
        Fill(m_panelEquipments, RewardType.ITEMEQUIP);
        Fill(m_panelRunes, RewardType.ITEMRUNE);
        Fill(m_panelMaterials, RewardType.MATERIAL);
    }

    static void Fill(GameObject panel, RewardType kind)
    {
        foreach (var (cell, (grade, line)) in panel.GetAllBelow<RewardSummaryItem>(inactive: true)
            .Zip(Now.ZarnRewardSummary[kind]))
        {
            cell.SetInfo(grade, line.Count, line.Flag);
            cell.GameObject.GetOrAdd<CanvasGroup>().Alpha = line.Count > 0 ? 1 : 0.25f;
        }
    }

    /// <summary>The list takes its place, and is the one that forgets.</summary>
    public void OnClickList()
    {
        Bus?.ShowHighPopupUI(PopupUIType.LobbyZarnRepeatRewardUI);
        OnClickHidePopupUI();
    }

    protected override void OnHidePopup()
    {
        if (!Screens.FindActivePopupUI(PopupUIType.LobbyZarnRepeatRewardUI))
            Now.ZarnRewardSummary.Clear();
    }
}
