/*
 * Tests the ways content gets in: from an opened folder, by download, and as packed bundles kept
 * in a cache. Downloads and additions to the cache finish as the world steps, so the tests step it
 * before they look at the outcome.
 */
using Engine.Assets;
using Engine.Core;

namespace Engine.Tests;

public class ContentTests
{
    [Fact]
    public void A_folder_may_be_given_with_a_slash_at_its_end()
    {
        using var content = new ContentFolder(("Note.txt", "here"));
        Content.Open(content.Root + Path.DirectorySeparatorChar);
        Assert.Equal("here", Content.Load<string>("Note"));
    }

    [Theory]
    [InlineData("")]
    [InlineData("/no/such/file")]
    [InlineData("/a\0b")]
    [InlineData("/dev/zero")] // has no end
    public void A_download_that_can_not_be_ends_with_an_error(string address)
    {
        // Without waiting, a step returns while the download is still under way. The loop below
        // then gives it 500 tries of 10 ms, about five seconds, so one that never ends fails the
        // test and doesn't hang it.
        using var world = new World { WaitsForAssets = false };
        var download = new Download(address);
        for (var i = 0; i < 500 && !download.IsDone; i++)
        {
            world.Step(1 / 30f);
            Thread.Sleep(10);
        }
        Assert.NotNull(download.Error);
    }

    [Fact]
    public void An_archive_that_holds_far_more_than_it_weighs_is_not_unpacked()
    {
        var empty = new byte[600_000];
        var archive = Bundle.Pack(new Dictionary<string, byte[]> { ["A.txt"] = empty, ["B.txt"] = empty });
        Assert.True(archive.Length < 10_000);

        // The limit is for all files together: two of 600,000 just fit into 1,200,000, and one
        // byte less is refused.
        Assert.Equal(2, Bundle.Unpack(archive, most: 1_200_000).Count);
        Assert.Throws<InvalidDataException>(() => Bundle.Unpack(archive, most: 1_199_999));
    }

    [Fact]
    public void A_stored_bundle_that_nobody_has_checked_gives_way_to_a_new_one()
    {
        using var world = new World();
        var folder = Directory.CreateTempSubdirectory("bundles-").FullName;
        var files = new Dictionary<string, byte[]> { ["A.txt"] = [1, 2, 3] };
        var hash = Bundle.Hash(files);
        // A folder with the right name but wrong contents, there before the cache is made.
        Directory.CreateDirectory(Path.Combine(folder, hash));
        File.WriteAllText(Path.Combine(folder, hash, "A.txt"), "damaged");

        var cache = new BundleCache(folder);
        // The first round must replace the damaged files, and the second must cope with a bundle
        // that is already there.
        for (var time = 0; time < 2; time++)
        {
            var adding = cache.Add(Bundle.Pack(files), hash);
            world.Step(1 / 30f);
            Assert.Equal((true, null), (adding.IsDone, adding.Error));
        }
        Assert.Equal([1, 2, 3], File.ReadAllBytes(Path.Combine(cache.Find(hash)!, "A.txt")));
        // The files don't match this hash, so they must be refused and, as the count of folders
        // shows, leave nothing behind.
        var wrong = cache.Add(Bundle.Pack(files), new('0', hash.Length));
        world.Step(1 / 30f);
        Assert.Equal((true, null), (wrong.Error != null, cache.Find(new('0', hash.Length))));
        Assert.Single(Directory.GetDirectories(folder));
        Directory.Delete(folder, recursive: true);
    }
}
