using Engine.Core;
using Engine.Space;
using Game.App;

namespace Game.Battle;

/// <summary>
/// Marks an effect as a buff that lies on the field of a duel, until the server says that somebody has picked it up.
/// </summary>
public sealed class BuffItem : Component
{
    bool m_isUnavailable;

    /// <summary>The place on the map, and its row.</summary>
    public int BuffNode { get; private set; }

    public uint BaseBuffID { get; private set; }

    public uint BuffID { get; private set; }

    public void Init(int iBuffNode, uint uiBaseBuffID, uint uiBuffID)
    {
        BuffNode = iBuffNode;
        BaseBuffID = uiBaseBuffID;
        BuffID = uiBuffID;
        m_isUnavailable = false;
    }

    protected override void OnStart()
    {
        var box = GameObject.GetOrAdd<BoxCollider>();
        box.IsTrigger = true;
        box.Size = new(2.4f);
    }

    /// <summary>The player's own hero asks for it, once.</summary>
    protected override void OnTriggerEnter(Collider other)
    {
        if (m_isUnavailable || other.GameObject.Tag != ActorTag.Pc)
            return;
        m_isUnavailable = true;
        if (other.GameObject.Actor() is { } hero)
            VezNetworkManger.TCP_PVP?.ReqTcpPVPGetBuff(hero.SerialID, BuffNode, BaseBuffID);
    }
}
