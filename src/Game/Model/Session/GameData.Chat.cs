using Engine.Device;
using Game.Tables;

namespace Game.Model;

/// <summary>The player in the chat.</summary>
partial class GameData
{
    public const string chattingBlockKey = "chattingBlockKey";

    /// <summary>The channel as players count it: within its language.</summary>
    public int iPublicChannel;

    /// <summary>The row of that language.</summary>
    public uint iLanguageChannelID;

    /// <summary>What the player asks to change to.</summary>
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

    /// <summary>The channel as the server counts them: through all languages.</summary>
    public void SetChannel(int serverChannel)
    {
        if (VezTemplateManager.Channel.GetChannelInfo(serverChannel) is { } row)
            (iPublicChannel, iLanguageChannelID) = (serverChannel + row.m_iChannelValue - row.m_iChannelSum, row.m_uID);
        else
            (iPublicChannel, iLanguageChannelID) = (serverChannel, 0);
    }
}
