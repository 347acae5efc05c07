using Google.Protobuf;
using OvrinProtocol;

namespace Server.Web;

/// <summary>
/// Ends a request that can't be granted; nothing of it stays. The client tells players of few codes in
/// words and restarts after all others, so those are for what an honest client never asks.
/// </summary>
/// <param name="reply">For the few codes with which the client reads a reply all the same.</param>
sealed class Refusal(ErrorCode code, IMessage? reply = null) : Exception(code.ToString())
{
    /// <summary>
    /// The client passes over this code without a word: for what a player can ask in good faith a moment too late.
    /// </summary>
    public const ErrorCode Silently = ErrorCode.NotExsitsUseridx;

    public ErrorCode Code => code;

    public IMessage? Reply => reply;

    /// <summary>What message the reply is, if it comes in the place of the answer and explains itself.</summary>
    public MsgID Notice { get; init; }
}
