namespace Rules.Model;

/// <summary>The partner that a hero changes into.</summary>
public sealed class CreatureData : BaseNetData
{
    public long creature_idx;
    public uint creature_id;

    public static CreatureData Create(OvrinCommon.Creature c) =>
        new() { creature_idx = c.CreatureIdx, creature_id = (uint)c.CreatureId };
}
