using Game.App;
using OvrinProtocol;

namespace Game.Net;

partial class WebNet
{
    public void ReqGetGuildMemberInfo(bool _bNeedWarPoint) =>
        SendRequest(MsgID.MsgGetGuildMemberInfo, new GetGuildMemberRequest { NeedWarPoint = _bNeedWarPoint });

    public void ReqGetMyGuildInfo(bool _bOpenPopup)
    {
        VezDataManager.GameData.IsGuildPopupOpen = _bOpenPopup;
        SendRequest(MsgID.MsgGetMyGuildInfo, new GetMyGuildInfoRequest());
    }
}
