using Rules.Tables;

namespace Rules.Model;

/// <summary>One line of the chat.</summary>
public sealed class ChattingBase
{
    public eChattingType chatType;
    public string sendNickName = "";
    public uint sendHeroID;
    public string message = "";

    /// <summary>The line is hidden from every list; it leaves the log in its turn.</summary>
    public bool bDelete;
    public long heroIDX;
    public int heroIDX_DB;

    /// <summary>Whom a whisper is for.</summary>
    public string targetName = "";

    /// <summary>A whisper that hasn't been shown yet among those with its sender.</summary>
    public bool IsUnread;
    public long guildID;

    /// <summary>What a player drew, in a line that announces it. None is told when its id is 0.</summary>
    public RewardType rewardType;
    public uint rewardID;

    /// <summary>The party that a line invites to; 0 in any other.</summary>
    public ulong partyId;
    public string invitedServerDns = "";
    public ulong invitedServerKey;
    public int invitedServerPort;
    public int WorldbossTemplateId;

    /// <summary>That player has said the line, or it is whispered to them.</summary>
    public bool IsWith(string nickName) => sendNickName == nickName || targetName == nickName;
}
