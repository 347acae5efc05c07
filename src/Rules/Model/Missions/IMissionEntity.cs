namespace Rules.Model;

/// <summary>What the mission screens read of a quest or an achievement.</summary>
public interface IMissionEntity : INetData, ITemplateData, IDrawable, IProgressive
{
    /// <summary>Its reward was taken.</summary>
    bool IsComplete { get; }

    MissionData.State CurrentState { get; }

    /// <summary>The screen where it is done.</summary>
    string Shortcut { get; }

    RewardInfo RewardInfo { get; }

    MissionData.TabType Tab { get; }

    /// <summary>The mission is in use at all.</summary>
    bool IsActive { get; }
}
