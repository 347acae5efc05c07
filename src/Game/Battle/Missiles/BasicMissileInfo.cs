using System.Numerics;
using Engine.Core;
using Rules.Fight;

namespace Game.Battle;

/// <summary>All that one shot is fired with. The shots of a volley are copies of the first.</summary>
public struct BasicMissileInfo()
{
    /// <summary>Seconds until it is fired; for a series of strikes, between them.</summary>
    public float fDelayTime;

    public Vector3 v3StartPos, v3DestPos;

    /// <summary>The way that a soul sets out, before it turns to its goal.</summary>
    public Vector3 v3Forward;

    public uint uiUnitCode;
    public GameObject? goOwner, goOwnerDummy, goTarget;

    /// <summary>How large its explosion is; for an area, its radius.</summary>
    public float fExpResScale = 1;

    /// <summary>Seconds that an area lasts.</summary>
    public float fExpTime;

    /// <summary>Seconds from one hit of an area to the next.</summary>
    public float fReExpTime = 1;

    /// <summary>How large its mark on the ground is.</summary>
    public float fDecalScale = 1;

    /// <summary>Seconds for which its mark on the ground is seen.</summary>
    public float fDecalTime = 1.2f;

    /// <summary>Seconds that it flies; 0 for as many as its way takes.</summary>
    public float fProjectileTime = 5;

    public float fHitDelayTime;
    public eInputType eInputEventType = eInputType.eEventNatk;

    /// <summary>0 for a normal attack.</summary>
    public uint uiSkillCode;

    /// <summary>How far its skill reaches.</summary>
    public float fSkillScope = 7;

    public int iSkillSequence, iNatkSequence;

    /// <summary>What conditions add to its owner's skills as it is fired.</summary>
    public float fSkillAddDmgPer;
}
