using System.Numerics;
using Engine.Assets.Templates;
using Engine.Core;
using Engine.Graphics;

namespace Engine.Animation;

/// <summary>
/// Clips as people write them, for screens and effects: a track for each object, with the time in front of each value.
/// <code>
/// &lt;Clip length="0.4"&gt;
///   &lt;Track on="Window/Title" scale="0 0.8, 0.25 1.1, 0.4 1" alpha="0 0, 0.1 1" ease="Out"/&gt;
/// &lt;/Clip&gt;
/// </code>
/// </summary>
static class ClipText
{
    const float SamplesPerSecond = 60;

    static readonly Dictionary<string, TrackKind> kinds = Enum.GetValues<TrackKind>()
        .ToDictionary(k => k.ToString().ToLowerInvariant());

    public static Func<Clip> Read(AssetFile file)
    {
        var clip = Read(Node.Read(file.FullPath, file.Path + ".clip"));
        return () => clip;
    }

    static Clip Read(Node root)
    {
        if (root.Tag != "Clip")
            throw root.Error($"the file of a clip holds a Clip, not a {root.Tag}");
        var length = 0f;
        var loops = false;
        foreach (var setting in root.Settings)
            ReadSetting(setting, () =>
            {
                if (setting.Name == "length")
                    length = Values.Numbers(setting.Value, 1)[0];
                else if (setting.Name == "loops")
                    loops = (bool)Values.Read(typeof(bool), setting.Value, Theme.None)!;
                else
                    throw new FormatException("a Clip has length and loops");
            });
        if (length <= 0)
            throw root.Error("a Clip needs a length in seconds");

        var tracks = new List<Track>();
        var sprites = new List<string>();
        foreach (var node in root.Children)
        {
            if (node.Tag != "Track")
                throw node.Error($"a Clip holds Tracks, not a {node.Tag}");
            var ease = Ease.Soft;
            if (node.Find("ease") is { } how)
                ReadSetting(how, () => ease = (Ease)Values.Read(typeof(Ease), how.Value, Theme.None)!);
            foreach (var setting in node.Settings)
                if (setting.Name is not ("on" or "ease"))
                    ReadSetting(setting, () => tracks.Add(ReadTrack(node["on"] ?? "", setting, ease, length, sprites)));
        }
        return new("", length, loops, tracks) { Sprites = [.. sprites] };
    }

    /// <summary>Does what a setting says; if that can't be read, the error tells where it stands.</summary>
    static void ReadSetting(Setting setting, Action step)
    {
        try
        {
            step();
        }
        catch (FormatException e)
        {
            throw setting.Place.Error($"{setting.Name}: {e.Message}");
        }
    }

    static Track ReadTrack(string target, Setting setting, Ease ease, float length, List<string> sprites)
    {
        if (!kinds.TryGetValue(setting.Name, out var kind))
            throw new FormatException($"a track has no such value{Nearest.Hint(setting.Name, kinds.Keys)}");
        var keys = Array.ConvertAll(Values.Split(setting.Value), key =>
        {
            var parts = key.Split(' ', 2, StringSplitOptions.RemoveEmptyEntries);
            var time = Values.Numbers(parts[0], 1)[0];
            if (parts.Length < 2 || time < 0 || time > length)
                throw new FormatException($"\"{key}\" is not a time up to {length} with a value behind it");
            return (Time: time, Value: ReadValue(kind, parts[1], sprites));
        });
        if (keys.Length == 0)
            throw new FormatException("there is no key");

        var count = keys.Length == 1 ? 1 : Math.Max(2, (int)MathF.Ceiling(length * SamplesPerSecond) + 1);
        var samples = new Vector4[count];
        for (var i = 0; i < count; i++)
        {
            var value = ValueAt(i * length / Math.Max(1, count - 1));
            if (kind == TrackKind.Rotation)
                value = ToRotation(value, i > 0 ? samples[i - 1] : default);
            samples[i] = value;
        }
        return new(target, kind, samples);

        Vector4 ValueAt(float time)
        {
            var next = Array.FindIndex(keys, k => k.Time > time);
            if (next < 0)
                return keys[^1].Value;
            if (next == 0)
                return keys[0].Value;
            var before = keys[next - 1];
            if (kind is TrackKind.Active or TrackKind.Sprite)
                return before.Value;
            var part = (time - before.Time) / (keys[next].Time - before.Time);
            return Vector4.Lerp(before.Value, keys[next].Value, ease.At(part));
        }
    }

    static Vector4 ReadValue(TrackKind kind, string text, List<string> sprites)
    {
        switch (kind)
        {
            case TrackKind.Color:
                return ((Color)Values.Read(typeof(Color), text, TemplateFile.Theme)!).AsVector;
            case TrackKind.Active:
                return new((bool)Values.Read(typeof(bool), text, Theme.None)! ? 1 : 0);
            case TrackKind.Sprite:
                if (!sprites.Contains(text))
                    sprites.Add(text);
                return new(sprites.IndexOf(text));
            case TrackKind.Alpha:
                return new(Values.Numbers(text, 1)[0]);
            default:
                return Values.Numbers(text, 1, 2, 3) switch
                {
                    [var all] when kind == TrackKind.Rotation => new(0, 0, all, 0),
                    [var all] => new(all, all, all, 0),
                    [var x, var y] => new(x, y, 0, 0),
                    var n => new(n[0], n[1], n[2], 0),
                };
        }
    }

    /// <summary>Angles as a rotation that lies near the one before, so that what is between them is short.</summary>
    static Vector4 ToRotation(Vector4 angles, Vector4 before)
    {
        var value = Angles.Rotation(angles.AsVector3()).AsVector4();
        return Vector4.Dot(value, before) < 0 ? -value : value;
    }
}
