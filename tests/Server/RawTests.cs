using System.Collections.Concurrent;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using OvrinProtocol;
using Protocol.Packets;

namespace Server.Tests;

/// <summary>What travels, byte by byte, without the code that the client and the server share.</summary>
public sealed class RawTests
{
    static string Exchange(int port, params string[] pieces)
    {
        using var client = new TcpClient("127.0.0.1", port);
        var stream = client.GetStream();
        var buffer = new byte[10_000];
        stream.Write(Encoding.ASCII.GetBytes(pieces[0]));
        foreach (var piece in pieces[1..])
        {
            Assert.Equal("HTTP/1.1 100 Continue\r\n\r\n", Encoding.ASCII.GetString(buffer, 0, stream.Read(buffer)));
            stream.Write(Encoding.ASCII.GetBytes(piece));
        }
        return new StreamReader(stream).ReadToEnd();
    }

    [Fact]
    public void A_request_and_its_reply_have_the_bytes_that_others_expect()
    {
        using var server = new TestServer();
        var mask = Convert.FromHexString(NetworkSettings.Current.Mask);
        using var aes = Aes.Create();
        aes.Key = new byte[16]; // masked, it is the mask itself; and so is an IV of zeros
        byte[] platformIsGuest = [8 * 4, (int)PlatformCode.GUEST];
        byte[] data = [.. mask, .. mask, .. aes.EncryptCbc(platformIsGuest, new byte[16])];
        // Message 11004, sequence 1.
        byte[] envelope = [8 * 1, 0xfc, 0x55, 8 * 4, 1, 8 * 5 + 2, (byte)data.Length, .. data];
        var body = Convert.ToBase64String(envelope);

        var reply = Exchange(server.Port,
            $"POST /Game/Receive HTTP/1.1\nContent-Length: {body.Length}\n"
                + "Expect: 100-continue\nConnection: keep-alive\nHost: 127.0.0.1\n\n",
            body);

        var head = reply[..reply.IndexOf("\r\n\r\n")];
        var text = reply[(reply.IndexOf("\r\n\r\n") + 4)..];
        Assert.StartsWith("HTTP/1.1 200 OK\r\n", head);
        Assert.Contains($"\r\nContent-Length: {text.Length}\r\n", head);
        var answer = OvrinWebResponse.Parser.ParseFrom(Convert.FromBase64String(text));
        Assert.Equal((MsgID.MsgCreateAccount, ErrorCode.Ok, 1), (answer.MsgId, answer.ErrorCode, answer.SequenceCount));
        byte[] Unmask(int at) => [.. answer.Data.Span[at..(at + 16)].ToArray().Zip(mask, (a, b) => (byte)(a ^ b))];
        aes.Key = Unmask(0);
        var account = CreateAccountResponse.Parser.ParseFrom(aes.DecryptCbc(answer.Data.Span[32..], Unmask(16)));
        Assert.Equal(account.UserIdx, server.Now.Accounts.FindByPlatformId(account.Platformid)!.Index);
    }

    [Fact]
    public void The_service_information_names_all_servers()
    {
        using var server = new TestServer();
        var port = server.Port;

        var reply = Exchange(port, "GET /API/GetServiceInfo.aspx?ssn=1021 HTTP/1.1\r\nHost: 127.0.0.1\r\n\r\n");

        Assert.Contains($$"""{"zName":"web","zServer":"127.0.0.1:{{port}}","zIsChecking":false}""", reply);
        Assert.Contains($"\"127.0.0.1:{server.Now.Chat.Address.Port}\"", reply);
    }

    /// <summary>
    /// Whatever somebody sends to any port, others are served, and the terminal takes no orders from it.
    /// </summary>
    [Fact]
    public void Nonsense_bothers_nobody()
    {
        using var server = new TestServer();
        var player = server.Enter("Rai");
        var random = new Random(1);
        var head = "POST /Game/Receive HTTP/1.1\r\nContent-Length: 64\r\n\r\n"u8.ToArray();
        int[] ports = [server.Port, server.Now.Chat.Address.Port, server.Now.Play.Address.Port];
        for (var i = 0; i < 300; i++)
        {
            using var client = new TcpClient("127.0.0.1", ports[i % ports.Length]);
            var noise = new byte[random.Next(200)];
            random.NextBytes(noise);
            if (i % 2 == 0)
            {
                var packet = new Protocol.Packets.Packet(
                    (MsgID)random.Next(20000, 35000), Google.Protobuf.ByteString.CopyFrom(noise));
                client.Client.Send(i % ports.Length == 0 ? head : packet.ToBytes());
            }
            client.Client.Send(noise);
        }
        Assert.StartsWith("HTTP/1.1 400", Exchange(ports[0], "POST /Game/Receive HTTP/1.1\nContent-Length: 4\n\n", "????"));
        var said = new ConcurrentQueue<string>();
        void Hear(Severity level, string text) => said.Enqueue(text);
        Log.Printed += Hear;
        Exchange(ports[0], "POST /Game/Receive HTTP/1.1\nContent-Length: \e[2J\n\n");
        Assert.True(SpinWait.SpinUntil(() => !said.IsEmpty, TimeSpan.FromSeconds(5)));
        Log.Printed -= Hear;
        Assert.DoesNotContain(said, text => text.Contains('\e'));

        Assert.Equal(ErrorCode.Ok, player.Send(MsgID.MsgGetPvpServerDns, new Ovrin2Protocol.GetPvpServerDnsRequest()).Item2!.ErrorCode);
    }
}
