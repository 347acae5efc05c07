using System.Globalization;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Text;

namespace Protocol.Packets;

/// <summary>
/// Either end of an exchange of texts by HTTP. Whoever hangs up in the middle of a message has reset the connection.
/// </summary>
public sealed class HttpConnection(Socket socket, CancellationToken stop) : IDisposable
{
    const int LongestHead = 10_000;
    const string LengthHeader = "Content-Length:";

    readonly CancellationTokenSource timer = CancellationTokenSource.CreateLinkedTokenSource(stop);
    readonly byte[] buffer = new byte[10_000];
    readonly List<byte> received = [];

    /// <summary>In bytes. A longer message is refused before it is read.</summary>
    public int LongestBody { get; init; } = 16 << 20;

    /// <summary>How long the other side may take for the next piece.</summary>
    public TimeSpan Patience { get; set; } = TimeSpan.FromSeconds(5);

    public void Dispose()
    {
        timer.Dispose();
        socket.Dispose();
    }

    public Task Send(string text) => Send(Encoding.UTF8.GetBytes(text));

    public async Task Send(ReadOnlyMemory<byte> bytes)
    {
        while (!bytes.IsEmpty)
            bytes = bytes[await InTime(token => socket.SendAsync(bytes, token))..];
    }

    /// <summary>The lines up to the next empty one. Lines may end with a line feed alone.</summary>
    public async Task<string[]> ReadHead()
    {
        int length;
        while ((length = FindEnd(CollectionsMarshal.AsSpan(received))) < 0)
        {
            if (received.Count >= LongestHead)
                throw new SocketException((int)SocketError.ConnectionReset);
            await ReadMore();
        }
        return Take(length).Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
    }

    /// <summary>As many bytes as the head announces.</summary>
    public async Task<string> ReadBody(string[] head)
    {
        var header = Array.Find(head, line => line.StartsWith(LengthHeader, StringComparison.OrdinalIgnoreCase));
        var number = header?[LengthHeader.Length..];
        if (!int.TryParse(number, NumberStyles.AllowLeadingWhite, CultureInfo.InvariantCulture, out var length)
            || length > LongestBody)
            throw new InvalidDataException("a message comes without a length, or with a wrong one");
        while (received.Count < length)
            await ReadMore();
        return Take(length);
    }

    static int FindEnd(ReadOnlySpan<byte> text)
    {
        for (var i = 0; i < text.Length; i++)
            if (text[i..].StartsWith("\n\n"u8))
                return i + 2;
            else if (text[i..].StartsWith("\n\r\n"u8))
                return i + 3;
        return -1;
    }

    string Take(int length)
    {
        var text = Encoding.UTF8.GetString(CollectionsMarshal.AsSpan(received)[..length]);
        received.RemoveRange(0, length);
        return text;
    }

    async Task ReadMore()
    {
        var count = await InTime(token => socket.ReceiveAsync(buffer, token));
        if (count == 0)
            throw new SocketException((int)SocketError.ConnectionReset);
        received.AddRange(buffer.AsSpan(0, count));
    }

    async Task<T> InTime<T>(Func<CancellationToken, ValueTask<T>> work)
    {
        timer.CancelAfter(Patience);
        try
        {
            return await work(timer.Token);
        }
        catch (OperationCanceledException) when (!stop.IsCancellationRequested)
        {
            throw new TimeoutException();
        }
    }
}
