namespace Base;

/// <summary>The folder of the player who uses this machine: options, downloads.</summary>
public static class UserFolder
{
    const string Name = "ovrin";

    public static string Root { get; set; } = System.IO.Path.Combine(Environment.GetFolderPath(
        Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), Name);

    public static string Path(string file) => System.IO.Path.Combine(Root, file);

    /// <summary>
    /// Where the preferences are kept. They hold the names of guests, which alone open their accounts, so every service
    /// that isn't on this machine has a file of its own and never hears those of another.
    /// </summary>
    /// <param name="service">As HOST:PORT; null for the one that the content names.</param>
    public static string Options(string? service = null) => Path(
        service == null || (Uri.TryCreate($"http://{service}", UriKind.Absolute, out var address) && address.IsLoopback)
            ? "options.json" : $"options-{Uri.EscapeDataString(service.ToLowerInvariant())}.json");
}
