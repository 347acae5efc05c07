namespace Game.DevTools;

/// <summary>Which dungeon of Zarn a developer wants to try, on which map and with which monsters.</summary>
public sealed class ZarnLocalConfig
{
    public bool m_bUse;
    public uint m_uZarnID, m_uZarnMapID, m_uZarnSpwanID;

    public void Import(ZarnLocalConfig other)
    {
        m_bUse = other.m_bUse;
        m_uZarnID = other.m_uZarnID;
        m_uZarnMapID = other.m_uZarnMapID;
        m_uZarnSpwanID = other.m_uZarnSpwanID;
    }
}
