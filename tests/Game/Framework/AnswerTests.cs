using Engine.Core;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Game.UI.Inventory;

namespace Game.Tests;

/// <summary>What Enter, Escape and a gamepad's A and B answer, and what they leave alone.</summary>
public sealed class AnswerTests : IDisposable
{
    readonly GameFixture game = new();
    readonly Hand hand = new();
    readonly List<string> answers = [];

    static VezUIManager UI => VezUIManager.Instance;

    public AnswerTests()
    {
        new GameObject("Bus").Add<VezProxyManager>();
        EngineObject.Instantiate(Content.Load<GameObject>("Cells/MainCanvas")!);
        Assert.True(game.PlayUntil(() => VezUIManager.IsInstance() && UI.GetCanvas() != null));
        game.World.Play(1);
    }

    public void Dispose() => game.Dispose();

    void Ask() => MessagePopupExtension.ConfirmDlg(
        "Get up again for 100 Garnet?", () => answers.Add("yes"), () => answers.Add("no"));

    /// <summary>Something of content's, on the panel for popups.</summary>
    static GameObject Make(string cell) =>
        EngineObject.Instantiate(Content.Load<GameObject>(cell)!, UI.GetDynamicPanel());

    /// <param name="moments">In seconds from now.</param>
    void Press(Key key, float[] moments)
    {
        var now = 0f;
        foreach (var moment in moments)
        {
            game.World.Play(moment - now);
            now = moment;
            hand.Press(key);
        }
        game.World.Play(0.2f);
    }

    /// <param name="presses">Seconds after the question; one press comes just before it.</param>
    [Theory]
    [InlineData(Key.Enter, new[] { 0.1f, 0.4f, 0.7f, 1, 1.3f }, "")]
    [InlineData(Key.PadSouth, new[] { 0.1f, 0.4f, 0.7f, 1, 1.3f }, "")]
    [InlineData(Key.Escape, new[] { 0.1f, 0.4f, 0.7f, 1, 1.3f }, "")]
    [InlineData(Key.PadEast, new[] { 0.1f, 0.4f, 0.7f, 1, 1.3f }, "")]
    [InlineData(Key.Enter, new[] { 0.3f, 1.1f }, "yes")]
    [InlineData(Key.PadSouth, new[] { 0.8f }, "yes")]
    [InlineData(Key.Escape, new[] { 0.8f }, "no")]
    [InlineData(Key.PadEast, new[] { 0.8f }, "no")]
    public void A_question_wants_a_press_of_its_own(Key key, float[] presses, string answer)
    {
        hand.Press(key);
        game.World.Play(0.1f);
        Ask();
        Press(key, presses);
        Assert.Equal(answer, string.Join(' ', answers));
    }

    [Theory]
    [InlineData(Key.Enter, "yes")]
    [InlineData(Key.Escape, "no")]
    public void A_key_that_was_held_before_answers_with_its_next_press(Key key, string answer)
    {
        hand.Hold(key);
        game.World.Play(0.1f);
        Ask();
        game.World.Play(2);
        hand.Release(key);
        game.World.Play(1);
        Assert.Empty(answers);

        hand.Press(key);
        game.World.Play(0.2f);
        Assert.Equal([answer], answers);
    }

    /// <summary>The window that sells many things at once asks no further question.</summary>
    [Theory]
    [InlineData(new[] { 0.1f, 0.4f, 0.7f, 1 }, true)]
    [InlineData(new[] { 0.8f }, false)]
    public void Nothing_is_sold_by_a_key_that_was_in_use(float[] presses, bool isOpen)
    {
        VezDataManager.NetData.SetStandaloneUserData();
        UI.ShowSubPopupUI<RuneInventoryFilter>(PopupUIType.LobbyRuneInventoryFilter, FilterType.SELL);
        GameObject.Find("Button_Confirm")!.Get<ExtendedButton>()!.interactable = true; // as if there were any
        Press(Key.Enter, presses);
        Assert.Equal(isOpen, UI.FindActivePopupUI(PopupUIType.LobbyRuneInventoryFilter));
    }

    [Fact]
    public void Where_pictures_come_slowly_a_question_is_seen_as_soon()
    {
        Ask();
        for (var pictures = 0; pictures < 9; pictures++)
            game.World.Step(1 / 12f);
        hand.Press(Key.Enter);
        game.World.Step(1 / 12f);
        game.World.Step(1 / 12f);
        Assert.Equal(["yes"], answers);
    }

    [Fact]
    public void Nobody_has_seen_a_question_in_a_frame_that_takes_a_second()
    {
        Ask();
        game.World.Step(1);
        hand.Press(Key.Enter);
        game.World.Step(1);
        game.World.Step(1);
        Assert.Empty(answers);
    }

