using Game.App;
using Game.UI.Account;
using OvrinProtocol;

namespace Game.Net;

partial class WebNet
{
    /// <summary>Tells the makers what went wrong. Nobody waits for it.</summary>
    public void ReqClientErrorTxt(string subject, string message)
    {
        var version = VezGameSystem.IsInstance() ? VezGameSystem.Instance.BuildVersionInfo.PublicVersion : "";
        var system = VezLoginManager.IsInstance() ? Logins.GetOSCode() : OSCode.NONE;
        SendAside(MsgID.MsgClientErrorTxt, new ClientErrorTxtRequest
        {
            Subject = "ClientException",
            Msg = $" App Version : {version}  {subject} OS - {system}\n{message}",
        });
    }
}
