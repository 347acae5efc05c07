using System.Numerics;
using Engine.Core;
using Rules.Fight;

namespace Game.Battle;

/// <summary>What a missile tells its owner when it hits or explodes.</summary>
public struct MissileExpInfo
{
    public GameObject? goTarget, goOwner, goMissile;

    /// <summary>Where it explodes, and how far that reaches.</summary>
    public Vector3 v3ExpDestPos;

    /// <inheritdoc cref="v3ExpDestPos"/>
    public float fExpScope;

    /// <summary>0 for a normal attack.</summary>
    public uint uiSkillCode;

    /// <summary>How it moves those whom it hits.</summary>
    public eInputType eInputEventType;

    /// <summary>The owner's counts when it was fired.</summary>
    public int iSkillSequence, iNatkSequence;

    /// <inheritdoc cref="BasicMissileInfo.fSkillAddDmgPer"/>
    public float fSkillAddDmgPer;
}
