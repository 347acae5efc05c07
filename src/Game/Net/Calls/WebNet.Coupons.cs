using Game.UI.Framework;
using OvrinProtocol;

namespace Game.Net;

/// <summary>Coupons: letters and digits that are worth something, once.</summary>
partial class WebNet
{
    const uint CouponUsed = 203090002;

    public void ReqUseCoupon(string coupon) =>
        SendRequest(MsgID.MsgUseCoupon, new UseCouponRequest { CouponCode = coupon });

    void ResUseCoupon(UseCouponResponse reply)
    {
        ReplyChanges.TakeUp(reply);
        MessagePopupExtension.ConfirmDlg(CouponUsed);
        if (Bus is not { } proxy)
            return;
        proxy.OnLobbyInfoRefresh();
        proxy.OnRefreshMoney();
        proxy.OnResUseStorageItem();
    }
}
