namespace Game.Net;

/// <summary>
/// The game server's operations: Req… asks for something, Res… takes up what comes back. They stand in Calls, a file for
/// each family. <see cref="ReplyHandlers{T}"/> tells how a reply finds its operation.
/// </summary>
public sealed partial class WebNet : ProtoWebParser;
