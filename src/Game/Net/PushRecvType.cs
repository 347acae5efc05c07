namespace Game.Net;

/// <summary>The notifications that a player wants.</summary>
public enum PushRecvType
{
    UNSUBSCRIBE = 0,
    NIGHTTIME_SUBSCRIBE = 1,
    DAYTIME_SUBSCRIBE = 2,
    ALL_SUBSCRIBE = 3,
}
