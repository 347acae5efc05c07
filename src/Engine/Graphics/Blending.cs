using Raylib_cs;

namespace Engine.Graphics;

/// <summary>How what is drawn goes together with what is there already.</summary>
sealed record Blending(int Color, int Below, int Alpha, int AlphaBelow)
{
    const int Zero = 0, One = 1, SourceAlpha = 0x0302, Rest = 0x0303, Under = 0x0306, Add = 0x8006;

    static readonly Dictionary<string, Blending> all = new()
    {
        ["none"] = new(One, Zero, One, Zero),
        ["alpha"] = new(SourceAlpha, Rest, One, Rest),
        // Colours come multiplied by their alpha; one that is smaller than they are adds light.
        ["light"] = new(One, Rest, One, Rest),
        ["add"] = new(SourceAlpha, One, Zero, One),
        ["multiply"] = new(Under, Zero, Zero, One),
    };

    public static readonly Blending None = all["none"];

    public static Blending Find(string name) => all.GetValueOrDefault(name, None);

    public void Apply()
    {
        Rlgl.SetBlendFactorsSeparate(Color, Below, Alpha, AlphaBelow, Add, Add);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
    }
}
