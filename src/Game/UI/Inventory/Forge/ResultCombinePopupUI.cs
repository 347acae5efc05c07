using Engine.Core;
using Game.App;
using Game.Render;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Inventory;

/// <summary>What two pieces have become. It comes as a card, which the player turns over.</summary>
public sealed class ResultCombinePopupUI : UIPopup
{
    const uint TurnItOver = 207090017;

    [Content] GameObject m_resultPage, m_backImage;
    [Content] RewardItem m_rewardItem;
    [Content] ExtendedButton m_btnConfirm;
    [Content] LobbyCombineEffect m_combineEffect;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyCombineResultPopupUI;

    protected override void OnShowPopup(object? obj)
    {
        m_resultPage.SetActive(false);
        m_backImage.SetActive(true);
        m_btnConfirm.SetText(TurnItOver);
    }

    public override void OnCombineResult(long itemIDX, int count)
    {
        if (MyHero.GetItem(itemIDX) is not { } item)
        {
            OnClickHidePopupUI();
            return;
        }
        m_rewardItem.SetInfo(new RewardInfo(RewardType.ITEMEQUIP, item.item_id, 0), true);
        m_rewardItem.SetActive(false);
        m_combineEffect.ShowEffect(item.context.m_eAttribute >= ItemAttribute.SET, () =>
        {
            m_resultPage.SetActive(true);
            Tutorials.CheckStartTutorial(15140, TutoTermsType.BUTTON_CLICK, "Button_Combine");
        });
    }

    public void OnClickConfrim()
    {
        if (m_backImage.ActiveSelf)
        {
            TurnCard();
            return;
        }
        OnClickHidePopupUI();
        Bus?.OnShowChangeWarPoint();
        Tutorials.CheckEndTutorial(15150, TutoTermsType.BUTTON_CLICK, true);
    }

    void TurnCard()
    {
        m_backImage.SetActive(false);
        m_rewardItem.SetActive(true);
        m_btnConfirm.SetText(Texts.Back);
        m_combineEffect.SetActiveEffectLighting(false);
        VezSoundManager.Instance.PlayUISound("button_gotchacard");
        Tutorials.CheckEndTutorial(15140, TutoTermsType.BUTTON_CLICK, true);
        Tutorials.CheckStartTutorial(15150, TutoTermsType.BUTTON_CLICK, "Button_OK");
    }
}
