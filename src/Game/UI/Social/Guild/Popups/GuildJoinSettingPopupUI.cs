using Engine.Core;
using Game.UI.Framework;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>The master's settings: the emblem, who may join, and the end of the guild.</summary>
public sealed class GuildJoinSettingPopupUI : UIPopup
{
    const uint ReallyDissolve = 209000046;

    [Content] GameObject m_JoinModePopupObject;
    [Content] List<TabToggle> m_JoinModeToggles = [];

    GuildJoinSettingType m_JoinModeType;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyGuildJoinSettingPopupUI;

    protected override void OnShowPopup(object? obj) => OnCloseJoinMode();

    public void OnGuildMarkButton() => Bus?.ShowHighPopupUI(PopupUIType.LobbyGuildPatternPopupUI);

    public override void OnGuildMarkSetting(GuildMarkInfo markInfo)
    {
        OwnGuild.Modify(arms: (int)markInfo.m_uID);
        OnClickHidePopupUI();
    }

    public void OnJoinModeButton()
    {
        m_JoinModePopupObject.SetActive(true);
        m_JoinModeToggles.Number(0, id => m_JoinModeType = (GuildJoinSettingType)id);
        var present = OwnGuild.Guild.IsFreeJoin ? GuildJoinSettingType.JoinNow : GuildJoinSettingType.JoinRequest;
        m_JoinModeToggles.Choose((int)present);
    }

    public void OnCloseJoinMode() => m_JoinModePopupObject.SetActive(false);

    public void OnJoinModeConfirmButton()
    {
        OwnGuild.Modify(isFreeJoin: m_JoinModeType == GuildJoinSettingType.JoinNow);
        OnClickHidePopupUI();
    }

    public void OnGuildBreakButton() => Ask(BreakGuild, ReallyDissolve);

    static void BreakGuild()
    {
        if (!Refuse.If(OwnGuild.Guild.MemberCount != 1, Texts.OthersAreLeftInGuild))
            Web?.ReqBreakGuild();
    }
}
