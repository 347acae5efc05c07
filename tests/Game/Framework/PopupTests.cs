using System.Numerics;
using System.Reflection;
using Engine.Audio;
using Engine.Core;
using Engine.Device;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Stage;
using Game.UI.Account;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.Tests;

/// <summary>Popups and dialogs on a main canvas, without a window.</summary>
public sealed class PopupTests : IDisposable
{
    readonly GameFixture game = new();

    public PopupTests()
    {
        new GameObject("Bus").Add<VezProxyManager>();
        EngineObject.Instantiate(Content.Load<GameObject>("Cells/MainCanvas")!);
        Assert.True(game.PlayUntil(() => VezUIManager.IsInstance() && UI.GetCanvas() != null));
        game.World.Step(Frame);
    }

    const float Frame = 1 / 30f;

    public void Dispose() => game.Dispose();

    static VezUIManager UI => VezUIManager.Instance;

    static T Popup<T>(PopupUIType type) where T : class => UI.FindPopupUI<T>(type)!;

    static bool IsOpen(PopupUIType type) =>
        UI.FindPopupUI(type) is { Enabled: true } popup && popup.GetTransform().GameObject.ActiveInHierarchy;

    static int OrderOf(PopupUIType type) => UI.GetPopupCanvas(UI.FindPopupUI(type)!)!.SortingOrder;

    static string Words(PopupUIType type) =>
        string.Join('|', UI.FindPopupUI(type)!.GetTransform().GameObject.GetAllBelow<Text>().Select(t => t.Value));

    static void Press(PopupUIType type, string button)
    {
        var popup = UI.FindPopupUI(type)!;
        var press = popup.GetType().BaseType!.GetMethod(button, BindingFlags.Instance | BindingFlags.NonPublic)!;
        press.Invoke(popup, null);
    }

    static void Open(PopupUIType type, object? argument = null, Transform? on = null)
    {
        if (UI.FindPopupUI(type) == null)
            UI.CreatePopupUI(UtilPopupUI.GetResourcesName(type), on);
        Assert.True(UI.ShowPopupUI(type, argument));
    }

    string Heard(Action act)
    {
        game.World.Play(2); // what sounded before is over
        act();
        return string.Join(' ', game.World.Service<SoundService>().Voices.Where(voice => !voice.IsDone).Select(voice => voice.Id));
    }

    [Theory]
    [InlineData("Button", true, "button")]
    [InlineData("Button", false, "")]
    [InlineData("Close", true, "button_back")]
    [InlineData("Tab", true, "button_tab")]
    [InlineData("Tab", false, "button_locked")]
    [InlineData("Switch", true, "button_toggle")]
    [InlineData("Check", false, "button_locked")]
    public void What_is_pressed_is_heard(string cell, bool isUsable, string sound)
    {
        VezSoundManager.Instance.InitAudioController();
        var control = EngineObject.Instantiate(Content.Load<GameObject>("Cells/" + cell)!, UI.GetDynamicPanel());
        control.GetBelow<Selectable>()!.Interactable = isUsable;

        Assert.Equal(sound, Heard(() => control.GetBelow<IPointerClick>()!.OnPointerClick(new())));
    }

    [Fact]
    public void Windows_are_heard_as_they_come_and_go()
    {
        VezSoundManager.Instance.InitAudioController();
        Assert.Equal("popup_open", Heard(() => Open(PopupUIType.ServiceCenter)));
        Assert.Equal("", Heard(() => Open(PopupUIType.ServiceCenter))); // it was there
        Assert.Equal("popup_close", Heard(() => UI.HidePopupUI(PopupUIType.ServiceCenter)));
        Assert.Equal("", Heard(() => UI.HidePopupUI(PopupUIType.ServiceCenter)));

        Open(PopupUIType.LobbyCollectionRewardPopup, new CollectionRewardDataSet());
        Assert.Equal("popup_close", Heard(Popup<ModulePopup>(PopupUIType.LobbyCollectionRewardPopup).OnHide));
    }

