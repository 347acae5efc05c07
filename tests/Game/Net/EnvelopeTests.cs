using System.Text;
using Google.Protobuf;
using OvrinProtocol;
using Protocol.Packets;

namespace Game.Tests.Net;

/// <summary>Bytes that were worked out without the code under test.</summary>
public sealed class EnvelopeTests : IDisposable
{
    readonly NetworkSettings before = NetworkSettings.Current;

    public EnvelopeTests() => NetworkSettings.Current = new("a0a1a2a3a4a5a6a7a8a9aaabacadaeaf", 0x5a);

    public void Dispose() => NetworkSettings.Current = before;

    static ByteString Hex(string digits) => ByteString.CopyFrom(Convert.FromHexString(digits));

    [Fact]
    public void A_request_travels_under_the_sessions_key()
    {
        var request = new OvrinWebRequest { MsgId = MsgID.MsgGetPvpServerDns, SessionId = "s1", UserIdx = 7, SequenceCount = 3 };

        var text = CEncrypter.Serialize(request, Hex("101112131415161718191a1b1c1d1e1f"), Hex("303132333435363738393a3b3c3d3e3f"));

        Assert.Equal("CIVWEgJzMRgHIAMqEAjyKVNoS/PTyddXtY9y9CU=", Encoding.UTF8.GetString(text));
    }

    [Fact]
    public void A_message_can_bring_its_own_key()
    {
        var data = Hex("a0a0a0a0a0a0a0a0a0a0a0a0a0a0a0a0" + "b0b0b0b0b0b0b0b0b0b0b0b0b0b0b0b0" + "4cf537dfc50691c3c87b294fc34bc9e0");

        Assert.Equal(Hex("0801"), CEncrypter.Decrypt(data, null, null));
    }

    [Fact]
    public void Each_key_of_a_message_is_new()
    {
        var first = CEncrypter.Encrypt(ByteString.Empty, null, null);
        var second = CEncrypter.Encrypt(ByteString.Empty, null, null);

        Assert.NotEqual(first, second);
        Assert.Equal((48, ByteString.Empty), (first.Length, CEncrypter.Decrypt(first, null, null)));
    }
}
