using Rules.Tables;

namespace Rules.Model;

/// <summary>A core: the three that are worn form the guardian's stage, and their options make skills grow.</summary>
public sealed class Core : BaseNetData
{
    /// <summary>So many levels of all three lead to the guardian's next stage.</summary>
    public const int LevelsInStage = 10;

    /// <summary>None when no table knows it. It can't be worn then.</summary>
    public ItemCoreInfo? Context;
    public long CoreIdx;
    public int CoreId;
    public int Level;
    public bool Equipped;
    public bool LockFlag;
    public int CoreType;
    public int CoreSlotType;
    public List<ItemOption> Options;

    /// <summary>The gold for an attempt at its next level; 0 at the last.</summary>
    public int EnchantPrice =>
        Context == null ? 0 : (int)VezTemplateManager.ItemCoreEnchant.GetCoreEnchantPrice(Context.m_eCoreType, Level);

    public static Core Create(OvrinCommon.Core core) => new()
    {
        Context = VezTemplateManager.ItemCore.FindContext((uint)core.CoreId),
        CoreIdx = core.CoreIdx,
        CoreId = core.CoreId,
        Level = core.Level,
        Equipped = core.Equipped,
        LockFlag = core.Lockflag,
        CoreType = core.CoreType,
        CoreSlotType = core.CoreSlotType,
        Options = ItemOption.CreateAll(core.Options),
    };

    /// <summary>What an option is worth: percent, or a plain number from 1 on. If asked, with what the core's level adds.</summary>
    public float GetOptionValue(ItemOption option, bool isAddEnchantValue)
    {
        var value = option.Value < 1 ? option.Value * 100 : option.Value;
        return isAddEnchantValue
            && VezTemplateManager.ItemCoreOption.FindContext(option.OptionId) is { } row
            && VezTemplateManager.ItemCoreEnchant.FindContext(row.m_uCoreEnchantTIDRef + (uint)Level) is { } growth
            ? value + value * growth.m_fAddOptionValue
            : value;
    }
}
