/*
 * Holds the staged rewards of subscriptions and growth products, by id. Unlike the tables built on
 * BaseStandardTemplate, SpecialProductTemplate keeps its own dictionary: LoadBinFile fills it,
 * Clear empties it, and the Find and Has methods read it.
 */
namespace Rules.Tables;

/// <summary>What the buyer of a subscription or a growth product gets on a day or at a level.</summary>
public sealed class SpecialProductInfo
{
    public uint m_uID;
    /// <summary>What the shop's product names.</summary>
    public uint m_uGroupID;
    public PostRecvType m_ePostRecvType;
    public bool m_bIsRecvProgress;
    public TermsGetDivisionType m_eTermsGetDivisionType;
    public TermsGetType m_eTermsGetType;
    public int m_iValue;
    /// <summary>
    /// Leads to the next stage by id.
    /// </summary>
    public uint m_uNextSpecialProductTIDRef;
    // Rewards: kind, what it is, how much.
    [Count(SpecialProductTemplate.m_MaxArray, Together = true)]
    public PurchaseItemType[] m_ePurchaseItemType = new PurchaseItemType[SpecialProductTemplate.m_MaxArray];
    /// <summary>
    /// Slot i of the three arrays is one reward: m_ePurchaseItemType[i] says how to read
    /// m_uPurchaseID[i], and m_iPurchaseValue[i] is the amount.
    /// </summary>
    [Count(SpecialProductTemplate.m_MaxArray, Together = true), By(nameof(m_ePurchaseItemType))]
    public uint[] m_uPurchaseID = new uint[SpecialProductTemplate.m_MaxArray];
    [Count(SpecialProductTemplate.m_MaxArray, Together = true)]
    public int[] m_iPurchaseValue = new int[SpecialProductTemplate.m_MaxArray];
}

public sealed class SpecialProductTemplate : BaseTemplate
{
    /// <summary>
    /// Sets the length of the reward arrays and the Count read for them, so it has to match the
    /// data.
    /// </summary>
    public const int m_MaxArray = 2;

    readonly OrderedDictionary<uint, SpecialProductInfo> m_dicSpecialProductTemplate = [];

    public OrderedDictionary<uint, SpecialProductInfo> Collection => m_dicSpecialProductTemplate;

    public override Type RowType => typeof(SpecialProductInfo);

    public override eTemplateType GetTemplateType() => eTemplateType.eSpecialProduct;

    public override void Clear() => m_dicSpecialProductTemplate.Clear();

    public override bool IsEmpty() => m_dicSpecialProductTemplate.Count == 0;

    public bool HasSpecialProductInfo(uint uID) => m_dicSpecialProductTemplate.ContainsKey(uID);

    /// <summary>
    /// Logs an error and returns null for an unknown id; where an id may be missing, ask
    /// HasSpecialProductInfo first.
    /// </summary>
    public SpecialProductInfo? FindSpecialProductInfo(uint uID)
    {
        if (m_dicSpecialProductTemplate.TryGetValue(uID, out var row))
            return row;
        VezLogManager.Error("There is no special product {0}", uID);
        return null;
    }

    protected override void LoadBinFile()
    {
        // Rows are read only into an empty table, so a second load does nothing until Clear is
        // called.
        if (IsEmpty())
            foreach (var row in ReadRows<SpecialProductInfo>(BinLoader.GetTemplateBytes(FileName)))
                AddByKey(m_dicSpecialProductTemplate, row.m_uID, row);
    }
}
