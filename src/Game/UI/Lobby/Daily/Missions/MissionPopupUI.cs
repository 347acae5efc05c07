/*
 * Holds the tabs of quests and achievements and announces what their claims bring. m_currentTab
 * decides which panel Panel gives; OnUIToggleTab changes it, and Draw refreshes that panel. Day,
 * week and month share m_questPanel, which tells them apart by the tab passed to Enter.
 */
using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using static Rules.Model.MissionData;

namespace Game.UI.Lobby;

/// <summary>Quests and achievements, a tab for each kind. It is opened with the tab to begin at.</summary>
public sealed class MissionPopupUI : ClaimPopup
{
    [Content] TabRow m_tabs;
    [Content] Text m_textTip;
    [Content] QuestPanelModule m_questPanel;
    [Content] GuildPanelModule m_guildPanel;
    [Content] AchievePanelModule m_achievePanel;

    TabType m_currentTab;

    protected override uint Title => 210010001;

    MissionPanelBase Panel => m_currentTab switch
    {
        TabType.Achieve => m_achievePanel,
        TabType.Guild => m_guildPanel,
        _ => m_questPanel,
    };

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyMissionPopupUI;

    protected override void OnCreate() => m_tabs.Listen<TabType>(OnUIToggleTab);

    protected override void OnOpen(object? argument)
    {
        // A boxed int can be cast straight to an enum that is based on int. Any other argument, or
        // none, means Daily.
        var wanted = argument is TabType or int ? (TabType)argument : TabType.Daily;
        // A number outside the tabs also falls back to Daily.
        OnUIToggleTab(wanted is >= TabType.Daily and <= TabType.Achieve ? wanted : TabType.Daily);
    }

    protected override void Draw()
    {
        m_tabs.Show(m_currentTab);
        m_textTip.SetText(GetTipMessageID(m_currentTab));
        Panel.Refresh();
    }

    void OnUIToggleTab(TabType tab)
    {
        // Panel follows m_currentTab, so the old one must be hidden before the tab changes and the
        // new one entered after. From Daily to Weekly both are the same panel, which Enter makes
        // active again.
        Panel.Show(false);
        m_currentTab = tab;
        Panel.Enter(tab);
        Redraw();
    }

    static uint GetTipMessageID(TabType tab) => tab switch
    {
        TabType.Daily => 210020006,
        TabType.Weekly => 210020007,
        TabType.Monthly => 210020008,
        TabType.Guild => 210020002,
        _ => 210030007,
    };

    public override void OnResCompleteQuest(Quest? quest, List<RewardInfo> rewards) => Announce(rewards);

    public override void OnResCompleteAchieve(List<RewardInfo> rewards) => Announce(rewards);

    void Announce(List<RewardInfo> rewards)
    {
        Redraw();
        // Each reward gets a call of its own; an empty list leaves just the redraw.
        rewards.ForEach(MessagePopupExtension.OpenGetDlg);
    }
}
