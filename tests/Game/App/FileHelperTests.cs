using Game.App;
using Game.DevTools;

namespace Game.Tests;

public sealed class FileHelperTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("files-").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Theory]
    [InlineData(1023, "1023 Bytes")]
    [InlineData(1024, "1 KB")]
    [InlineData(1536, "1.5 KB")]
    [InlineData(5L << 28, "1.25 GB")]
    [InlineData(1L << 50, "1024 TB")]
    public void Sizes_are_told_in_the_unit_that_fits(long bytes, string expected) =>
        Assert.Equal(expected, UtilFile.FileLengthToString(bytes));

    [Fact]
    public void A_record_comes_back_from_its_file_and_a_bad_file_gives_none()
    {
        var file = Path.Combine(folder, "config.json");
        Assert.Null(UtilFile.LoadJsonToObject<LocalConfig>(file));

        var saved = new LocalConfig { m_uiStageID = 101, m_iStageMaxHP = 5, m_bFastRun = true, m_iTargetFrameRate = 60 };
        UtilFile.SaveObjectToJson(saved, file, prettyPrint: true);
        var taken = new LocalConfig();
        taken.Import(UtilFile.LoadJsonToObject<LocalConfig>(file)!);
        Assert.Equivalent(saved, taken);

        File.WriteAllText(file, "{\"m_uiStageID\":");
        Assert.Null(UtilFile.LoadJsonToObject<LocalConfig>(file));
    }

    [Fact]
    public void Halves_keep_their_bits_whatever_their_sign()
    {
        Assert.Equal((0x1FFFF, -1, 1), (UtilBytes.MakeLong(-1, 1), UtilBytes.LoWord(0x1FFFF), UtilBytes.HiWord(0x1FFFF)));
        var word = UtilBytes.MakeWord(0x34, 0xF2);
        Assert.Equal((0x34, 0xF2), (UtilBytes.LoByte(word), UtilBytes.HiByte(word)));
    }

    [Theory]
    [InlineData("aab", "abb", true)]
    [InlineData("ab", "aa", false)]
    [InlineData("ab", "abb", false)]
    public void Lists_hold_the_same_however_often_each(string one, string other, bool expected) =>
        Assert.Equal(expected, Utility.ContainsEquals<char>([.. one], [.. other]));

    [Fact]
    public void Only_the_launch_screens_leave_a_projects_list()
    {
        var file = Path.Combine(folder, "Info.plist");
        File.WriteAllText(file, "<key>UILaunchStoryboardName~ipod</key>\n<string>LaunchScreen-iPhone</string>\n<key>Name</key>\n");

        XMLParser.RemoveLaunchStoryboard(folder);

        Assert.Equal("<key>Name</key>\n", File.ReadAllText(file));
    }
}
