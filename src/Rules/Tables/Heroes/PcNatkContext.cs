/*
 * Holds the animation, missile, hit area, damage and push of one attack step.
 * PCNormalAttackTemplate strings such steps together into an array.
 */
namespace Rules.Tables;

/// <summary>One step of a hero's chain of normal attacks.</summary>
public sealed class PcNatkContext
{
    public string szAniName = "";
    [To(eTemplateType.eMissile)] public uint uiNatkMissile;
    public GridType eGridType;
    public float fHitWidth;
    public float fHitRange;
    public float fHitHeight;
    [Whole] public float fHitAngle;
    public float fDamageRate;
    public float fPushDist;
    /// <summary>How fast its animation plays.</summary>
    public float fAtkSpeed;

    /// <summary>
    /// Overwrites each field from the other step, so a new field has to be added here too;
    /// otherwise Copy and Clear would leave its old value.
    /// </summary>
    public void Copy(PcNatkContext cContext)
    {
        szAniName = cContext.szAniName;
        uiNatkMissile = cContext.uiNatkMissile;
        eGridType = cContext.eGridType;
        fHitWidth = cContext.fHitWidth;
        fHitRange = cContext.fHitRange;
        fHitHeight = cContext.fHitHeight;
        fHitAngle = cContext.fHitAngle;
        fDamageRate = cContext.fDamageRate;
        fPushDist = cContext.fPushDist;
        fAtkSpeed = cContext.fAtkSpeed;
    }

    /// <summary>
    /// Resets by copying a fresh step: numbers become 0 and the name empty, except a push of 10 and
    /// a speed of 1.
    /// </summary>
    public void Clear() => Copy(new() { fPushDist = 10, fAtkSpeed = 1 });
}
