using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>A goal of the play event.</summary>
public sealed class EventPlayScrollItem : ClaimItem
{
    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not ContentPlayEventData { PlayEventContext: var row } goal)
            return;
        ITEM_ID = row.m_uID;
        var title = TemplateExtension.GetText(row.m_uNameStringTIDRef);
        var text = TemplateExtension.GetTextFormat(row.m_uInfoStringTIDRef, row.m_iClearValue);
        Show(new(title, text, row.m_szIcon, goal.currentValue, row.m_iClearValue, goal.rewarded, goal.GetRewardInfo()));
    }

    protected override void Take() => Web?.ReqCompleteContentPlayEvent((int)ITEM_ID);
}
