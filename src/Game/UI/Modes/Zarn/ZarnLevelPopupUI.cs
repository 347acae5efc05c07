using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Account;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>
/// One dungeon: its stages at one difficulty, in hell or out of it, and what stars and first clears bring there.
/// </summary>
public sealed class ZarnLevelPopupUI : UIPopup
{
    const uint NeedsStory = 251010002, NeedsStage = 251010006, NeedsHellStage = 251010001, NeedsStageBefore = 251010008;
    const uint FirstStageLesson = 15360;
    const float RefusalSeconds = 2;

    [Content] Text m_zarnTitle;
    [Content] TabRow m_toggleGroup;
    /// <summary>From Normal on.</summary>
    [Content] LobbyAlram[] m_tabBadges = [];
    [Content] Transform m_levelMapRoot;
    [Content] GameObject m_panelHellEffect;
    [Content] ZarnLevelHellMode m_hellModeModule = new();
    [Content] ZarnStarReward m_starRewardModule = new();
    [Content] ZarnFirstRewards m_firstRewardModule = new();

    readonly MapShelf m_levelMaps = new("UI/Lobby/Zarn/ZarnLevelMap");
    ZarnCategory m_eZarnCategory;
    ZarnLevel m_eZarnLevel = ZarnLevel.NORMAL;
    ModeType m_eZarnModeType = ModeType.ZARN;

    /// <summary>While it is open.</summary>
    public static ZarnLevelPopupUI? Current { get; private set; }

    bool IsHell => m_eZarnModeType == ModeType.ZARN_HELL;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyZarnLevelPopupUI;

    public static void Open(ZarnCategory dungeon) => Bus?.ShowPopupUI(PopupUIType.LobbyZarnLevelPopupUI, dungeon);

    public static void Open(ZarnInfo stage) => Bus?.ShowPopupUI(PopupUIType.LobbyZarnLevelPopupUI, stage);

    /// <param name="obj">
    /// A dungeon, or a stage whose place it shows; of a stage that was played, only the dungeon counts.
    /// </param>
    protected override void OnShowPopup(object? obj)
    {
        Current = this;
        m_toggleGroup.Listen<ZarnLevel>(OnUIToggleTab);
        ShowTitle(Texts.Zarn);
        (m_eZarnCategory, m_eZarnLevel, m_eZarnModeType) = obj switch
        {
            ZarnInfo stage => (stage.m_eZarnCategory, stage.m_eZarnLevel, stage.m_eModeType),
            ZarnStageContext played =>
                (Tables.Zarn.FindContext(played.uID, true)!.m_eZarnCategory, m_eZarnLevel, ModeType.ZARN),
            _ => (obj as ZarnCategory? ?? ZarnCategory.FIRST, ZarnLevel.NORMAL, ModeType.ZARN),
        };
        m_firstRewardModule.IsOpen = false;
        Refresh();
    }

    protected override void OnHidePopup()
    {
        Current = null;
        Bus?.OnRefreshBadge();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (ReferenceEquals(Current, this))
            Current = null;
    }

    public override void OnRefreshBadge() => Refresh();

    public override void OnResZarnStarReward(ZarnCategory category, ZarnLevel level, ModeType mode) => Refresh();

    void Refresh()
    {
        var stages = Tables.Zarn.GetZarnStages(m_eZarnCategory, m_eZarnLevel, m_eZarnModeType);
        m_zarnTitle.SetText(stages[0].m_uTitleStringTIDRef);
        m_toggleGroup.Show(m_eZarnLevel);
        foreach (var (i, dot) in m_tabBadges.Index())
            dot.SetAddress(AddressesOf(ZarnLevel.NORMAL + i, m_eZarnModeType));
        SetLevelMap(stages);
        m_panelHellEffect.SetActive(IsHell);
        m_hellModeModule.SetHellPoint(m_eZarnCategory, m_eZarnLevel, IsHell);
        var otherSide = IsHell ? ModeType.ZARN : ModeType.ZARN_HELL;
        m_hellModeModule.Badge.SetAddress(
            [.. m_tabBadges.SelectMany((_, i) => AddressesOf(ZarnLevel.NORMAL + i, otherSide))]);
        m_starRewardModule.SetInfo(m_eZarnCategory, m_eZarnLevel, m_eZarnModeType);
        m_firstRewardModule.SetInfo(stages);
    }

