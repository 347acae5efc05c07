using Google.Protobuf;

namespace OvrinProtocol;

/// <summary>An envelope in which a server answers: the result, and the reply itself.</summary>
public interface IResponse
{
    ErrorCode ErrorCode { get; }
    ByteString Data { get; }
}

partial class OvrinWebResponse : IResponse;

partial class OvrinPVPResponse : IResponse;
