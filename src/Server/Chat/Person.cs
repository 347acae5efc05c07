using Server.Links;

namespace Server.Chat;

/// <summary>Somebody in the chat.</summary>
sealed class Person(Peer peer, long account)
{
    public Peer Peer => peer;
    public long Account => account;
    public required Speaker Speaker { get; set; }
    public required int Channel { get; set; }

    /// <summary>When it last said something to others.</summary>
    public DateTime Spoke { get; set; }
}
