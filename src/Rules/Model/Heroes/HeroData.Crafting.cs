using Rules.Tables;

namespace Rules.Model;

/// <summary>What the hero can craft.</summary>
partial class HeroData
{
    /// <summary>The recipes for this hero, by tab.</summary>
    public readonly OrderedDictionary<CraftSubType, List<ProductionData>> production_data = [];

    /// <summary>How often each recipe that has a limit was used.</summary>
    public readonly OrderedDictionary<int, int> productionLimitInfo = [];

    public int ProductionLevel { get; set; }

    /// <summary>How the last craft ended.</summary>
    public bool IsSuccessProduction = true;

    void InitProduction()
    {
        foreach (var row in VezTemplateManager.Manufacture.Collection.Values)
        {
            if (row.m_eCharacterConstant == Type || row.m_eCharacterConstant == CharacterConstant.ALL)
                File(production_data, row.m_eCraftSubType, new(row));
            if (row.m_iCraftLimit >= 1)
                productionLimitInfo[(int)row.m_uID] = 0;
        }
    }

    /// <summary>The recipes of a tab that are shown.</summary>
    public List<ProductionData> GetProductionDataList(CraftSubType eType) =>
        [.. (production_data.GetValueOrDefault(eType) ?? []).Where(recipe => recipe.Info.m_iisDisplayBool != 0)];

    public void UpdateProductLimitInfo(IEnumerable<OvrinCommon.ManufactureLimit>? limits) =>
        Each(limits, UpdateProductLimitSingleInfo);

    public void UpdateProductLimitSingleInfo(OvrinCommon.ManufactureLimit record)
    {
        if (productionLimitInfo.ContainsKey(record.ManufactureId))
            productionLimitInfo[record.ManufactureId] = record.CraftCount;
    }

    /// <summary>How often a recipe was used; -1 when it has no limit.</summary>
    public int GetProductLimitCount(int id) => productionLimitInfo.GetValueOrDefault(id, -1);

    /// <summary>The recipe can be used once more.</summary>
    public bool IsProductLimit(ProductionData data) => GetProductLimitCount((int)data.ID) is var count
        && (count < 0 || count < data.Info.m_iCraftLimit);
}
