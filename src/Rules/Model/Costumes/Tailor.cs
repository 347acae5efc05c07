using Rules.Tables;

namespace Rules.Model;

/// <summary>What becomes of costumes. Screens foretell it and the server does it by these rules.</summary>
public static class Tailor
{
    public const uint ShiftTicket = 10000201, LookTicket = 10000701;

    /// <summary>What a promotion makes of a costume; none at the highest grade.</summary>
    public static ItemCostumeInfo? Promoted(ItemCostumeInfo costume) =>
        VezTemplateManager.ItemCostume.Collection.GetValueOrDefault(costume.m_uPromotionItemCostumeTIDRef);

    /// <summary>What a step of awakening gives; none before the first and beyond the last.</summary>
    public static ItemCostumeAwakeInfo? Awakening(int step) =>
        VezTemplateManager.ItemCostumeAwake.Collection.GetValueOrDefault((uint)step);

    public static float ValueAt(ItemCostumeOptionInfo option, int step) =>
        option.m_fOptionGrade1stValue * (1 + (Awakening(step)?.m_fAwakeAddValue ?? 0));

    /// <summary>What becomes of an option with a promotion: that of its kind which the next row has, or else it stays.</summary>
    public static ItemCostumeOptionInfo Promoted(ItemCostumeOptionInfo option, ItemCostumeInfo next)
    {
        return VezTemplateManager.ItemCostumeOption.Collection.Values.FirstOrDefault(IsBetter) ?? option;

        bool IsBetter(ItemCostumeOptionInfo other) =>
            other.m_uGroupID == next.m_uMainItemCostumeOptionTIDRef
            && other.m_eOptionType == option.m_eOptionType
            && other.m_fOptionGrade1stValue > option.m_fOptionGrade1stValue;
    }

    /// <summary>Whether one costume can go into the other's promotion or awakening, or take its awakening over.</summary>
    public static bool AreAlike(ItemCostumeInfo a, ItemCostumeInfo b) =>
        a.m_eMainClass == b.m_eMainClass && a.m_eGrade == b.m_eGrade;

    /// <summary>Another look of the same costume is free: that is a colour.</summary>
    public static bool CanLendLook(Costume model, Costume target) =>
        model.context.m_eGrade >= GradeType.GRADE_HERO
        && model.context.m_eEquipSlot == target.context.m_eEquipSlot
        && !IsColourOf(model.Look, target.Look);

    /// <summary>The rows of the same name, from the third grade on. The first is colour 1.</summary>
    public static List<ItemCostumeInfo> Colours(ItemCostumeInfo costume) =>
    [
        .. VezTemplateManager.ItemCostume.Collection.Values
            .Where(row => row.m_eGrade >= GradeType.GRADE_RARE && IsColourOf(row, costume))
            .OrderBy(row => row.m_eGrade),
    ];

    static bool IsColourOf(ItemCostumeInfo a, ItemCostumeInfo b) =>
        a.m_uNameStringTIDRef == b.m_uNameStringTIDRef && a.m_eCharacter == b.m_eCharacter;
}
