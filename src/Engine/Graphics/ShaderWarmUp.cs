using Engine.Core;
using Engine.Graphics.Particles;
using Raylib_cs;

namespace Engine.Graphics;

/// <summary>
/// Draws once, unseen, with every program that the scene and the loaded templates need. A driver builds a program when
/// it first draws with it, which takes as long as several frames.
/// </summary>
sealed class ShaderWarmUp(Shader[] passingLooks)
{
    readonly HashSet<MaterialProgram> done = [];

    /// <summary>Draws into the picture that is begun; it has to be begun anew and cleared afterwards.</summary>
    public void Run(List<Renderer> renderers, View view)
    {
        Rlgl.Viewport(0, 0, 1, 1);
        List<Renderer> all = [.. renderers];
        foreach (var template in Content.Loaded<GameObject>())
            template.GetAllBelow(all, inactive: true);
        foreach (var renderer in all)
        {
            if (renderer.GameObject.Layer == Layers.UI)
                continue;
            foreach (var material in renderer.DrawnMaterials)
            {
                if (!material)
                    continue;
                Draw(material.DrawnShader, material, renderer, view);
                Draw(material.DrawnShader.Hidden, material, renderer, view);
                if (renderer is SkinnedMeshRenderer)
                    foreach (var look in passingLooks)
                        Draw(look, material, renderer, view);
            }
        }
    }

    void Draw(Shader? shader, Material material, Renderer renderer, View view)
    {
        for (; shader != null; shader = shader.Also)
            if (done.Add(shader.ProgramFor(view.Shadows, material))
                && DrawList.Begin(shader, material, view) is { } program)
            {
                program.SetFirst(0);
                (renderer.DrawnMesh ?? ParticleRows.Quad).Draw(1);
            }
    }
}
