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
        Assert.Equal((0.5f, "소녀"), (Preferences.GetFloat("volume"), Preferences.GetText("name")));
        Assert.Equal((true, 7), (Preferences.GetBool("vibrate"), Preferences.GetInt("name", 7)));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));

        File.Delete(file);
        Preferences.Open(file, "name");
        Assert.Equal(("소녀", false), (Preferences.GetText("name"), Preferences.Has("volume")));
        Preferences.Save();

        File.WriteAllText(file, "{\"volume\":");
        Preferences.Open(file);
        Preferences.Open(file); // also when nothing was saved in between
        Assert.Equal("소녀", Preferences.GetText("name"));

        File.WriteAllText(file, "{\"volume\":");
        Preferences.Open(file); // the spare copy is used up
        Assert.False(Preferences.Has("volume"));
        Preferences.Save();
        var left = Directory.GetFiles(Path.GetDirectoryName(file)!).Select(Path.GetFileName).Order();
        Assert.Equal(["options.json", "options.json.broken", "options.json.spare"], left);
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Two_games_leave_each_other_what_each_has_changed()
    {
        var folder = Directory.CreateTempSubdirectory("preferences-");
        var file = Path.Combine(folder.FullName, "options.json");
        string OnDisk(string ending = "") => File.ReadAllText(file + ending);
        Preferences.Open(file);
        foreach (var key in (string[])["mine", "gone", "theirs", "dropped"])
            Preferences.Set(key, 1);
        Preferences.Save();

        File.WriteAllText(file, """{"mine":"1","gone":"2","theirs":"2","guest":"2"}"""); // the other one
        Preferences.Set("mine", 3);
        Preferences.Remove("gone");
        Preferences.Save();
        Assert.Equal("""{"mine":"3","theirs":"2","guest":"2"}""", OnDisk());
        Assert.Equal(OnDisk(), OnDisk(".spare"));
        // This one goes on as it was.
        Assert.Equal(("1", false), (Preferences.GetText("theirs"), Preferences.Has("guest")));

        Preferences.Set("mine", 4);
        Preferences.Refresh();
        Assert.Equal(["4", "2", "2"], from key in (string[])["mine", "theirs", "guest"] select Preferences.GetText(key));
        Assert.False(Preferences.Has("dropped"));
        Preferences.Save();
        Assert.Equal("""{"mine":"4","theirs":"2","guest":"2"}""", OnDisk());
        folder.Delete(recursive: true);
    }

    [Fact]
    public void A_disk_that_takes_nothing_is_told_of_once_and_loses_nothing()
    {
        var blocker = Path.GetTempFileName(); // a file where the folder has to be
        var file = Path.Combine(blocker, "options.json");
        var failures = 0;
        void Count() => failures++;
        Preferences.SavingFailed += Count;
        Preferences.Open(file);
        Preferences.Set("name", "Odessa");
        Preferences.Save();
        Preferences.Save();

        File.Delete(blocker);
        Preferences.Save();
        Preferences.SavingFailed -= Count;
        Preferences.Open(file);

        Assert.Equal((1, "Odessa"), (failures, Preferences.GetText("name")));
        Directory.Delete(blocker, recursive: true);
    }
}
