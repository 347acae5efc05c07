using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;

namespace Game.UI.InGame;

/// <summary>
/// Much health as a stack of lines in changing colours. A trail runs after the true health, the faster the farther it is
/// behind; the line that it is in lies on top, and a counter says how many wait below.
/// </summary>
public sealed class BossHPUI : Component
{
    const int LongestStep = 150_000, CountersAhead = 1000;
    const float Slowest = 60;

    static readonly string[] counters = [.. Enumerable.Range(0, CountersAhead).Select(n => n == 0 ? "" : $"x{n}")];

    /// <summary>Health in a line, unless <see cref="Init"/> says another.</summary>
    [Content] int m_iStandardHP = 1000;
    [Content] Text? m_cBossHPText;
    [Content] HPModule m_cCurrentModule;
    /// <summary>A bar of a single line needs none.</summary>
    [Content] HPModule? m_cLowerModule;
    /// <summary>The colours of the lines from the top down, round and round.</summary>
    [Content] List<HPColor> m_listHPColor = [];
    /// <summary>The colour of the lowest line, if that has one of its own.</summary>
    [Content] HPColor? m_LastHPColor;
    int m_iMaxHp, m_iCurrentHp, m_iMovingValue;
    float m_speed;
    bool m_bIsDelay;

    /// <summary>The line that drains.</summary>
    public int Line => m_cCurrentModule.HpBlockIndex;

    /// <summary>True health is left, whatever the trail shows.</summary>
    public bool HasHealth => m_iCurrentHp > 0;

    public bool IsEmpty => m_iCurrentHp < 1 && m_iMovingValue < 1;

    int HighestBlockIdx => GetHpBlockCount(m_iMaxHp) - 1;

    /// <summary>What is left over takes a line of its own.</summary>
    public int GetHpBlockCount(int maxHp) => LineOf(maxHp) + 1;

    /// <param name="lineHP">0 keeps what the template says.</param>
    public void Init(int iMaxHP, int lineHP)
    {
        m_iMaxHp = m_iCurrentHp = m_iMovingValue = Math.Max(0, iMaxHP);
        if (lineHP > 0)
            m_iStandardHP = lineHP;
        VezGameSystem.Instance.IsBossHPZero = IsEmpty;
        ChangeModule(HighestBlockIdx);
        Fill();
    }

    public void SetDamage(float newHp)
    {
        m_bIsDelay |= m_iCurrentHp == m_iMovingValue;
        m_iCurrentHp = (int)Math.Clamp(newHp, 0, m_iMaxHp);
        m_speed = GetSpeedRatio(m_iCurrentHp - m_iMovingValue);
    }

    /// <summary>Health a second.</summary>
    public float GetSpeedRatio(float gap)
    {
        gap = Math.Abs(gap);
        var pace = (gap * 100 / m_iStandardHP) switch
        {
            > 120 => 4.25f,
            > 20 => 1.8f,
            _ => 1.2f,
        };
        return Math.Max(gap * pace, Slowest);
    }

    protected override void OnFrame()
    {
        if (m_bIsDelay || m_iCurrentHp == m_iMovingValue)
        {
            m_bIsDelay = false;
            return;
        }
        var step = (int)Math.Min(MathF.Ceiling(m_speed * Time.Delta), LongestStep);
        var gap = m_iCurrentHp - m_iMovingValue;
        m_iMovingValue += Math.Abs(gap) < 2 * step ? gap : Math.Sign(gap) * step;
        var line = LineOf(m_iMovingValue);
        if (line != Line)
            ChangeModule(line);
        Fill();
        if (IsEmpty)
            VezGameSystem.Instance.IsBossHPZero = true;
    }

    int LineOf(int hp) => Math.Max(0, hp - 1) / m_iStandardHP;

    void ChangeModule(int line)
    {
        m_cCurrentModule.Init(GetBlockHpAmount(line), line, GetBlockColor(line));
        m_cLowerModule.Show(line > 0);
        if (m_cLowerModule && line > 0)
            m_cLowerModule.Init(m_iStandardHP, line - 1, GetBlockColor(line - 1));
        SetHpText();
        m_speed = GetSpeedRatio(m_iCurrentHp - m_iMovingValue);
    }

    void SetHpText()
    {
        if (m_cBossHPText)
            m_cBossHPText.Value = Line < CountersAhead ? counters[Line] : $"x{Line}";
    }

    void Fill()
    {
        m_cCurrentModule.SetValue(m_iCurrentHp, m_iMovingValue, m_iStandardHP);
        if (m_cLowerModule)
            m_cLowerModule.SetValue(m_iCurrentHp, m_iMovingValue, m_iStandardHP);
    }

    /// <summary>The top line holds what is left over.</summary>
    int GetBlockHpAmount(int idx) => Math.Min(m_iStandardHP, m_iMaxHp - idx * m_iStandardHP);

    HPColor GetBlockColor(int blockIdx) =>
        blockIdx == 0 && m_LastHPColor != null
            ? m_LastHPColor
            : m_listHPColor[(HighestBlockIdx - blockIdx) % m_listHPColor.Count];
}
