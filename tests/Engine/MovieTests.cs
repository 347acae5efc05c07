using Engine.Core;
using Engine.Movies;

namespace Engine.Tests;

public sealed class MovieTests : IDisposable
{
    readonly ContentFolder content = new(("Video/Intro.xml", """<Movie Length="1"><Camera name="Film"/></Movie>"""));
    readonly World world = new();
    readonly MoviePlayer player = new GameObject("Player").Add<MoviePlayer>();
    int ends;

    public MovieTests() => player.Ended.Add(() => ends++);

    public void Dispose() => content.Dispose();

    static bool IsShown => GameObject.Find("Film") != null;

    [Theory]
    [InlineData("file:///somewhere/Intro.vid", 1)]
    [InlineData("Outtro.mp4", 0)]
    [InlineData("", 0)]
    public void Every_movie_ends_once(string file, float seconds)
    {
        player.File = file;
        player.Play();
        Assert.Equal((0, seconds > 0), (ends, IsShown));
        world.Play(seconds + 0.1f);
        Assert.Equal((1, false), (ends, IsShown));
        world.Play(2);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void Skipping_ends_it_stopping_does_not_and_loops_go_on()
    {
        player.File = "Intro";
        player.Loops = true;
        player.Play();
        world.Play(3.5f);
        Assert.Equal((0, true), (ends, IsShown));
        player.Skip();
        player.Skip();
        Assert.Equal((1, false), (ends, IsShown));
        player.Play();
        player.Stop();
        world.Play(2);
        Assert.Equal((1, false), (ends, IsShown));
    }
}
