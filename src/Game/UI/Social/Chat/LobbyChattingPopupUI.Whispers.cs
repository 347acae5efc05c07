using Engine.Core;
using Game.UI.Lobby;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;
using FriendInfo = OvrinCommon.FriendInfo;

namespace Game.UI.Social;

// Those with whom the player whispers, and what comes of the menu of a player.
partial class LobbyChattingPopupUI
{
    [Content] ChattingToTargetModule m_cScrollModule_ToTarget = new();

    readonly List<string> m_liToTarget = [];
    readonly HashSet<string> unread = [];

    /// <summary>"" while no whispers are shown.</summary>
    string m_strCurToTarget = "";
    CharacterConstant m_eSelectedCharType;

    /// <summary>Catches up with what happened while the window was shut.</summary>
    void GatherTargets()
    {
        var whispers = Log.Where(line => line.chatType == eChattingType.Private).ToList();
        if (Hero.Type != m_eSelectedCharType)
            m_liToTarget.RemoveAll(name => whispers.Exists(line => line.bDelete && line.IsWith(name)));
        m_eSelectedCharType = Hero.Type;
        if (VezBadgeManager.isReceiveNewChatting)
            foreach (var line in whispers.Where(line => !line.bDelete))
                if (AddTarget(line.sendNickName))
                    unread.Add(line.sendNickName);
    }

    bool AddTarget(string nickName)
    {
        var isNew = nickName != Hero.Nickname && !m_liToTarget.Contains(nickName) && !Session.IsBlocked(nickName);
        if (isNew)
            m_liToTarget.Add(nickName);
        return isNew;
    }

    void ShowTargets() => m_cScrollModule_ToTarget.Show(
        [.. m_liToTarget.Select(name => new ChattingTarget(name, name == m_strCurToTarget, unread.Contains(name)))], keepsPlace: true);

    /// <summary>Somebody has whispered, or the player wants to.</summary>
    public override void OnChattingOnCheckNickName(string nickName)
    {
        AddTarget(nickName);
        if (nickName != m_strCurToTarget && m_liToTarget.Contains(nickName))
            unread.Add(nickName);
        ShowTargets();
    }

    public override void OnChattingOnSetNickName(string nickName)
    {
        unread.Remove(nickName);
        m_Group.AllOff();
        OnChattingSetting(eChattingType.Private, nickName);
    }

    /// <summary>The player has ended the talk or ignores the other one, or that one is gone.</summary>
    public override void OnChattingOnDelNickName(string nickName)
    {
        foreach (var line in Log.Where(line => line.chatType == eChattingType.Private && line.IsWith(nickName)))
            line.bDelete = true;
        if (nickName == m_strCurToTarget)
            m_liToTarget.Remove(nickName);
        unread.Remove(nickName);
        m_Group.AllOff();
        m_toggle_Public.IsOn = true;
        Events?.OnChatting_Reflash();
    }

    public override void OnResResultFriend(List<FriendInfo> succesList, List<FriendFailList> failList, E_FRIEND_REQUEST_TYPE reqType) =>
        FriendTexts.TellOutcome(succesList, failList, E_FRIEND_REQUEST_TYPE.FriendRequest, isInList: false);
}
