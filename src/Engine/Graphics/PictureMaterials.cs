using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine.Graphics;

/// <summary>
/// One material for all that show the same texture with the same shader, so that they can be drawn together.
/// </summary>
sealed class PictureMaterials(string shader)
{
    // A texture that nobody else uses takes its material along.
    readonly ConditionalWeakTable<Texture, Material[]> known = [];

    public Material[] this[Sprite? picture]
    {
        get
        {
            var texture = picture?.Texture ?? Texture.Plain(Vector4.One);
            if (!known.TryGetValue(texture, out var material))
                known.Add(texture, material = [new(shader) { Texture = texture }]);
            return material;
        }
    }
}
