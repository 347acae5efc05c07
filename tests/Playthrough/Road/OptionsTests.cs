using Engine.Audio;
using Engine.Core;
using Engine.Device;
using Engine.Input;
using Game.App;
using Game.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>The options, and what of them is left after a restart.</summary>
public sealed class OptionsTests : Journey
{
    const uint Options = 203030003, Play = 203050002, Account = 203050003, Support = 203050004, Light = 203050007, Delete = 203060003;
    const uint News = 203070007, Crew = 203070009, Opening = 203070010, HowToPlay = 203070015;

    static bool IsMusicHeard() => World.Current.Service<SoundService>().Voices.Any(voice => voice is { Id: "Lobby", IsDone: false, IsEnding: false });

    [Fact]
    public void Options_count_at_once_and_after_a_restart_and_a_deleted_account_is_gone()
    {
        var player = Begin("Odessa");

        Open();
        player.Shoot("game");
        player.Click(Light);
        player.Click("Softer");
        player.Click("Blur");
        player.Click("FullScreen");
        Assert.True(Screen.IsFull);
        Screen.IsFull = false; // as its key does
        Assert.Equal((GraphicOptionValue.Low, GameOptionValue.On), (VezDataManager.Option.GameGraphic, VezDataManager.Option.BlurEffect));
        Assert.Equal(0.9f, VezSoundManager.Instance.GetCurrentBgmVolume(), 0.001f);
        player.Shoot("changed");
        player.Click(Support);
        player.Watch(0.5f);
        player.Shoot("support");
        foreach (var (button, step) in new[] { (HowToPlay, "help"), (Crew, "crew"), (News, "news") })
        {
            player.Click(button);
            player.Shoot(step);
            player.Press(Key.Escape);
        }
        player.Click(Opening);
        player.Watch(1.5f);
        player.Shoot("opening");
        Assert.False(IsMusicHeard());
        player.Press(Key.Escape);
        player.WaitFor("the lobby's music", IsMusicHeard);
        player.Write("welcometraveller");
        player.Shoot("coupon");
        player.Click("UseCoupon");
        player.Read(203090002);
        player.Shoot("paid");
        player.Click(Confirm);
        player.Click(Account);
        player.Watch(0.5f);
        player.Shoot("account");
        VezProxyManager.GetGameProxy()!.OnResLinkAccount(new() { level = 34, nickname = "Sparrow", gold = 128400, cash = 350 });
        player.Watch(0.5f);
        player.Shoot("two-journeys");
        player.Click(Texts.OkToClose);

        player.Click(Play);
        player.Click("Current");
        player.Watch(0.3f);
        player.Shoot("languages");
        player.Click("Choice(Clone)");
        player.Shoot("sure");
        player.Click(Confirm);
        player.WaitForScene(SceneType.SplashScene);
        player.Read(TouchToStart);
        player.Touch();
        player.WaitForScene(SceneType.LobbyScene);

        VezDataManager.Option.UseVoiceAsset = GameOptionValue2.On;
        Open();
        player.Shoot("korean");
        var speaks = VezDataManager.Option.PlayVoice;
        player.Click("Voices");
        Assert.NotEqual(speaks, VezDataManager.Option.PlayVoice);
        Assert.Equal(0.9f, VezSoundManager.Instance.GetCurrentBgmVolume(), 0.001f);
        player.Click(Support);
        player.Watch(0.5f);
        player.Shoot("korean-support");
        player.Click(Account);
        player.Watch(0.5f);
        player.Shoot("korean-account");
        player.Click(Delete);
        player.Shoot("delete");
        player.Click(Delete);
        Assert.False(Person.Sees(TemplateExtension.GetText(Confirm))); // or a double click would answer both questions
        player.Click(Confirm);
        player.WaitForScene(SceneType.SplashScene);
        player.Read(TouchToStart);
        player.Touch();
        player.Read(Guest);

        void Open()
        {
            player.Click("Menu");
            player.Click(Options);
            player.Read(Light);
            player.Watch(2);
        }
    }
}