    [Fact]
    public void Popups_stack_and_the_back_key_closes_them_in_order()
    {
        Open(PopupUIType.Review);
        Open(PopupUIType.GameNoticeUI);
        Open(PopupUIType.ServiceCenter);
        Open(PopupUIType.TimerPopupUI, new TimerPopupContext { timeValue = 5 }, UI.GetHighPopupPanel());
        PopupUIType[] opened =
            [PopupUIType.Review, PopupUIType.GameNoticeUI, PopupUIType.ServiceCenter, PopupUIType.TimerPopupUI];
        Assert.Equal([100, 200, 300, 100], opened.Select(OrderOf));

        var review = UI.FindPopupUI(PopupUIType.Review);
        Open(PopupUIType.Review);
        Assert.Same(review, UI.FindPopupUI(PopupUIType.Review));
        Assert.Equal((300, 100), (OrderOf(PopupUIType.Review), OrderOf(PopupUIType.GameNoticeUI)));

        PopupUIType[] fromTop =
            [PopupUIType.Review, PopupUIType.TimerPopupUI, PopupUIType.ServiceCenter, PopupUIType.GameNoticeUI];
        foreach (var top in fromTop)
        {
            Assert.Equal(top, UI.GetActivePopup());
            VezControllerManager.Instance.TouchBackButton();
            Assert.False(IsOpen(top));
        }
        Assert.Equal(PopupUIType.None, UI.GetActivePopup());
    }

    [Fact]
    public void The_back_key_leaves_no_question_without_an_answer()
    {
        const uint reallyQuit = 203060004;
        TableRows.Fill(Tables.String, new StringContext { m_uID = reallyQuit, m_szData = "Leave?" });
        new GameObject("Title").Add<SplashScene>(); // opens popups that are asked for
        List<string> answers = [];
        MessagePopupExtension.ConfirmDlg("Fetch it?", () => answers.Add("yes"), () => answers.Add("no"));
        VezControllerManager.Instance.TouchBackButton();
        MessagePopupExtension.ConfirmDlg("Begin anew", () => answers.Add("seen"));
        VezControllerManager.Instance.TouchBackButton();
        Assert.Equal(["no", "seen"], answers);

        Open(PopupUIType.UseAgreement, true);
        VezControllerManager.Instance.OnClickSplashEscape();
        Assert.Equal("Leave?", GameFixture.Dialog);
        VezControllerManager.Instance.OnClickSplashEscape();
        Assert.True(IsOpen(PopupUIType.UseAgreement));
        Assert.False(game.World.IsQuitting);
    }

    [Fact]
    public void Dialogs_come_one_at_a_time_and_none_is_lost()
    {
        List<string> done = [];
        for (var i = 1; i <= 3; i++)
        {
            var name = $"question {i}";
            MessagePopupExtension.ConfirmDlg(name, () => done.Add(name));
        }
        MessagePopupExtension.SystemDlg("a toast", () => done.Add("toast"));
        MessagePopupExtension.RewardDlg("rewards", []);

        for (var i = 1; i <= 3; i++)
        {
            Assert.Contains($"question {i}", Words(PopupUIType.MsgConfirm));
            Assert.Null(UI.FindPopupUI(PopupUIType.MsgSystem));
            Press(PopupUIType.MsgConfirm, "OnClickAction");
            game.World.Step(Frame);
        }
        Assert.Contains("a toast", Words(PopupUIType.MsgSystem));
        Time.Scale = 0; // no pause holds it
        Assert.True(game.PlayUntil(() => IsOpen(PopupUIType.MsgReward), seconds: 3));
        Assert.Equal(["question 1", "question 2", "question 3", "toast"], done);
    }

    [Fact]
    public void A_question_waits_for_no_toast_and_cuts_none_short()
    {
        List<string> done = [];
        MessagePopupExtension.SystemDlg("first toast", () => done.Add("first toast"));
        MessagePopupExtension.SystemDlg("second toast", () => done.Add("second toast"));
        MessagePopupExtension.ConfirmDlg("question", () => done.Add("yes"), null);
        MessagePopupExtension.RewardDlg("rewards", []);
        Assert.Equal(("first toast", PopupUIType.MsgConfirm), (Words(PopupUIType.MsgSystem), UI.GetActivePopup()));
        Assert.True(OrderOf(PopupUIType.MsgSystem) > OrderOf(PopupUIType.MsgConfirm));

        game.World.Play(3);
        Assert.Equal("first toast", Assert.Single(done));
        Assert.Equal(PopupUIType.MsgConfirm, UI.GetActivePopup());

        Press(PopupUIType.MsgConfirm, "OnClickAction");
        Assert.True(game.PlayUntil(() => IsOpen(PopupUIType.MsgReward), seconds: 3));
        Assert.Equal(["first toast", "yes", "second toast"], done);
    }

