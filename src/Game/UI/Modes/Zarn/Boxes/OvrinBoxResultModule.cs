using Engine.Core;
using Game.App;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;

namespace Game.UI.Modes;

/// <summary>Shows rewards one at a time, each until the player has seen enough of it.</summary>
public sealed class OvrinBoxResultModule : MonoUIModule
{
    [Content] RewardItem m_rewardItem;

    Queue<RewardInfo> m_resultList = [];

    public void Show(IEnumerable<RewardInfo> rewards)
    {
        m_resultList = new(rewards);
        OnEnter();
        OnClickNext();
    }

    public void OnClickNext()
    {
        if (!m_resultList.TryDequeue(out var reward))
        {
            OnDispose();
            return;
        }
        m_rewardItem.SetInfo(reward, true);
        m_rewardItem.GameObject.Replay();
        PlayRewardUISound();
    }

    static void PlayRewardUISound() => VezSoundManager.Instance.PlayUISound("button_enhance 1");
}
