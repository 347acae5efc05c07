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
            line.SetActive(said is { bDelete: false });
            line.SetInfo(said);
        }
    }

    /// <summary>The lines fill up in the order of the talk; after that, the newest comes first.</summary>
    static IEnumerable<ChattingBase?> GetChattingDataList()
    {
        var log = VezDataManager.NetData.GetChattingLog();
        return log.Count <= MostLines
            ? log.Select(said => IsShownElsewhere(said) ? null : said)
            : log.TakeLast(MostLines).Reverse().Where(said => !IsShownElsewhere(said));
    }

    /// <summary>Notices and rare finds have a band of their own.</summary>
    static bool IsShownElsewhere(ChattingBase said) => said.chatType is eChattingType.Notice or eChattingType.PickUp;
}
