using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Rules.Failures;
using Rules.Model;
using Server.Login;
using Server.Social;
using Server.Storage;
using Server.Web;
using Calendar = Server.Deeds.Calendar;

namespace Server;

/// <summary>
/// Starts the servers and writes one line: the address for the game, and behind it the time of the copy
/// if the heroes' own file was damaged, or "never" if that was gone and the copy was damaged. Players on
/// this machine share the servers, so where they run already, it only tells where.
/// </summary>
static class Program
{
    const string Usage = "Server [--data DIR] [--content DIR] [--follow] [--now \"2030-01-31 23:59\"] [--seed NUMBER]";
    static ReadOnlySpan<byte> Agreed => "HTTP/1.1 200"u8;
    static readonly TimeSpan wait = TimeSpan.FromSeconds(0.1);

    static int Main(string[] arguments)
    {
        var folder = UserFolder.Path("server");
        var content = CompiledContent.Find();
        var follows = false;
        int? seed = null;
        for (var i = 0; i < arguments.Length; i++)
            switch (arguments[i..])
            {
                case ["--data", var value, ..]:
                    folder = value;
                    i++;
                    break;
                case ["--content", var value, ..]:
                    content = value;
                    i++;
                    break;
                case ["--follow", ..]:
                    follows = true;
                    break;
                case ["--now", var value, ..] when DateTime.TryParse(value, CultureInfo.InvariantCulture, out var now):
                    Calendar.Now = now;
                    i++;
                    break;
                case ["--seed", var value, ..] when int.TryParse(value, out var number):
                    seed = number;
                    i++;
                    break;
                default:
                    return Fail(Usage);
            }
        if (content == null)
            return Fail("there is no content yet; \"./tool content\" makes it");

        try
        {
            return Run(folder, content, follows, seed);
        }
        catch (Exception e) when (Mishaps.IsDamage(e))
        {
            var file = Path.Combine(folder, Store.FileName);
            return Fail($"The game's server can't start: {file} is damaged, and there is no sound copy of it. " +
                "It is left as it is. Put an older one in its place, or move it away to begin anew.");
        }
        catch (Exception e) when (Mishaps.Explain(e) is { } words)
        {
            return Fail($"The game's server can't start in {folder}. {words}");
        }
    }

    static int Run(string folder, string content, bool follows, int? seed)
    {
        Directory.CreateDirectory(folder);
        while (true)
        {
            // Two servers over the same accounts would undo each other's work.
            using (var hold = LockFile.TryHold(Path.Combine(folder, "lock")))
                if (hold != null)
                    return Serve(folder, content, follows, seed);
            using (var connection = Join(folder))
                if (connection != null)
                {
                    Console.WriteLine(connection.Client.RemoteEndPoint);
                    if (!follows || EndsBefore(connection))
                        return 0;
                }
            Thread.Sleep(wait); // the other one only just starts, or ends
        }
    }

    static int Serve(string folder, string content, bool follows, int? seed)
    {
        Content.Open(content);
        try
        {
            Tables.ReadAll();
        }
        catch (BaseClientException e)
        {
            return Fail(e.Message);
        }
        var copied = SecondCopy.GoBack(folder);
        using var server = new GameServer(folder, seed);
        LostGuests.LookFor(server, folder);
        using var copy = new SecondCopy(server.Store, folder);
        using var smallTalk = new SmallTalk(server, () => ReadsKorean(folder));
        Console.WriteLine($"{server.Address} {copied}".TrimEnd());
        if (!follows)
            Thread.Sleep(Timeout.Infinite);

        endOfInput.Value.Wait();
        while (server.HasGuests) // other games have joined
            Thread.Sleep(wait);
        return 0;
    }

    /// <summary>
    /// The games of this machine keep their options beside the server's folder, and may change them at any time.
    /// </summary>
    internal static void ReadOptions(string folder)
    {
        UserFolder.Root = Path.GetFullPath(Path.Combine(folder, ".."));
        Preferences.Open(UserFolder.Options());
    }

    static bool ReadsKorean(string folder)
    {
        ReadOptions(folder);
        return LocalizeSetting.CurrentLanguage == SystemLanguage.Korean;
    }

    /// <summary>A connection that keeps the other server running; null if that is not there yet, or no more.</summary>
    static TcpClient? Join(string folder)
    {
        var connection = new TcpClient();
        try
        {
            connection.Connect(IPAddress.Loopback, Ports.Read(folder).Web);
            var stream = connection.GetStream();
            stream.Write(Encoding.ASCII.GetBytes($"GET {WebEndpoint.StayPath} HTTP/1.1\r\n\r\n"));
            var answer = new byte[Agreed.Length];
            if (stream.ReadAtLeast(answer, answer.Length, throwOnEndOfStream: false) == answer.Length
                && answer.AsSpan().SequenceEqual(Agreed))
                return connection;
        }
        catch (Exception e) when (e is IOException or SocketException)
        {
            // Not this time.
        }
        connection.Dispose();
        return null;
    }

    /// <summary>Done when whoever started this program needs it no longer: he holds its input until then.</summary>
    static readonly Lazy<Task> endOfInput = new(() => Task.Run(() =>
    {
        while (Console.In.Read() >= 0) { }
    }));

    /// <summary>Waits for either end. False if the other server is gone first: then this one takes its place.</summary>
    static bool EndsBefore(TcpClient connection) =>
        Task.WaitAny(endOfInput.Value, connection.GetStream().CopyToAsync(Stream.Null)) == 0;

    static int Fail(string reason)
    {
        Log.Tell(Console.Error, reason);
        return 1;
    }
}
