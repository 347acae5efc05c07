using Engine.Core;
using Engine.Graphics;
using Engine.UI;

namespace Game.UI.InGame;

/// <summary>
/// The colours of one line of a boss's health: of the health that is there, and of that which was just lost or is being
/// gained.
/// </summary>
[Record]
public sealed class HPColor
{
    public Color HP = Color.White, ShadowHP = Color.White;
}

/// <summary>One of the lines in which a <see cref="BossHPUI"/> stacks the health of a boss.</summary>
public sealed class HPModule : Component
{
    [Content] Image m_cHp, m_cShadow;

    /// <summary>The line's place in the stack, from 0 for the lowest, which empties last.</summary>
    public int HpBlockIndex { get; private set; }

    /// <summary>How much health the line stands for.</summary>
    public int MaxHP { get; private set; }

    /// <summary>The share of the line that the true health fills.</summary>
    public float Fill => m_cHp.FillAmount;

    public void Init(int iMaxHP, int blockIdx, HPColor color)
    {
        MaxHP = iMaxHP;
        HpBlockIndex = blockIdx;
        m_cHp.Color = color.HP;
        m_cShadow.Color = color.ShadowHP;
    }

    /// <summary>
    /// Fills the line from two values of the whole boss: the true health, and the one that runs after it. The lesser
    /// lies in front.
    /// </summary>
    public void SetValue(int front, int shadow, int standardhp)
    {
        var below = standardhp * HpBlockIndex;
        m_cHp.FillAmount = Counting.Part(Math.Min(front, shadow) - below, MaxHP);
        m_cShadow.FillAmount = Counting.Part(Math.Max(front, shadow) - below, MaxHP);
    }
}
