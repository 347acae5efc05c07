namespace Game.Model;

/// <summary>One line of a list of rewards.</summary>
public class RewardInfo : BaseNetData
{
}
