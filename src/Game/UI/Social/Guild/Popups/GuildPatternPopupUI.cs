using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>The kinds of emblems; the group of one in the table is its number and 1.</summary>
public enum GuildPattern
{
    Low = 0,
    Middle = 1,
    High = 2,
    Max = 3,
}

/// <summary>Choosing an emblem. Whoever has opened this hears of it by OnGuildMarkSetting.</summary>
public sealed class GuildPatternPopupUI : UIPopup
{
    [Content] List<TabToggle> m_patternToggles = [];
    [Content] GuildPatternModule m_GuildScrollModule = new();

    [ContentRule]
    static void OnlyTheFirstTabOpens(GuildMarkTemplate table, ContentReport report)
    {
        foreach (var mark in table.Collection.Values)
            if (mark.m_uGroupID != (uint)GuildPattern.Low + 1)
                report.Add(mark, $"emblem {mark.m_uID} stands on a tab that never opens");
    }

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyGuildPatternPopupUI;

    protected override void OnShowPopup(object? obj)
    {
        m_GuildScrollModule.OnEnter();
        m_patternToggles.Number(0, id => m_GuildScrollModule.InitGuildMark((GuildPattern)id));
        foreach (var tab in m_patternToggles)
            tab.Interactable = tab.TabID == (int)GuildPattern.Low;
        m_patternToggles.Choose((int)GuildPattern.Low);
    }

    public void SettingOKButton()
    {
        OnClickHidePopupUI();
        if (Tables.GuildMark.FindContext(m_GuildScrollModule.GuildMarkID) is { } mark)
            Bus?.OnGuildMarkSetting(mark);
    }
}

/// <summary>The emblems of a kind, of which one can be chosen.</summary>
public sealed class GuildPatternModule : ListModule<GuildMarkInfo>
{
    const uint TooYoung = 209000114;

    /// <summary>0 until the player has chosen one.</summary>
    public uint GuildMarkID => (uint)GetMultiTarget();

    public void InitGuildMark(GuildPattern eType)
    {
        Show([.. Tables.GuildMark.Collection.Values
            .Where(mark => mark.m_bisGuildMark && mark.m_uGroupID == (uint)eType + 1)]);
        RefreshMultiSelect();
    }

    public override void OnSelectEvent(BaseScrollItem value)
    {
        if (Refuse.Briefly(((GuildPatternScrollItem)value).IsLocked, TooYoung))
            return;
        SetMultiTarget(value.ITEM_IDX);
        RefreshMultiSelect();
    }
}

/// <summary>An emblem. Some are for guilds that have grown.</summary>
public sealed class GuildPatternScrollItem : BaseScrollItem
{
    [Content] Image m_MarkIcon;
    [Content] GameObject m_LockObject;
    [Content] Text m_LockText;

    IScrollReceiver? m_receiver;

    public bool IsLocked => m_LockObject.ActiveSelf;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not GuildMarkInfo mark)
            return;
        itemIDX = mark.m_uID;
        m_receiver = receiver;
        m_MarkIcon.Sprite = OwnGuild.MarkOf((int)mark.m_uID);
        m_LockObject.SetActive(!GuildRules.MayBear(mark, OwnGuild.Guild.Level));
        m_LockText.Value = Words(Texts.Level, mark.m_iOpenGuildLevelTIDRef);
    }

    public void OnClick() => m_receiver?.OnSelectEvent(this);
}
