using Game.UI.Framework;
using Rules.Model;

namespace Game.UI.Inventory;

/// <summary>One option of one rune.</summary>
public sealed record RuneDetailData(string m_strRuneIconPath, ItemOption Option);

/// <summary>All options of the runes on a page, slot by slot.</summary>
public sealed class LobbyRuneDetailScrollModule : BaseInventoryModule<RuneDetailData>
{
    uint pageId;

    public void SetPage(uint id)
    {
        pageId = id;
        OnRefresh();
    }

    protected override IEnumerable<RuneDetailData> GetScrollList() =>
        from rune in MyHero.GetRunePage(pageId)?.GetEquipRuneList() ?? []
        orderby rune.slotIndex
        from option in rune.options.Prepend(rune.option_main)
        where Tables.ItemOption.Collection.ContainsKey(option.OptionId)
        select new RuneDetailData(rune.context.m_szIcon, option);
}
