using System.Collections;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Ovrin2Protocol;
using OvrinCommon;
using OvrinProtocol;
using Protocol;

namespace Game.Tests.Net;

/// <summary>The wire messages are what other programs expect: a field that is lost or typed otherwise shows up here.</summary>
public sealed class ProtocolTests
{
    static readonly FileDescriptor[] files = [CommonReflection.Descriptor, OvrinReflection.Descriptor, Ovrin2Reflection.Descriptor];

    [Theory]
    [InlineData("messages", 107, 397, 44)]
    [InlineData("without fields", 0, 45, 5)]
    [InlineData("fields", 843, 1324, 131)]
    [InlineData("maps", 24, 23, 0)]
    [InlineData("enumerations", 17, 10, 0)]
    [InlineData("values", 90, 694, 0)]
    [InlineData("int32", 403, 333, 54)]
    [InlineData("int64", 80, 137, 12)]
    [InlineData("string", 37, 86, 13)]
    [InlineData("bool", 100, 54, 7)]
    [InlineData("double", 39, 17, 0)]
    [InlineData("uint32", 6, 51, 3)]
    [InlineData("uint64", 4, 4, 15)]
    [InlineData("bytes", 3, 3, 0)]
    [InlineData("float", 56, 0, 0)]
    [InlineData("enum", 8, 25, 1)]
    public void Nothing_is_missing(string what, int common, int ovrin, int ovrin2) =>
        Assert.Equal([common, ovrin, ovrin2], files.Select(file => Count(file, what)));

    static int Count(FileDescriptor file, string what)
    {
        var fields = file.MessageTypes.SelectMany(m => m.Fields.InDeclarationOrder()).ToList();
        return what switch
        {
            "messages" => file.MessageTypes.Count,
            "without fields" => file.MessageTypes.Count(m => m.Fields.InDeclarationOrder().Count == 0),
            "fields" => fields.Count,
            "maps" => fields.Count(f => f.IsMap),
            "enumerations" => file.EnumTypes.Count,
            "values" => file.EnumTypes.Sum(e => e.Values.Count),
            _ => fields.Count(f => f.FieldType.ToString().Equals(what, StringComparison.OrdinalIgnoreCase)),
        };
    }
}
