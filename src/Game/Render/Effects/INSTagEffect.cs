using Engine.Core;

namespace Game.Render;

/// <summary>Holds the two forms of a skill's effect: the usual one, and that of a hero who has just taken over.</summary>
public sealed class INSTagEffect : Component
{
    public GameObject? m_goINSEffect, m_goINSTagEffect;

    public GameObject? Effect_INSTag => m_goINSTagEffect;
}
