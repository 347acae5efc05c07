using OvrinProtocol;

namespace Game.Net;

/// <summary>The outcome of a web request.</summary>
/// <param name="Request">As it was queued, its data in the clear.</param>
/// <param name="Result">The reply as text, or what went wrong.</param>
/// <param name="IsTurnedAway">The line was up, and the server hung up or wanted nothing of it.</param>
public sealed record ZarnHttpResult(OvrinWebRequest Request, string Result, RequestStatus RequestStatus,
    bool IsTurnedAway = false);
