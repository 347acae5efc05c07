using Protocol.Packets;

namespace Game.UI.Account;

/// <summary>A platform that a guest's account can be turned into.</summary>
public sealed class LoginFaceBook : LoginPlatform
{
    bool isGuestToConvertPlatform;

    protected override string Service => "Facebook";

    public override string TempAccount { get => Now.FaceBookAccount; set => Now.FaceBookAccount = value; }
    public override string PlatformID { get => Now.FaceBookPlatformID; set => Now.FaceBookPlatformID = value; }
    public override PlatformCode PlatformCode => PlatformCode.FACEBOOK;

    public override void GuestToConvertPlatform()
    {
        isGuestToConvertPlatform = true;
        Init();
    }

    protected override void GoOn()
    {
        if (isGuestToConvertPlatform)
            Web?.ReqGuestToConvertPlatform((int)MarketCode, (int)OSCode, m_szAuthCode, (int)PlatformCode);
        else
            base.GoOn();
    }

    protected override void OnFailed() => VezLoginManager.Instance.RemoveLoginInstance();
}
