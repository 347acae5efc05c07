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
    public void A_download_that_can_not_be_ends_with_an_error(string address)
    {
        using var world = new World { WaitsForAssets = false };
        var download = new Download(address);
        for (var i = 0; i < 500 && !download.IsDone; i++)
        {
            world.Step(1 / 30f);
            Thread.Sleep(10);
        }
        Assert.NotNull(download.Error);
    }
}
