using Protocol.Packets;

namespace Game.UI.Account;

/// <summary>A guest. This device is the only one that knows the account.</summary>
public sealed class LoginTavolen : LoginBase
{
    public override string TempAccount { get => Now.TempAccount; set => Now.TempAccount = value; }
    public override string PlatformID { get => Now.AccountPlatformID; set => Now.AccountPlatformID = value; }
    public override PlatformCode PlatformCode => PlatformCode.GUEST;

    /// <summary>A guest who has been here before is still known, also after he has played another account.</summary>
    public override void Init()
    {
        Preferences.Refresh(); // another window may have made a guest meanwhile
        if (Now.GuestPlatformID is not "" and var known)
        {
            PlatformID = known;
            VezLoginManager.Instance.Login();
        }
        else
        {
            LostGuests.Offer(otherwise: Account);
        }
    }

    public override void LogOut() => ISLOGIN = false;
}
