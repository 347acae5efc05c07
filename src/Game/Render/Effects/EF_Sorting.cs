using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>
/// Draws the meshes on and below its object as one thing: the nearer it is to the camera the later, and among themselves in
/// the order of their materials' queues, which may differ by less than 10.
/// </summary>
public sealed class EF_Sorting : Component
{
    const int Nearest = 3900, StepsPerUnit = 2, MostSteps = 89, QueuesPerStep = 10;

    /// <param name="nQNum">How far its own queue lies behind the first one for what is blended.</param>
    readonly record struct MatInfo(Material mat, int nQNum);

    readonly List<MatInfo> ListGobjs = [];

    protected override void OnStart()
    {
        foreach (var renderer in GameObject.GetAllBelow<Renderer>(inactive: true))
            if (renderer is MeshRenderer or Shape && renderer.Material is { } own)
                ListGobjs.Add(new(own, own.Queue - Shader.FirstBlended));
    }

    protected override void OnLateFrame()
    {
        if (Camera.Main is not { } camera)
            return;
        var distance = Vector3.Distance(camera.Transform.Position, Transform.Position);
        var steps = Math.Min((int)(distance * StepsPerUnit), MostSteps);
        foreach (var (material, own) in ListGobjs)
            material.Queue = own + Nearest - steps * QueuesPerStep;
    }
}
