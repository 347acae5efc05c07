namespace Rules.Model;

/// <summary>What quests and achievements have in common.</summary>
public abstract class BaseMission : BaseDrawable, IMissionEntity
{
    public long ServerIdx { get; protected set; }

    public int CurrentValue { get; protected set; }

    public bool IsComplete { get; protected set; }

    public RewardInfo RewardInfo { get; protected set; }

    public abstract uint TemplateId { get; }

    public abstract int MaxValue { get; }

    public abstract string Shortcut { get; }

    public abstract MissionData.TabType Tab { get; }

    public abstract bool IsActive { get; }

    public float Progress => (float)CurrentValue / MaxValue;

    /// <summary>The goal is reached, whether or not the reward was taken.</summary>
    public bool IsAccomplished => Progress >= 1;

    public MissionData.State CurrentState => MissionData.GetMissionState(this);
}
