using Engine.Core;
using Engine.Graphics.Particles;
using Game.UI.Framework;
using Game.UI.Inventory;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>The magic circle of a companion, in the colour of its grade.</summary>
static class GradeCircle
{
    /// <param name="grade">NONE hides it.</param>
    public static void ShowCircleEffect(GameObject? circle, GradeType grade)
    {
        circle.Show(grade != GradeType.NONE);
        if (circle && grade != GradeType.NONE)
            SetEffectGradeColor(circle, grade);
    }

    public static void SetEffectGradeColor(GameObject circle, GradeType grade)
    {
        foreach (var particles in circle.GetAllBelow<ParticleSystem>(inactive: true))
            particles.Color = CommonUtil.GetGradeColor(grade);
    }
}
