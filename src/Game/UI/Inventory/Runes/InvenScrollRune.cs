using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>A rune, in a list or alone.</summary>
public sealed class InvenScrollRune : ThingTile
{
    /// <summary>What its main option gives: runes of one colour look alike.</summary>
    [Content] Text? m_txtValue;

    public void SetInfo(RuneData? data) => SetInfo(data, null);

    protected override void Draw(object? data)
    {
        if (data is not RuneData rune)
            return;
        Draw(rune.rune_idx, rune.rune_id, rune.context.m_szIcon, (GradeType)rune.grade, rune.isLock);
        RuneSetting.SetEquip(rune, m_goUse);
        RuneSetting.SetRuneMainValue(rune, null, m_txtValue, null);
        ShowNewGet(IsRow && VezBadgeManager.Instance.GetIsNewRune(rune.rune_idx));
    }
}
