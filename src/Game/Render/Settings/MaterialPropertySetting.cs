/*
 * Guards the access to single material values by asking first whether the material has the
 * property. The methods are static and keep no state, so they may be called in any order.
 * RendererSetting derives from this class, and its overloads without a material go through their
 * renderers and hand each one's material to the setters here. Renderers with different shaders can
 * therefore be given the same value, and those without the property are passed over silently.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine.Core;
using Engine.Graphics;

namespace Game.Render;

/// <summary>
/// Reads and writes single values of materials. What a material does not have is never written, and reads as a plain
/// value.
/// </summary>
public abstract class MaterialPropertySetting : Component
{
    /// <summary>
    /// The check that the getters and setters share. A null material ends it before Has is called,
    /// and the attribute tells the compiler that the material is not null after true.
    /// </summary>
    public static bool HasMaterialProperty([NotNullWhen(true)] Material? material, PropertyId property) =>
        material && material.Has(property);

    public static void GetColor(Material? material, PropertyId property, out Color value) =>
        value = HasMaterialProperty(material, property) ? material.GetColor(property) : Color.Black;

    public static void GetFloat(Material? material, PropertyId property, out float value) =>
        value = HasMaterialProperty(material, property) ? material.GetFloat(property) : 0;

    /// <summary>
    /// Read as a float and cut towards zero: 2.9 gives 2, -2.9 gives -2.
    /// </summary>
    public static void GetInt(Material? material, PropertyId property, out int value) =>
        value = HasMaterialProperty(material, property) ? (int)material.GetFloat(property) : 0;

    /// <returns>Whether the material has it.</returns>
    public static bool GetVector(Material? material, PropertyId property, out Vector4 value)
    {
        // Kept in a variable because the caller gets it too: SetSpecRimLightInfo changes single
        // components only if there was a vector to start from.
        var has = HasMaterialProperty(material, property);
        value = has ? material!.GetVector(property) : default;
        return has;
    }

    /// <summary>
    /// Falls back to identity, which changes nothing when multiplied, not to a matrix of zeros.
    /// </summary>
    public static void GetMatrix(Material? material, PropertyId property, out Matrix4x4 value) =>
        value = HasMaterialProperty(material, property) ? material.GetMatrix(property) : Matrix4x4.Identity;

    /// <summary>
    /// Null means either no such property or no texture set in it.
    /// </summary>
    public static void GetTexture(Material? material, PropertyId property, out Texture? value) =>
        value = HasMaterialProperty(material, property) ? material.GetTexture(property) : null;

    public static void GetTextureOffset(Material? material, PropertyId texture, out Vector2 value) =>
        value = HasMaterialProperty(material, texture) ? material.GetOffset(texture) : default;

    /// <summary>
    /// Stored as a float, so whole numbers are exact only up to 16,777,216 either way; 16,777,217
    /// comes back as 16,777,216.
    /// </summary>
    public static void SetInt(Material? material, PropertyId property, int value) =>
        SetFloat(material, property, value);

    public static void SetColor(Material? material, PropertyId property, Color value) =>
        SetVector(material, property, value.AsVector);

    public static void SetFloat(Material? material, PropertyId property, float value)
    {
        if (HasMaterialProperty(material, property))
            material.Set(property, value);
    }

    public static void SetVector(Material? material, PropertyId property, Vector4 value)
    {
        if (HasMaterialProperty(material, property))
            material.Set(property, value);
    }

    public static void SetMatrix(Material? material, PropertyId property, in Matrix4x4 value)
    {
        if (HasMaterialProperty(material, property))
            material.Set(property, value);
    }

    public static void SetTexture(Material? material, PropertyId property, Texture? value)
    {
        if (HasMaterialProperty(material, property))
            material.Set(property, value);
    }

    /// <summary>
    /// The offset belongs to a texture property, so that property is what is checked.
    /// </summary>
    public static void SetTextureOffset(Material? material, PropertyId texture, Vector2 value)
    {
        if (HasMaterialProperty(material, texture))
            material.SetOffset(texture, value);
    }

    public static void SetTextureScale(Material? material, PropertyId texture, Vector2 value)
    {
        if (HasMaterialProperty(material, texture))
            material.SetScale(texture, value);
    }
}
