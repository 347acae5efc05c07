/*
 * Draws the card of one raid and decides what is locked. WhyRoomIsShut guards the card and the way
 * into the room, while WhyLocked adds the win that a single level may need first; RaidLobby uses
 * that for its levels. A click is passed on by the Bus with the raid's group id.
 */
using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>The card of a raid.</summary>
public sealed class RaidStage : Component, IPointerClick
{
    const uint ComesLater = 200020097, WinFirst = 252020016;

    [Content] Text m_cTitle, m_cBossName, m_txtLock;
    [Content] Image m_cStageIcon;
    [Content] GameObject m_goLock;
    [Content] ExtendedButton m_btnEnter;
    [Content] LobbyAlram m_goBadge;
    [Content] EffectSpot m_goEffectPos;

    RaidInfo m_info = null!;

    /// <summary>What keeps the hero from a level of a raid; null if nothing does.</summary>
    public static string? WhyLocked(RaidInfo raid)
    {
        // The shut room comes first, so its reason is given even when the level before is also
        // unbeaten.
        if (WhyRoomIsShut(raid) is { } reason)
            return reason;
        // A level that follows 0 has none before it.
        if (raid.Follows() == 0 || MyHero.IsClearRaid(raid.Follows()))
            return null;
        var before = Tables.RaidTemplate.FindContext(raid.Follows(), true)!;
        return TemplateExtension.GetTextFormat(WinFirst, RaidRewardPopupUI.NameOf(before));
    }

    /// <summary>The room before a raid can be looked at as soon as Zarn has led there.</summary>
    static string? WhyRoomIsShut(RaidInfo raid)
    {
        // NotYet in either column is enough to put the raid off, whatever the hero has reached.
        if (raid.m_uOpenRaidTIDRef == ChallengeRules.NotYet || raid.m_uOpenZarnTIDRef == ChallengeRules.NotYet)
            return TemplateExtension.GetText(ComesLater);
        var isOpen = MyHero.ZarnStageInfoMap.ContainsKey((int)raid.m_uOpenZarnTIDRef);
        return isOpen ? null : WorldPopupUI.LockText(raid.m_uOpenZarnTIDRef);
    }

    public void SetInfo(RaidInfo info)
    {
        m_info = info;
        GameObject.Name = info.m_uGroupID.ToString();
        GameObject.SetActive(true);
        m_cTitle.SetText(info.m_uTitleStringTIDRef);
        m_cBossName.SetText(info.m_uNameStringTIDRef);
        CommonUtil.SetIcon(info.m_szCardResource, m_cStageIcon);
        // Both an empty name and "0" mean that the card has no effect.
        m_goEffectPos.Choose(info.m_szCardEffect).Keep(info.m_szCardEffect is not ("" or "0"));
        m_goBadge.SetAddress(BadgeAddress.OfRaid(info.m_uGroupID));
        // Only the room is checked, not WhyLocked, so a card can be entered to look at levels that
        // can't be played yet.
        var reason = WhyRoomIsShut(info);
        m_txtLock.Value = reason ?? "";
        m_goLock.SetActive(reason != null);
        m_btnEnter.Show(reason == null);
    }

    public void OnPointerClick(PointerEvent e) => OnClickEnter();

    public void OnClickEnter()
    {
        // Checked again because a click anywhere on the card arrives here, even when the enter
        // button is hidden.
        if (WhyRoomIsShut(m_info) is { } reason)
            MessagePopupExtension.ConfirmDlg(reason);
        else
            Bus?.OnClickRaidStage(m_info.m_uGroupID);
    }
}
