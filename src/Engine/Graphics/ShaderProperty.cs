using System.Numerics;

namespace Engine.Graphics;

/// <summary>
/// A value that a shader declares: materials can set it, or everybody at once. Its name begins with an underscore.
/// </summary>
/// <param name="Default">What holds when nobody has set it. Of a texture, the colour that stands in for it.</param>
public sealed record ShaderProperty(PropertyId Id, string Type, Vector4 Default)
{
    public bool IsTexture => Type == "sampler2D";

    public bool IsMatrix => Type == "mat4";

    /// <summary>How many numbers it has.</summary>
    public int Size => Type switch { "vec2" => 2, "vec3" => 3, "vec4" => 4, _ => 1 };
}
