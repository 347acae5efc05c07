using Rules.Tables;

namespace Rules.Model;

/// <summary>Cores, of which one is worn for each of three slots.</summary>
partial class HeroData
{
    /// <summary>By the server's index.</summary>
    public readonly OrderedDictionary<long, Core> CoreInventory = [];

    /// <summary>In the order in which they were put on.</summary>
    public readonly OrderedDictionary<CoreSlotType, Core> core_Equipped = [];

    /// <summary>What the worn cores make of the hero's creature; <see cref="UpdateCoreSetInfo"/> brings it up to date.</summary>
    public GuardianStat GuardianCoreStat;

    /// <summary>A stage that the player only looks at; none while the creature is seen as it is.</summary>
    public GuardianStat? TriedGuardian { private get; set; }

    public GuardianStat GuardianLook => TriedGuardian ?? GuardianCoreStat;

    public Core? GetCore(long idx) => CoreInventory.GetValueOrDefault(idx);

    /// <summary>Files a core in the place of an older one of its index. It is not worn yet, whatever its flag says.</summary>
    public void AddCore(Core core, bool isNew)
    {
        RemoveCore(core.CoreIdx);
        CoreInventory.Add(core.CoreIdx, core);
        if (isNew)
            MarkNew(Session.GetNewCoreIDXs, core.CoreIdx);
    }

    public void RemoveCore(long coreIdx)
    {
        if (!CoreInventory.Remove(coreIdx, out var core) || core.Context is not { } row)
            return;
        if (GetEquipCore(row.m_eCoreSlotType) == core)
            core_Equipped.Remove(row.m_eCoreSlotType);
    }

    public void LockCore(OvrinCommon.Core core)
    {
        if (GetCore(core.CoreIdx) is { } held)
            held.LockFlag = core.Lockflag;
    }

    /// <summary>Gives a core its new level and options.</summary>
    public void EnchantCore(OvrinCommon.Core core)
    {
        if (GetCore(core.CoreIdx) is not { } held)
            return;
        held.Level = core.Level;
        held.Options = ItemOption.CreateAll(core.Options);
    }

    public void SetEquipCore(Core? core)
    {
        if (core?.Context is not { } row)
            return;
        core.Equipped = true;
        core_Equipped[row.m_eCoreSlotType] = core;
    }

    /// <summary>Empties the slot that the core belongs to.</summary>
    public void SetUnEquipCore(Core? core)
    {
        if (core?.Context is not { } row)
            return;
        core.Equipped = false;
        if (core_Equipped.Remove(row.m_eCoreSlotType, out var worn))
            worn.Equipped = false;
    }

    public Core? GetEquipCore(CoreSlotType type) => core_Equipped.GetValueOrDefault(type);

    public List<Core> GetEquipCoreList() => [.. core_Equipped.Values];

    /// <summary>The options of all cores that are worn, core by core.</summary>
    public List<ItemOption> GetCoreOption() => [.. core_Equipped.Values.SelectMany(core => core.Options)];

    public void UpdateCoreSetInfo() => GuardianCoreStat = new(CreatureId, core_Equipped.Values);
}
