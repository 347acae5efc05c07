namespace Rules.Tables;

/// <summary>Something that flies, falls or lies in wait, and what it does where it hits.</summary>
public sealed class MissileInfo : BaseStandardContext
{
    public string m_szName = "";
    public string m_szDummy = "";
    [In("Fx/")] public string m_szResName = "";
    public float m_fFlyingResScale;
    public string m_szMissileType = "";
    public float m_fProjectileTime;
    public float m_fSpeed;
    /// <summary>How many leave with one shot, with so many degrees between them.</summary>
    public int m_iMissileCnt;
    public int m_iDeg;
    /// <summary>
    /// How several leave. On the ground 1 sweeps to the right, 2 to the left, 3 opens from the middle, others go at
    /// once. Out of the sky 4 falls straight, 5 is thrown by the owner, others come slanting.
    /// </summary>
    public int m_iFireStyle;
    public float m_fFireArrayDelay;
    [In("Fx/")] public string m_szDecalResName = "";
    public float m_fDecalResScale;
    public float m_fDecalResTime;
    [In("Fx/")] public string m_szExpResName = "";
    public float m_fExplosionResScale;
    [Heard] public string m_szExpResSound = "";
    public float m_fExplosionTime;
    public float m_fExplosionLoop;
    public int m_iHitCount;
    public float m_fHitDelay;
    /// <summary>0 for none, or else a number of eShakeType and 1 more.</summary>
    public int m_iCamShake;
}

public sealed class MissileTemplate : BaseStandardTemplate<MissileInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eMissile;
}
