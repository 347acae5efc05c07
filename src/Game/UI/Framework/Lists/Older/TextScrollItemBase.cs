using Engine.Core;

namespace Game.UI.Framework;

/// <summary>Shows an entry of a <see cref="TextScrollContentsGrid"/>, as high as it needs.</summary>
public class TextScrollItemBase : Component
{
    public virtual void SetInfo<T>(T info) { }

    public virtual float GetHeight() => 0;

    public void SetActive(bool bIsActive) => GameObject.SetActive(bIsActive);

    /// <summary>Where it stands, from the lower end.</summary>
    public void SetHeight(float height) => Transform.LocalPosition = Transform.LocalPosition with { Y = height };
}
