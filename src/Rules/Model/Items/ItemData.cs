using Rules.Tables;

namespace Rules.Model;

/// <summary>
/// A piece of equipment. A reply that changes it brings a new object, so keep its index rather than the item.
/// </summary>
public sealed class ItemData : BaseNetData
{
    public ItemEquipInfo context;
    public ItemOption option_main;
    public long item_idx;
    public uint item_id;
    public int grade;

    /// <summary>As the server flagged it. Whether a hero wears it is a matter of presets: <see cref="isEquip"/>.</summary>
    public bool equipped;

    /// <summary>How often it was enhanced.</summary>
    public int level;
    public int exp;

    /// <summary>What the main option is worth before enhancement.</summary>
    public float value;

    /// <summary>The random options.</summary>
    public List<ItemOption> options;

    /// <summary>The place among the options of the one that was changed.</summary>
    public int ChangeOption;
    public int OptionChangeCount;
    public bool lockflag;

    /// <summary>The presets that wear it, as flags of <see cref="OvrinCommon.ITEM_PRESET"/>.</summary>
    public int preSetBit;

    /// <summary>The spirit that wears it; 0 for none.</summary>
    public long possession_Idx;

    (int Level, float Rate)? enchant;

    /// <summary>Whose inventory it is in.</summary>
    internal HeroData? Owner { get; set; }

    /// <summary>Worn in the preset that its hero has selected.</summary>
    public bool isEquip => Owner != null && Owner.IsWorn(this);

    public bool isLock => lockflag;

    public List<ItemOption> option_sub => options;

    /// <summary>What enhancement adds to the main option, as a share.</summary>
    public float EnchantRate
    {
        get
        {
            if (enchant?.Level != level)
                enchant = (level, Forge.RateAt(context, level));
            return enchant.Value.Rate;
        }
    }

    /// <summary>The main option with what enhancement adds, as screens show it and pieces are compared.</summary>
    public float MainValue => MathF.Floor(value + value * EnchantRate);

    /// <summary>Throws when no table knows the item.</summary>
    public static ItemData Create(OvrinCommon.Item cItem)
    {
        var context = VezTemplateManager.ItemEquip.FindContext((uint)cItem.ItemId, true)!;
        return new()
        {
            context = context,
            option_main = ItemOption.Create(context.m_uMainItemOptionTIDRef, cItem.Value),
            item_idx = cItem.ItemIdx,
            item_id = (uint)cItem.ItemId,
            grade = cItem.Grade,
            equipped = cItem.Equipped,
            level = cItem.Level,
            exp = cItem.Exp,
            value = cItem.Value,
            options = ItemOption.CreateAll(cItem.Options),
            ChangeOption = cItem.ChangeOption,
            OptionChangeCount = cItem.OptionChangeCount,
            lockflag = cItem.Lockflag,
            preSetBit = cItem.PreSetBit,
            possession_Idx = cItem.PossessionIdx,
        };
    }
}
