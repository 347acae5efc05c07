using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.Framework;
using Game.UI.InGame;
using Rules.Tables;

namespace Game.Tests;

public sealed class StageInputTests : IClassFixture<StageFixture>, IDisposable
{
    readonly StageFixture stage;
    readonly Hand hand = new();
    int blows;

    static VezControllerManager Hands => VezControllerManager.Instance;

    public StageInputTests(StageFixture stage)
    {
        this.stage = stage;
        stage.Open(2);
        VezControllerManager.dEventPadNAttackClick += Count;
    }

    void Count() => blows++;

    public void Dispose()
    {
        VezControllerManager.dEventPadNAttackClick -= Count;
        hand.Release(Key.J);
        hand.Release(Key.W);
        hand.Up();
    }

    /// <summary>How far the hero goes in a third of a second: to the right of the screen, and up it.</summary>
    Vector2 Run(float frame = 1 / 30f)
    {
        stage.Game.World.Play(0.1f, frame);
        var from = StageFixture.Hero.Transform.Position;
        stage.Game.World.Play(1 / 3f, frame);
        return StageFixture.OnScreen(StageFixture.Hero.Transform.Position - from);
    }

    static void AssertHeads(Vector2 wanted, Vector2 way) =>
        Assert.True(way.Length() > 1 && Vector2.Dot(Vector2.Normalize(way), wanted) > 0.99f, $"it went {way}");

    [Fact]
    public void Keys_gamepad_and_mouse_run_where_they_point_on_the_screen_and_equally_fast()
    {
        hand.Hold(Key.D);
        var byKey = Run();
        hand.Release(Key.D);
        hand.Tilt(new(-0.6f, 0));
        var byPad = Run(frame: 1 / 144f);
        hand.Tilt(default);
        hand.Down(Screen.Size * 0.2f);
        hand.Move(Screen.Size * 0.2f + new Vector2(0, 50));
        var byMouse = Run();
        hand.Up();

        AssertHeads(Vector2.UnitX, byKey);
        AssertHeads(-Vector2.UnitX, byPad);
        AssertHeads(Vector2.UnitY, byMouse);
        Assert.InRange(byPad.Length() / byKey.Length(), 0.85f, 1.15f);
        Assert.InRange(byMouse.Length() / byKey.Length(), 0.85f, 1.15f);
        Assert.Equal(default, Run());
    }

    [Fact]
    public void A_finger_outside_of_the_lower_left_is_no_stick()
    {
        hand.Down(Screen.Size * new Vector2(0.5f, 0.6f));
        hand.Move(Screen.Size * 0.2f);

        Assert.Equal(default, Run());
    }

    [Fact]
    public void Resting_keys_leave_the_automatic_mode_alone()
    {
        Hands.OnClickAutoMove(eAutoMode.Mode_Auto);

        Assert.True(Run().Length() > 1);
    }

    [Fact]
    public void A_held_key_strikes_again_and_again_but_not_with_the_hands_off_or_the_window_left()
    {
        hand.Hold(Key.J);
        stage.Play(0.8f);
        Assert.Equal(3, blows);

        Hands.SetWarp(true);
        stage.Play(1);
        Assert.Equal(3, blows);

        Hands.SetWarp(false);
        Assert.True(stage.PlayUntil(() => blows == 4, 0.4f));

        stage.Game.World.Pause(true);
        VezProxyManager.GetGameProxy()!.GameResume();
        stage.Play(1);
        stage.Game.World.Pause(false);
        Assert.Equal(4, blows);
    }

