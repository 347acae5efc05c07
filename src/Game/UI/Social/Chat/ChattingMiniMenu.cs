using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;

namespace Game.UI.Social;

/// <summary>
/// What can be done about who said a line. There is one for all lines; it covers the window, so that a click beside it
/// shuts it.
/// </summary>
public sealed class ChattingMiniMenu : Component, IPointerClick
{
    [Content] RectTransform m_menu;
    [Content] Text m_txtTargetNickName;
    [Content] ExtendedButton m_btnFriendCall, m_btnPrivateSend, m_btnBlock, m_btnBlockCancel;

    ChattingBase m_cChattingInfo = new();

    string Sender => m_cChattingInfo.sendNickName;

    /// <param name="face">It opens beside this: downwards in the upper half of the window, else upwards.</param>
    public void SetInfo(ChattingBase line, RectTransform face)
    {
        m_cChattingInfo = line;
        m_txtTargetNickName.Value = Sender;
        var isBlocked = Now.IsBlocked(Sender);
        m_btnBlock.SetActive(!isBlocked);
        m_btnBlockCancel.SetActive(isBlocked);
        m_btnPrivateSend.interactable = !isBlocked;
        m_btnFriendCall.interactable = !MyHero.friendList.Values.Any(friend => friend.NickName == Sender);
        GameObject.SetActive(true);
        var (min, max) = face.WorldCorners;
        var (foot, head) = ((RectTransform)Transform).WorldCorners;
        var hangs = min.Y + max.Y > foot.Y + head.Y;
        m_menu.Pivot = new(0, hangs ? 1 : 0);
        m_menu.Position = max with { Y = hangs ? max.Y : min.Y };
    }

    public void OnUIClickClose() => GameObject.SetActive(false);

    public void OnPointerClick(PointerEvent e) => OnUIClickClose();

    public void OnClickFriendCall()
    {
        OnUIClickClose();
        var line = m_cChattingInfo;
        Web?.ReqFriendRequest(E_FRIEND_REQUEST_TYPE.FriendRequest,
            [new() { HeroId = (int)line.sendHeroID, HeroIdx = line.heroIDX, HeroDbIdx = line.heroIDX_DB, Nickname = Sender }]);
    }

    public void OnClickPrivateSend()
    {
        Bus?.OnChattingOnCheckNickName(Sender);
        Bus?.OnChattingOnSetNickName(Sender);
    }

    public void OnClickBlock()
    {
        OnUIClickClose();
        if (Now.Block(Sender))
            Bus?.OnChattingOnDelNickName(Sender);
    }

    public void OnClickBlockCancel()
    {
        OnUIClickClose();
        Now.Unblock(Sender);
    }
}