    [Fact]
    public void Enter_pays_neither_at_a_button_that_has_just_come_nor_at_a_grey_one()
    {
        var button = Make("Cells/PriceButton").Get<ExtendedButton>()!;
        button.AddListener(() => answers.Add("paid"));
        Press(after: 0.3f);
        button.SetInteractable(false, _useButton: true);
        Press(after: 1);
        Assert.Empty(answers);

        button.SetInteractable(true, _useButton: true);
        Press(after: 0);
        Assert.Equal(["paid"], answers);

        void Press(float after)
        {
            game.World.Play(after);
            hand.Press(Key.Enter);
            game.World.Play(0.1f);
        }
    }

    [Theory]
    [InlineData(2, 0.1f, 1)]
    [InlineData(2, 0.5f, 2)]
    [InlineData(6, 0.25f, 5)]
    public void Nobody_pays_twice_with_a_double_click_but_whoever_presses_on_does(int clicks, float secondsBetween, int paid)
    {
        var button = Make("Cells/PriceButton");
        button.Get<ExtendedButton>()!.AddListener(() => answers.Add("paid"));
        game.World.Step(0.1f);
        var (min, max) = ((RectTransform)button.Transform).WorldCorners;
        for (var i = 0; i < clicks; i++)
        {
            hand.Click(UI.GetCanvas()!.WorldToScreen((min + max) / 2));
            game.World.Play(secondsBetween);
        }
        Assert.Equal(paid, answers.Count);
    }

    /// <param name="letters">Written before the player looks up, one each fifth of a second.</param>
    [Theory]
    [InlineData("", 0.8f, "yes: Who has bread")]
    [InlineData("soup?", 0.2f, ": Who has ")]
    [InlineData("soup?", 0.8f, "yes: Who has bread")]
    public void A_question_has_the_keys_until_it_is_answered_and_then_the_line_goes_on(string letters, float rest, string outcome)
    {
        var field = Make("Cells/Input").GetBelow<InputField>()!;
        field.Focus();
        hand.Type("Who has ");
        game.World.Play(0.1f);
        Ask();
        foreach (var letter in letters)
        {
            hand.Type($"{letter}");
            game.World.Play(0.2f);
        }
        game.World.Play(rest);
        hand.Press(Key.Enter);
        game.World.Play(0.2f);
        hand.Type("bread");
        game.World.Play(0.1f);
        Assert.Equal(outcome, $"{string.Join(' ', answers)}: {field.Value}");
    }

    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.Escape)]
    public void The_end_of_a_line_closes_no_notice_and_words_that_go_by_themselves_keep_nobody_from_writing_on(Key end)
    {
        var field = Make("Cells/Input").GetBelow<InputField>()!;
        field.Focus();
        hand.Type("Who has ");
        game.World.Play(0.1f);
        MessagePopupExtension.ConfirmDlg("The season is over", () => MessagePopupExtension.SystemDlg("A new one begins"));
        hand.Type("soup?");
        game.World.Play(0.1f);
        hand.Press(end);
        game.World.Play(0.8f);
        Assert.Equal(PopupUIType.MsgConfirm, UI.GetActivePopup());

        hand.Press(end);
        game.World.Play(0.2f);
        Assert.Equal(PopupUIType.MsgSystem, UI.GetActivePopup());
        hand.Type("bread");
        game.World.Play(0.1f);
        Assert.Equal("Who has bread", field.Value);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_tooltip_lies_over_a_question(bool isHeld)
    {
        var button = Make("Cells/Button");
        button.Add<Tip>();
        game.World.Step(0.1f);
        var rect = (RectTransform)button.Transform;
        var (min, max) = rect.WorldCorners;
        hand.Move(UI.GetCanvas()!.WorldToScreen((min + max) / 2));
        if (isHeld)
            hand.Down(UI.GetCanvas()!.WorldToScreen((min + max) / 2));
        game.World.Play(1);
        Assert.True(UI.FindPopupUI(PopupUIType.MsgToolTip) is { Enabled: true });
        Ask();
        game.World.Play(0.2f);
        Assert.False(UI.FindPopupUI(PopupUIType.MsgToolTip) is { Enabled: true });
    }

    sealed class Tip : ToolTipArea
    {
        protected override void Tell(PointerEvent e) => MessagePopupExtension.ToolTip("Sharp", e);
    }

    [Fact]
    public void What_only_tells_something_goes_at_once_and_before_what_has_come_beneath_it()
    {
        MessagePopupExtension.ConfirmDlg("Strengthened!", () => answers.Add("seen"));
        UI.CreatePopupUI(UtilPopupUI.GetResourcesName(PopupUIType.ServiceCenter), UI.GetDynamicPanel());
        UI.ShowPopupUI(PopupUIType.ServiceCenter, null);
        game.World.Play(0.1f);

        hand.Press(Key.Enter);
        game.World.Play(0.1f);

        Assert.Equal(["seen"], answers);
        Assert.Equal(PopupUIType.ServiceCenter, UI.GetActivePopup());
    }
}
