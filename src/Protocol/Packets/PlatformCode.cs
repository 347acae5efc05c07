namespace Protocol.Packets;

/// <summary>What an account is reached by.</summary>
public enum PlatformCode
{
    NONE = 0,
    KAKAO = 1,
    NAVERLINE = 2,
    NAVERBAND = 3,
    FACEBOOK = 4,
    GUEST = 5,
    GAMECENTER = 6,
    GOOGLEPLUS = 7,
    PLATFORMCODE_OTHER = 99,
}
