namespace Game.App;

/// <summary>The folder of the player who uses this machine: options, downloads.</summary>
public static class UserFolder
{
    const string Name = "ovrin";

    public static string Root { get; set; } = System.IO.Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), Name);

    public static string Path(string file) => System.IO.Path.Combine(Root, file);
}
