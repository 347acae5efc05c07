using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>How the surroundings light those who live in them. Shaders get it when something has changed.</summary>
[Record]
public sealed class CharacterEnvironmentInfo
{
    public float AmbientUpperIntensity = 1;
    public float AmbientLowerIntensity = 1;
    public Color SpecularColor = Color.White;
    public Texture? FlamedLookup;

    /// <summary>The colours from the dark side of a body to the bright one.</summary>
    public Texture? RampLookup;

    /// <summary>The colours from a body's dark side to its bright one in cut-scenes.</summary>
    public Texture? RampLookupCut;

    public Texture? GGXLookup;

    /// <summary>What reaches the dark side.</summary>
    public Color RampColor = new(0.5f, 0.5f, 0.5f);

    (Vector4, Color, Texture?, Texture?, Texture?, Color) pushed;

    public bool IsDirty { get; set; } = true;

    public Vector4 AmbientInfo => new(AmbientUpperIntensity, AmbientLowerIntensity, 0, 0);

    public void CheckDirty()
    {
        var now = (AmbientInfo, SpecularColor, FlamedLookup, RampLookup, GGXLookup, RampColor);
        IsDirty |= now != pushed;
        pushed = now;
    }

    /// <summary>Tells all shaders.</summary>
    public void Push(ShaderPropertyHashIDs ids)
    {
        var all = Material.Shared;
        all.Set(ids.AmbientInfoHashID, AmbientInfo);
        all.Set(ids.SpecColorHashID, SpecularColor.AsVector * SpecularColor.AsVector);
        all.Set(ids.ShadowColorHashID, RampColor.AsVector * RampColor.AsVector);
        all.Set(ids.FlamedTexHashID, FlamedLookup);
        all.Set(ids.GGXLookUpTexHashID, GGXLookup);
        if (RampLookup)
            all.Set(ids.RampTexHashID, RampLookup);
        IsDirty = false;
    }
}
