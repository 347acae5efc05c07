using Engine.Core;
using Game.Render;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>A piece of equipment has been promoted.</summary>
public sealed class ResultPromotionPopupUI : GradeResultPopupUI
{
    [Content] LobbyPromotionEffect m_cPromotionEffect;
    [Content] InvenScrollItem itemViewer;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyPromotionResultPopupUI;

    public override void OnPromotionResult(long lItemIDX, int count)
    {
        if (MyHero.GetItem(lItemIDX) is not { } item)
        {
            OnClickHidePopupUI();
            return;
        }
        itemViewer.SetInfo(item);
        ItemSetting.SetMainOption(item, m_txtMainOptionName, m_txtMainOptionValue, m_imgMainOptionGrade);
        ItemSetting.SetRandomOption(item, m_liCurrentOptions);
        StartRoutine(m_cPromotionEffect.StartPromotionAction(item, () => StartEffectAction(item)));
    }

    void StartEffectAction(ItemData item) => ShowResult(item.context.m_uNameStringTIDRef, (GradeType)item.grade);

    public override void OnClickHidePopupUI()
    {
        base.OnClickHidePopupUI();
        Bus?.OnShowChangeWarPoint();
    }
}
