using Rules.Tables;

namespace Rules.Model;

/// <summary>
/// A costume: worn over the equipment of one visible slot, with options of its own. A reply that changes it brings a new
/// object, so keep its index rather than the costume.
/// </summary>
public sealed class Costume : BaseNetData
{
    public ItemCostumeInfo context;

    /// <summary>0 for its own colours, else the number of a colour variant.</summary>
    public int CostumeColor;
    public long CostumeIdx;
    public int CostumeId;
    public int Grade;
    public List<ItemOption> Options = [];
    public int Awake;
    public bool Equipped;
    public bool IsLock;

    /// <summary>The costume whose look it takes; 0 for its own.</summary>
    public int CustomizeId;

    public bool isCustomize => CustomizeId != 0;

    /// <summary>The row that it looks like.</summary>
    public ItemCostumeInfo Look =>
        isCustomize ? VezTemplateManager.ItemCostume.FindContext((uint)CustomizeId) ?? context : context;

    /// <summary>The row whose colours it has.</summary>
    public ItemCostumeInfo Dyed =>
        CostumeColor > 0 ? Tailor.Colours(Look).ElementAtOrDefault(CostumeColor - 1) ?? Look : Look;

    public string iconPath => Dyed.m_szIcon;

    public uint nameStringID => Look.m_uNameStringTIDRef;

    /// <summary>Throws when no table knows the costume.</summary>
    public static Costume Create(OvrinCommon.Costume cCostume) => new()
    {
        context = VezTemplateManager.ItemCostume.FindContext((uint)cCostume.CostumeId, true)!,
        CostumeColor = (int)cCostume.CostumeColor,
        CostumeIdx = cCostume.CostumeIdx,
        CostumeId = cCostume.CostumeId,
        Grade = cCostume.Grade,
        Options = ItemOption.CreateAll(cCostume.Option),
        Awake = cCostume.Awake,
        Equipped = cCostume.Equipped,
        IsLock = cCostume.Lockflag,
        CustomizeId = cCostume.CustomizeId,
    };

    /// <summary>Stands for a row, where a screen shows what could be had.</summary>
    public static Costume Create(ItemCostumeInfo info) => new()
    {
        context = info, CostumeId = (int)info.m_uID, Grade = (int)info.m_eGrade,
    };
}
