using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Shop;

/// <summary>A reward of a subscription: when it falls due, what it is, and the button that takes it.</summary>
public sealed class SpecialShopItem : BaseScrollItem
{
    const uint Receive = 200020058, Received = 200020059;

    [Content] Text m_SpecialTermsTypeText;
    [Content] ExtendedButton m_RewardButton;
    [Content] List<RewardItem> m_RewardItemList = [];

    SpecialShopScrollDataBase m_data = null!;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        if (data is not SpecialShopScrollDataBase { ProductInfo: var reward } row)
            return;
        m_data = row;
        ITEM_ID = reward.m_uID;
        var isByDay = reward.m_eTermsGetType is TermsGetType.DAILY or TermsGetType.SECOND;
        var later = isByDay ? Texts.OnDay : Texts.AtLevel;
        m_SpecialTermsTypeText.SetTextFormat(row.IsAtOnce ? Texts.AtOnce : later, reward.m_iValue);
        RewardItem.Fill(m_RewardItemList,
            [.. reward.GetContents().Select(part => new RewardInfo(part.Type, part.Id, part.Amount))]);
        foreach (var item in m_RewardItemList)
            item.SetSelect(row.IsReceived);
        m_RewardButton.SetText(row.IsReceived ? Received : Receive);
        m_RewardButton.interactable = row.IsDue;
    }

    public void OnClickReceive() => Web?.ReqRequireSubscriptionProduct(m_data.IsAtOnce, m_data.Product.m_uID);
}
