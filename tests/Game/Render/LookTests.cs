/*
 * Puts looks on a Quill monster through CRTRendererSetting and related components, then reads
 * shader names and values back from its material. The constructor loads the monster and calls
 * Refresh before any look is asked for. Passing looks run on game time, so tests play to moments
 * inside and after their span and check that the body is as it was.
 */
using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.Render;

namespace Game.Tests.Render;

/// <summary>The passing and lasting looks of a body.</summary>
public sealed class LookTests : IDisposable
{
    const string Body = "TavolenMOK/Character/Body";
    const string Burn = "TavolenMOK/Character/Burn";

    readonly GameFixture game = new();
    readonly GameObject monster;
    readonly CRTRendererSetting looks;

    public LookTests()
    {
        _ = VezRendererManager.Instance;
        monster = NewQuill();
        looks = monster.Add<CRTRendererSetting>();
        looks.Refresh();
    }

    public void Dispose() => game.Dispose();

    static GameObject NewQuill() => EngineObject.Instantiate(Content.Load<GameObject>("Monster/Quill")!);

    /// <summary>
    /// Looked up anew at each use, so that a check sees the material the body wears at that moment
    /// and not one that a look has replaced.
    /// </summary>
    Material Skin => monster.GetBelow<SkinnedMeshRenderer>()!.SharedMaterial!;

    [Fact]
    public void A_body_burns_away_and_comes_back_as_it_was()
    {
        looks.ChangeBurnShader(fadeOut: true, 1, shaderKeep: true);
        // The burn lasts 1 second, but shaderKeep holds the burnt state after it, so at 1.5
        // seconds the shader is still Burn and no shadow is cast. Without shaderKeep the way back
        // ends in the Body shader.
        game.World.Play(1.5f);
        Assert.True(looks.IsShader(Burn));
        Assert.Equal(new(0, 0.25f, 2.5f, 1), Skin.GetVector("_BurnInfo"));
        Assert.False(monster.GetBelow<SkinnedMeshRenderer>()!.CastsShadow);

        looks.ChangeBurnShader(fadeOut: false, 1, shaderKeep: false);
        game.World.Play(0.6f);
        Assert.InRange(Skin.GetVector("_BurnInfo").X, 0.9f, 1);
        game.World.Play(0.6f);
        Assert.True(looks.IsShader(Body));
        Assert.True(monster.GetBelow<SkinnedMeshRenderer>()!.CastsShadow);
    }

    [Fact]
    public void Looks_reach_nobody_else()
    {
        // Made from the same prefab, so it would change too if a look were written into the
        // material both start with.
        var other = NewQuill().GetBelow<SkinnedMeshRenderer>()!;
        looks.ChangeOutlineShader(new(1, 0, 0), 2, 3);
        looks.SetMainColor(new(0, 1, 0));

        Assert.True(looks.IsShader(Body + "Outline"));
        Assert.Equal(Body, other.SharedMaterial!.Shader!.Name);
        Assert.Equal(Color.White, other.SharedMaterial.Color);
        looks.RestoreShader();
        Assert.True(looks.IsShader(Body));
    }

    [Fact]
    public void Blows_that_follow_each_other_leave_the_rim_as_it_was()
    {
        var rim = Skin.GetVector("_SpecRimInfo");
        looks.SetRimLight(new(1, 0, 0), new(2, 20), 0.2f);
        game.World.Play(0.1f);
        // Comes while the first blow is still running. Were the rim remembered again here, the
        // first blow's 2 and 20 would be put back at the end instead of the real values. Only the
        // last two components change.
        looks.SetRimLight(new(0, 1, 0), new(3, 30), 0.2f);
        Assert.Equal(new(rim.X, rim.Y, 3, 30), Skin.GetVector("_SpecRimInfo"));
        game.World.Play(0.3f);
        Assert.Equal(rim, Skin.GetVector("_SpecRimInfo"));
    }

