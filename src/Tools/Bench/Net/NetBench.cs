using System.Security.Cryptography;
using Google.Protobuf;
using OvrinProtocol;
using Protocol.Packets;

namespace Tools.Bench.Net;

/// <summary>What it costs to wrap a request for its way.</summary>
sealed class NetBench : IBench
{
    public string Name => "net";

    public IEnumerable<Row> Rows
    {
        get
        {
            var key = ByteString.CopyFrom(RandomNumberGenerator.GetBytes(16));
            var iv = ByteString.CopyFrom(RandomNumberGenerator.GetBytes(16));
            var request = new OvrinWebRequest
            {
                MsgId = MsgID.MsgSellItem,
                SessionId = RandomNumberGenerator.GetHexString(32),
                UserIdx = 1,
                SequenceCount = 1,
                Data = ByteString.CopyFrom(RandomNumberGenerator.GetBytes(1024)),
            };
            var aes = Aes.Create();
            aes.Key = key.ToByteArray();
            var data = request.Data.ToByteArray();
            var vector = iv.ToByteArray();
            Action envelope = () => CEncrypter.Serialize(request.Clone(), key, iv), cipher = () => aes.EncryptCbc(data, vector);
            yield return new Ratio("the envelope of a request of 1 KB", 3, envelope, "the bare cipher", cipher) { IsRate = true };
        }
    }
}
