using Engine.Device;
using Protocol.Packets;

namespace Game.UI.Account;

/// <summary>A platform whose proofs may take some tries to come, and are good for one request each.</summary>
public sealed class LoginGoogle : LoginPlatform
{
    public const string ServiceName = "Google";

    protected override string Service => ServiceName;
    protected override int Tries => 6;

    public override string TempAccount { get => Now.GoogleAccount; set => Now.GoogleAccount = value; }
    public override string PlatformID { get => Now.GooglePlatformID; set => Now.GooglePlatformID = value; }
    public override PlatformCode PlatformCode => PlatformCode.GOOGLEPLUS;

    /// <summary>Its proofs are good for one request.</summary>
    public override string GetAndroidAuthCode() => m_szAuthCode = IPlatformServices.Current.NewProof(Service);
}
