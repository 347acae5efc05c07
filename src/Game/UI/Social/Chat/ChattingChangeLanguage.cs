using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Social;

/// <summary>Chooses the language of whose channels the player wants one.</summary>
public sealed class ChattingChangeLanguage : UIPopup
{
    [Content] ChattingLanguageScrollModule m_scrollModule = new();

    public override PopupUIType GetPopupUIType() => PopupUIType.ChattingChangeLanguageUI;

    protected override void OnShowPopup(object? obj)
    {
        m_scrollModule.OnEnter();
        m_scrollModule.OnRefresh();
    }

    /// <summary>A choice holds however this is shut, so the popup below has to show it.</summary>
    protected override void OnHidePopup() => Bus?.OnRefreshChannelLanguege();
}

/// <summary>The languages that have channels; that of the present channel is marked, or the one that was chosen.</summary>
public sealed class ChattingLanguageScrollModule : ListModule<ChannelInfo>
{
    public override void OnRefresh()
    {
        Show([.. Tables.Channel.Collection.Values]);
        Mark();
    }

    public override void OnSelectEvent(BaseScrollItem value)
    {
        Now.iChangeLanguageChannelID = (uint)value.ITEM_IDX;
        Mark();
    }

    void Mark()
    {
        SetMultiTarget(ChattingChangeChannel.GetChannelInfo().m_uID);
        RefreshMultiSelect();
    }
}

/// <summary>A language to choose.</summary>
public sealed class ChattingLanguageItem : BaseScrollItem
{
    [Content] Text m_txtLanguage;

    IScrollReceiver? m_Receiver;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not ChannelInfo language)
            return;
        itemIDX = language.m_uID;
        m_Receiver = receiver;
        m_txtLanguage.Value = Tables.Channel.GetChannelName(language.m_uID);
    }

    public void OnClick() => m_Receiver?.OnSelectEvent(this);
}
