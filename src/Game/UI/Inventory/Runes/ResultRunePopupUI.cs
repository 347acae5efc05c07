using Engine.Core;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>A rune has been promoted.</summary>
public sealed class ResultRunePopupUI : GradeResultPopupUI
{
    [Content] InvenScrollRune RuneViewer;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyRuneResult;

    public override void OnPromotionResult(long lItemIDX, int count)
    {
        var rune = MyHero.GetRune(lItemIDX)!;
        RuneViewer.SetInfo(rune);
        RuneSetting.SetRuneMainValue(rune, m_txtMainOptionName, m_txtMainOptionValue, m_imgMainOptionGrade);
        RuneSetting.SetRuneSubValue(rune, m_liCurrentOptions);
        ShowResult(rune.context.m_uNameStringTIDRef, (GradeType)rune.grade);
    }
}
