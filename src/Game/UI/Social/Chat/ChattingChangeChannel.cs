using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>Goes to another channel. Players count channels within a language, the server through all of them.</summary>
public sealed class ChattingChangeChannel : UIPopup
{
    const uint WhichOne = 206020002, OutOfRange = 206020008, ThereAlready = 206020004;

    [Content] Text m_txtGuideText;
    [Content] InputField m_inputChannel;
    [Content] ExtendedButton m_btnChangeLanguage;

    /// <summary>The language that was chosen since this was opened, or else that of the present channel.</summary>
    public static ChannelInfo GetChannelInfo()
    {
        var id = Now.iChangeLanguageChannelID != 0 ? Now.iChangeLanguageChannelID : Now.iLanguageChannelID;
        return Tables.Channel.FindContext(id) ?? Tables.Channel.Collection.Values.First();
    }

    public override PopupUIType GetPopupUIType() => PopupUIType.ChattingChangeChannelUI;

    protected override void OnShowPopup(object? obj)
    {
        m_inputChannel.Value = "";
        OnRefreshChannelLanguege();
    }

    protected override void OnHidePopup() => Now.iChangeLanguageChannelID = 0;

    public override void OnRefreshChannelLanguege()
    {
        var language = GetChannelInfo();
        m_btnChangeLanguage.SetText(Tables.Channel.GetChannelName(language.m_uID));
        m_txtGuideText.Value = Words(WhichOne, language.m_iChannelValue);
    }

    public void OnClickChangeLanguage() => Bus?.ShowHighPopupUI(PopupUIType.ChattingChangeLanguageUI);

    public void OnEndInput()
    {
        if (IsEntered(m_inputChannel))
            OnClickChangeChannel();
    }

    public void OnClickChangeChannel()
    {
        var language = GetChannelInfo();
        if (!int.TryParse(m_inputChannel.Value, out var number) || number < 1 || number > language.m_iChannelValue)
            Tell(OutOfRange, language.m_iChannelValue);
        else if (number == Now.iPublicChannel && Now.iLanguageChannelID == Now.iChangeLanguageChannelID)
            Tell(ThereAlready);
        else
        {
            var before = language.m_iChannelSum - language.m_iChannelValue;
            VezNetworkManger.TCPChatting?.ReqTcpchattingChange(before + number);
            OnClickHidePopupUI();
        }
        m_inputChannel.Value = "";
    }
}
