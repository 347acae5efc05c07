using System.Numerics;
using Engine.Graphics;
using Raylib_cs;

namespace Engine.UI.Painting;

/// <summary>
/// The graphics card as canvases use it: its programs, and one list of corners that makes quads of any buffer.
/// </summary>
sealed unsafe class UiCard
{
    const int One = 1, OneMinusSourceAlpha = 0x0303, Add = 0x8006;

    static readonly Vector4 everywhere = new(-1e6f, -1e6f, 1e6f, 1e6f);

    sealed class Program
    {
        public readonly ShaderProgram Shader;
        public readonly int ToPicture, Window, Soft, Presence;

        public Program(int pictures)
        {
            Shader = ShaderProgram.Own("Ui", $"PICTURES {pictures}");
            ToPicture = Shader["toPicture"];
            Window = Shader["window"];
            Soft = Shader["soft"];
            Presence = Shader["presence"];
            Shader.Begin();
            var places = stackalloc int[pictures];
            for (var i = 0; i < pictures; i++)
                places[i] = i;
            Rlgl.SetUniform(Shader["pictures"], places, (int)ShaderUniformDataType.Int, pictures);
        }
    }

    // A processor reads all pictures that a program could choose from, for each pixel.
    readonly Program single = new(1), many = new(UiBatch.MostPictures);
    Program? current; // none when what it was told no longer holds
    Matrix4x4 toPicture;
    float presence;
    RectMask? mask;
    bool isBegun;

    public UiCard()
    {
        var corners = new ushort[UiBatch.MostQuads * 6];
        for (var quad = 0; quad < UiBatch.MostQuads; quad++)
            for (var i = 0; i < 6; i++)
                corners[quad * 6 + i] = (ushort)(quad * 4 + (i < 3 ? i : (i - 1) & 3)); // 0 1 2, 2 3 0
        fixed (ushort* data = corners)
            Indices = Rlgl.LoadVertexBufferElement(data, corners.Length * sizeof(ushort), false);
    }

    public uint Indices { get; }

    public Painter Painter { get; } = new();

    public int DrawCalls { get; set; }

    /// <summary>Begins to draw a canvas, and takes the card over if somebody else drew last.</summary>
    public void Begin(in Matrix4x4 view, Canvas root, float presence)
    {
        Painter.PixelsPerUnit = root.PixelsPerUnit;
        Painter.FirstPixel = root.ScreenToWorld(default).AsVector2();
        if (!isBegun)
        {
            isBegun = true;
            Rlgl.DrawRenderBatchActive();
            Rlgl.DisableDepthTest();
            Rlgl.DisableDepthMask();
            Rlgl.DisableBackfaceCulling();
            Rlgl.SetBlendFactors(One, OneMinusSourceAlpha, Add);
            Rlgl.SetBlendMode(BlendMode.Custom);
        }
        toPicture = view;
        this.presence = presence;
        current = null;
    }

    void Use(Program program)
    {
        if (current == program)
            return;
        current = program;
        var shader = program.Shader;
        shader.Begin();
        shader.Set(program.ToPicture, toPicture);
        shader.Set(program.Presence, presence);
        shader.Set(program.Window, mask is { Pixels: var (min, max) } ? new Vector4(min, max.X, max.Y) : everywhere);
        shader.Set(program.Soft, mask is null ? Vector4.Zero : mask.Soft * Painter.PixelsPerUnit);
    }

    public void Draw(UiBuffer buffer, UiBatch batch)
    {
        if (batch.Count == 0)
            return;
        Mask(batch.Mask);
        Use(batch.Pictures.Count <= 1 ? single : many);
        for (var i = 0; i < batch.Pictures.Count; i++)
        {
            Rlgl.ActiveTextureSlot(i);
            Rlgl.EnableTexture(batch.Pictures[i].Handle);
        }
        buffer.Enable(batch.Base * 4);
        Rlgl.DrawVertexArrayElements((batch.First - batch.Base) * 6, batch.Count * 6, null);
        DrawCalls++;
    }

    /// <summary>Leaves the card as others expect it.</summary>
    public void End()
    {
        if (!isBegun)
            return;
        Mask(null);
        isBegun = false;
        for (var i = UiBatch.MostPictures - 1; i >= 0; i--)
        {
            Rlgl.ActiveTextureSlot(i);
            Rlgl.DisableTexture();
        }
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableDepthMask();
    }

    public void Free()
    {
        single.Shader.Free();
        many.Shader.Free();
        Rlgl.UnloadVertexBuffer(Indices);
    }

    /// <summary>Only what a mask leaves is drawn from now on.</summary>
    public void Mask(RectMask? next)
    {
        if (next is { } some)
        {
            if (mask is null)
                Rlgl.EnableScissorTest();
            var (min, max) = some.Pixels;
            var left = (int)MathF.Round(min.X);
            var bottom = (int)MathF.Round(min.Y);
            Rlgl.Scissor(left, bottom, (int)MathF.Round(max.X) - left, (int)MathF.Round(max.Y) - bottom);
        }
        else if (mask is not null)
        {
            Rlgl.DisableScissorTest();
        }
        if (!ReferenceEquals(mask, next))
        {
            mask = next;
            current = null;
        }
    }
}
