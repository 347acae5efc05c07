using Google.Protobuf;

namespace Protocol;

/// <summary>Reads messages. Fields that a message doesn't declare are dropped, so that they never travel on.</summary>
public static class Wire
{
    static class Of<T> where T : IMessage<T>, new()
    {
        public static readonly MessageParser<T> Parser =
            new MessageParser<T>(() => new()).WithDiscardUnknownFields(true);
    }

    /// <summary>Reads a message. No bytes are one with every field at its default.</summary>
    public static T Parse<T>(ByteString data) where T : IMessage<T>, new() => Of<T>.Parser.ParseFrom(data);

    /// <inheritdoc cref="Parse{T}(ByteString)"/>
    public static T Parse<T>(ReadOnlySpan<byte> data) where T : IMessage<T>, new() => Of<T>.Parser.ParseFrom(data);
}