    [Fact]
    public void The_back_key_opens_and_closes_the_pause_and_no_key_reaches_a_button_below_it()
    {
        hand.Press(Key.Escape);
        stage.Play(0.5f);
        Assert.Equal(PopupUIType.InGamePauseUI, VezUIManager.Instance.GetActivePopup());

        hand.Press(Key.J);
        hand.Hold(Key.W);
        Assert.Equal(default, Run());
        Assert.Equal(0, blows);

        hand.Press(Key.PadStart);
        stage.Play(0.2f);
        AssertHeads(Vector2.UnitY, Run());

        hand.Press(Key.Escape);
        stage.Play(0.5f);
        hand.Hold(Key.J);
        hand.Press(Key.PadStart);
        stage.Play(0.5f);
        Assert.NotEqual(0, blows); // it is still held
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // in the fade
    public void Whoever_looks_away_while_a_battle_begins_goes_on_with_Enter(bool stillLoads)
    {
        var scenes = VezSceneManager.Instance;
        stage.Begin(Tables.RaidTemplate.FindContext(101)!, CharacterConstant.SINA, eAutoMode.Mode_None);
        Assert.True(stage.PlayUntil(() => VezSceneManager.CurrentScene is LoadingScene));
        if (!stillLoads)
            Assert.True(stage.PlayUntil(() => VezSceneManager.CurrentScene is RaidScene && !scenes.IsLoading));
        Assert.True(AutoFade.isFade);

        stage.Game.World.Pause(true);
        stage.Play(20);
        stage.Game.World.Pause(false);
        Assert.Equal(PopupUIType.InGamePauseUI, VezUIManager.Instance.GetActivePopup());
        Assert.Equal(0, Time.Scale);
        stage.Play(1);
        hand.Press(Key.Enter);
        stage.Play(0.3f);

        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void A_gamepad_agrees_and_goes_back_but_not_while_it_strikes_and_dodges()
    {
        hand.Press(Key.PadEast);
        stage.Play(1);
        Assert.Equal(PopupUIType.None, VezUIManager.Instance.GetActivePopup());

        foreach (var button in (Key[])[Key.PadSouth, Key.PadEast])
        {
            hand.Press(Key.Escape);
            stage.Play(0.3f);
            hand.Press(button); // it was meant for the fight
            stage.Play(0.5f);
            Assert.Equal(PopupUIType.InGamePauseUI, VezUIManager.Instance.GetActivePopup());
            hand.Press(button);
            stage.Play(0.3f);
            Assert.Equal(PopupUIType.None, VezUIManager.Instance.GetActivePopup());
        }
    }

    [Fact]
    public void Buttons_and_texts_name_the_players_own_keys_or_the_buttons_of_his_gamepad()
    {
        const string lesson = "<key=Run>, <key=Partner>, <key=Dodge>, <key=Nothing>";
        var shown = RectTransform.Create("Lesson").GameObject.Add<Text>();
        Text.NameKeys = BattleKeys.Name;
        shown.Value = lesson;
        hand.Press(Key.J);
        hand.Rename(Key.W, "Z");
        hand.Rename(Key.A, "Q");
        hand.Rename(Key.Q, "A");
        stage.Play(0.1f);
        var width = shown.PreferredWidth;
        Assert.Equal("Z Q S D, A, Space, <key=Nothing>", BattleKeys.Name(lesson));
        Assert.Equal("A", BattleKeys.LabelOf(BattleButton.Partner));

        hand.Press(Key.PadNorth);
        stage.Play(0.1f);

        Assert.Equal("the left stick, LB, B, <key=Nothing>", BattleKeys.Name(lesson));
        Assert.Equal("LB", BattleKeys.LabelOf(BattleButton.Partner));
        Assert.NotEqual(width, shown.PreferredWidth);
    }

    [Fact]
    public void The_camera_stays_as_near_as_its_key_has_brought_it()
    {
        var far = Distance();
        hand.Press(Key.Z);
        Assert.True(Distance() < far);

        stage.Open(2);
        Assert.True(Distance() < far);
        Hands.SetWarp(true); // as in the count before a duel
        hand.Press(Key.Z);
        Assert.Equal(far, Distance());

        float Distance()
        {
            stage.Play(0.2f);
            return VezCameraManager.Instance.CameraObject!.Get<CameraMovement>()!.CurrentCameraProp.Distance;
        }
    }

    [Fact]
    public void Nothing_stands_between_a_winner_and_the_camera()
    {
        var hero = StageFixture.Hero.Transform;
        var camera = VezCameraManager.Instance.CameraObject!.Get<CameraMovement>()!;
        var before = Stand<Prop>(new(0.5f, 0, 3));
        var beside = Stand<Prop>(new(9, 0, 3));
        var lamp = Stand<Scatter>(new(-0.5f, 0, 4));
        var petal = Stand<Scatter>(new(0, 0, 2));
        petal.Get<Scatter>()!.On = ScatterPlace.Floor;

        var way = new CameraFsmSkillContext { length = 1, endOffset = new(0, 1.7f, 5.4f) };
        camera.ChangeCameraState(eCameraState.StageClear, way);
        stage.Play(1.5f);

        Assert.False(before.ActiveSelf);
        Assert.True(beside.ActiveSelf);
        Assert.False(lamp.ActiveSelf);
        Assert.True(petal.ActiveSelf);

        GameObject Stand<T>(Vector3 place) where T : Component, new()
        {
            var thing = new GameObject("Bell");
            thing.Add<T>();
            thing.Transform.Position = hero.Position + Vector3.Transform(place, hero.Rotation);
            return thing;
        }
    }

    [Fact]
    public void A_developer_lays_a_condition_on_the_hero_by_a_key()
    {
        var hero = StageFixture.Hero;
        var row = Tables.Condition.FindContext(301)!;
        var icons = GameMainUI.Current!.GetBelow<PlayerBuffUI>()!;

        hand.Press(Key.Digit0);

        Assert.True(stage.PlayUntil(() =>
        {
            hero.CheatBuff();
            return icons.GetBelow<BuffIconModule>()?.Data?.buffType == row.m_eCondition;
        }, 1));
    }
}