    [Fact]
    public void A_toast_that_lies_over_a_question_may_bring_the_next_one_too()
    {
        var isRead = false;
        MessagePopupExtension.SystemDlg("first", () => MessagePopupExtension.SystemDlg("second", () => isRead = true));
        MessagePopupExtension.ConfirmDlg("question", static () => { }, null);
        Press(PopupUIType.MsgConfirm, "OnClickAction");
        Assert.True(game.PlayUntil(() => isRead, seconds: 5));
    }

    [Fact]
    public void A_tooltip_does_not_write_over_a_question()
    {
        var asked = 0;
        MessagePopupExtension.ConfirmDlg("first", () => asked++);
        UI.CreatePopupUI(UtilPopupUI.GetResourcesName(PopupUIType.MsgToolTip), UI.GetMessagePanel());
        MessagePopupExtension.ConfirmDlg("second", () => asked += 10);
        MessagePopupExtension.ToolTip("help", new PointerEvent());
        game.World.Step(Frame);
        Assert.Contains("first", Words(PopupUIType.MsgConfirm));

        Press(PopupUIType.MsgConfirm, "OnClickAction");
        game.World.Step(Frame);
        Assert.Contains("second", Words(PopupUIType.MsgConfirm));
        Press(PopupUIType.MsgConfirm, "OnClickAction");
        Assert.Equal(11, asked);
    }

    [Fact]
    public void Whoever_writes_a_picture_into_a_dialog_is_told_at_once()
    {
        MessagePopupExtension.InputDlg("Her name?", "", static name => MessagePopupExtension.ConfirmDlg($"{name} is taken"), null);
        game.World.Step(Frame);
        var field = UI.FindPopupUI(PopupUIType.MsgInput)!.GetTransform().GameObject.GetBelow<InputField>()!;
        for (var i = 0; i < 3; i++)
        {
            field.Value = "Sina \U0001F600";
            game.World.Step(Frame);
            Assert.Equal(("", true, PopupUIType.MsgInput), (field.Value, IsOpen(PopupUIType.MsgSystem), UI.GetActivePopup()));
        }
        MessagePopupExtension.ConfirmDlg("news");
        Assert.True(game.PlayUntil(() => !IsOpen(PopupUIType.MsgSystem), seconds: 2), "told once");
        Assert.Equal(PopupUIType.MsgInput, UI.GetActivePopup());

        field.Value = "Sina";
        Press(PopupUIType.MsgInput, "OnClickAction");
        Assert.Contains("news", Words(PopupUIType.MsgConfirm));
        Press(PopupUIType.MsgConfirm, "OnClickAction");
        game.World.Step(Frame);
        Assert.Contains("Sina is taken", Words(PopupUIType.MsgConfirm));
    }

    [Fact]
    public void A_question_without_words_leaves_no_empty_dialog()
    {
        MessagePopupExtension.ConfirmDlg("");
        MessagePopupExtension.ConfirmDlg("next");
        game.World.Step(Frame);
        Assert.Contains("next", Words(PopupUIType.MsgConfirm));
    }

    [Fact]
    public void Reserved_notices_outlive_their_scene()
    {
        UI.ReserveMessage(new ConfirmMessageDialog { message = "unlocked" });
        MessagePopupExtension.ConfirmDlg("shown");
        MessagePopupExtension.ConfirmDlg("waiting");
        UI.RemoveAllPopupUI();

        UI.FlushReservedMessages(PopupUIType.MsgConfirm);
        Assert.Contains("unlocked", Words(PopupUIType.MsgConfirm));
        Press(PopupUIType.MsgConfirm, "OnClickAction");
        game.World.Step(Frame);
        Assert.False(IsOpen(PopupUIType.MsgConfirm));
    }

    [Fact]
    public void Options_count_once_however_often_they_are_opened()
    {
        Open(PopupUIType.GameOptionUI);
        UI.HidePopupUI(PopupUIType.GameOptionUI);
        VezDataManager.Option.BgmVolume = 0.75f;
        Open(PopupUIType.GameOptionUI);

        var louder = GameObject.Find("Louder")!.Get<ExtendedButton>()!;
        List<float> volumes = [];
        for (var i = 0; i < 4; i++)
        {
            louder.OnPointerClick(new PointerEvent());
            volumes.Add(MathF.Round(VezDataManager.Option.BgmVolume, 3));
        }
        Assert.Equal([0.85f, 0.95f, 1, 1], volumes);
    }

