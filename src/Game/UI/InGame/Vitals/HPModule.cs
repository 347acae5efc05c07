using Engine.Core;
using Engine.Graphics;
using Engine.UI;

namespace Game.UI.InGame;

/// <summary>The colours of a line of health: of what is there, and of what was just lost or is being gained.</summary>
[Record]
public sealed class HPColor
{
    public Color HP = Color.White, ShadowHP = Color.White;
}

/// <summary>One line of a <see cref="BossHPUI"/>.</summary>
public sealed class HPModule : Component
{
    [Content] Image m_cHp, m_cShadow;

    /// <summary>The lowest is 0.</summary>
    public int HpBlockIndex { get; private set; }

    /// <summary>How much health the line stands for.</summary>
    public int MaxHP { get; private set; }

    /// <summary>How much of it is filled for good.</summary>
    public float Fill => m_cHp.FillAmount;

    public void Init(int iMaxHP, int blockIdx, HPColor color)
    {
        (MaxHP, HpBlockIndex) = (iMaxHP, blockIdx);
        (m_cHp.Color, m_cShadow.Color) = (color.HP, color.ShadowHP);
    }

    /// <summary>The true health and the one that runs after it, both of the whole bar. The lesser lies in front.</summary>
    public void SetValue(int front, int shadow, int standardhp)
    {
        var below = standardhp * HpBlockIndex;
        m_cHp.FillAmount = Counting.Part(Math.Min(front, shadow) - below, MaxHP);
        m_cShadow.FillAmount = Counting.Part(Math.Max(front, shadow) - below, MaxHP);
    }
}
