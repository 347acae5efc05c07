using Engine.Core;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>What has come of a craft. It is opened with its <see cref="RewardInfo"/>, or with none.</summary>
public sealed class ProductionResultPopupUI : UIPopup
{
    const uint Finished = 213000801, FellApart = 213000802, NoMasterpiece = 213000803;

    [Content] OutcomeView m_outcome;
    [Content] RewardItem m_made;
    [Content] GameObject m_goFail;

    public override PopupUIType GetPopupUIType() => PopupUIType.ProductionResult;

    public static void Open(RewardInfo? made) => Bus?.ShowHighPopupUI(PopupUIType.ProductionResult, made);

    protected override void OnShowPopup(object? obj)
    {
        var hero = MyHero;
        var made = hero.IsSuccessProduction ? obj as RewardInfo : null;
        if (hero.IsSuccessProduction && made == null)
        {
            OnClickHidePopupUI();
            return;
        }
        GameObject.SetActive(true);
        m_goFail.SetActive(made == null);
        m_made.SetInfo(made, true);
        if (made == null)
        {
            m_outcome.Show(false, FellApart, TemplateExtension.GetText(NoMasterpiece), "");
            return;
        }
        var words = made.Name;
        if (made.SavedType == RewardType.ITEMEQUIP)
        {
            m_made.SetCount(0);
            if (hero.GetItem(made.ServerIdx) is { level: > 0 } piece)
                words += $" +{piece.level}";
            words += $"\n<color=Gold>{CommonUtil.GetGradeText(made.Grade)}</color>";
        }
        m_outcome.Show(true, Finished, words, "button_craft");
        Tutorials.CheckStartTutorial(25060, TutoTermsType.BUTTON_CLICK, "Button_Ok");
    }

    protected override void OnHidePopup() => Tutorials.CheckEndTutorial(25060, TutoTermsType.BUTTON_CLICK, true);
}
