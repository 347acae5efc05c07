using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine.Animation;

/// <summary>The compiled form of a clip: what the compiler makes of body motions, ready to be shown.</summary>
public static class ClipFile
{
    public const string Ending = ".motion";

    public static byte[] Write(Clip clip)
    {
        var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        writer.Write(clip.Length);
        writer.Write(clip.Loops);
        writer.Write(clip.Tracks.Length);
        foreach (var track in clip.Tracks)
        {
            writer.Write(track.Target);
            writer.Write((byte)track.Kind);
            writer.Write(track.Samples.Length);
            writer.Write(MemoryMarshal.AsBytes(track.Samples.AsSpan()));
        }
        return stream.ToArray();
    }

    internal static Func<Clip> Read(AssetFile file)
    {
        using var reader = new BinaryReader(new MemoryStream(file.ReadBytes()), Encoding.UTF8);
        var length = reader.ReadSingle();
        var loops = reader.ReadBoolean();
        var tracks = new Track[reader.ReadInt32()];
        for (var i = 0; i < tracks.Length; i++)
        {
            var target = reader.ReadString();
            var kind = (TrackKind)reader.ReadByte();
            var samples = new Vector4[reader.ReadInt32()];
            reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(samples.AsSpan()));
            tracks[i] = new(target, kind, samples);
        }
        var clip = new Clip("", length, loops, tracks);
        return () => clip;
    }
}
