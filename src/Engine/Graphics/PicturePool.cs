using Engine.Core;

namespace Engine.Graphics;

/// <summary>Pictures that are lent for a step of drawing. One that nobody borrowed for a while is given up.</summary>
sealed class PicturePool
{
    const int Patience = 60; // frames

    readonly List<(RenderTexture Picture, int Frame)> free = [];

    public RenderTexture Borrow(int width, int height)
    {
        for (var i = 0; i < free.Count; i++)
        {
            var picture = free[i].Picture;
            if (picture.Width != width || picture.Height != height)
                continue;
            free.RemoveAt(i);
            return picture;
        }
        return new(width, height, hasDepth: false);
    }

    public void GiveBack(RenderTexture picture, int frame) => free.Add((picture, frame));

    public void Tidy(int frame)
    {
        for (var i = free.Count - 1; i >= 0; i--)
            if (frame - free[i].Frame > Patience)
            {
                EngineObject.DestroyNow(free[i].Picture);
                free.RemoveAt(i);
            }
    }
}
