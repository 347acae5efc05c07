using Rules.Tables;

namespace Rules.Model;

/// <summary>The player in the chat.</summary>
partial class GameSession
{
    public const string chattingBlockKey = "chattingBlockKey";

    const int MostBlocked = 100, MostRepeats = 5;

    /// <summary>The channel as players count it: within its language.</summary>
    public int iPublicChannel;

    /// <summary>The row of the language whose channel it is.</summary>
    public uint iLanguageChannelID;

    /// <summary>The channel that the player asks to change to.</summary>
    public int iChangeChannel;
    public uint iChangeLanguageChannelID;

    /// <summary>Lines of the player that say the same.</summary>
    public readonly List<string> ChatCheckRepeatTalk = [];

    /// <summary>Seconds for which the player may not talk.</summary>
    public float ChatProhibitionTime;

    /// <summary>The player had to be silent before: the next time is longer.</summary>
    public bool ChatIsProhibitionFirst;

    List<ChattingTargetBase>? blockList;

    /// <summary>Whom the player hears nothing of.</summary>
    public List<ChattingTargetBase> chattingBlockList =>
        blockList ??= ChattingBlockCollection.Parse(Preferences.GetText(chattingBlockKey)).blockList;

    public bool IsBlocked(string nickName) => chattingBlockList.Exists(target => target.nickName == nickName);

    /// <summary>
    /// Hears nothing of somebody from now on. False if that is so already, or there is no room for another name.
    /// </summary>
    public bool Block(string nickName)
    {
        if (chattingBlockList.Count >= MostBlocked || IsBlocked(nickName))
            return false;
        chattingBlockList.Add(new() { nickName = nickName });
        KeepBlockList();
        return true;
    }

    public void Unblock(string nickName)
    {
        chattingBlockList.RemoveAll(target => target.nickName == nickName);
        KeepBlockList();
    }

    void KeepBlockList()
    {
        Preferences.Set(chattingBlockKey, new ChattingBlockCollection { blockList = chattingBlockList }.ToString());
        Preferences.Save();
    }

    /// <summary>Counts a line that the player wants to say. After five that are the same, there is silence for a while.</summary>
    /// <returns>The minutes of that silence; 0 if the line may go out.</returns>
    public int CheckRepeatChat(string text)
    {
        if (ChatCheckRepeatTalk.Count >= MostRepeats)
        {
            var minutes = ChatIsProhibitionFirst ? 10 : 1;
            if (ChatProhibitionTime <= 0)
                ChatProhibitionTime = minutes * 60;
            return minutes;
        }
        if (ChatCheckRepeatTalk is [var first, ..] && first != text)
            ChatCheckRepeatTalk.Clear();
        ChatCheckRepeatTalk.Add(text);
        return 0;
    }

    /// <summary>The channel as the server counts them: through all languages.</summary>
    public void SetChannel(int serverChannel)
    {
        if (VezTemplateManager.Channel.GetChannelInfo(serverChannel) is { } row)
        {
            iPublicChannel = serverChannel + row.m_iChannelValue - row.m_iChannelSum;
            iLanguageChannelID = row.m_uID;
        }
        else
        {
            iPublicChannel = serverChannel;
            iLanguageChannelID = 0;
        }
    }

    /// <summary>The server's number of a channel as players count it, in the language whose range holds that number.</summary>
    public static int GetChannel(int inputChannel)
    {
        var row = VezTemplateManager.Channel.GetChannelInfo(inputChannel);
        return row == null ? inputChannel : inputChannel + row.m_iChannelSum - row.m_iChannelValue;
    }
}
