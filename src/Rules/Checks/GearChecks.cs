/*
 * Reports rows that would break fixed assumptions about gear, materials, runes, money, rewards and
 * the workshop. Each rule takes one table, walks its rows and adds a message to the report for
 * each mismatch, so one run can list many. The rules share no state, but TheBestWorkshopIsTheLast
 * relies on ids that count from 1 without gaps, which CountingChecks looks after. The top level of
 * a curve and the step to the next grade come from Forge.
 */
using Rules.Model;
using Rules.Tables;

namespace Rules.Checks;

/// <summary>What the screens of gear, materials and the workshop take for granted.</summary>
static class GearChecks
{
    const uint OptionTicket = 10000101;

    // An item names its curve as a group in one place, and by its first row in another.
    [ContentRule]
    static void CurvesBeginAtLevelZero(ItemEnchantTemplate table, ContentReport report)
    {
        // GroupBy keeps the order in which the table yields its rows, so the place of a row in its
        // list can be compared with its level below.
        foreach (var curve in table.Collection.GroupBy(row => row.m_uGroupID).Select(group => group.ToList()))
        {
            if (curve[0].m_uID != curve[0].m_uGroupID)
                report.Add(curve[0], $"the first row of curve {curve[0].m_uGroupID} needs the same id");
            // Level 0 has a row too, hence one more row than the top level.
            if (curve.Count != Forge.TopLevel + 1)
                report.Add(curve[0], $"a curve has the levels 0 to {Forge.TopLevel}");
            // The top row may have an m_iEXP of 0, since no level follows it. A misplaced row gets
            // only the report on its level, not the one on m_iEXP.
            for (var level = 0; level < curve.Count; level++)
                if (curve[level].m_iLevel != level)
                    report.Add(curve[level], $"level {curve[level].m_iLevel} stands where {level} belongs");
                else if (level < Forge.TopLevel && curve[level].m_iEXP <= 0)
                    report.Add(curve[level], "m_iEXP has to be above 0 below the top level");
        }
    }

    [ContentRule]
    static void GearHasANextGrade(ItemEquipTemplate table, ContentReport report)
    {
        // A 0 in m_iisPromotionBool counts as open to promotion here. Only items below
        // GRADE_ANCIENT that also have no ImpossibleMsgType need the row that lies Forge.NextGrade
        // above their own id.
        foreach (var item in table.Collection.Values)
            if (item.m_eGrade < GradeType.GRADE_ANCIENT
                && item.m_eImpossibleMsgType == ImpossibleMsgType.NONE
                && item.m_iisPromotionBool == 0
                && !table.Contains(item.m_uID + Forge.NextGrade))
                report.Add(item, $"{item.m_uID} can be promoted, but there is no {item.m_uID + Forge.NextGrade}");
    }

    [ContentRule]
    static void MaterialsHaveTheirOwnRows(StorageTemplate table, ContentReport report)
    {
        foreach (var material in table.Collection.Values)
        {
            var type = material.m_eMaterialMainType;
            var hasItsRow = type switch
            {
                MaterialMainType.ENCHANT => VezTemplateManager.EnchantMaterial.Contains(material.m_uID),
                MaterialMainType.CORE_ENCHANT => VezTemplateManager.ItemCoreEnchantMaterial.Contains(material.m_uID),
                MaterialMainType.RANDOM_BOX => VezTemplateManager.RandomBoxMaterial.Contains(material.m_uID),
                _ => true,
            };
            if (!hasItsRow)
                report.Add(material, $"a material of type {type} needs a row of the same id in the table of that type");
        }
        // A missing ticket row gives null, which differs from FREE_OPTION too, so this one test
        // covers both a missing and a wrong row.
        if (table.FindContext(OptionTicket)?.m_eMaterialSubType != MaterialSubType.FREE_OPTION)
            report.Add($"{OptionTicket} has to be the FREE_OPTION ticket");
    }

    [ContentRule]
    static void RecipesNeedSomething(ManufactureTemplate table, ContentReport report)
    {
        foreach (var recipe in table.Collection.Values)
            if (recipe.m_iMaterialValue1 <= 0 && recipe.m_iMaterialValue2 <= 0 && recipe.m_iMaterialValue3 <= 0)
                report.Add(recipe, "a recipe needs at least one material with an amount");
    }

    [ContentRule]
    static void TheBestWorkshopIsTheLast(ManufactureLevelTemplate table, ContentReport report)
    {
        // Reads as (is the last) != (has no price), and so reports both a last level with a full
        // price and an earlier one without. With 10 rows, row 10 must lack the money or the
        // charge, while rows 1 to 9 need both. The count stands for the last id only while ids run
        // from 1 without gaps.
        foreach (var level in table.Collection.Values)
            if (level.m_uID == table.Collection.Count != (level.m_uMoneyTIDRef == 0 || level.m_iCraftCharge == 0))
                report.Add(level, "each workshop but the last has a price for the next");
    }

    [ContentRule]
    static void RunesMeltByFive(ItemRuneTemplate table, ContentReport report)
    {
        foreach (var rune in table.Collection.Values)
            if (rune.m_iPromotionRuneNum != 5)
                report.Add(rune, "the screen has places for 5 runes: m_iPromotionRuneNum");
    }

    [ContentRule]
    static void MoneyIsFoundByItsType(MoneyTemplate table, ContentReport report)
    {
        // The number of the enum member is the row's id, so a new MoneyType needs a row under its
        // own number, with the same type in it.
        foreach (var type in Enum.GetValues<MoneyType>())
            if (type != MoneyType.NONE
                && (!table.Collection.TryGetValue((uint)type, out var money) || money.m_eMoneyType != type))
                report.Add($"{type} has to be row {(int)type}");
    }

    [ContentRule]
    static void RewardsAreNamedByTheirFirst(RewardInfoTemplate table, ContentReport report)
    {
        // A group's id is looked up among the row ids: rows of group 500 need a row 500. The
        // report lands on the group's first row, as the wanted one doesn't exist.
        foreach (var group in table.Collection.Values.GroupBy(row => row.m_uGroupID))
            if (!table.Contains(group.Key))
                report.Add(group.First(), $"group {group.Key} needs a row of the same id");
    }
}
