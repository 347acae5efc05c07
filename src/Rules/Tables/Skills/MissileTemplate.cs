namespace Rules.Tables;

public sealed class MissileInfo : BaseStandardContext
{
    public string m_szName = "";
    public string m_szDummy = "";
    [In("Fx/")] public string m_szResName = "";
    public float m_fFlyingResScale;
    public string m_szMissileType = "";
    public float m_fProjectileTime;
    public float m_fSpeed;
    public int m_iMissileCnt;
    public int m_iDeg;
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
    public int m_iCamShake;
}

public sealed class MissileTemplate : BaseStandardTemplate<MissileInfo>
{
    public override eTemplateType GetTemplateType() => eTemplateType.eMissile;
}
