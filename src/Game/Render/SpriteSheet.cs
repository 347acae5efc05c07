using System.Numerics;
using Engine.Core;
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
    readonly Vector2 v2TileSize;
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
        (uuid, info, renderer, this.callback) = (index, aniInfo, target, callback);
        (texture, color) = (aniInfo.GetTextureProperty(), aniInfo.GetColorProperty());
        v2TileSize = new(1f / aniInfo.uvTileX, 1f / aniInfo.uvTileY);
        maxIndex = aniInfo.uvTileX * aniInfo.uvTileY;
        tempColor = target.Material!.GetColor(color);
    }

    public int uuid { get; }

    /// <summary>One frame. Until the first, the effect hides its renderer.</summary>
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

    public void Dispose() => (updateFlag, callback, accumTime) = (false, null, 0);

    void SetSprite()
    {
        var index = (int)(accumTime / info.playTime * maxIndex) + info.jumpTile;
        if (index == previousIndex)
            return;
        previousIndex = index;
        if (index < maxIndex)
        {
            SetSpriteSheet(info.reverse ? maxIndex - index - 1 : index);
            return;
        }
        accumTime = 0;
        if (addCount == info.addCount)
            callback?.Invoke(this);
        else
            addCount++;
    }

    void SetSpriteSheet(int tile)
    {
        var place = new Vector2(tile % info.uvTileX, info.uvTileY - 1 - tile / info.uvTileX);
        renderer.Material!.SetOffset(texture, place * v2TileSize);
        renderer.Material.SetScale(texture, v2TileSize);
    }
}
