using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>Something of which the player wants to know where it is found.</summary>
public sealed record RootInfoData(RewardType rewardType, uint rewardID);
