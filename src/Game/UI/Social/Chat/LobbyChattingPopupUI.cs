using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>
/// The chat's window. It writes nothing into the log: what the player says comes back from the server like everybody
/// else's words.
/// </summary>
public sealed partial class LobbyChattingPopupUI : UIPopup
{
    const uint Channel = 206010017, TakeABreath = 206010012, NoGuild = 206040001, NoParty = 257020023;

    [Content] BannedWordFillter m_cFillter;
    [Content] ChattingScrollModule m_cScrollModule = new();
    [Content] ExtendedInputField m_inputField;
    [Content] Text m_txtChannel;
    [Content] ChattingMiniMenu m_miniMenu;
    [Content] ToggleGroup m_Group;
    [Content] TabToggle m_toggle_Public, m_toggle_Notice, m_toggle_Guild, m_toggle_Party;

    eChattingType m_eChattingType = eChattingType.Public;

    /// <summary>What was said last, until it comes back. If the link breaks before that, nobody has heard it.</summary>
    string unheard = "";
    ChattingBase? heardBefore;

    bool IsConnected =>
        (m_eChattingType == eChattingType.Party ? Net.Link.Session.PVPGame : Net.Link.Session.Chatting).TCPConnected;

    static ChattingBase? LastHeard => Lines.LastOrDefault(static line => line.sendNickName == MyHero.Nickname);

    static IEnumerable<ChattingBase> Lines => VezDataManager.NetData.GetChattingLog();

    /// <summary>With somebody who could hear it.</summary>
    static bool IsInParty => Now.IsWorldBossLogin && VezDataManager.worldBossData.Members.Count > 1;

    public override PopupUIType GetPopupUIType() => PopupUIType.ChattingPopupUI;

    protected override void OnShowPopup(object? obj)
    {
        m_cScrollModule.OnEnter();
        m_cScrollModule_ToTarget.OnEnter();
        GatherTargets();
        ShowChannel();
        TabToggle[] tabs = [m_toggle_Public, m_toggle_Notice, m_toggle_Guild, m_toggle_Party];
        foreach (var tab in tabs)
            tab.OnTabSwitched = OnTabSwitched;
        m_Group.AllOff();
        (m_eChattingType switch
        {
            eChattingType.Party when IsInParty => m_toggle_Party,
            eChattingType.Guild when MyHero.IsJoinGuild() => m_toggle_Guild,
            _ => m_toggle_Public,
        }).IsOn = true;
    }

    protected override void OnHidePopup()
    {
        m_miniMenu.OnUIClickClose();
        VezBadgeManager.isReceiveNewChatting = false;
        m_cScrollModule.OnDispose();
        m_cScrollModule_ToTarget.OnDispose();
    }

    public override void OnInputEscape()
    {
        if (Screens.GetActivePopup() != GetPopupUIType())
            return;
        if (m_miniMenu.IsActive)
            m_miniMenu.OnUIClickClose();
        else
            OnClickHidePopupUI();
    }

    public void OnClickBlockList() => Bus?.ShowHighPopupUI(PopupUIType.ChattingBlockListUI);

    public void OnClickChannelChange() => Bus?.ShowHighPopupUI(PopupUIType.ChattingChangeChannelUI);

    public void OnClickOption() => Bus?.ShowHighPopupUI(PopupUIType.ChattingOptionUI);

    // ---- What is shown

    void OnTabSwitched(TabToggle tab, bool isOn)
    {
        var type = TypeOf(tab);
        if (isOn && HasCompany(type))
            OnChattingSetting(type, "");
    }

    eChattingType TypeOf(TabToggle tab)
    {
        if (tab == m_toggle_Notice)
            return eChattingType.Notice;
        if (tab == m_toggle_Guild)
            return eChattingType.Guild;
        return tab == m_toggle_Party ? eChattingType.Party : eChattingType.Public;
    }

    /// <summary>Who has no guild or party to talk to is told so, and is back among all.</summary>
    bool HasCompany(eChattingType type)
    {
        var lacking = type switch
        {
            eChattingType.Guild when !MyHero.IsJoinGuild() => NoGuild,
            eChattingType.Party when !IsInParty => NoParty,
            _ => 0u,
        };
        if (lacking == 0)
            return true;
        MessagePopupExtension.ConfirmDlg(lacking);
        m_toggle_Public.IsOn = true;
        return false;
    }

    void OnChattingSetting(eChattingType type, string nickName)
    {
        m_eChattingType = type;
        m_strCurToTarget = nickName;
        m_cScrollModule.m_eChatType = type;
        m_cScrollModule.m_privateNickName = nickName;
        unheard = "";
        m_inputField.Value = ""; // it was meant for other ears, and so is the rest of it
        m_inputField.Finish();
        m_miniMenu.OnUIClickClose();
        m_cScrollModule.OnRefresh();
        ShowTargets();
    }

    /// <summary>An open menu stays: it knows whom it is about, and a lively channel would never let anybody use it.</summary>
    public override void OnChatting_Reflash()
    {
        m_cScrollModule.OnRefresh();
        if (unheard != "" && LastHeard != heardBefore)
            unheard = "";
        if (unheard != "" && !IsConnected && m_inputField.Value == "")
        {
            m_inputField.Value = unheard;
            unheard = "";
        }
    }

    public override void OnChattingOnChangeChannel(int channel)
    {
        ShowChannel();
        OnChatting_Reflash();
    }

    void ShowChannel()
    {
        var language = Tables.Channel.GetChannelName(Now.iLanguageChannelID);
        m_txtChannel.Value = Words(Channel, language, Now.iPublicChannel);
    }

    // ---- What is said

    public void OnEndInput()
    {
        if (!IsEntered(m_inputField))
            return;
        m_inputField.Focus(); // before a question may come, which takes the keys
        CheckInput();
    }

    public void CheckInput()
    {
        var said = m_inputField.Value;
        if (said == "" || !HasCompany(m_eChattingType))
            return;
        if (!IsConnected)
        {
            Tell(Texts.LookingForOthers); // it stays until it can go
            return;
        }
        m_cFillter.BannedWordFilter(BannedWordDbType.Normal, said, out var text);
        m_inputField.Value = "";
        if (Now.CheckRepeatChat(text) is > 0 and var minutes)
        {
            Tell(TakeABreath, minutes);
            return;
        }
        unheard = said;
        heardBefore = LastHeard;
        SendChatting(text);
    }

    void SendChatting(string text)
    {
        switch (m_eChattingType)
        {
            case eChattingType.Public:
                VezNetworkManger.TCPChatting?.ReqChatting_Public(text);
                break;
            case eChattingType.Guild when MyHero.IsJoinGuild():
                VezNetworkManger.TCPChatting?.ReqChatting_Guild(text);
                break;
            case eChattingType.Private:
                VezNetworkManger.TCPChatting?.ReqChatting_Private(text, m_strCurToTarget);
                break;
            case eChattingType.Party:
                VezNetworkManger.TCP_PVP?.ReqChatting_Party(text);
                break;
        }
    }
}
