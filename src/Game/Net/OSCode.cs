namespace Game.Net;

/// <summary>How the client calls operating systems.</summary>
public enum OSCode
{
    NONE = 0,
    IOS = 1,
    ANDROID = 2,
    TIZEN = 3,
    WINDOWS = 4,
    OSCODE_OTHER = 99,
}
