using Rules.Tables;

namespace Rules.Model;

/// <summary>A page that the hero has opened, with the runes in its slots.</summary>
public sealed class EquipRunePage(OvrinCommon.RunePage page)
{
    readonly ItemRunePageInfo? m_PageInfo = VezTemplateManager.ItemRunePage.FindContext((uint)page.RunePageId);

    /// <summary>The server's index, by which runes name their page.</summary>
    public long PageIDX { get; } = page.RunePageIdx;

    public uint PageID { get; } = (uint)page.RunePageId;

    public int MaxSlotCount => m_PageInfo?.m_iMaxSlot ?? 0;

    public OrderedDictionary<int, RuneData> SlotInfo { get; } = [];

    /// <summary>Into the slot that the rune names; whatever sits there goes.</summary>
    public void AttachRune(RuneData rune)
    {
        DetachRune(rune.slotIndex);
        SlotInfo.Add(rune.slotIndex, rune);
    }

    public void DetachRune(int slot) => SlotInfo.Remove(slot);

    public bool IsAttachRune(int slot) => SlotInfo.ContainsKey(slot);

    public bool IsAttachRune(long lIdx) => GetRuneData(lIdx) != null;

    public RuneData? GetRuneData(long lIdx) => SlotInfo.Values.FirstOrDefault(rune => rune.rune_idx == lIdx);

    public RuneData? GetRuneIdxBySlot(int slot) => SlotInfo.GetValueOrDefault(slot);

    public List<RuneData> GetEquipRuneList() => [.. SlotInfo.Values];
}
