namespace Game.UI.Framework;

/// <summary>An entry of a <see cref="TextScrollContentsGrid"/>.</summary>
public class TextScrollData
{
    public string Text { get; set; } = "";
}
