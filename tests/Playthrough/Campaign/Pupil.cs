using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;

namespace Playthrough.Tests;

/// <summary>How a player follows whichever lesson the lobby has for him.</summary>
static class Pupil
{
    public static PopupUIType Top => VezUIManager.Instance.GetActivePopup();

    public static bool IsTalking => VezUIManager.Instance.FindActivePopupUI(PopupUIType.TalkScriptPopupUI);

    /// <summary>What the arrow points at.</summary>
    public static RectTransform? Pointed => GameObject.Find("Tutorial_Arrow")?.Transform.Parent as RectTransform;

    static bool IsLed => IsTalking || VezTutorialManager.Instance.IsTutorialOngoing();

    /// <summary>Until he is on his own, or a battle begins. Answers the names of what he has clicked.</summary>
    /// <param name="until">He stops before this thing.</param>
    public static List<string> FollowLesson(this Person player, string? until = null)
    {
        List<string> clicked = [];
        for (var steps = 0; IsLedSoon(player); steps++)
        {
            Assert.True(steps < 100, $"the lesson doesn't end: {string.Join(", ", clicked)}");
            player.WaitFor("a talk, an arrow or a dialog", () => !IsLed || IsTalking || Pointed != null || Top >= PopupUIType.MsgConfirm);
            player.WaitForServer();
            if (Top >= PopupUIType.MsgConfirm && Pointed?.Name != "Button_Yes")
                player.CloseDialog();
            else if (IsTalking)
                Listen(player);
            else if (Pointed is { Name: var name } thing)
            {
                if (name == until)
                    break;
                player.Shoot(name);
                if (Pointed != thing || IsTalking)
                    continue; // it was only to be looked at
                player.Click($"{name} under the arrow", () => thing);
                clicked.Add(name);
                if (name == "Start")
                    break;
            }
        }
        return clicked;
    }

    /// <summary>With its last button, which is yes.</summary>
    public static void CloseDialog(this Person player)
    {
        var dialog = VezUIManager.Instance.GetLastActivePopup()!;
        player.Watch(0.5f);
        if (dialog.Enabled && dialog.GetTransform().GameObject.GetAllBelow<ExtendedButton>().LastOrDefault() is { } button)
            player.Click<ExtendedButton>("the dialog's button", found => found == button);
    }

    /// <summary>Between two steps, a reply or a show may be waited for.</summary>
    static bool IsLedSoon(Person player)
    {
        player.WaitForServer();
        player.WaitFor("a show to end", () => IsLed || !AutoFade.isFade && !TouchBlock.isActive
            && (Top != PopupUIType.LobbyCombineResultPopupUI || Person.CanClick("Button_Combine")));
        if (!IsLed)
            player.Watch(0.5f);
        return IsLed;
    }

    static void Listen(Person player)
    {
        player.Watch(Person.TakesPictures ? 5 : 0.5f);
        if (Top != PopupUIType.TalkScriptPopupUI && Top >= PopupUIType.MsgConfirm)
            return;
        player.ShootNow("talk");
        player.Click("Skip");
        player.WaitFor("the end of the talk", () => !IsTalking);
    }
}
