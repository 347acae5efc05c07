using Engine.Core;

namespace Game.Battle;

/// <summary>Marks an effect as a buff that lies on the field of a duel, until the server says that somebody has picked it up.</summary>
public sealed class BuffItem : Component
{
    /// <summary>The place on the map, and its row.</summary>
    public int BuffNode { get; private set; }

    public uint BaseBuffID { get; private set; }

    public uint BuffID { get; private set; }

    public void Init(int iBuffNode, uint uiBaseBuffID, uint uiBuffID) => (BuffNode, BaseBuffID, BuffID) = (iBuffNode, uiBaseBuffID, uiBuffID);
}
