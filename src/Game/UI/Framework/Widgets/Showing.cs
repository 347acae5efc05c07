using Engine.Core;

namespace Game.UI.Framework;

/// <summary>For the parts of a screen that a template may lack.</summary>
public static class Showing
{
    public static void Show(this GameObject? part, bool isShown)
    {
        if (part)
            part.SetActive(isShown);
    }

    /// <summary>Shows or hides its whole object.</summary>
    public static void Show(this Component? part, bool isShown)
    {
        if (part)
            part.GameObject.SetActive(isShown);
    }

    /// <summary>Switches it off and on again, so that its effects and tweens start anew.</summary>
    public static void Replay(this GameObject? part)
    {
        part.Show(false);
        part.Show(true);
    }
}
