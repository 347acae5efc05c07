using OvrinProtocol;

namespace Server.Web;

/// <summary>
/// Ends a request that can't be granted; nothing of it stays. The client tells players of few codes in words and restarts
/// after all others, so those are for what an honest client never asks.
/// </summary>
sealed class Refusal(ErrorCode code) : Exception(code.ToString())
{
    public ErrorCode Code => code;
}
