using Engine.Core;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>What has come of an attempt to strengthen a core.</summary>
public sealed class ResultCorePopupUI : UIPopup
{
    const uint Strengthened = 207050013, Unchanged = 207090025, Weakened = 207090026;
    const uint GlowsBrighter = 207050010, Nothing = 207050011, WentOut = 207050012;
    const uint GotPieces = 207050027;

    [Content] OutcomeView m_outcome;
    [Content] InvenScrollCore m_core;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCoreResultPopupUI;

    public override void OnCoreEnchantResult(Core data, ResultFlag resultFlag)
    {
        var (title, message) = resultFlag switch
        {
            ResultFlag.SUCCESS => (Strengthened, GlowsBrighter),
            ResultFlag.FAIL => (Weakened, WentOut),
            _ => (Unchanged, Nothing),
        };
        m_core.SetInfo(data, null);
        m_core.SetUse(false);
        m_outcome.Show(resultFlag == ResultFlag.SUCCESS, title, TemplateExtension.GetText(message), "button_gotchaopen");
    }

    /// <summary>The panel gives way to a stage that has opened.</summary>
    protected override void OnHidePopup()
    {
        if (MyHero.HasNewCoreStage)
            Screens.HidePopupUI(PopupUIType.LobbyCoreStrengthen);
        Bus?.OnShowChangeWarPoint();
    }

    public override void OnClickHidePopupUI()
    {
        base.OnClickHidePopupUI();
        ShowAddCorePiecePopup();
    }

    static void ShowAddCorePiecePopup()
    {
        if (MyHero.GetNewAddCorePieceCount() is > 0 and var count)
            MessagePopupExtension.OpenGetDlg(TemplateExtension.GetTextFormat(GotPieces, count), MyHero.core_pieceIconPath!);
    }
}
