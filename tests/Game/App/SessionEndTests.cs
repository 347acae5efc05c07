using Game.App;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Tables;

namespace Game.Tests;

/// <summary>The ways in which the game goes back to its title by itself.</summary>
public sealed class SessionEndTests : IDisposable
{
    readonly GameFixture game = new();

    public SessionEndTests() => game.PlayToTitle();

    public void Dispose() => game.Dispose();

    static VezSceneManager Scenes => VezSceneManager.Instance;

    [Fact]
    public void Who_does_nothing_for_half_an_hour_is_asked()
    {
        TableRows.Fill(Tables.String, new StringContext { m_uID = 200020079, m_szData = "Are you there?" });
        var told = 0;
        game.PlayToLobby();
        VezSessionManager.Instance.StartSessionCheck(() => told++);
        VezSessionManager.Instance.m_fSessionTime = 5;
        game.World.Play(4);
        Assert.Equal("", GameFixture.Dialog);
        Assert.True(game.PlayUntil(() => GameFixture.Dialog == "Are you there?"));

        game.World.Play(17); // who stays away is not asked three times more
        GameFixture.Press("Cancel");
        game.World.Play(1);
        Assert.Equal("", GameFixture.Dialog);

        Assert.True(game.PlayUntil(() => GameFixture.Dialog != ""));
        // In the midst of things.
        VezGameSystem.Instance.LobbyMode = LobbyModeType.MODE_PVP;
        VezDataManager.GameData.isStoryTalkPause = true;
        GameFixture.Press("Confirm");
        Assert.True(game.PlayUntil(() => Scenes.IsCurrentSceneType(SceneType.SplashScene) && !Scenes.IsLoading));
        Assert.Equal((1, LobbyModeType.NONE), (told, VezGameSystem.Instance.LobbyMode));
        Assert.False(VezDataManager.GameData.isStoryTalkPause);
    }

    [Fact]
    public void A_restart_during_a_load_waits_for_it()
    {
        Scenes.LoadScene(SceneType.LobbyScene, 0);
        game.World.Play(1);
        VezGameSystem.Instance.RestartGame();
        Assert.True(game.PlayUntil(() => Scenes.IsCurrentSceneType(SceneType.LobbyScene)));
        Assert.True(game.PlayUntil(() => Scenes.IsCurrentSceneType(SceneType.SplashScene) && !Scenes.IsLoading));
        Assert.False(VezGameSystem.Instance.IsReserveRestartGame);
    }

    [Fact]
    public void What_one_player_has_not_read_is_not_for_the_next()
    {
        VezUIManager.Instance.ReserveMessage(new OpenGetMessage { message = "You have found a key" });
        VezBadgeManager.isReceiveNewChatting = true;
        VezGameSystem.Instance.RestartGame();
        Assert.True(game.PlayUntil(() => !Scenes.IsLoading));
        Assert.False(VezUIManager.Instance.HasReservedMessages(PopupUIType.MsgOpenGet));
        Assert.False(VezBadgeManager.isReceiveNewChatting);
    }
}
