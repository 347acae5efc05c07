/*
 * Adds lasting effects and a changed texture to a body according to its core level and awakening
 * step; nothing here takes them off again.
 */
using System.Numerics;
using Rules.Tables;

namespace Game.Battle;

// What shows, in battle as in the lobby, how far a partner or a spirit has come.
partial class EventLifeObject
{
    const int GrownCore = 30, FullCore = 40, FullyAwake = 5;
    const string Grown = "LOOP_SET3", Full = "LOOP_SET5";

    protected void ShowCore(int level)
    {
        // The thresholds add up: level 35 plays the first effect, level 40 both.
        if (level >= GrownCore)
            m_cEffectInfo.PlayEternalEffect(Grown, GameObject, Vector3.One);
        if (level >= FullCore)
            m_cEffectInfo.PlayEternalEffect(Full, GameObject, Vector3.One);
    }

    protected void ShowAwakening(uint unit, int step)
    {
        if (step < 1
            || Tables.PossessionBase.GetPossessionInfoThroughPCID(unit, GradeType.GRADE_NORMAL) is not { } spirit)
            return;
        // A step without a row keeps the present texture, yet still gets the effect below from
        // step 5 on.
        if (Tables.PossessionAwake.GetPossessionAwakeInfo(spirit.m_uPossessionAwakeTIDRef, step) is { } awake)
            SetTexture(awake.m_szTextureName);
        if (step >= FullyAwake)
            m_cEffectInfo.PlayEternalEffect(Full, GameObject, Vector3.One);
    }
}