    void SetLevelMap(List<ZarnInfo> stages)
    {
        var number = $"{(int)m_eZarnCategory + 1}_{(int)m_eZarnLevel}";
        foreach (var map in m_levelMaps.Show<ZarnLevelMap>(number, m_levelMapRoot))
            map.SetStageButtons(stages, OnUIClickStage);
    }

    string[] AddressesOf(ZarnLevel level, ModeType mode) =>
        [BadgeAddress.OfZarnStars(m_eZarnCategory, level, mode), BadgeAddress.OfZarnReward(m_eZarnCategory, level, mode)];

    // ---- Choosing

    void OnUIToggleTab(ZarnLevel level)
    {
        if (CheckLevelAvailability(level, m_eZarnModeType))
            m_eZarnLevel = level;
        Refresh();
    }

    public void OnUIToggleHellMode()
    {
        if (IsHell || CheckLevelAvailability(m_eZarnLevel, ModeType.ZARN_HELL))
            m_eZarnModeType = IsHell ? ModeType.ZARN : ModeType.ZARN_HELL;
        Refresh();
    }

    /// <summary>Says why, if it is shut. The lowest can always be looked at.</summary>
    bool CheckLevelAvailability(ZarnLevel level, ModeType mode)
    {
        var first = Tables.Zarn.GetZarnLevelInfo(m_eZarnCategory, level, mode);
        if (level == ZarnLevel.NORMAL || first.IsAvailable())
            return true;
        MessagePopupExtension.SystemDlg(WhatOpens(first), RefusalSeconds);
        return false;
    }

    static string WhatOpens(ZarnInfo stage)
    {
        var key = Tables.Zarn.Collection.GetValueOrDefault(stage.m_uOpenZarnTIDRef);
        if (key == null || stage.m_uOpenScenarioTIDRef >= MyHero.PendingScenarioID)
            return TemplateExtension.GetTextFormat(NeedsStory, StoryPopupUI.NumberOf(stage.m_uOpenScenarioTIDRef));
        var level = GameData.GetZarnLevelText(key.m_eZarnLevel);
        return TemplateExtension.GetTextFormat(key.IsHell() ? NeedsHellStage : NeedsStage, level, key.m_iLevel);
    }

    /// <summary>Says why, if it is shut. What opens a first stage is on another map.</summary>
    static bool CheckStageAvailability(ZarnInfo info)
    {
        if (info.m_uOpenZarnTIDRef == 0 || MyHero.GetZarnStageState(info.m_uOpenZarnTIDRef) is { Star: > 0 })
            return true;
        var why = info.m_iLevel == 1
            ? WorldPopupUI.LockText(info.m_uOpenZarnTIDRef)
            : TemplateExtension.GetText(NeedsStageBefore);
        MessagePopupExtension.SystemDlg(why, RefusalSeconds);
        return false;
    }

    void OnUIClickStage(ZarnInfo info)
    {
        if (!CheckStageAvailability(info))
            return;
        ZarnStagePopupUI.Open(info);
        if (info is { m_iLevel: 1, m_eZarnLevel: ZarnLevel.NORMAL }
            && Tutorials.CheckEndTutorial(FirstStageLesson, TutoTermsType.BUTTON_CLICK, true) != 0)
            VezGameServicesManager.Instance.SetAdjustEvent(AdjustEventType.TUTORIAL_ZARN_END);
    }

    /// <summary>Goes to the difficulty that a goal names, if it names one, and on to a stage.</summary>
    public void GoZarnLevel(ZarnInfo? _info, AchieveType _achieveType)
    {
        if (_achieveType is >= AchieveType.ZARN_NORMAL and <= AchieveType.ZARN_MASTER)
            OnUIToggleTab((ZarnLevel)(_achieveType - AchieveType.ZARN));
        if (_info == null)
            return;
        if (_info.IsAvailable())
        {
            m_eZarnLevel = _info.m_eZarnLevel;
            m_eZarnModeType = _info.m_eModeType;
        }
        Refresh();
        OnUIClickStage(_info);
    }

    // ---- Beside the map

    public void OnUIClickStarReward(int index) => m_starRewardModule.Claim(index);

    public void OnClickZarnRewardButton() => m_firstRewardModule.IsOpen ^= true;

    public void OnUIClickHeroInfo() => Bus?.ShowPopupUI(PopupUIType.LobbyHeroInfoPopupUI);

    public void OnUIClickOvrinStorage() => Bus?.ShowHighPopupUI(PopupUIType.LobbyZarnOvrinBoxPopupUI);
}
