using Engine.Core;
using Engine.UI;
using Game.UI.Framework;

namespace Game.UI.Social;

/// <summary>Somebody with whom the player whispers.</summary>
public sealed record ChattingTarget(string NickName, bool IsShown, bool IsTalkNew);

public sealed class ChattingToTargetModule : ListModule<ChattingTarget>;

/// <summary>Opens the whispers with one player, and ends them.</summary>
public sealed class ChattingButtonTarget : BaseScrollItem
{
    [Content] Text m_txtTargetName;
    [Content] GameObject m_goShown, m_btnClose, m_imgNew;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not ChattingTarget target)
            return;
        m_txtTargetName.Value = target.NickName;
        m_goShown.SetActive(target.IsShown);
        m_btnClose.SetActive(target.IsShown);
        m_imgNew.SetActive(target.IsTalkNew);
    }

    public void OnUIClickPrivateChatting() => Bus?.OnChattingOnSetNickName(m_txtTargetName.Value);

    public void OnUIDeletePrivateChatting() => Bus?.OnChattingOnDelNickName(m_txtTargetName.Value);
}
