namespace Base;

/// <summary>The content that was compiled for programs that run from their repository.</summary>
public static class CompiledContent
{
    const string Folder = "artifacts/content";

    /// <summary>
    /// The folder that "./tool content" filled in the repository around this program; null if there is none.
    /// </summary>
    public static string? Find()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at != null; at = at.Parent)
        {
            var folder = Path.Combine(at.FullName, Folder);
            if (Directory.Exists(folder))
                return folder;
        }
        return null;
    }
}
