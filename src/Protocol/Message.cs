using OvrinProtocol;

namespace Protocol;

/// <summary>
/// What travels under a number: the class that the client sends and the one that comes back, null for none.
/// </summary>
/// <param name="Handler">The client's operation for what comes back; null when nothing does.</param>
public sealed record Message(MsgID Id, Type? Request, Type? Reply, string? Handler);
