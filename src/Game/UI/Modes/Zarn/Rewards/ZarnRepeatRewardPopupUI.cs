using Engine.Core;
using Game.UI.Framework;
using static Game.UI.Modes.RewradScrollModule;

namespace Game.UI.Modes;

/// <summary>What stages that followed each other have brought, piece by piece.</summary>
public sealed class ZarnRepeatRewardPopupUI : UIPopup
{
    [Content] TabRow m_ToggleGroup;
    [Content] RewradScrollModule m_scrollModule = new();

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyZarnRepeatRewardUI;

    protected override void OnShowPopup(object? obj)
    {
        m_ToggleGroup.Listen<RepeatRewardType>(List);
        m_ToggleGroup.Show(m_scrollModule.m_eRepeatRewardType);
        m_scrollModule.OnEnter();
    }

    void List(RepeatRewardType kind)
    {
        m_scrollModule.m_eRepeatRewardType = kind;
        m_scrollModule.OnEnter();
    }

    protected override void OnHidePopup()
    {
        m_scrollModule.OnDispose();
        Now.ZarnRewardSummary.Clear();
    }
}
