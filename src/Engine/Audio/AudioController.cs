using Engine.Core;

namespace Engine.Audio;

/// <summary>
/// Brings sounds into the game while it is active. In each of its folders, a folder is a category and a file in it an
/// item that is called like the file. Files "Hit~1", "Hit~2" are takes of one item.
/// </summary>
public sealed class AudioController : Component
{
    /// <summary>Joins the main controller for a while: one for a scene, a stage or a language.</summary>
    public bool IsAdditional;

    public List<string> Folders = [];

    /// <summary>
    /// The category of its music. A piece takes many megabytes, so each is only read when it is first played.
    /// </summary>
    public string Music = "BGM";

    internal readonly Dictionary<string, SoundItem> Items = [];

    /// <summary>The paths of all sounds that it brings.</summary>
    public IEnumerable<string> Paths =>
        from folder in Folders
        from path in Content.NamesOf(typeof(Sound), folder).Distinct().Order(StringComparer.Ordinal)
        select path;

    protected override void OnCreate()
    {
        var files = Paths.GroupBy(IdOf);
        var sounds = World.Current.Service<SoundService>();
        foreach (var takes in files)
            Items[takes.Key] = new(takes.Key, sounds.Category(CategoryOf(takes.First())), takes);
        foreach (var item in Items.Values)
            if (item.Category.Name != Music)
                item.Read();
    }

    protected override void OnEnable() => World.Current.Service<SoundService>().Controllers.Add(this);

    protected override void OnDisable() => World.Current.Service<SoundService>().Controllers.Remove(this);

    /// <summary>The name by which the game asks for the sound of a path.</summary>
    public static string IdOf(string path) => Path.GetFileName(path).Split('~')[0];

    /// <summary>The category to which the sound of a path belongs.</summary>
    public static string CategoryOf(string path) => Path.GetFileName(Path.GetDirectoryName(path)!);

    [ContentRule]
    static void FoldersHaveSounds(AudioController controller, ContentReport report)
    {
        foreach (var folder in controller.Folders)
            if (!Content.NamesOf(typeof(Sound), folder).Any())
                report.Add($"there is no sound in {folder}");
    }

    [ContentRule]
    static void EachSoundHasANameOfItsOwn(AudioController controller, ContentReport report)
    {
        foreach (var takes in controller.Paths.GroupBy(IdOf))
            if (takes.Select(Path.GetDirectoryName).Distinct().ToList() is [var first, var second, ..])
                report.Add($"{takes.Key} is in {first} and in {second}; the two would take turns");
    }
}
