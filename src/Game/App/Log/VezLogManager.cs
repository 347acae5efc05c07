using System.Diagnostics.CodeAnalysis;
using Game.Net;
using OvrinProtocol;

namespace Game.App;

/// <summary>The one way to write to the log. Texts are formats with {0}, {1} …, or stand as they are without values.</summary>
public sealed class VezLogManager : Logger
{
    const string Prefix = "[ZarnLog]";

    public static void Debug(string format, params object?[] args) => Write(LogLevel.Debug, Prefix + format, args);

    public static void Warning(string format, params object?[] args) => Write(LogLevel.Warning, Prefix + format, args);

    public static void Error(string format, params object?[] args) => Write(LogLevel.Error, format, args);

    public static void Info(string format, params object?[] args) => Write(LogLevel.Info, format, args);

    /// <summary>A message to or from the game server. What it says is nobody's business.</summary>
    public static void Protobuf(MsgID msgid, bool isReq) =>
        Write(LogLevel.Packet, "{0} \"{1}\" - {2}", [isReq ? "Request" : "Response", msgid, ClientNet.WebServerURI]);

    /// <summary>What was typed into the developers' console.</summary>
    public static void Command(string format, params object?[] args) => Write(LogLevel.Command, format, args);

    /// <summary>Nothing is swallowed: the exception goes on to the caller.</summary>
    [DoesNotReturn]
    public static void Exception(Exception exception) => throw exception;
}
