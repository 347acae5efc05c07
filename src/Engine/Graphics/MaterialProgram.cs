/*
 * Compiles a shader for one kind of shadows and feeds it the values it draws with. Begin has to
 * come before SetFirst and the drawing, because uniforms go to the program in use. It compares
 * stamps and versions with those it saw last, and sends the values of view and material only when
 * they differ. Textures are bound on each call, since their slots belong to the whole context and
 * not to this program. BindCommon fills the two slots that come before those of the materials.
 */
using System.Numerics;
using Engine.Device;
using Raylib_cs;

namespace Engine.Graphics;

/// <summary>A shader on the graphics card, with the values that it was given last.</summary>
sealed unsafe class MaterialProgram
{
    // Textures that every shader can use; those of materials come behind them.
    const int RowsSlot = 0, ShadowSlot = 1, FirstSlot = 2;

    readonly int context = Window.Context;
    readonly Shader shader;
    readonly ShaderProgram program;
    readonly int[] places;
    readonly int rows, first, toPicture, toWorld, eye, clock, lightWay, lightColor, ambientAbove, ambientBelow,
        shadowMap, toShadow, shadowInfo, nearShadow, skyColor, skySun, eyeRight, eyeUp, foot;
    /// <summary>
    /// What the uniforms hold now. A stamp of -1 and no last material make the first Begin send
    /// everything.
    /// </summary>
    int viewStamp = -1, version, sharedVersion;
    Material? last;

    public MaterialProgram(Shader shader, ShadowKind shadows, string text)
    {
        this.shader = shader;
        // GLSL wants #version ahead of all else, so it is put before the text. The same text is
        // compiled twice, and VERTEX or FRAGMENT picks the half that counts. This local string
        // hides the field of the same name.
        var version = $"#version 330\n#define SHADOWS {(int)shadows}\n";
        program = new(version + "#define VERTEX\n" + text, version + "#define FRAGMENT\n" + text);
        if (!program.Works)
            Log.Error($"the shader {shader.Name} does not work; what it draws is missing");
        // Kept in the order of shader.Properties, so one index serves both lists in Begin.
        places = [.. shader.Properties.Select(p => program[p.Id.Name])];
        rows = program["rows"];
        first = program["first"];
        toPicture = program["toPicture"];
        toWorld = program["toWorld"];
        eye = program["eye"];
        clock = program["clock"];
        lightWay = program["lightWay"];
        lightColor = program["lightColor"];
        ambientAbove = program["ambientAbove"];
        ambientBelow = program["ambientBelow"];
        shadowMap = program["shadowMap"];
        toShadow = program["toShadow"];
        shadowInfo = program["shadowInfo"];
        nearShadow = program["nearShadow"];
        skyColor = program["skyColor"];
        skySun = program["skySun"];
        eyeRight = program["eyeRight"];
        eyeUp = program["eyeUp"];
        foot = program["foot"];
    }

    ~MaterialProgram() => program.Leave(context);

    /// <summary>
    /// Handles mean nothing in another window's context, so a program made for an earlier one must
    /// not be used.
    /// </summary>
    public bool IsValid => context == Window.Context;

    public bool Works => program.Works;

    /// <summary>
    /// Makes it the one that draws, with what holds for the whole picture and what the material says.
    /// </summary>
    public void Begin(View view, Material material)
    {
        program.Begin();
        // Must come before the comparison below: Set(view) clears the last material, so a new view
        // also sends all values of the material again.
        if (viewStamp != view.Stamp)
            Set(view);
        var isSame = last == material && version == material.Version && sharedVersion == Material.Shared.Version;
        last = material;
        version = material.Version;
        sharedVersion = Material.Shared.Version;
        if (!isSame)
            Set(foot, new(material.Texture is RenderTexture ? 0 : 1), 1);
        var slot = FirstSlot;
        for (var i = 0; i < places.Length; i++)
        {
            var property = shader.Properties[i];
            if (property.IsTexture)
            {
                Rlgl.ActiveTextureSlot(slot); // first: a plain texture that is made now passes through the slot
                var texture = material.FindTexture(property);
                // Catches both a missing texture and one without a handle, and puts the property's
                // default in its place.
                if (texture is not { Handle: > 0 })
                    texture = Texture.Plain(property.Default);
                Rlgl.EnableTexture(texture.HandleFor(view.Quality));
                // A sampler holds the number of its slot, not the texture. With textures as the
                // first and third property, they get slots 2 and 3, whatever lies between. The
                // numbers stay the same for this shader, so they need no sending while nothing has
                // changed.
                if (!isSame)
                    Set(places[i], slot);
                slot++;
            }
            else if (!isSame)
            {
                if (property.IsMatrix)
                    Rlgl.SetUniformMatrix(places[i], material.FindMatrix(property));
                else if (property.Type == "int")
                    Set(places[i], (int)material.FindNumbers(property).X);
                else
                    Set(places[i], material.FindNumbers(property), property.Size);
            }
        }
        Rlgl.ActiveTextureSlot(0);
    }

    /// <summary>Where the rows of what is drawn next begin.</summary>
    public void SetFirst(int row) => Set(first, row);

    void Set(View view)
    {
        viewStamp = view.Stamp;
        last = null;
        Set(rows, RowsSlot);
        Set(shadowMap, ShadowSlot);
        Rlgl.SetUniformMatrix(toPicture, view.ToPicture);
        // The place is below 0 if the shader doesn't use the matrix, and then the inversion is
        // spared.
        if (toWorld >= 0 && Matrix4x4.Invert(view.ToPicture, out var back))
            Rlgl.SetUniformMatrix(toWorld, back);
        Set(eye, new(view.Eye, 0), 3);
        Set(eyeRight, new(view.Right, 0), 3);
        Set(eyeUp, new(view.Up, 0), 3);
        // Four single values share one vector; the last is the fog, which is no time.
        Set(clock, new(Time.GameSinceSceneLoad, Time.SinceSceneLoad, Time.Delta, view.Fog), 4);
        Set(lightWay, new(view.LightWay, 0), 3);
        Set(lightColor, view.LightColor, 3);
        Set(ambientAbove, view.AmbientAbove, 3);
        Set(ambientBelow, view.AmbientBelow, 3);
        Rlgl.SetUniformMatrix(toShadow, view.ToShadow);
        Set(shadowInfo, view.ShadowInfo, 4);
        Set(nearShadow, view.NearShadow, 3);
        Set(skyColor, view.SkyColor, 3);
        Set(skySun, new(view.SkySun), 1);
    }

    /// <summary>
    /// Relies on the types for one to four floats following each other in the enum: size 3 gives
    /// Float + 2, which is Vec3.
    /// </summary>
    static void Set(int place, Vector4 value, int size) =>
        Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Float + size - 1, 1);

    static void Set(int place, int value) => Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Int, 1);

    /// <summary>Puts in what all shaders read.</summary>
    public static void BindCommon(uint rows, uint shadows)
    {
        Rlgl.ActiveTextureSlot(RowsSlot);
        Rlgl.EnableTexture(rows);
        Rlgl.ActiveTextureSlot(ShadowSlot);
        Rlgl.EnableTexture(shadows);
        Rlgl.ActiveTextureSlot(0);
    }
}
