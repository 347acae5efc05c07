using Engine.Core;
using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>
/// The rewards of a page of the codex; those that are reached come last. It is opened with their
/// <see cref="CollectionRewardDataSet"/>.
/// </summary>
public sealed class CollectionRewardPopup : ModulePopup
{
    sealed class ItemCollectionRewardScrollModule : BaseInventoryModule<CollectionRewardDataSet.RewardData>
    {
        public CollectionRewardDataSet Track { get; set; } = new();

        protected override IEnumerable<CollectionRewardDataSet.RewardData> GetScrollList() =>
            Track.Rewards.Values.OrderBy(reward => reward.IsComplate).ThenBy(reward => reward.RewardInfo.m_uID);
    }

    [Content] ItemCollectionRewardScrollModule m_cScroll = new();

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCollectionRewardPopup;

    public static void Open(CollectionRewardDataSet track) =>
        Screens.ShowSubPopupUI<CollectionRewardPopup>(PopupUIType.LobbyCollectionRewardPopup, track);

    protected override void OnShow(object? argument)
    {
        m_cScroll.Track = (CollectionRewardDataSet)argument!;
        m_cScroll.OnEnter();
        m_cScroll.OnRefresh();
    }

    public override void OnDispose()
    {
        m_cScroll.OnDispose();
        base.OnDispose();
    }
}
