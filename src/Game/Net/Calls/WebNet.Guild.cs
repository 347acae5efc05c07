using OvrinProtocol;

namespace Game.Net;

partial class WebNet
{
    public void ReqGetGuildMemberInfo(bool _bNeedWarPoint) =>
        SendRequest(MsgID.MsgGetGuildMemberInfo, new GetGuildMemberRequest { NeedWarPoint = _bNeedWarPoint });
}
