using Game.UI.Framework;
using OvrinProtocol;

namespace Game.Net;

/// <summary>Letters to those who help players.</summary>
partial class WebNet
{
    const uint LetterSent = 203080024;

    public void ReqCustomerCenterEmail(string subject, string body, string email, eServiceType servicetype, string nickname) =>
        SendRequest(MsgID.MsgCustomerCenterEmail, new CustomerCenterEmailRequest
        {
            Subject = subject,
            Body = body,
            SenderEmailAddress = email,
            ServiceType = (CUSTOMER_SERVICE_TYPE)servicetype,
            PurchaseNickName = nickname,
            Signature = { "" }, // always one; only the store of a telephone has something to say in it
        });

    void ResCustomerCenterEmail(CustomerCenterEmailResponse reply) => MessagePopupExtension.SystemDlg(LetterSent, 3);
}
