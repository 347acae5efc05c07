using Engine.Core;
using Engine.UI;
using Game.App;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>Asks for a few words about the game, until the player has gone to the page for them.</summary>
public sealed class StoreReviewPopupUI : UIPopup
{
    const uint Contents = 200020099, Review = 200020100, Later = 200020101;

    [Content] Text m_ContentsText;
    [Content] ExtendedButton m_GotoReviewButton, m_CancelButton;

    public override PopupUIType GetPopupUIType() => PopupUIType.Review;

    protected override void OnShowPopup(object? obj) => OnReplaceText();

    protected override void ConnectEventListener()
    {
        m_GotoReviewButton.AddListener(GotoMarket);
        m_CancelButton.AddListener(OnClickHidePopupUI);
    }

    protected override void OnReplaceText()
    {
        m_ContentsText.Value = TemplateExtension.GetText(Contents);
        m_GotoReviewButton.SetText(Review);
        m_CancelButton.SetText(Later);
    }

    public void GotoMarket()
    {
        Now.IsConfirmReviewPopup = true;
        ThisDevice.OpenPage(VezPathManager.Instance.GetReviewUrl());
        OnClickHidePopupUI();
    }
}
