using Engine.Core;
using Game.App;

namespace Game.Tests;

public sealed class StartTests : IDisposable
{
    readonly GameFixture game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_first_scene_makes_all_managers_in_their_order_and_leads_to_the_title()
    {
        game.PlayToTitle();

        var managers = VezGameSystem.Instance.Transform;
        var names = Enumerable.Range(0, managers.ChildCount).Select(i => managers.GetChild(i).Name.Split('.')[^1]).ToArray();
        TestContext.Current.TestOutputHelper?.WriteLine(string.Join('\n', names));
        Assert.Equal(
        [
            "VezLogManager", "VezProxyManager", "VezRendererManager", "VezAndroidManager", "VezObjectManager", "VezSceneManager",
            "VezDataManager", "VezUIManager", "VezPathManager", "VezAssetBundleManager", "VezTemplateManager", "VezControllerManager",
            "VezPlayerManager", "VezEffectManager", "VezSoundManager", "VezCameraManager", "CommandManager", "VezEventSceneManager",
            "VezTimeManager", "VezNetworkManger", "VezLoginManager", "VezTermsOptionManager", "VezTutorialManager", "VezSessionManager",
            "VezGameServicesManager", "VezBadgeManager",
        ], names);
        Assert.False(World.Current.IsQuitting);
    }
}
