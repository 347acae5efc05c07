using Game.App;
using OvrinProtocol;

namespace Game.Net;

partial class WebNet
{
    /// <summary>Tells the makers what went wrong. Nobody waits for it.</summary>
    public void ReqClientErrorTxt(string subject, string message)
    {
        var version = VezGameSystem.IsInstance() ? VezGameSystem.Instance.BuildVersionInfo.PublicVersion : "";
        SendRequest(MsgID.MsgClientErrorTxt, new ClientErrorTxtRequest
        {
            Subject = "ClientException",
            Msg = $" App Version : {version}  {subject} OS - {Environment.OSVersion.Platform}\n{message}",
        }, bLock: false, isLoadingIconView: false);
    }
}
