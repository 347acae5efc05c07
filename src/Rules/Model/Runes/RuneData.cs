using Rules.Tables;

namespace Rules.Model;

/// <summary>A rune. While it is set, its page holds it too.</summary>
public sealed class RuneData : BaseNetData
{
    public ItemRuneInfo context;
    public ItemOption option_main;
    public long rune_idx;
    public uint rune_id;
    public bool equipped;

    /// <summary>The player has just set it; the page shows that once and clears it.</summary>
    public bool IsNewEquip;

    /// <summary>The server's index of its page, and the slot there; 0 for none.</summary>
    public long pageIndex;
    public int slotIndex;

    /// <summary>What the main option is worth.</summary>
    public float value;

    /// <summary>The random options.</summary>
    public List<ItemOption> options;
    public bool lockFlag;
    public int grade;

    public List<ItemOption> option_sub => options;

    /// <summary>
    /// Its main option as a share of the best that such a rune can have: an attack of 1% is no less than a critical
    /// damage of 2%.
    /// </summary>
    public float Quality =>
        value / VezTemplateManager.ItemOption.FindContext(context.m_uItemOptionTIDRef, true)!.m_fOption1stMax;

    public bool isEquip => equipped;

    public bool isLock => lockFlag;

    /// <summary>Throws when no table knows the rune.</summary>
    public static RuneData Create(OvrinCommon.RuneStone rune)
    {
        var context = VezTemplateManager.ItemRune.FindContext((uint)rune.RuneId, true)!;
        return new()
        {
            context = context,
            option_main = ItemOption.Create(context.m_uItemOptionTIDRef, rune.Value),
            rune_idx = rune.RuneIdx,
            rune_id = (uint)rune.RuneId,
            equipped = rune.Equipped,
            pageIndex = rune.EquippedPageIdx,
            slotIndex = rune.EquippedSlot,
            value = rune.Value,
            options = ItemOption.CreateAll(rune.Options),
            lockFlag = rune.Lockflag,
            grade = (int)context.m_eGrade,
        };
    }
}
