using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static Rules.Tables.OptionType;

namespace Game.UI.Inventory;

/// <summary>How options are written: their names, their values, how well they were thrown, and the lines of sets.</summary>
public static class OptionUtil
{
    const uint OptionNames = 113000000, FromTo = 200020105, Pieces = 207020078;

    public static string GetOptionString(OptionType eOptionType) =>
        TemplateExtension.GetText(OptionNames + (uint)eOptionType) is { Length: > 0 } name
            ? name
            : eOptionType.ToString();

    public static string GetOptionStringAndValue(OptionType type, float value) =>
        IsShare(type) ? $"{value * 100:f1}%" : $"{MathF.Round(value):n0}";

    /// <summary>Ratings are called like shares, but are kept as points.</summary>
    static bool IsShare(OptionType type) => type.ToString().Contains("PER")
        && type is not (CRI_RATE_UP_PER or CRI_RATE_DOWN_PER or CRI_RATE_RES_UP_PER or CRI_RATE_RES_DOWN_PER
            or PNT_UP_PER or PNT_DOWN_PER or PNT_RES_UP_PER or PNT_RES_DOWN_PER);

    /// <summary>Whether what a condition gives is kept as points, and not as a share.</summary>
    internal static bool IsInPoints(ConditionType type) => type.ToString().Contains("FIX")
        || type is ConditionType.BUFF_PNT_UP_PER or ConditionType.BUFF_CRI_RATE_UP_PER;

    /// <summary>What an option could have been, for a tooltip.</summary>
    public static string GetRangeString(OptionType type, float least, float most)
    {
        return TemplateExtension.GetTextFormat(FromTo, Bound(least), Bound(most));

        string Bound(float value) => IsShare(type) ? $"{value * 100:0.###}%" : CommonUtil.Amount(value);
    }

    /// <summary>The path of the letter, from D to S, that a value has earned; none without such an option.</summary>
    public static string? GetOptionGrade(uint id, float value)
    {
        if (Tables.ItemOption.FindContext(id) is not { } row)
        {
            VezLogManager.Debug("Not Found OptionInfo of TemplateID {0}", id);
            return null;
        }
        (char Letter, float Least, float Most)[] ranks =
        [
            ('S', row.m_fOption1stMin, row.m_fOption1stMax), ('A', row.m_fOption2ndMin, row.m_fOption2ndMax),
            ('B', row.m_fOption3rdMin, row.m_fOption3rdMax), ('C', row.m_fOption4thMin, row.m_fOption4thMax),
            ('D', float.MinValue, float.MaxValue),
        ];
        return GetRankPath(Array.Find(ranks, rank => value >= rank.Least && value <= rank.Most).Letter);
    }

    /// <summary>The start of the lowest quality that it comes in.</summary>
    public static float GetLeast(ItemOptionInfo row)
    {
        float[] starts =
            [row.m_fOption5thMin, row.m_fOption4thMin, row.m_fOption3rdMin, row.m_fOption2ndMin, row.m_fOption1stMin];
        return Array.Find(starts, static start => start > 0);
    }

    internal static string GetRankPath(char letter) => $"UI/UI_Icon/Icon_Rank_{letter}";

    public static void SetOptionGrade(ItemOption option, Image? target)
    {
        if (GetOptionGrade(option.OptionId, option.Value) is { } path)
            CommonUtil.SetIcon(path, target);
    }

    /// <summary>How much more than the worn piece an item gives, leaving aside how far both were strengthened.</summary>
    public static float GetEquipMainOptionGap(ItemData? itemData) =>
        itemData == null ? 0 : itemData.value - (MyHero.GetEquipItemData(itemData.context.m_eEquipSlot)?.value ?? 0);

    /// <summary>An arrow that is drawn pointing down.</summary>
    public static void SetImageCompareOption(float compareValue, Image? target)
    {
        if (!target)
            return;
        target.Show(compareValue != 0);
        target.Color = compareValue > 0
            ? new(250 / 255f, 43 / 255f, 43 / 255f)
            : new(45 / 255f, 169 / 255f, 227 / 255f);
        target.Transform.LocalAngles = new(0, 0, compareValue > 0 ? 180 : 0);
    }

    // ---- What sets and unique pieces give

    /// <summary>The words for something that happens now and then.</summary>
    /// <param name="conditionID">0 for the one that has the id of the terms.</param>
    public static string FindTermsOption(uint stringID, uint termsID, uint conditionID)
    {
        var terms = Tables.TermsOption.FindContext(termsID, true)!;
        var condition = Tables.Condition.FindContext(conditionID == 0 ? termsID : conditionID, true)!;
        var chance = terms.m_iIsFirstApplyBool == 1 ? condition.m_iRate : terms.m_iTermsChance;
        var lasting = condition.m_uLinkID == 0
            ? condition
            : Tables.Condition.FindContext(condition.m_uLinkID) ?? condition;
        var firstTerm = terms.m_f1stTermsValue * (terms.m_iIsPercent == 1 ? 100 : 1);
        var effect = condition.m_fValue * (IsInPoints(condition.m_eCondition) ? 1 : 100);
        return TemplateExtension.GetTextFormat(stringID, Tidy(firstTerm), terms.m_f2ndTermsValue, terms.m_f3rdTermsValue,
            Tidy(chance * 0.001f), lasting.m_fTime, Tidy(effect));

        static float Tidy(float value) => MathF.Round(value, 3);
    }

    public static string GetEquippedSpecialOptionString(OptionType optionType, bool isOn, int iSetNum, float value, bool isUnique)
    {
        if (optionType == NONE)
            return "";
        var words = $"{GetOptionString(optionType)} {GetOptionStringAndValue(optionType, value)}";
        return GetEquippedSkillOptionString(isOn, iSetNum, isUnique ? $"- {words} \n" : words, isUnique);
    }

    /// <summary>Writes any words, of skills or of terms, as a line that is lit or not.</summary>
    public static string GetEquippedSkillOptionString(bool isOn, int iSetNum, string szSkillString, bool isUnique) => isUnique
        ? $"<color={(isOn ? "orange" : "grey")}>{szSkillString}</color>"
        : $"<color={(isOn ? "lightblue" : "grey")}>{TemplateExtension.GetTextFormat(Pieces, iSetNum)} \n - {szSkillString} \n</color>";

    /// <summary>The line of one entry of a set or a unique piece, whichever kind it is; "" for an empty entry.</summary>
    public static string GetAttributeLine(ItemAttributeInfo.Option option, bool isOn, bool isUnique)
    {
        if (option.m_eOption != NONE)
            return GetEquippedSpecialOptionString(option.m_eOption, isOn, option.m_iNeedNum, option.m_fOptionValue, isUnique);
        if (option.m_uTermsOptionTIDRef != 0)
            return GetEquippedTermsOptionString(option, isOn, isUnique);
        if (option.m_uSkillTIDRef == 0)
            return "";
        var words = TemplateExtension.FindSkillOption(
            option.m_uStringTiDRef, option.m_uSkillTIDRef, option.m_fSkillGowthValue, option.m_eSkillGrowthOption);
        return GetEquippedSkillOptionString(isOn, option.m_iNeedNum, words, isUnique);
    }

    static string GetEquippedTermsOptionString(ItemAttributeInfo.Option option, bool isOn, bool isUnique)
    {
        var words = FindTermsOption(option.m_uStringTiDRef, option.m_uTermsOptionTIDRef, option.m_uConditionTIDRef);
        return GetEquippedSkillOptionString(isOn, option.m_iNeedNum, words, isUnique);
    }
}
