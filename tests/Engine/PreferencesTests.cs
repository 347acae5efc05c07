using Engine.Device;

namespace Engine.Tests;

public class PreferencesTests
{
    [Fact]
    public void Values_outlive_the_program_and_a_damaged_file_costs_only_them()
    {
        var folder = Directory.CreateTempSubdirectory("preferences-");
        var file = Path.Combine(folder.FullName, "player", "options.json");
        Preferences.Open(file);
        Preferences.Set("volume", 0.5f);
        Preferences.Set("name", "소녀");
        Preferences.Set("vibrate", true);
        Preferences.Save();

        Preferences.Open(file);
        Assert.Equal((0.5f, "소녀", true, 7), (Preferences.GetFloat("volume"), Preferences.GetText("name"), Preferences.GetBool("vibrate"), Preferences.GetInt("name", 7)));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));

        File.WriteAllText(file, "{\"volume\":");
        Preferences.Open(file);
        Assert.False(Preferences.Has("volume"));
        Preferences.Save();
        Assert.Equal(["options.json", "options.json.broken"], Directory.GetFiles(Path.GetDirectoryName(file)!).Select(Path.GetFileName).Order());
        folder.Delete(recursive: true);
    }
}
