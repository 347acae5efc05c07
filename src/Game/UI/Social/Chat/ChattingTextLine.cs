using Engine.Core;
using Game.App;
using Rules.Model;

namespace Game.UI.Social;

/// <summary>
/// What was said last in the chat, on a screen that is about something else. Its owner refreshes it on OnChatting_Reflash.
/// The cell ChatLines is one.
/// </summary>
public sealed class ChattingTextLine : Component
{
    const int MostLines = 2;

    /// <summary>The first is for the newest.</summary>
    [Content] List<ChattingTextLineItem> m_textLineList = [];

    public void SetInit()
    {
        foreach (var line in m_textLineList)
            line.SetActive(false);
    }

    public void OnRefresh()
    {
        SetInit();
        foreach (var (line, said) in m_textLineList.Zip(GetChattingDataList()))
        {
            line.SetActive(!said.bDelete);
            line.SetInfo(said);
        }
    }

    /// <summary>Notices and rare finds have a band of their own.</summary>
    static IEnumerable<ChattingBase> GetChattingDataList() => VezDataManager.NetData.GetChattingLog().TakeLast(MostLines).Reverse()
        .Where(said => said.chatType is not (eChattingType.Notice or eChattingType.PickUp));
}
