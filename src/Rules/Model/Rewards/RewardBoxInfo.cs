namespace Rules.Model;

/// <summary>What one box held.</summary>
public sealed class RewardBoxInfo(List<RewardInfo> rewards) : BaseNetData
{
    public List<RewardInfo> RewardBoxList = rewards;
}
