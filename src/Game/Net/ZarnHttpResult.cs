using OvrinProtocol;

namespace Game.Net;

/// <summary>The outcome of a web request.</summary>
/// <param name="Request">As it was queued, its data in the clear.</param>
/// <param name="Result">The reply as text, or what went wrong.</param>
public sealed record ZarnHttpResult(OvrinWebRequest Request, string Result, RequestStatus RequestStatus);
