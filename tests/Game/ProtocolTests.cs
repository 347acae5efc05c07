using OvrinProtocol;

namespace Game.Tests;

public sealed class ProtocolTests
{
    [Theory]
    [InlineData("Common.proto", 107, 843)]
    [InlineData("Ovrin.proto", 397, 1324)]
    [InlineData("Ovrin2.proto", 44, 131)]
    public void Every_message_and_field_is_there(string file, int messages, int fields)
    {
        var all = new[] { OvrinReflection.Descriptor, OvrinCommon.CommonReflection.Descriptor, Ovrin2Protocol.Ovrin2Reflection.Descriptor };
        var types = all.Single(descriptor => descriptor.Name == file).MessageTypes;

        Assert.Equal(messages, types.Count);
        Assert.Equal(fields, types.Sum(type => type.Fields.InDeclarationOrder().Count));
    }
}
