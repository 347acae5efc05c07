using Engine.Core;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>
/// What has come of a promotion, an awakening or its shift. It is opened with a <see cref="CostumeResultData"/>.
/// </summary>
public sealed class CostumePromotionResult : UIPopup
{
    const uint Promoted = 211030004, NotPromoted = 211030003, Awake = 211050004, Asleep = 211050003, MovedIn = 211070004;

    [Content] OutcomeView m_outcome;
    [Content] InvenScrollCostume m_costume;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCostumePromotionResult;

    public static void Open(CostumeResultData result) =>
        Bus?.ShowHighPopupUI(PopupUIType.LobbyCostumePromotionResult, result);

    protected override void OnShowPopup(object? obj)
    {
        if (obj is not CostumeResultData(var before, { } after, var work))
        {
            OnClickHidePopupUI();
            return;
        }
        var (isSuccess, yes, no, sound) = work switch
        {
            CostumeSelectMode.CostumePromotion =>
                (before?.Grade != after.Grade, Promoted, NotPromoted, "button_gotchaopen"),
            CostumeSelectMode.CostumeAwake => (before?.Awake != after.Awake, Awake, Asleep, "button_enhance 1"),
            _ => (true, MovedIn, 0u, "button_enhance 1"),
        };
        GameObject.SetActive(true);
        m_costume.SetInfo(after);
        m_costume.SetUse(false);
        m_outcome.Show(isSuccess, isSuccess ? yes : no, Describe(before, after), sound);
    }

    protected override void OnHidePopup() => Bus?.OnShowChangeWarPoint();

    static string Describe(Costume? before, Costume after)
    {
        var grade = CommonUtil.GetGradeText((GradeType)after.Grade);
        if (before != null && before.Grade != after.Grade)
            grade = $"{CommonUtil.GetGradeText((GradeType)before.Grade)}  ›  {grade}";
        var gives = "";
        if (CostumeSetting.GetMainOption(after) is { } option)
        {
            var value = OptionUtil.GetOptionStringAndValue(option.m_eOptionType, after.Options[0].Value);
            gives = $"{TemplateExtension.GetText(option.m_uNameStringTIDRef)} {value}";
        }
        return $"{TemplateExtension.GetText(after.nameStringID)}\n<color=Gold>{grade}</color>\n{gives}";
    }
}
