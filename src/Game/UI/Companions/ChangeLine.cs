using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;

namespace Game.UI.Companions;

/// <summary>What something is, and what it will be.</summary>
public sealed class ChangeLine : Component
{
    [Content] Text m_txtLabel, m_txtBefore, m_txtAfter;

    /// <param name="before">"" for what is new.</param>
    public void SetInfo(uint label, string before, string after)
    {
        m_txtLabel.SetText(label);
        m_txtBefore.Value = before;
        m_txtAfter.Value = after;
    }

    /// <summary>Lines that are left over are hidden.</summary>
    public static void Fill(
        List<ChangeLine> lines, params ReadOnlySpan<(uint Label, string Before, string After)> changes)
    {
        for (var i = 0; i < lines.Count; i++)
        {
            lines[i].Show(i < changes.Length);
            if (i < changes.Length)
                lines[i].SetInfo(changes[i].Label, changes[i].Before, changes[i].After);
        }
    }
}
