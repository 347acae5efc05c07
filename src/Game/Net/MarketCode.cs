namespace Game.Net;

/// <summary>The store that the game came from.</summary>
public enum MarketCode
{
    NONE = 0,
    APPLE = 11,
    GOOGLE = 12,
    TSTORE = 13,
    OLLETH = 14,
    OZ = 15,
    SAMSUNG = 16,
    APPFREE = 17,
    NSTORE = 18,
    TAOBAO = 19,
    CHINA_APPLE = 20,
    TAIWAN_APPLE = 21,
    TAIWAN_GOOGLE = 22,
    TAIWAN_CAYENETECH = 23,
    KAKAO = 24,
    MARKETCODE_OTHER = 99,
}
