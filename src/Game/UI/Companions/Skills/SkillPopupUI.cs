using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;
using static Rules.Model.SkillData;

namespace Game.UI.Companions;

/// <summary>The hero's skills: three kinds, each with its own pages, of which one is open.</summary>
public sealed class SkillPopupUI : UIPopup, VezBadgeManager.INoticeObserver
{
    const uint Title = 207000007, ReallyForget = 207070010, ClosedForRepairs = 207070017, OpeningLesson = 17020, RageLesson = 17030;
    const string Badges = "Hero_Skill";

    /// <summary>The kinds, in the order of their tabs: each with its first page and the address of its badge.</summary>
    static readonly (SkillType Kind, TabType First, string Badge)[] categories =
    [
        (SkillType.ACTIVE_SKILL, TabType.Active1, "Hero_Skill_Active"),
        (SkillType.PASSIVE_SKILL, TabType.Passive1, "Hero_Skill_Passive"),
        (SkillType.PATTERN_SKILL, TabType.Rage, "Hero_Skill_Rage"),
    ];

    /// <summary>What lights the tab of each page.</summary>
    static readonly NoticeableType[][] pageBadges =
    [
        [NoticeableType.Hero_Skill_Active_Acquirable_Active1, NoticeableType.Hero_Skill_Active_Upgradable_Active1],
        [NoticeableType.Hero_Skill_Active_Acquirable_Active2, NoticeableType.Hero_Skill_Active_Upgradable_Active2],
        [NoticeableType.Hero_Skill_Active_Upgradable_Unique],
        [NoticeableType.Hero_Skill_Passive_Upgrade_Passive1],
        [NoticeableType.Hero_Skill_Passive_Upgrade_Passive2],
        [NoticeableType.Hero_Skill_Rage_Upgrade],
    ];

    /// <summary>The tab, the row of pages and the panel of each kind of skill.</summary>
    [Content] List<TabToggle> m_categoryTabs = [];
    [Content] List<ToggleGroup> m_tabGroups = [];
    [Content] List<BaseSkillModule> m_modules = [];

    /// <summary>In the order of <see cref="TabType"/>.</summary>
    [Content] List<TabToggle> m_moduleTabs = [];

    [Content] GameObject m_goSkillPoint;
    [Content] Text m_textSkillPoint;
    [Content] ExtendedButton m_buttonReset;

    BaseSkillModule? open;
    TabType m_lastOpenedPanel;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbySkillUI;

    protected override void OnShowPopup(object? obj)
    {
        ShowTitle(Title);
        foreach (var (i, tab) in m_moduleTabs.Index())
        {
            tab.SetTabID(i);
            tab.IsOn = false;
            tab.OnTabSwitched = OnToggleModuleTab;
        }
        foreach (var (i, tab) in m_categoryTabs.Index())
        {
            tab.SetTabID((int)categories[i].Kind);
            tab.IsOn = false;
            tab.OnTabSwitched = OnToggleCategory;
            m_tabGroups[i].Show(false);
        }
        m_categoryTabs[0].IsOn = true;
        RefreshSkillPoint();
        VezBadgeManager.Instance.ConnectObserver(this);
        SetTabBadges();
        Tutorials.CheckStartTutorial(OpeningLesson, TutoTermsType.BUTTON_CLICK, nameof(PopupUIType.LobbySkillUI));
    }

    protected override void OnHidePopup()
    {
        VezBadgeManager.Instance.DisconnectObserver(this);
        Close();
        MyHero.RefreshStatusInfo();
    }

    void OnToggleCategory(TabToggle tab, bool isOn)
    {
        var index = m_categoryTabs.IndexOf(tab);
        m_tabGroups[index].Show(isOn);
        if (!isOn)
        {
            m_tabGroups[index].AllOff();
            return;
        }
        var (kind, first, _) = categories[index];
        m_goSkillPoint.SetActive(kind == SkillType.ACTIVE_SKILL);
        m_buttonReset.SetActive(kind == SkillType.ACTIVE_SKILL);
        m_moduleTabs[(int)first].IsOn = true;
        if (kind != SkillType.PATTERN_SKILL)
            return;
        Tutorials.CheckEndTutorial(OpeningLesson, TutoTermsType.BUTTON_CLICK, true);
        Tutorials.CheckStartTutorial(RageLesson, TutoTermsType.BUTTON_CLICK, "Btn_Rage");
    }

    void OnToggleModuleTab(TabToggle tab, bool isOn)
    {
        var page = (TabType)tab.TabID;
        Close();
        if (!isOn)
        {
            m_lastOpenedPanel = page;
            return;
        }
        open = m_modules[Array.FindLastIndex(categories, category => category.First <= page)];
        open.OnModuleEnable(page);
    }

    /// <summary>For the tab of a page that has been withdrawn: it says so, and leads back to the page before.</summary>
    public void TemporaryShutdownFatalModule(bool isOn)
    {
        if (Refuse.If(isOn, ClosedForRepairs))
            m_moduleTabs[(int)m_lastOpenedPanel].IsOn = true;
    }

    void Close()
    {
        open?.OnModuleDisable();
        open = null;
    }

    public void OnBadgeEvent(IReadOnlyList<string> changed) => SetTabBadges();

    void SetTabBadges()
    {
        foreach (var (i, tab) in m_categoryTabs.Index())
            tab.SetBadgeActive(VezBadgeManager.Instance.GetValue(categories[i].Badge));
        foreach (var (i, tab) in m_moduleTabs.Index())
            tab.SetBadgeActive(pageBadges[i].Any(VezBadgeManager.Instance.GetValue));
    }

    void RefreshSkillPoint() => m_textSkillPoint.Value = $"{MyHero.GetAvailableSkillPoint()}";

    /// <param name="grown">Its slot celebrates.</param>
    void RefreshModules(ISkillEntity? grown = null, string? sound = "button_skillup")
    {
        grown?.IsUpdated = true;
        open?.Refresh();
        RefreshSkillPoint();
        VezBadgeManager.Instance.UpdateValueOfAddress(Badges);
        if (sound != null)
            VezSoundManager.Instance.PlayUISound(sound);
    }

    public void OnClickSkillReset() =>
        MessagePopupExtension.ConfirmDlg(ReallyForget, () => Web?.ReqSkillInitialize(), null);

    // ---- What happens

    public override void OnLobbyInfoRefresh() => open?.Refresh();

    public override void OnResSkillUpgrade(int chrType, int passiveSubType, ISkillEntity skillData) =>
        RefreshModules(skillData);

    public override void OnResSkillOpen(int chrType, int passiveSubType, ISkillEntity skillData) =>
        RefreshModules(skillData);

    public override void OnResSkillTranscend(int chrType, int passiveSubType, ISkillEntity skillData) =>
        RefreshModules(skillData);

    public override void OnResSkillInitialize() => RefreshModules();

    public override void OnResSkillEquip(List<ISkillEntity> updateskillList) => RefreshModules();

    public override void OnEquipPatternSkill(RageSkill _skillData) =>
        (open as RageSkillModule)?.SkillEquipProcess(_skillData);

    public override void OnSetEquipPatternSkill(RageSkill _skillData) =>
        (open as RageSkillModule)?.EquipRageSkill(_skillData);

    public override void OnUpgradePatternSkill(RageSkill _skillData)
    {
        (open as RageSkillModule)?.StopWaiting();
        RefreshModules(sound: null);
    }

    public override void OnRefreshPatternSkill(RageSkill _skillData, bool _bBuy) =>
        RefreshModules(_bBuy ? _skillData : null, _bBuy ? "button_skillup" : null);
}
