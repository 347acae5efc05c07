using Game.UI.Framework;
using OvrinProtocol;

namespace Game.Net;

/// <summary>Letters to those who help players.</summary>
partial class WebNet
{
    const uint LetterSent = 203080024;

    public void ReqCustomerCenterEmail(string subject, string body, string senderAddress, eServiceType serviceType, string purchaseNickName) =>
        SendRequest(MsgID.MsgCustomerCenterEmail, new CustomerCenterEmailRequest
        {
            Subject = subject,
            Body = body,
            SenderEmailAddress = senderAddress,
            ServiceType = (CUSTOMER_SERVICE_TYPE)serviceType,
            PurchaseNickName = purchaseNickName,
        });

    void ResCustomerCenterEmail(CustomerCenterEmailResponse reply) => MessagePopupExtension.SystemDlg(LetterSent, 3);
}
