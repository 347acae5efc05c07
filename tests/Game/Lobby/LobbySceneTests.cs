using Engine.Core;
using Game.App;
using Game.Battle;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Tables;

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
        game.PlayToLobby();
        return listener.Heard;
    }

    [Theory]
    [InlineData(LobbyModeType.NONE, true, false, "menu NONE, popup LobbyAttendanceDayPopupUI 7")]
    [InlineData(LobbyModeType.NONE, true, true, "menu NONE")]
    [InlineData(LobbyModeType.MODE_ZARN_NEXT, true, false, "menu MODE_ZARN_NEXT")]
    public void It_opens_what_a_content_asked_for_or_else_the_reward_of_the_day(LobbyModeType mode, bool first, bool taken, string expected)
    {
        TableRows.Fill(Tables.Attendance, new AttendanceInfo { m_uID = 1 });
        VezDataManager.User.AttendanceDictionary[7] = new(new()
        {
            AttendanceIdx = 7,
            AttendanceTemplateId = 1,
            AttendanceType = (int)AttendanceType.MAIN,
            EndAttendance = taken,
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
        var hero = Stand("Player/Resiak", VezDataManager.Hero.hero_idx);
        var spirit = Stand("Player/Tooth", VezDataManager.Hero.CreatureIdx);
        var scene = VezSceneManager.CurrentScene!;

        scene.OnClickNothing();
        Assert.Equal((eLobbyPlayerFsm.Walk, eLobbyPlayerFsm.Walk), States());
        Assert.True(hero.GetCurrentMoveSpeed() > 0);

        scene.OnClickNothing();
        Assert.Equal((eLobbyPlayerFsm.Walk, eLobbyPlayerFsm.Walk), States()); // they finish their step first
        Assert.True(game.PlayUntil(() => States() == (eLobbyPlayerFsm.NIdle, eLobbyPlayerFsm.NIdle)));
        Assert.Equal(0, hero.GetCurrentMoveSpeed());

        spirit.GoToState(eLobbyPlayerFsm.Walk, null);
        scene.OnClickNothing();
        Assert.Equal(eLobbyPlayerFsm.NIdle, hero.GetCurrentStateType());

        (eLobbyPlayerFsm, eLobbyPlayerFsm) States() => (hero.GetCurrentStateType(), spirit.GetCurrentStateType());
    }

    [Fact]
    public void A_hundred_changes_of_place_leave_nothing_behind()
    {
        Enter();
        Stand("Player/Resiak", VezDataManager.Hero.hero_idx);
        var places = VezObjectManager.Instance.World!.Get<LobbySectorFSM>()!;
        var events = VezProxyManager.GetGameProxy()!;
        var panel = (Engine.UI.RectTransform)VezUIManager.Instance.GetDynamicPanel()!;
        var view = new CharacterViewContext(panel, VezDataManager.Hero.hero_idx, eViewType.Info, true);

        Change();
        var before = Count();
        for (var i = 0; i < 25; i++)
            Change();

        Assert.Equal(before, Count());
        Assert.Equal(1, places.StackCount);

        void Change()
        {
            events.ChangeLobbySector(ELobbySectorType.HeroInfoView, view);
            events.ChangeLobbySector(ELobbySectorType.CharacterView, view);
            events.ChangeLobbySector(ELobbySectorType.Previous);
            Assert.Equal(ELobbySectorType.HeroInfoView, ((FsmLobbyBase)places.CurrentState!).SectorType);
            events.ChangeLobbySector(ELobbySectorType.LoopBG);
            game.World.Step(1 / 30f);
        }

        int Count() => game.World.Roots.Sum(root => root.GetAllBelow<Transform>(inactive: true).Count);
    }

    static LobbyPlayerLifeObject Stand(string model, long index)
    {
        var one = VezAssetBundleManager.Instantiate(model)!.Add<LobbyPlayerLifeObject>();
        one.SetInfo(index, 0, 0, true);
        one.LoadAnimationClips();
        VezPlayerManager.Instance.AddPlayer(index, one.GameObject);
        return one;
    }
}
