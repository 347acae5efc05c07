namespace Game.Net;

/// <summary>How the exchange of a web request ended, or how it stands.</summary>
public enum RequestStatus
{
    None = 0,
    Success = 1,
    /// <summary>A try is under way; if the connection fails, another one follows.</summary>
    Continue = 2,
    /// <summary>The only try is under way, or the connection failed.</summary>
    NoRetryContinue = 3,
    /// <summary>The connection failed in every try.</summary>
    Failed = 4,
    /// <summary>Something went wrong that another try would not mend.</summary>
    Exception = 5,
}
