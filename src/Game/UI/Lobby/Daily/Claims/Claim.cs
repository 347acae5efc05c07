using Rules.Model;

namespace Game.UI.Lobby;

/// <summary>A goal with its reward, as any list of things to claim shows it.</summary>
/// <param name="Icon">The path of a sprite; "" for none.</param>
public readonly record struct Claim(
    string Title, string Text, string Icon, int Count, int Goal, bool IsTaken, RewardInfo Reward)
{
    public MissionData.State State
    {
        get
        {
            if (IsTaken)
                return MissionData.State.Complete;
            return Count >= Goal ? MissionData.State.RewardAcceptable : MissionData.State.InProgress;
        }
    }
}
