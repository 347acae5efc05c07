using OvrinProtocol;

namespace Game.Net.Link;

/// <summary>One report of a link to the main thread.</summary>
/// <param name="InnerMessage">What went wrong.</param>
/// <param name="Id">Of the message that came.</param>
/// <param name="Response">The message that came.</param>
public readonly record struct Chunk(ChunkType Type, string InnerMessage = "", MsgID Id = default,
    OvrinPVPResponse? Response = null);
