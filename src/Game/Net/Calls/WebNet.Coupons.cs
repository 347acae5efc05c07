using Game.App;
using Game.UI.Framework;
using OvrinProtocol;

namespace Game.Net;

partial class WebNet
{
    const uint CouponIsUsed = 203090002;

    public void ReqUseCoupon(string code) => SendRequest(MsgID.MsgUseCoupon, new UseCouponRequest { CouponCode = code });

    void ResUseCoupon(UseCouponResponse reply)
    {
        VezDataManager.User.ApplyUserUpdate(reply.UserUpdateInfos);
        VezDataManager.Hero.ApplyHeroUpdate(reply.HeroUpdateInfos);
        VezDataManager.Hero.UpdateMaterials(reply.ChangeMaterialList);
        MessagePopupExtension.ConfirmDlg(CouponIsUsed);
        VezProxyManager.GetGameProxy()?.OnLobbyInfoRefresh();
        VezProxyManager.GetGameProxy()?.OnRefreshMoney();
        VezProxyManager.GetGameProxy()?.OnResUseStorageItem();
    }
}
