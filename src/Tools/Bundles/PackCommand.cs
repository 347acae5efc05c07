namespace Tools.Bundles;

/// <summary>Makes a download folder.</summary>
static class PackCommand
{
    public static int Run(string[] arguments)
    {
        if (arguments is not [var from, var to])
            throw new UsageException("./tool pack FOLDER OUT");
        var files = Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories)
            .ToDictionary(file => Path.GetRelativePath(from, file).Replace('\\', '/'), File.ReadAllBytes);
        Directory.CreateDirectory(to);
        var made = BundleFolder.Pack(files);
        foreach (var (name, bytes) in made)
            File.WriteAllBytes(Path.Combine(to, name), bytes);
        Console.WriteLine($"{made.Count} files, {made.Values.Sum(b => (long)b.Length):N0} bytes");
        return 0;
    }
}
