using Rules.Tables;

namespace Rules.Model;

/// <summary>One line of a list of rewards: what it is, how it looks, how much of it. Throws when no table knows it.</summary>
public sealed class RewardInfo : BaseNetData
{
    const int None = -1;

    /// <param name="idx">The server's index of the item or rune that was given; -1 for others.</param>
    public RewardInfo(RewardType eType, uint uRefID, int iValue, long idx = None)
    {
        SavedType = eType;
        Value = iValue;
        ServerIdx = idx;
        SetFromContext(eType, uRefID);
    }

    public RewardInfo(StorageInfo info, int iValue)
        : this(info.m_szIcon, info.m_uNameStringTIDRef, info.m_uToolTipStringTIDRef, info.m_eGrade, iValue)
    {
    }

    public RewardInfo(RewardInfoInfo info, int iValue)
        : this(info.m_szIcon, info.m_uNameStringTIDRef, info.m_uToolTipStringTIDRef, info.m_eGrade, iValue)
    {
    }

    public RewardInfo(MoneyType eType, int iValue) : this(RewardType.MONEY, (uint)eType, iValue, 0)
    {
    }

    /// <summary>The same thing in another amount.</summary>
    public RewardInfo WithValue(int value)
    {
        var copy = (RewardInfo)MemberwiseClone();
        copy.Value = value;
        return copy;
    }

    RewardInfo(string icon, uint name, uint tip, GradeType grade, int value)
    {
        Set(icon, name, tip, grade);
        Value = value;
    }

    /// <summary>A kind of thing as such, for screens that tell about it: also one that lists of rewards pass over.</summary>
    public static RewardInfo Describe(RewardType eType, uint uRefID)
    {
        var line = new RewardInfo(eType, uRefID, 0);
        return line.IconPath == "" && eType == RewardType.MATERIAL
            ? new(VezTemplateManager.Storage.FindContext(uRefID, true)!, 0)
            : line;
    }

    /// <summary>The row of the thing; 0 where its kind has none.</summary>
    public uint TemplateID { get; private set; }

    public string IconPath { get; private set; } = "";

    public uint NameStringRefID { get; private set; }

    public string Name => TemplateExtension.GetText(NameStringRefID);

    public GradeType Grade { get; private set; }

    public uint ToolTipStringId { get; private set; }

    public string ToolTip => ToolTipStringId == 0 ? "" : TemplateExtension.GetText(ToolTipStringId);

    /// <summary>An amount; 0 for what comes one by one.</summary>
    public int Value { get; private set; }

    public RewardType SavedType { get; }

    public long ServerIdx { get; }

    /// <summary>The hot time that made it more.</summary>
    public HotTimeEvent? HotTimeEvenContext { get; private set; }

    public void SetBuffedContext(HotTimeEvent ev) => HotTimeEvenContext = ev;

    void SetFromContext(RewardType eType, uint uRefID)
    {
        switch (eType)
        {
            case RewardType.MONEY:
                var money = VezTemplateManager.Money.FindContextOfType((MoneyType)uRefID, true)!;
                Set(money.m_szIcon, money.m_uStringTIDRef, money.m_uToolTipSubStringTIDRef, GradeType.GRADE_NORMAL, money.m_uID);
                break;
            case RewardType.MATERIAL:
                var storage = VezTemplateManager.Storage.FindContext(uRefID, true)!;
                if (IsShown(storage.m_eMaterialSubType))
                    Set(storage.m_szIcon, storage.m_uNameStringTIDRef, storage.m_uToolTipStringTIDRef, storage.m_eGrade, uRefID);
                break;
            case RewardType.ITEMEQUIP:
                var item = VezTemplateManager.ItemEquip.FindContext(uRefID, true)!;
                Set(item.m_szIcon, item.m_uNameStringTIDRef, 0, item.m_eGrade, uRefID);
                break;
            case RewardType.ITEMCOSTUME:
                var costume = VezTemplateManager.ItemCostume.FindContext(uRefID, true)!;
                Set(costume.m_szIcon, costume.m_uNameStringTIDRef, 0, costume.m_eGrade, uRefID);
                break;
            case RewardType.ITEMRUNE:
                var rune = VezTemplateManager.ItemRune.FindContext(uRefID, true)!;
                Set(rune.m_szIcon, rune.m_uNameStringTIDRef, 0, rune.m_eGrade, uRefID);
                break;
            case RewardType.ITEMCORE:
                var core = VezTemplateManager.ItemCore.FindContext(uRefID, true)!;
                Set(core.m_szIcon, core.m_uNameStringTIDRef, 0, GradeType.GRADE_NORMAL, uRefID);
                break;
            case RewardType.SOULSTONE:
                var soul = VezTemplateManager.SoulStone.FindContext(uRefID, true)!;
                Set(soul.m_szIcon, soul.m_uNameStringTIDRef, 0, GradeType.GRADE_NORMAL, uRefID);
                break;
            case RewardType.ATTENDANCE_REWARD:
                TemplateID = uRefID;
                break;
        }
    }

    /// <summary>Money of events is given without a line of their own.</summary>
    static bool IsShown(MaterialSubType kind) =>
        kind is not (MaterialSubType.NONE or MaterialSubType.FOR_EVENT) && Enum.IsDefined(kind);

    void Set(string icon, uint name, uint tip, GradeType grade, uint id = 0)
    {
        IconPath = icon;
        NameStringRefID = name;
        ToolTipStringId = tip;
        Grade = grade;
        TemplateID = id;
    }
}
