using System.Text.Json;

namespace Protocol.Packets;

/// <summary>
/// What a client and its servers must agree on, from the file network.json beside the program. Both values sit in every
/// client, so they hide the traffic from a glance and protect nothing.
/// </summary>
/// <param name="Mask">32 hexadecimal digits: laid over the keys that travel with a web message.</param>
/// <param name="LinkKey">Laid over every byte of a message on the links.</param>
public sealed record NetworkSettings(string Mask, byte LinkKey)
{
    const string FileName = "network.json";
    static NetworkSettings? current;

    public static NetworkSettings Current
    {
        get => current ??= Read(Path.Combine(AppContext.BaseDirectory, FileName));
        set => current = value;
    }

    internal byte[] MaskBytes { get; } = Convert.FromHexString(Mask);

    static NetworkSettings Read(string path) =>
        JsonSerializer.Deserialize<NetworkSettings>(File.ReadAllBytes(path), JsonSerializerOptions.Web)
        ?? throw new InvalidDataException($"{path} holds no settings");
}
