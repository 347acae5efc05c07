using Engine.Core;
using Engine.Graphics;
using Engine.Graphics.Particles;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Companions;

/// <summary>The magic circle of a companion, in the colour of its grade.</summary>
static class GradeCircle
{
    static readonly Dictionary<GradeType, (Color Main, Color Sharp, Color Glow)> colors = new()
    {
        [GradeType.GRADE_MAGIC] = (new(0, 1, 0.54f, 0.39f), new(0, 0.66f, 0.22f, 0.58f), new(0, 0.61f, 0.38f, 0.47f)),
        [GradeType.GRADE_RARE] = (new(0, 0.79f, 1, 0.39f), new(0, 0.44f, 0.66f, 0.58f), new(0, 0.46f, 0.61f, 0.47f)),
        [GradeType.GRADE_HERO] = (new(0.94f, 0, 1, 0.39f), new(0.78f, 0.17f, 1, 0.58f), new(0.48f, 0, 0.61f, 0.47f)),
        [GradeType.GRADE_LEGENDARY] = (new(1, 0.55f, 0, 0.39f), new(0.89f, 0.27f, 0, 0.58f), new(0.61f, 0.39f, 0, 0.47f)),
        [GradeType.GRADE_ANCIENT] = (new(1, 0.89f, 0, 0.39f), new(0.89f, 0.79f, 0, 0.58f), new(0.67f, 0.6f, 0, 0.47f)),
    };

    static readonly (Color Main, Color Sharp, Color Glow) plain = (new(1, 1, 1, 0.39f), new(1, 1, 1, 0.58f), new(1, 1, 1, 0.47f));

    /// <param name="grade">NONE hides it.</param>
    public static void ShowCircleEffect(GameObject? circle, GradeType grade)
    {
        circle.Show(grade != GradeType.NONE);
        if (circle && grade != GradeType.NONE)
            SetEffectGradeColor(circle, grade);
    }

    public static void SetEffectGradeColor(GameObject circle, GradeType grade)
    {
        var own = colors.GetValueOrDefault(grade, plain);
        foreach (var particles in circle.GetAllBelow<ParticleSystem>(inactive: true))
            particles.Colors = particles.GameObject.Name switch
            {
                "Rune_Magic_Main" or "Rune_Magic_Sub" => [own.Main],
                "Rune_Magic_Sharp" => [own.Sharp],
                "Rune_Magic_Glow" => [own.Glow],
                _ => particles.Colors,
            };
    }
}
