using Engine.Animation;
using Engine.Core;

namespace Engine.Tests;

public sealed class TweenTests
{
    readonly World world = new();
    readonly GameObject title = new("Title");

    TweenScale Add(TweenRepeat repeat = TweenRepeat.Once)
    {
        title.SetActive(false);
        var tween = title.Add<TweenScale>();
        tween.From = new(1);
        tween.To = new(3);
        tween.Duration = 1;
        tween.Ease = Ease.Linear;
        tween.Repeat = repeat;
        title.SetActive(true);
        return tween;
    }

    float Size => title.Transform.LocalScale.X;

    [Fact]
    public void A_tween_plays_from_its_start_each_time_it_is_switched_on_even_in_a_pause()
    {
        var tween = Add();
        tween.Delay = 0.5f;
        var ends = 0;
        tween.Finished.Add(() => ends++);
        Time.Scale = 0;

        world.Play(1);
        Assert.Equal(2, Size, 1e-3f);
        world.Play(1);
        Assert.Equal(3, Size);
        Assert.Equal(1, ends);

        title.SetActive(false);
        title.SetActive(true);
        Assert.Equal(1, Size);

        world.Play(1);
        tween.PlayBack();
        world.Play(0.3f);
        Assert.Equal(1.4f, Size, 1e-3f);
        world.Play(1);
        Assert.Equal(1, Size);
        Assert.Equal(2, ends);
    }

    [Theory]
    [InlineData(TweenRepeat.Loop, 1.5f)]
    [InlineData(TweenRepeat.PingPong, 2.5f)]
    public void Tweens_repeat(TweenRepeat repeat, float after)
    {
        Add(repeat);
        world.Play(1.25f, 0.25f);
        Assert.Equal(after, Size, 1e-3f);
    }
}
