using System.Text;

namespace Engine.Assets;

/// <summary>A file from a server (http, https) or from the disk (a full path).</summary>
public sealed class Download : Work
{
    const int PieceSize = 1 << 16, LongestText = 16 << 20;

    static readonly HttpClient client = new() { Timeout = Timeout.InfiniteTimeSpan };

    // A proxy knows nothing of the servers on this machine.
    static readonly HttpClient direct =
        new(new SocketsHttpHandler { UseProxy = false }) { Timeout = Timeout.InfiniteTimeSpan };

    readonly CancellationTokenSource end = new();
    long length, received;

    /// <param name="patience">Seconds without any data after which the download has failed.</param>
    /// <param name="most">Bytes. Whatever sends more has no end, or isn't what was asked for.</param>
    public Download(string address, float patience = 30, int most = LongestText)
    {
        Address = address;
        Begin(() => Bytes = Read(TimeSpan.FromSeconds(patience), most).GetAwaiter().GetResult());
    }

    public string Address { get; }

    public byte[] Bytes { get; private set; } = [];

    public string Text => Encoding.UTF8.GetString(Bytes);

    public override float Progress
    {
        get
        {
            if (IsDone)
                return 1;
            return length > 0 ? (float)received / length : 0;
        }
    }

    /// <summary>Ends it with an error, in one of the next frames.</summary>
    public void Cancel() => end.Cancel();

    public static bool IsWeb(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri)
            && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps);

    async Task<byte[]> Read(TimeSpan patience, int most)
    {
        try
        {
            end.CancelAfter(patience);
            if (!IsWeb(Address))
            {
                using var file = File.OpenRead(Address);
                return await ReadAll(file, patience, most).ConfigureAwait(false);
            }
            var http = new Uri(Address).IsLoopback ? direct : client;
            using var reply = await http.GetAsync(Address, HttpCompletionOption.ResponseHeadersRead, end.Token)
                .ConfigureAwait(false);
            reply.EnsureSuccessStatusCode();
            length = reply.Content.Headers.ContentLength ?? 0;
            using var body = await reply.Content.ReadAsStreamAsync(end.Token).ConfigureAwait(false);
            return await ReadAll(body, patience, most).ConfigureAwait(false);
        }
        catch (OperationCanceledException)
        {
            throw new IOException($"no answer from {Address}");
        }
    }

    async Task<byte[]> ReadAll(Stream body, TimeSpan patience, int most)
    {
        var all = new MemoryStream();
        var piece = new byte[PieceSize];
        while (await body.ReadAsync(piece, end.Token).ConfigureAwait(false) is > 0 and var count)
        {
            received += count;
            if (Math.Max(length, received) > most)
                throw new InvalidDataException($"{Address} sends more than {most >> 20} MB");
            all.Write(piece, 0, count);
            end.CancelAfter(patience);
        }
        return all.ToArray();
    }
}