    [Fact]
    public void Who_dies_waits_then_fades_then_sinks()
    {
        var end = monster.Add<CRTDeadRendererSetting>();
        end.Refresh(looks);
        monster.Transform.Position = new(0, 5, 0);
        end.ChangeDeadShader(squash: true);
        // At 0.9 seconds the body is still solid, at 2.0 about half gone and at 3.2 invisible,
        // which fits a wait of one second and a fade of two.
        game.World.Play(0.9f);
        Assert.Equal(1, Skin.GetFloat("_Opacity"));
        game.World.Play(1.1f);
        Assert.InRange(Skin.GetFloat("_Opacity"), 0.4f, 0.6f);
        // While the body fades, Y still holds the height at which it stood, 5; by the end it has
        // sunk to 4.7.
        Assert.Equal(5, Skin.GetVector("_SquashInfo").Y, 0.01f);
        game.World.Play(1.2f);
        Assert.Equal(0, Skin.GetFloat("_Opacity"));
        Assert.Equal(new(-1.5f, 4.7f, 1, 1), Skin.GetVector("_SquashInfo"));
    }

    [Fact]
    public void Afterimages_leave_nothing_behind()
    {
        looks.SetMotionBlur(0.3f, 0.1f, 0.5f, "");
        game.World.Play(0.25f);
        Assert.NotNull(GameObject.FindFirst<CRTMotionBlur>());
        game.World.Play(1);
        Assert.Null(GameObject.FindFirst<CRTMotionBlur>());
        // The afterimages are gone by now, but the body's own mesh must not have gone with them.
        Assert.True(monster.GetBelow<SkinnedMeshRenderer>()!.Mesh);
    }

    [Fact]
    public void A_new_part_takes_over_the_passing_look_and_gives_it_up_with_the_others()
    {
        var old = monster.GetBelow<SkinnedMeshRenderer>()!;
        var part = EngineObject.Instantiate(old.GameObject).Get<SkinnedMeshRenderer>()!;
        // A copy carries an addition to its name, and the replacement finds the old part by name,
        // so the name has to match.
        part.GameObject.Name = old.Name;
        looks.ChangeShader(Burn);
        looks.ReplaceRendererWithObjectName(part.GameObject, hasNoiseEffect: true);
        // The new part wears the look that is active now, with the noise as a second material over
        // it.
        Assert.Equal([Burn, "TavolenMOK/Character/NoiseFlow"], part.SharedMaterials.Select(m => m.Shader!.Name));

        looks.RestoreShader();
        game.World.Play(0.1f);
        Assert.Equal(Body, part.SharedMaterial!.Shader!.Name);
        // The replaced part has been destroyed, not just hidden.
        Assert.False(old);
    }

    [Fact]
    public void Pictures_on_an_effect_run_again_each_time_it_is_used()
    {
        looks.ChangeShader("TavolenMOK/Effect/Additive");
        monster.Add<FXUVAnimationRendererSetting>().m_currentLifeDuration = 2;
        // The life is 2 seconds: at 1.5 the offset is 1.5 / 2 = 0.75, and at 2.5 it is back at
        // zero. Switching off and on must start the same run again, which the second round proves.
        for (var use = 0; use < 2; use++)
        {
            game.World.Play(1.5f, 0.1f);
            Assert.Equal(0.75f, Skin.GetVector("_TimeOffset").Y, 0.01f);
            game.World.Play(1, 0.1f);
            Assert.Equal(default, Skin.GetVector("_TimeOffset"));
            monster.SetActive(false);
            monster.SetActive(true);
        }
    }

    [Fact]
    public void A_tint_reaches_the_chosen_body_and_no_other_of_its_kind()
    {
        var own = NewQuill().GetBelow<SkinnedMeshRenderer>()!;
        var other = NewQuill().GetBelow<SkinnedMeshRenderer>()!;
        var tint = own.GameObject.Add<MaterialColorChange>();
        // Only the listed renderer is tinted; the other monster from the same prefab has to stay
        // white.
        tint.m_cMeshRenderer = [own];
        tint.ChangeMaterialsColor(1, 0, 0);

        Assert.Equal(new(1, 0, 0), own.SharedMaterial!.Color);
        Assert.Equal(Color.White, other.SharedMaterial!.Color);
    }
}
