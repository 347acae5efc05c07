using Engine.Device;
using Raylib_cs;

namespace Engine.Graphics;

/// <summary>A picture that is drawn into while the game runs: what a camera sees, or a step on the way to it.</summary>
public sealed unsafe class RenderTexture : Texture
{
    const int Linear = 0x2601, Clamp = 0x812F, Filter = 0x2801, Enlarge = 0x2800, AcrossEdge = 0x2802, UpEdge = 0x2803;

    readonly int context = Window.Context;
    readonly uint frame, depth;

    /// <param name="hasDepth">Whether things that are drawn into it can hide each other.</param>
    public RenderTexture(int width, int height, bool hasDepth = true) : base(width, height)
    {
        HasDepth = hasDepth;
        if (!Window.IsOpen)
            return;
        frame = Rlgl.LoadFramebuffer();
        CardId = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.TextureParameters(CardId, Filter, Linear);
        Rlgl.TextureParameters(CardId, Enlarge, Linear);
        Rlgl.TextureParameters(CardId, AcrossEdge, Clamp);
        Rlgl.TextureParameters(CardId, UpEdge, Clamp);
        Attach(CardId, FramebufferAttachType.ColorChannel0);
        if (hasDepth)
        {
            depth = Rlgl.LoadTextureDepth(width, height, false);
            Attach(depth, FramebufferAttachType.Depth);
        }
        if (!Rlgl.FramebufferComplete(frame))
            Log.Error($"the graphics card can't draw into a picture of {width} x {height}");

        void Attach(uint texture, FramebufferAttachType place) =>
            Rlgl.FramebufferAttach(frame, texture, place, FramebufferAttachTextureType.Texture2D, 0);
    }

    public bool HasDepth { get; }

    /// <summary>The texture that holds how far away everything is.</summary>
    internal uint Depth => depth;

    /// <summary>What is drawn from now on goes into it.</summary>
    internal void Begin()
    {
        Rlgl.EnableFramebuffer(frame);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    /// <summary>What is drawn from now on goes to the window.</summary>
    internal static void End()
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    private protected override void Drop()
    {
        base.Drop();
        Leftovers.Add(context, Rlgl.UnloadTexture, depth);
        Leftovers.Add(context, Rlgl.UnloadFramebuffer, frame);
    }
}
