namespace Game.App;

/// <summary>Where "./tool content" puts what the game loads.</summary>
public static class ContentFolder
{
    public const string Place = "artifacts/content";

    /// <summary>The compiled content of the repository that this program stands in, or null.</summary>
    public static string? Find()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at != null; at = at.Parent)
            if (Path.Combine(at.FullName, Place) is var folder && Directory.Exists(folder))
                return folder;
        return null;
    }
}
