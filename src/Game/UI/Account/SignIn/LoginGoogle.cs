using Engine.Device;
using Game.App;
using Rules.Packets;

namespace Game.UI.Account;

public sealed class LoginGoogle : LoginPlatform
{
    public const string ServiceName = "Google";

    protected override string Service => ServiceName;
    protected override int Tries => 6;

    public override string TempAccount { get => VezDataManager.GameData.GoogleAccount; set => VezDataManager.GameData.GoogleAccount = value; }
    public override string PlatformID { get => VezDataManager.GameData.GooglePlatformID; set => VezDataManager.GameData.GooglePlatformID = value; }
    public override PlatformCode PlatformCode => PlatformCode.GOOGLEPLUS;

    /// <summary>Its proofs are good for one request.</summary>
    public override string GetAndroidAuthCode() => m_szAuthCode = IPlatformServices.Current.NewProof(Service);
}
