using Engine.Audio;
using Engine.Core;
using Engine.Device;
using Engine.UI;
using Game.App;
using Game.UI.Account;
using Game.UI.Framework;

namespace Game.Tests;

public sealed class StartTests : IDisposable
{
    readonly GameFixture game = new();
    readonly string home = ThisDevice.Country;

    public void Dispose()
    {
        game.Dispose();
        IPlatformServices.Current = new DesktopServices();
        ThisDevice.Country = home;
    }

    [Fact]
    public void The_first_scene_makes_all_managers_in_their_order_and_leads_to_the_title()
    {
        game.PlayToTitle();

        var managers = VezGameSystem.Instance.Transform;
        var names = Enumerable.Range(0, managers.ChildCount)
            .Select(i => managers.GetChild(i).Name.Split('.')[^1]).ToArray();
        TestContext.Current.TestOutputHelper?.WriteLine(string.Join('\n', names));
        Assert.Equal(
        [
            "Logger", "VezProxyManager", "VezRendererManager", "VezAndroidManager", "VezObjectManager", "VezSceneManager",
            "VezDataManager", "VezUIManager", "VezPathManager", "VezAssetBundleManager", "TableLoader", "VezControllerManager",
            "VezPlayerManager", "VezEffectManager", "VezSoundManager", "VezCameraManager", "CommandManager", "VezEventSceneManager",
            "VezTimeManager", "VezNetworkManger", "VezLoginManager", "VezTermsOptionManager", "VezTutorialManager", "VezSessionManager",
            "VezGameServicesManager", "VezBadgeManager",
        ], names);
        Assert.False(World.Current.IsQuitting);
    }

    [Theory]
    [InlineData("KR", true)]
    [InlineData("DE", false)]
    public void A_phone_is_asked_for_its_storage_before_the_logo_and_in_Korea_the_player_is_told_why(string country,
        bool isExplained)
    {
        var phone = new PretendedServices();
        IPlatformServices.Current = phone;
        ThisDevice.Country = country;
        game.Open();
        game.World.Play(isExplained ? 10 : 0.2f);
        if (isExplained)
        {
            Assert.Equal((0, null), (phone.Told.Count, GameObject.Find("Logo")));
            GameObject.FindFirst<PermissionPopupUI>()!.GetBelow<ExtendedButton>()!.Get<IPointerClick>()!.OnPointerClick(new());
            game.World.Play(0.2f);
        }

        Assert.Equal(["permit android.permission.READ_EXTERNAL_STORAGE"], phone.Told);
        Assert.True(GameObject.Find("Logo"));
        Assert.True(game.PlayUntil(() => VezSceneManager.CurrentScene is SplashScene));
    }

    [Fact]
    public void The_first_start_is_remembered_and_who_wants_no_music_hears_none_from_the_first_frame_on()
    {
        VezDataManager.Option.BgmVolume = 0;
        game.Open();
        Assert.Equal(0, Sounds.GetVolume(nameof(eAudioCategory.BGM)));

        game.PlayUntil(() => VezSceneManager.CurrentScene is SplashScene { IsLoading: false });
        Preferences.Open(UserFolder.Options());
        Assert.Equal(["True", "True", ""],
            new[] { "FirstOpen", "TasvolenmokLogo", "PatchDownloadConfirm" }.Select(key => Preferences.GetText(key)));
    }

    [Theory]
    [InlineData("127.0.0.1:41234", true)] // the game's own server has another port now and then
    [InlineData("localhost", true)]
    [InlineData("games.example:10030", false)]
    [InlineData("127.0.0.1.games.example", false)]
    [InlineData("/../options", false)]
    public void Only_a_service_on_this_machine_hears_of_the_guest_who_plays_here(string service, bool hears)
    {
        VezDataManager.GameData.PlayGuest("at home");
        Preferences.Save();

        Preferences.Open(UserFolder.Options(service));

        Assert.Equal(hears ? "at home" : null, VezDataManager.GameData.GuestAfter("a stranger"));
        Assert.Equal(UserFolder.Root, Path.GetDirectoryName(UserFolder.Options(service)));
    }

    [Fact]
    public void Where_nothing_can_be_saved_the_game_goes_on_and_says_so_once()
    {
        File.WriteAllText(UserFolder.Path("full"), "");
        Preferences.Open(UserFolder.Path("full/options.json"));
        game.PlayToTitle();
        Assert.Contains("can't be saved", GameFixture.Dialog);

        GameFixture.Press("Confirm");
        VezDataManager.Option.PlayVoice = false;
        game.World.Play(2);
        Assert.Equal(("", false, false), (GameFixture.Dialog, VezDataManager.Option.PlayVoice, game.World.IsQuitting));
    }

    [Fact]
    public void A_table_that_is_broken_ends_in_a_dialog_that_stays()
    {
        using var broken = new GameFixture(("Template/QuestTemplate.bytes", "cut"));
        broken.Open();
        Assert.True(broken.PlayUntil(() => GameFixture.Dialog.Contains("can't be read")));
        broken.World.Play(5);
        Assert.False(broken.World.IsQuitting);
    }
}
