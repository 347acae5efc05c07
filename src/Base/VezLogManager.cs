using System.Diagnostics.CodeAnalysis;

namespace Base;

/// <summary>
/// Writes what the game has to say to the log, at levels of its own. Texts are formats with {0}, {1} …, or stand as
/// they are if no values come with them.
/// </summary>
public static class VezLogManager
{
    const string Prefix = "[ZarnLog]";

    /// <summary>Whether somebody beside the terminal wants lines of a level just now.</summary>
    public static Func<LogLevel, bool>? IsWanted { get; set; }

    /// <summary>Gets the lines that are wanted, each with its level.</summary>
    public static Action<LogLevel, string>? Observed { get; set; }

    public static void Debug(string format, params object?[] args) => Write(LogLevel.Debug, Prefix + format, args);

    public static void Warning(string format, params object?[] args) => Write(LogLevel.Warning, Prefix + format, args);

    public static void Error(string format, params object?[] args) => Write(LogLevel.Error, format, args);

    public static void Info(string format, params object?[] args) => Write(LogLevel.Info, format, args);

    /// <summary>A message to or from the game server. What it says is nobody's business.</summary>
    public static void Protobuf(Enum msgid, bool isReq, string server) =>
        Write(LogLevel.Packet, "{0} \"{1}\" - {2}", [isReq ? "Request" : "Response", msgid, server]);

    /// <summary>What was typed into the developers' console.</summary>
    public static void Command(string format, params object?[] args) => Write(LogLevel.Command, format, args);

    /// <summary>Throws it: whoever has called decides what becomes of an exception.</summary>
    [DoesNotReturn]
    public static void Exception(Exception exception) => throw exception;

    /// <summary>A placeholder that fits no value leaves the format as it stands; so do no values at all.</summary>
    static void Write(LogLevel level, string format, object?[] args)
    {
        var shown = level switch
        {
            LogLevel.Error => Severity.Error,
            LogLevel.Warning => Severity.Warning,
            _ => Severity.Info,
        };
        var isWanted = IsWanted?.Invoke(level) == true;
        if (shown < Log.Shown && !isWanted)
            return;
        var text = Fill(format, args);
        Log.Print(shown, text);
        if (isWanted)
            Observed?.Invoke(level, text);
    }

    static string Fill(string format, object?[] args)
    {
        if (args.Length == 0)
            return format;
        try
        {
            return string.Format(format, args);
        }
        catch (FormatException)
        {
            return format;
        }
    }
}
