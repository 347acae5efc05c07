namespace Engine.Core;

/// <summary>
/// Opens scenes, one at a time. Everything that is not persistent is destroyed first, then the new objects are made,
/// then the request is done.
/// </summary>
public sealed class Scenes
{
    /// <summary>Where the files of scenes stand.</summary>
    public const string Folder = "Scene/";

    readonly World world;
    readonly Queue<SceneRequest> waiting = [];

    internal Scenes(World world) => this.world = world;

    /// <summary>The name of the open scene, "" before the first.</summary>
    public string Current { get; private set; } = "";

    public static bool Exists(string name) => Content.Exists<GameObject>(Folder + name);

    /// <summary>Opens a scene in a later frame. One that can't be read leaves the open scene as it is.</summary>
    public Request Load(string name)
    {
        var request = new SceneRequest(name);
        waiting.Enqueue(request);
        return request;
    }

    internal void Step()
    {
        if (!waiting.TryPeek(out var request) || !request.IsRead)
            return;
        waiting.Dequeue();
        if (request.Template is { } template)
            Open(request.Scene, template);
        request.End();
    }

    void Open(string name, GameObject template)
    {
        world.Clear(persistent: false);
        Current = name;
        Time.SceneOpened();

        // The file's root only holds the scene together.
        var holder = Copier.CopyTree(template, template).Root.Transform;
        var tops = new GameObject[holder.ChildCount];
        for (var i = 0; i < tops.Length; i++)
        {
            tops[i] = holder.GetChild(0).GameObject;
            tops[i].Transform.Detach();
            world.AddRoot(tops[i]);
        }
        GameObject.RefreshActive(tops);
    }

    sealed class SceneRequest(string scene) : Request
    {
        readonly AssetRequest<GameObject> file = Content.Request<GameObject>(Folder + scene);

        public override float Progress => file.Progress;
        public string Scene => scene;
        public bool IsRead => file.IsDone;
        public GameObject? Template => file.Asset;

        public void End() => Finish(file.Error);
    }
}
