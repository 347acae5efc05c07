using OvrinCommon;

namespace Rules.Model;

/// <summary>Runes and the pages that they are set into.</summary>
partial class HeroData
{
    /// <summary>All runes, those in pages too, by the server's index.</summary>
    public readonly OrderedDictionary<long, RuneData> rune_inventory = [];

    /// <summary>The pages that are open, by the ids of their rows.</summary>
    public readonly OrderedDictionary<uint, EquipRunePage> rune_equipped = [];

    /// <summary>A page that is open already keeps its runes.</summary>
    public void AddRunePage(RunePage cRunePage) => rune_equipped.TryAdd((uint)cRunePage.RunePageId, new(cRunePage));

    public void AddRune(RuneStone? rune, bool isNew)
    {
        if (rune == null)
            return;
        AddRuneData(RuneData.Create(rune));
        if (isNew)
            MarkNew(Session.GetNewRuneIDXs, rune.RuneIdx);
    }

    public void AddRuneList(IEnumerable<RuneStone>? runeList) => Each(runeList, rune => AddRune(rune, true));

    /// <summary>
    /// Files a rune in the place of an older object of its index, and sets it into its page. Without that page, it is free.
    /// </summary>
    public void AddRuneData(RuneData? rune)
    {
        if (rune == null)
            return;
        RemoveRune(rune.rune_idx);
        rune_inventory.Add(rune.rune_idx, rune);
        if (!rune.equipped)
            return;
        if (GetRunePage(rune.pageIndex) is { } page)
            page.AttachRune(rune);
        else
            Free(rune);
    }

    /// <summary>
    /// The answer to a request to set or take out a rune, which is one and the same. A rune that had to make room is lost.
    /// </summary>
    public void EquipRune(long pageIdx, int slot, long runeIdx)
    {
        if (GetRunePage(pageIdx) is not { } page || GetRune(runeIdx) is not { } rune)
            return;
        if (page.GetRuneIdxBySlot(slot) is { } other && other != rune)
            RemoveRune(other.rune_idx);
        if (rune.equipped)
        {
            GetRunePage(rune.pageIndex)?.DetachRune(rune.slotIndex);
            Free(rune);
            return;
        }
        rune.equipped = true;
        rune.pageIndex = pageIdx;
        rune.slotIndex = slot;
        rune.IsNewEquip = true;
        page.AttachRune(rune);
    }

    static void Free(RuneData rune)
    {
        rune.equipped = false;
        rune.pageIndex = 0;
        rune.slotIndex = 0;
        rune.IsNewEquip = false;
    }

    /// <summary>Takes it out of its page too.</summary>
    public void RemoveRune(long lIdx)
    {
        if (!rune_inventory.Remove(lIdx, out var rune) || !rune.equipped || GetRunePage(rune.pageIndex) is not { } page)
            return;
        if (page.GetRuneIdxBySlot(rune.slotIndex) == rune)
            page.DetachRune(rune.slotIndex);
    }

    public RuneData? GetRune(long lIdx) => rune_inventory.GetValueOrDefault(lIdx);

    /// <summary>Page by page.</summary>
    public List<RuneData> GetAllEquipRune() => [.. rune_equipped.Values.SelectMany(page => page.SlotInfo.Values)];

    public RuneData? GetEquipRnue(uint pageID, int slot) => GetRunePage(pageID)?.GetRuneIdxBySlot(slot);

    public bool IsEquipRune(uint pageID, int slotIndex) => GetEquipRnue(pageID, slotIndex) != null;

    /// <summary>By the server's index.</summary>
    public EquipRunePage? GetRunePage(long runePageIdx) =>
        rune_equipped.Values.FirstOrDefault(page => page.PageIDX == runePageIdx);

    /// <summary>By the id of its row.</summary>
    public EquipRunePage? GetRunePage(uint uRunePageId) => rune_equipped.GetValueOrDefault(uRunePageId);

    /// <summary>The server's index of a page; 0 when it is not open.</summary>
    public long GetRunePageIdxByPageId(uint pageId) => GetRunePage(pageId)?.PageIDX ?? 0;

    public bool IsRunePage(uint iPageIndex) => rune_equipped.ContainsKey(iPageIndex);

    /// <summary>How many runes a page holds.</summary>
    public int GetRunePageEquiped(uint pageId) => GetRunePage(pageId)?.SlotInfo.Count ?? 0;
}
