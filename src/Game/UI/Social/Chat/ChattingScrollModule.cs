using Game.App;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Social;

/// <summary>The lines of the log that belong to one view, the newest at the foot.</summary>
public sealed class ChattingScrollModule : ListModule<ChattingBase>
{
    public eChattingType m_eChatType = eChattingType.Public;

    /// <summary>With whom the whispers are, in that view.</summary>
    public string m_privateNickName = "";

    public override void OnRefresh()
    {
        Show(GetScrollList(VezDataManager.NetData.GetChattingLog()));
        Controller?.SetLastPostion();
    }

    public List<ChattingBase> GetScrollList(IEnumerable<ChattingBase> log) =>
        [.. log.Where(line => !line.bDelete && Belongs(line))];

    bool Belongs(ChattingBase line) => m_eChatType switch
    {
        eChattingType.Public => true,
        eChattingType.Guild or eChattingType.Party =>
            line.chatType == m_eChatType || line.chatType is eChattingType.Notice or eChattingType.PickUp,
        eChattingType.Private => line.chatType == m_eChatType && line.IsWith(m_privateNickName),
        _ => line.chatType == m_eChatType,
    };
}
