using Engine.Core;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using FriendInfo = OvrinCommon.FriendInfo;

namespace Game.UI.Social;

// Those with whom the player whispers, and what comes of the menu of a player.
partial class LobbyChattingPopupUI
{
    [Content] ChattingToTargetModule m_cScrollModule_ToTarget = new();

    readonly List<string> m_liToTarget = [];

    /// <summary>"" while no whispers are shown.</summary>
    string m_strCurToTarget = "";

    CharacterConstant m_eSelectedCharType;

    static IEnumerable<ChattingBase> Whispers =>
        Lines.Where(line => line.chatType == eChattingType.Private && !line.bDelete);

    /// <summary>
    /// Catches up with what was said while the window was shut, or before it was made: no window outlives a battle.
    /// </summary>
    void GatherTargets()
    {
        if (MyHero.Type != m_eSelectedCharType)
            m_liToTarget.RemoveAll(name => !Whispers.Any(line => line.IsWith(name)));
        m_eSelectedCharType = MyHero.Type;
        foreach (var line in Whispers)
            AddTarget(line.sendNickName == MyHero.Nickname ? line.targetName : line.sendNickName);
    }

    void AddTarget(string nickName)
    {
        if (nickName != MyHero.Nickname && !m_liToTarget.Contains(nickName) && !Now.IsBlocked(nickName))
            m_liToTarget.Add(nickName);
    }

    void ShowTargets()
    {
        m_cScrollModule_ToTarget.Show([.. m_liToTarget.Select(Describe)], keepsPlace: true);

        ChattingTarget Describe(string name) =>
            new(name, name == m_strCurToTarget, Whispers.Any(line => line.IsUnread && line.sendNickName == name));
    }

    static void SetRead(string nickName)
    {
        foreach (var line in Whispers.Where(line => line.sendNickName == nickName))
            line.IsUnread = false;
    }

    /// <summary>Somebody has whispered, or the player wants to.</summary>
    public override void OnChattingOnCheckNickName(string nickName)
    {
        AddTarget(nickName);
        if (nickName == m_strCurToTarget)
            SetRead(nickName);
        ShowTargets();
    }

    public override void OnChattingOnSetNickName(string nickName)
    {
        SetRead(nickName);
        m_Group.AllOff();
        OnChattingSetting(eChattingType.Private, nickName);
    }

    /// <summary>
    /// The player has ended the talk or ignores the other one, or that one is gone. Who talks to others meanwhile goes
    /// on with that.
    /// </summary>
    public override void OnChattingOnDelNickName(string nickName)
    {
        foreach (var line in Lines.Where(line => line.chatType == eChattingType.Private && line.IsWith(nickName)))
            line.bDelete = true;
        if (nickName == m_strCurToTarget)
        {
            m_liToTarget.Remove(nickName);
            m_Group.AllOff();
            m_toggle_Public.IsOn = true;
        }
        ShowTargets();
        Bus?.OnChatting_Reflash();
    }

    public override void OnResResultFriend(
        List<FriendInfo> succesList, List<FriendFailList> failList, E_FRIEND_REQUEST_TYPE reqType) =>
        FriendTexts.TellOutcome(succesList, failList, E_FRIEND_REQUEST_TYPE.FriendRequest, isInList: false);
}
