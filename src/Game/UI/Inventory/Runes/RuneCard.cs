using Engine.Core;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>A rune and its options, for the cards that show one.</summary>
[Record]
public sealed class RuneCard
{
    [Content] InvenScrollRune m_selectedRune;
    [Content] List<RandomOptionItem> m_randomOption = [];

    public void SetInfo(RuneData rune)
    {
        m_selectedRune.SetInfo(rune);
        RuneSetting.SetRuneSubValue(rune, m_randomOption);
    }
}
