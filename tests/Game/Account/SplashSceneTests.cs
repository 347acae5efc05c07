using System.Text;
using System.Text.RegularExpressions;
using Game.App;
using Game.Model;
using Rules.Tables;

namespace Game.Tests;

/// <summary>The way to the title when the bundles of the game lie elsewhere.</summary>
public sealed class SplashSceneTests : IDisposable
{
    const string Fetch = "Download", Retry = "Retry", Quit = "Quit";

    readonly GameFixture game = new(("Tiskel.BundleSettings.json", "{}"));
    readonly string folder = Directory.CreateTempSubdirectory("bundles-").FullName;

    public SplashSceneTests()
    {
        BundleManager.customDownloadURL = folder;
        Publish(hasVoices: false);
        game.Open("Scene_Splash");
    }

    void Publish(bool hasVoices)
    {
        var writer = new BundleWriter(1);
        writer.Add("words", new Dictionary<string, byte[]> { ["Hello.txt"] = Encoding.UTF8.GetBytes("downloaded") }, true);
        writer.Add("scenes", new Dictionary<string, byte[]> { ["Scene/Scene_Far.xml"] = "<Scene><Object/></Scene>"u8.ToArray() }, false);
        if (hasVoices)
            writer.Add("sound_english", new Dictionary<string, byte[]> { ["Voice.txt"] = [65] }, false);
        foreach (var (name, bytes) in writer.Finish())
            File.WriteAllBytes(Path.Combine(folder, name), bytes);
    }

    public void Dispose()
    {
        game.Dispose();
        BundleManager.customDownloadURL = "";
        Directory.Delete(folder, true);
    }

    void WaitFor(string words)
    {
        var came = game.PlayUntil(() => GameFixture.Dialog.Contains(words));
        Assert.True(came, $"the dialog says \"{GameFixture.Dialog}\" instead of {words}");
    }

    bool IsAtTitle => VezSceneManager.CurrentScene is SplashScene { IsLoading: false };

    [Fact]
    public void Bundles_are_fetched_with_the_players_permission()
    {
        WaitFor("Additional download is required");
        game.World.Play(10);
        Assert.False(IsAtTitle);
        GameFixture.Press(Fetch);
        Assert.True(game.PlayUntil(() => IsAtTitle));
        Assert.Equal("downloaded", VezAssetBundleManager.ResourcesLoad<string>("Hello"));
        Assert.True(VezGameSystem.Instance.PatchDownloadConfirm);
    }

    [Theory]
    [InlineData(Fetch, GameOptionValue2.On, "A")]
    [InlineData("Cancel", GameOptionValue2.Off, null)]
    public void Voices_are_offered_and_the_answer_is_kept(string answer, GameOptionValue2 kept, string? voice)
    {
        Publish(hasVoices: true);
        WaitFor("Additional download is required");
        GameFixture.Press(Fetch);
        WaitFor("download voice file");
        GameFixture.Press(answer);

        Assert.True(game.PlayUntil(() => IsAtTitle));
        Assert.Equal((kept, voice, voice != null),
            (VezDataManager.Option.UseVoiceAsset, VezAssetBundleManager.ResourcesLoad<string>("Voice"), VezGameSystem.Instance.VoiceDownloadConfirm));
    }

    [Fact]
    public void A_scene_that_is_not_here_is_fetched_behind_the_loading_picture()
    {
        WaitFor("Additional download is required");
        GameFixture.Press(Fetch);
        Assert.True(game.PlayUntil(() => IsAtTitle && !AutoFade.isFade));
        var scenes = VezSceneManager.Instance;
        TableRows.Fill(Tables.InfiniteTower, new InfiniteTowerInfo { m_uID = 5, m_szIngameScene = "Far/Scene_Far" });
        var target = new SceneInfo(SceneType.InfiniteTowerScene, 5);

        Assert.False(target.IsValid);

        var bundle = Path.Combine(folder, "scenes");
        File.Move(bundle, bundle + "-gone");
        scenes.LoadScene(target, allowBundleDownload: true);
        WaitFor("An error occurred while downloading");
        Assert.True(scenes.IsCurrentSceneType(SceneType.LoadingScene));

        File.Move(bundle + "-gone", bundle);
        GameFixture.Press(Retry);
        Assert.True(game.PlayUntil(() => game.World.Scenes.Current == "Scene_Far"));
    }

    [Fact]
    public void A_restart_before_all_managers_are_there_still_leads_to_the_title()
    {
        WaitFor("Additional download is required");
        VezGameSystem.Instance.RestartGame();
        Assert.True(game.PlayUntil(() => !VezSceneManager.Instance.IsLoading));
        WaitFor("Additional download is required");
        GameFixture.Press(Fetch);
        Assert.True(game.PlayUntil(() => IsAtTitle));
        Assert.False(game.World.IsQuitting);
    }

    [Fact]
    public void Without_permission_the_game_ends()
    {
        WaitFor("Additional download is required");
        GameFixture.Press("Cancel");
        Assert.True(game.World.IsQuitting);
    }

    [Fact]
    public void Without_room_nothing_is_fetched()
    {
        var list = Path.Combine(folder, BundleInfo.FILE_NAME);
        File.WriteAllText(list, Regex.Replace(File.ReadAllText(list), "(\"fileSize\":)\\d+", "${1}99999999999999"));
        WaitFor("Not enough space");
        GameFixture.Press(Quit);
        Assert.True(game.World.IsQuitting);
    }

    [Fact]
    public void A_server_that_comes_back_is_asked_again()
    {
        Directory.Move(folder, folder + "-gone");
        WaitFor("An error occurred while downloading");
        Directory.Move(folder + "-gone", folder);
        GameFixture.Press(Retry);
        WaitFor("Additional download is required");
        GameFixture.Press(Fetch);
        Assert.True(game.PlayUntil(() => IsAtTitle));
    }

    [Fact]
    public void Bundles_of_another_revision_are_fetched_again()
    {
        const string revision = "bundlesvninfo";
        File.WriteAllBytes(Path.Combine(folder, revision), new BundleWriter(2).Finish()[revision]);
        WaitFor("Additional download is required");
        GameFixture.Press(Fetch);
        WaitFor("An error occurred while downloading");
    }
}