    [Fact]
    public void Whoever_turns_away_from_another_account_keeps_his_own()
    {
        var other = new LinkAccountData { level = 34, nickname = "Odessa" };
        var popup = PopupUIType.AccountLoadData;
        var services = IPlatformServices.Current;
        IPlatformServices.Current = new PretendedServices();
        VezDataManager.InitNetworkData();
        Open(PopupUIType.GameOptionUI, true);
        foreach (var goesBack in (bool[])[true, false])
        {
            VezLoginManager.Instance.LinkAccount(LoginType.FaceBook);
            Assert.True(VezLoginManager.Instance.IsLinkLogin());
            Open(popup, other);
            if (goesBack)
            {
                Popup<AccountLoadDataPopupUI>(popup).OnClickLoadAccountSelect();
                VezControllerManager.Instance.TouchBackButton();
            }
            else
            {
                Popup<AccountLoadDataPopupUI>(popup).SendSelectData(); // what was chosen before is forgotten
            }
            Assert.False(IsOpen(popup) || VezLoginManager.Instance.IsLinkLogin());
        }
        IPlatformServices.Current = services;
    }

    [Fact]
    public void Panels_fade_while_the_game_stands_still()
    {
        Time.Scale = 0;
        UI.HideCanvasGroup(CanvasGroupType.Static | CanvasGroupType.Dynamic | CanvasGroupType.Top);
        for (var i = 0; i < 8; i++)
            game.World.Step(Frame);
        Assert.True(UI.IsHideCanvasGroup(CanvasGroupType.Static) && UI.IsHideCanvasGroup(CanvasGroupType.Dynamic));
        Assert.False(UI.IsHideCanvasGroup(CanvasGroupType.Hud));
        Assert.False(UI.GetTopPanel()!.GameObject.ActiveSelf);

        UI.SaveCanvasStatus();
        Assert.Equal(
            CanvasGroupType.Hud | CanvasGroupType.High | CanvasGroupType.Tutorial | CanvasGroupType.Top, UI.LoadCanvasStatus());
    }

    [Fact]
    public void Requests_that_hold_the_screen_quietly_show_it_after_a_second_also_in_a_row()
    {
        var bus = VezProxyManager.GetGameProxy()!;
        var canvas = UI.GetMainUI<BaseMainUI>()!;
        List<bool> signs = [];
        for (var request = 0; request < 3; request++)
        {
            bus.LockUI(false, true, true, false);
            bus.LockUI(true, false, false, false);
            game.World.Play(0.6f);
            signs.Add(canvas.m_goLoadingIcon.ActiveInHierarchy && canvas.m_cPreventImage.Color.A > 0);
        }
        bus.LockUI(false, true, true, false);
        game.World.Play(0.6f);
        bus.LockUI(true, false, false, true); // a fade
        game.World.Play(2);
        signs.Add(canvas.m_goLoadingIcon.ActiveInHierarchy);
        Assert.Equal([false, true, true, false], signs);
    }

    [Theory]
    [InlineData(0.02f, 0.5f)]
    [InlineData(0.98f, 0.5f)]
    [InlineData(0.5f, 0.02f)]
    [InlineData(0.5f, 0.98f)]
    public void Tooltips_open_inwards(float x, float y)
    {
        UI.ShowToolTip(new()
        {
            title = "Sword",
            message = string.Join(' ', Enumerable.Repeat("sharp", 30)),
            position = Screen.Size * new Vector2(x, y),
        });

        var frame = (RectTransform)UI.FindPopupUI(PopupUIType.MsgToolTip)!.GetTransform().Find("Frame")!;
        var (at, size) = UI.GetRectInScreenSpace(frame);
        Assert.InRange(frame.Size.X, 100, 480);
        var end = at + size;
        Assert.True(at.X >= 0 && at.Y >= 0 && end.X <= Screen.Size.X && end.Y <= Screen.Size.Y, $"{at} {size}");
    }

    [Theory]
    [InlineData("who@where.org", true)]
    [InlineData("a.b-c@mail.where.co", true)]
    [InlineData("who@where", false)]
    [InlineData("who where@x.org", false)]
    [InlineData("who@where.org\n", false)]
    public void Letters_need_an_address(string address, bool isOne) =>
        Assert.Equal(isOne, ServiceCenterUI.IsValidEmail(address));
}
