using Engine.Animation;
using Engine.Core;

namespace Tools.Compile;

/// <summary>What is compiled at a time: the sources that go into it, and what comes out. Paths begin below content/.</summary>
sealed class Piece(Project project, string name, IReadOnlyList<string> sources)
{
    public string Name => name;

    public IReadOnlyList<string> Sources => sources;

    public List<ContentException> Mistakes { get; } = [];

    /// <summary>The full paths of all that was read.</summary>
    public HashSet<string> Inputs { get; } = [.. sources.Select(s => Path.Combine(project.Sources, s))];

    /// <summary>What goes to the game, if there was no mistake.</summary>
    public Dictionary<string, byte[]> Outputs { get; } = [];

    /// <summary>Reads one of the sources, or any other: when that changes, the piece is compiled again.</summary>
    public byte[] Read(string source)
    {
        var full = Path.Combine(project.Sources, source);
        Inputs.Add(full);
        return File.ReadAllBytes(full);
    }

    /// <summary>Whether there is such a source. The piece is compiled again when that changes.</summary>
    public bool Has(string source) => Find(source) != null;

    /// <summary>The full path of a source, or null. The piece is compiled again when it changes, comes or goes.</summary>
    public string? Find(string source)
    {
        var full = Path.Combine(project.Sources, source);
        Inputs.Add(full);
        return File.Exists(full) ? full : null;
    }

    /// <summary>A model that an earlier compiler has made, or that stands among the sources; null if there is none.</summary>
    public GameObject? LoadModel(string path)
    {
        Inputs.Add(Path.Combine(project.Output, path + ".glb"));
        Inputs.Add(Path.Combine(project.Sources, path + ".glb"));
        return Content.Exists<GameObject>(path) ? Content.Load<GameObject>(path) : null;
    }

    /// <summary>A clip that an earlier compiler has made; null if there is none.</summary>
    public Clip? LoadClip(string path)
    {
        Inputs.Add(Path.Combine(project.Output, path + ".motion"));
        return Content.Exists<Clip>(path) ? Content.Load<Clip>(path) : null;
    }

    /// <summary>
    /// Whatever earlier compilers have made in a folder, as paths below the game's content. The piece is compiled again when
    /// that changes.
    /// </summary>
    public IEnumerable<string> MadeIn(string folder)
    {
        var full = Path.Combine(project.Output, folder);
        Inputs.Add(full);
        return Directory.Exists(full)
            ? Directory.GetFiles(full)
                .Order(StringComparer.Ordinal)
                .Select(file => Path.GetRelativePath(project.Output, file))
            : [];
    }

    /// <summary>Reads what an earlier compiler has made.</summary>
    public byte[] ReadMade(string path)
    {
        var full = Path.Combine(project.Output, path);
        Inputs.Add(full);
        return File.ReadAllBytes(full);
    }

    public void Write(string path, byte[] bytes)
    {
        if (!Outputs.TryAdd(path, bytes))
            throw new Place(name, 1).Error($"two things in it become {path}");
    }
}
