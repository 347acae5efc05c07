using System.Text;
using System.Text.Json;
using Engine.Core;
using Game.App;

namespace Game.Tests;

public sealed class BundleTests : IDisposable
{
    readonly World world = new();
    readonly ContentFolder content = new(("Hello.txt", "built in"), ("Only.txt", "here"));
    readonly string folder = Directory.CreateTempSubdirectory("bundles-").FullName;

    public BundleTests()
    {
        UserFolder.Root = Directory.CreateTempSubdirectory("user-").FullName;
        BundleManager.customDownloadURL = folder;
        Publish(1, ("common", "Common.txt", "shared"), ("words", "Hello.txt", "downloaded"));
    }

    public void Dispose()
    {
        content.Dispose();
        BundleManager.customDownloadURL = "";
        Directory.Delete(folder, true);
        Directory.Delete(UserFolder.Root, true);
    }

    /// <summary>Each bundle has one file; all but the first need the first.</summary>
    void Publish(int revision, params (string Bundle, string File, string Text)[] bundles)
    {
        var writer = new BundleWriter(revision);
        for (var i = 0; i < bundles.Length; i++)
        {
            var (name, file, text) = bundles[i];
            var files = new Dictionary<string, byte[]> { [file] = Encoding.UTF8.GetBytes(text) };
            writer.Add(name, files, i == 1, i == 0 ? [] : [bundles[0].Bundle]);
        }
        foreach (var (name, bytes) in writer.Finish())
            File.WriteAllBytes(Path.Combine(folder, name), bytes);
    }

    VezAssetBundleManager Start(bool allow = true)
    {
        var assets = VezAssetBundleManager.Instance;
        assets.InitTiskelManagers();
        world.Play(1);
        if (allow)
        {
            assets.StartBundleDownload();
            world.Play(1);
        }
        return assets;
    }

    [Fact]
    public void Nothing_is_fetched_without_permission_and_later_starts_fetch_nothing_again()
    {
        var assets = Start(allow: false);
        var bundles = BundleManager.Instance;
        Assert.Equal(BundleManager.STATUS.LOADED_BUNDLEINFO, bundles.currentStatus);
        Assert.True(bundles.totalPreloadSize > 0);
        Assert.Equal("built in", VezAssetBundleManager.ResourcesLoad<string>("Hello"));

        assets.StartBundleDownload();
        world.Play(1);
        Assert.True(assets.IsPreloadComplete);
        Assert.Equal((2, "1"), (bundles.maxPreloadCount, bundles.bundleSvnRevisionFromCDN));
        Assert.Equal("downloaded", VezAssetBundleManager.ResourcesLoad<string>("Hello"));
        Assert.Equal("here", VezAssetBundleManager.ResourcesLoad<string>("Only"));
        Assert.Equal(("words", "common"), (assets.GetBundleName("DataResources/Hello.txt"), assets.FindBundleName("Comm")));
        Assert.Equal(("", ""), (assets.GetBundleName("DataResources/Only.txt"), assets.FindBundleName("Only")));

        assets.ClearTiskelManagers();
        Assert.Equal("built in", VezAssetBundleManager.ResourcesLoad<string>("Hello"));
        assets.InitTiskelManagers();
        world.Play(1);
        Assert.True(assets.IsPreloadComplete);
        Assert.Equal(0, bundles.totalPreloadSize);
    }

    [Fact]
    public void Whoever_waits_for_an_asset_hears_of_it_although_the_bundles_are_let_go()
    {
        var assets = Start(allow: false);
        var brought = VezAssetBundleManager.ResourcesLoadAsync<string>("Only");
        var fetched = VezAssetBundleManager.LoadBundleAsync("words");

        assets.ClearTiskelManagers();
        world.Play(1);

        Assert.Equal("here", brought.Asset);
        Assert.NotNull(fetched.Error);
    }

    [Fact]
    public void A_damaged_bundle_is_fetched_again()
    {
        Start().ClearTiskelManagers();
        foreach (var file in Directory.GetFiles(UserFolder.Root, "Common.txt", SearchOption.AllDirectories))
            File.WriteAllText(file, "broken");

        Start();

        Assert.Equal(1, BundleManager.Instance.maxPreloadCount);
        Assert.Equal("shared", VezAssetBundleManager.ResourcesLoad<string>("Common"));
    }

    [Theory]
    [InlineData("common", "damaged")]
    [InlineData("words", null)]
    [InlineData("BundleInfo.txt", "nonsense")]
    [InlineData("BundleInfo.txt", """{ "words": null }""")]
    [InlineData("Standalones", null)]
    [InlineData("tiskel_assetinfo", "damaged")]
    public void A_bad_download_folder_ends_in_an_error(string file, string? text)
    {
        if (text == null)
            File.Delete(Path.Combine(folder, file));
        else
            File.WriteAllText(Path.Combine(folder, file), text);

        var assets = Start();

        Assert.True(assets.IsPreloadError);
        Assert.False(assets.IsPreloadComplete);
        Assert.NotEqual("", assets.PreloadError);
    }

    [Fact]
    public void A_bundle_that_is_listed_but_not_there_keeps_nobody_from_playing()
    {
        var file = Path.Combine(folder, BundleInfo.FILE_NAME);
        var listed = JsonSerializer.Deserialize<Dictionary<string, BundleInfo>>(File.ReadAllBytes(file))!;
        listed["gone"] = new("gone", isPreDownload: true, 1);
        File.WriteAllBytes(file, JsonSerializer.SerializeToUtf8Bytes(listed));

        Assert.True(Start().IsPreloadComplete);
    }

    [Fact]
    public void Other_bundles_come_on_demand_with_what_they_need()
    {
        Publish(2, ("common", "Common.txt", "shared"), ("words", "Hello.txt", "downloaded"), ("sound_korean", "Voice.txt", "hello"));
        Start();
        Assert.True(VezAssetBundleManager.IsBundleNeedDownload("sound_korean") > 0);
        Assert.True(VezAssetBundleManager.IsAssetNeedDownload<string>("Voice") > 0);
        Assert.Equal(0, VezAssetBundleManager.IsAssetNeedDownload<string>("Hello"));
        Assert.Equal(-1, VezAssetBundleManager.IsAssetNeedDownload<string>("None"));

        var request = VezAssetBundleManager.ResourcesLoadAsync<string>("Voice");
        world.Play(1);

        Assert.Equal(("hello", null), (request.Asset, request.Error));
        Assert.Equal(0, VezAssetBundleManager.IsBundleNeedDownload("sound_korean"));
        Assert.NotNull(VezAssetBundleManager.LoadBundleAsync("nobody").Error);
    }

    [Fact]
    public void A_bundle_that_failed_is_tried_anew_by_the_next_who_asks()
    {
        Publish(2,
            ("common", "Common.txt", "shared"), ("words", "Hello.txt", "downloaded"), ("more", "More.txt", "later"));
        Start();
        var file = Path.Combine(folder, "more");
        File.Move(file, file + "-gone");
        var first = VezAssetBundleManager.ResourcesLoadAsync<string>("More");
        world.Play(1);
        Assert.NotNull(first.Error);

        File.Move(file + "-gone", file);
        var second = VezAssetBundleManager.ResourcesLoadAsync<string>("More");
        world.Play(1);
        Assert.Equal("later", second.Asset);
    }
}
