namespace Base;

public static class CompiledContent
{
    const string Folder = "artifacts/content";

    /// <summary>What "./tool content" made in the repository that this program stands in; null if there is none.</summary>
    public static string? Find()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at != null; at = at.Parent)
            if (Path.Combine(at.FullName, Folder) is var folder && Directory.Exists(folder))
                return folder;
        return null;
    }
}
