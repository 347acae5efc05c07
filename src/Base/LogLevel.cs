namespace Base;

/// <summary>How a line came about. An item carries one of the single levels.</summary>
[Flags]
public enum LogLevel : uint
{
    None = 0,
    Exception = 1,
    Error = 2,
    Warning = 4,
    Debug = 8,
    Info = 16,
    /// <summary>What was typed into the developers' console.</summary>
    Command = 32,
    /// <summary>A message to or from a server.</summary>
    Packet = 64,

    CRITICAL = Exception | Error,
    /// <summary>The levels that travel through the engine's log.</summary>
    ENGINE_DEFINED = Exception | Error | Warning | Debug,
    UTIL_ALL = 127,
}
