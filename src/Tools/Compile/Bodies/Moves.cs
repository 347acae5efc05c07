using Engine.Assets.Templates;

namespace Tools.Compile.Bodies;

/// <summary>
/// Poses and clips by name, from several files and at last the body's own: later ones take the place of earlier ones of the
/// same name.
/// </summary>
sealed class Moves
{
    readonly Dictionary<string, Node> poses = [];

    public Dictionary<string, Node> Clips { get; } = [];

    public void Add(IEnumerable<Node> nodes)
    {
        foreach (var node in nodes)
            if (node.Tag == "Pose")
                poses[Name(node)] = node;
            else if (node.Tag == "Clip")
                Clips[Name(node)] = node;
            else
                throw node.Error($"moves are Poses and Clips, no {node.Tag}");
    }

    static string Name(Node node) => node["name"] ?? throw node.Error($"a {node.Tag} needs a name");

    /// <summary>
    /// A whole pose: what its element leaves out is as in the one that it comes from. A * behind a name mirrors it.
    /// </summary>
    public PoseValues Find(Place by, string name)
    {
        if (name.EndsWith('*'))
            return Find(by, name[..^1]).Mirrored();
        if (!poses.TryGetValue(name, out var node))
            throw by.Error($"there is no pose {name}{Nearest.Hint(name, poses.Keys)}");
        var from = node["from"];
        if (from == name)
            throw node.Error($"pose {name} comes from itself");
        var pose = from == null ? new() : Find(node.Place, from).Copy();
        pose.Read(node, "name", "from");
        return pose;
    }
}
