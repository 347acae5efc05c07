using System.Numerics;
using Engine.Graphics;

namespace Game.Render;

/// <summary>
/// Plays a <see cref="SpriteAniInfo"/> on a renderer's material, which is only touched when the tile changes. An effect may
/// play several at once, one for each layer.
/// </summary>
public sealed class SpriteSheet
{
    readonly Renderer renderer;
    readonly SpriteAniInfo info;
    readonly PropertyId texture, color;
    readonly int maxIndex;
    readonly Color tempColor;
    Action<SpriteSheet>? callback;
    int previousIndex = -1, addCount;
    float accumTime;
    bool updateFlag = true, init;

    /// <param name="index">By which the effect knows the sheet again.</param>
    /// <param name="callback">When all rounds are over. One that repeats without end never calls.</param>
    public SpriteSheet(int index, SpriteAniInfo aniInfo, Renderer target, Action<SpriteSheet>? callback)
    {
        uuid = index;
        info = aniInfo;
        renderer = target;
        this.callback = callback;
        texture = aniInfo.GetTextureProperty();
        color = aniInfo.GetColorProperty();
        maxIndex = aniInfo.uvTileX * aniInfo.uvTileY;
        tempColor = target.Material!.GetColor(color);
    }

    public int uuid { get; }

    /// <summary>Goes on by a frame. Until the first, the effect hides its renderer.</summary>
    public void OnUpdate()
    {
        if (!updateFlag)
            return;
        if (!init && renderer.Material!.Has(color))
        {
            renderer.Material.Set(color, tempColor);
            renderer.Enabled = true;
        }
        init = true;
        accumTime += Time.Delta;
        SetSprite();
    }

    /// <summary>Stays at a moment.</summary>
    public void SetPause(float fPauseTime)
    {
        accumTime = fPauseTime;
        OnUpdate();
    }

    public void Dispose()
    {
        updateFlag = false;
        callback = null;
        accumTime = 0;
    }

    void SetSprite()
    {
        var index = (int)(accumTime / info.playTime * maxIndex) + info.jumpTile;
        if (index == previousIndex)
            return;
        previousIndex = index;
        if (index < maxIndex)
        {
            ShowTile(renderer.Material!, texture, info.reverse ? maxIndex - index - 1 : index, info.uvTileX, info.uvTileY);
            return;
        }
        accumTime = 0;
        if (addCount == info.addCount)
            callback?.Invoke(this);
        else
            addCount++;
    }

    /// <summary>Tiles count from left to right, the top row first.</summary>
    public static void ShowTile(Material material, PropertyId texture, int tile, int across, int down)
    {
        var size = new Vector2(1f / across, 1f / down);
        material.SetOffset(texture, new Vector2(tile % across, down - 1 - tile / across) * size);
        material.SetScale(texture, size);
    }
}
