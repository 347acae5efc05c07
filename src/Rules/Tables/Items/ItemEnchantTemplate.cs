namespace Rules.Tables;

/// <summary>One level of an enchant curve.</summary>
public sealed class ItemEnchantInfo : BaseStandardContext
{
    /// <summary>The curve: what an item names.</summary>
    public uint m_uGroupID;
    public int m_iLevel;
    public int m_iMaxLevel;
    public MaterialType m_eMaterial;
    /// <summary>Experience to the next level.</summary>
    public int m_iEXP;
    /// <summary>Experience from level 0 to the end of this one.</summary>
    public int m_iTotalEXP;
    /// <summary>Times the gold that a material costs for each piece.</summary>
    public float m_fGold;
    /// <summary>The share by which the item's main option grows: 0.1 for a tenth.</summary>
    public float m_fAddOptionValue;
    public float m_fAddBreakMainValue;
    public float m_fAddBreakSubChance;
    public float m_fAddSellValue;
}

/// <summary>Enchant curves. The rows of one stand in the order of their levels, the first for level 0.</summary>
public sealed class ItemEnchantTemplate : BaseTemplate
{
    readonly List<ItemEnchantInfo> m_liCollection = [];

    public List<ItemEnchantInfo> Collection => m_liCollection;

    public override Type RowType => typeof(ItemEnchantInfo);

    public override eTemplateType GetTemplateType() => eTemplateType.eItemEnchant;

    public override void Clear() => m_liCollection.Clear();

    public override bool IsEmpty() => m_liCollection.Count == 0;

    /// <summary>The first row of that id.</summary>
    public ItemEnchantInfo? FindContext(uint uID) => m_liCollection.Find(row => row.m_uID == uID);

    public void AddContext(ItemEnchantInfo? context)
    {
        if (context != null)
            m_liCollection.Add(context);
    }

    protected override void LoadBinFile()
    {
        if (IsEmpty())
            m_liCollection.AddRange(ReadRows<ItemEnchantInfo>(BinLoader.GetTemplateBytes(FileName)));
    }
}
