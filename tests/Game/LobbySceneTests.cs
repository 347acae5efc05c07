using Engine.Core;
using Game.App;
using Game.Battle;
using Game.Model;
using Game.Tables;
using Game.UI.Framework;
using Game.UI.Lobby;

namespace Game.Tests;

public sealed class LobbySceneTests : IDisposable
{
    readonly GameFixture game = new();

    public LobbySceneTests() => game.PlayToTitle();

    public void Dispose() => game.Dispose();

    sealed class Listener : EventMessageHandler
    {
        public readonly List<string> Heard = [];

        public override void OnGotoLobbyUI(LobbyModeType lobbyMode) => Heard.Add($"menu {lobbyMode}");
        public override void OnShowHighPopup(PopupUIType type, object? obj) => Heard.Add($"popup {type} {obj}");
    }

    List<string> Enter()
    {
        var listener = new GameObject("Listener").Add<Listener>();
        listener.GameObject.MakePersistent();
        VezSceneManager.Instance.LoadScene(SceneType.LobbyScene, 0);
        Assert.True(game.PlayUntil(() => VezSceneManager.Instance.IsCurrentSceneType(SceneType.LobbyScene) && !VezSceneManager.Instance.IsLoading));
        Assert.True(game.PlayUntil(() => !AutoFade.isFade));
        return listener.Heard;
    }

    [Theory]
    [InlineData(LobbyModeType.NONE, true, false, "menu NONE, popup LobbyAttendanceDayPopupUI 7")]
    [InlineData(LobbyModeType.NONE, true, true, "menu NONE")]
    [InlineData(LobbyModeType.MODE_ZARN_NEXT, true, false, "menu MODE_ZARN_NEXT")]
    public void It_opens_what_a_content_asked_for_or_else_the_reward_of_the_day(LobbyModeType mode, bool first, bool taken, string expected)
    {
        TableRows.Fill(VezTemplateManager.Attendance, new AttendanceInfo { m_uID = 1 });
        VezDataManager.User.AttendanceDictionary[7] = new(new()
        {
            AttendanceIdx = 7, AttendanceTemplateId = 1, AttendanceType = (int)AttendanceType.MAIN, EndAttendance = taken,
        });
        VezDataManager.Option.FirstLobby = first;
        VezGameSystem.Instance.LobbyMode = mode;

        Assert.Equal(expected, string.Join(", ", Enter()));
        Assert.Equal(LobbyModeType.NONE, VezGameSystem.Instance.LobbyMode);
    }

    [Fact]
    public void A_touch_beside_everything_lets_them_walk_and_stop_together()
    {
        Enter();
        var hero = new GameObject("Hero").Add<LobbyPlayerLifeObject>();
        var spirit = new GameObject("Spirit").Add<LobbyPlayerLifeObject>();
        VezPlayerManager.Instance.AddPlayer(VezDataManager.Hero.hero_idx, hero.GameObject);
        VezPlayerManager.Instance.AddPlayer(VezDataManager.Hero.CreatureIdx, spirit.GameObject);
        var scene = VezSceneManager.CurrentScene!;

        scene.OnClickNothing();
        Assert.Equal((eLobbyPlayerFsm.Walk, eLobbyPlayerFsm.Walk), (hero.GetCurrentStateType(), spirit.GetCurrentStateType()));
        scene.OnClickNothing();
        Assert.Equal((eLobbyPlayerFsm.WalkEnd, eLobbyPlayerFsm.WalkEnd), (hero.GetCurrentStateType(), spirit.GetCurrentStateType()));

        spirit.SetFsmInputMsg(eLobbyPlayerFsm.Walk, null);
        scene.OnClickNothing();
        Assert.Equal(eLobbyPlayerFsm.WalkEnd, hero.GetCurrentStateType());
    }
}
