using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.Model;

namespace Game.UI.Framework;

public sealed class PriceMessagePopupUI : UIMessagePopup<PriceMessageDialog>
{
    [Record]
    public sealed class PriceBoxUI
    {
        public GameObject m_panel;
        public Image m_icon;
        public Text m_value;
    }

    [Content] List<PriceBoxUI> m_priceBoxes = [];

    /// <summary>What the player can't pay.</summary>
    public Color TooMuch = new(1, 0, 0);

    public override PopupUIType GetPopupUIType() => PopupUIType.MsgPrice;

    protected override void OnShowMessage()
    {
        base.OnShowMessage();
        SetButtonText(m_cMessage.confirmText, m_cMessage.cancelText);
        for (var i = 0; i < m_priceBoxes.Count; i++)
        {
            var box = m_priceBoxes[i];
            box.m_panel.SetActive(i < m_cMessage.infos.Length);
            if (i >= m_cMessage.infos.Length)
                continue;
            var price = m_cMessage.infos[i];
            box.m_icon.Sprite = price.Icon;
            box.m_value.Value = price.Value.ToString("N0");
            box.m_value.Color = m_cMessage.bNotEnoughMoney ? TooMuch : Color.White;
        }
    }
}
