using Engine.Core;
using Engine.UI;
using Game.Model;
using Rules.Model;

namespace Game.UI.Lobby;

/// <summary>The gift for so many minutes of today.</summary>
public sealed class AccessRewardModule : Component
{
    const uint Minutes = 221000004;

    [Content] Text m_txtTime;
    [Content] RewardItem m_rewardItem;
    [Content] GameObject m_goCheck;

    /// <summary>The way from the gift before to this one.</summary>
    [Content] Slider m_way;

    /// <param name="data">None hides it.</param>
    /// <param name="from">The minutes of the gift before.</param>
    public void Setinfo(AccessTimeRewardData? data, int from, int minutes)
    {
        GameObject.SetActive(data != null);
        if (data is not { accessTimeContext: var row })
            return;
        var isTaken = data.state == ACCESSREWARDSTATE.eReceived;
        m_txtTime.SetTextFormat(Minutes, row.m_iTime);
        m_rewardItem.SetInfo(new(row.m_eTimeRewardType, row.m_uTimeRewardTIDRef, row.m_iTimeRewardValue), true);
        m_rewardItem.SetSelect(isTaken);
        m_goCheck.SetActive(!isTaken && minutes >= row.m_iTime);
        m_way.Value = Math.Clamp((float)(minutes - from) / Math.Max(1, row.m_iTime - from), 0, 1);
    }
}
