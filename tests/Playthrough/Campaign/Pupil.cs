using Engine.Core;
using Engine.Input;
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

    /// <summary>It lies over all else, also over a talk that has begun later.</summary>
    static IPopupUI? Dialog => Person.Seen<UIEventMessageHandler>()
        .OfType<IPopupUI>()
        .LastOrDefault(popup => popup is IMessagePopupUI { Enabled: true } and not ToolTipPopupUI);

    static bool IsLed => IsTalking || VezTutorialManager.Instance.IsTutorialOngoing();

    /// <summary>Until he is on his own, or a battle begins. Answers the names of what he has clicked.</summary>
    /// <param name="until">He stops before this thing.</param>
    public static List<string> FollowLesson(this Person player, string? until = null)
    {
        List<string> clicked = [];
        for (var steps = 0; IsLedSoon(player, steps > 0 ? 3 : 0.5f); steps++)
        {
            Assert.True(steps < 100, $"the lesson doesn't end: {string.Join(", ", clicked)}, and then {Pointed?.Name} in {Top}");
            player.WaitFor("a talk, an arrow or a dialog", () => !IsLed || IsTalking || Pointed != null || Top >= PopupUIType.MsgConfirm);
            player.WaitForServer();
            if (Dialog != null && Pointed?.Name != "Button_Yes")
                player.CloseDialog();
            else if (IsTalking)
                Listen(player);
            else if (Pointed is { Name: var name } thing)
            {
                if (name == until)
                    break;
                player.Shoot(name);
                if (Pointed != thing || IsTalking || !Person.IsWithinReach(thing))
                    continue; // news have come between
                clicked.Add(name);
                if (name == "Start")
                {
                    player.Watch(0.5f);
                    player.Press(Key.Enter); // it is golden, also above the lesson's block
                    break;
                }
                player.Click($"{name} under the arrow", () => thing);
            }
        }
        return clicked;
    }

    /// <summary>With its last button, which is yes.</summary>
    public static void CloseDialog(this Person player)
    {
        player.Watch(0.5f);
        if (Dialog?.GetTransform().GameObject.GetAllBelow<ExtendedButton>().LastOrDefault() is { } button
            && Person.IsWithinReach((RectTransform)button.Transform))
            player.Click<ExtendedButton>("the dialog's button", found => found == button);
    }

    /// <summary>Between two steps, a reply or a show may be waited for.</summary>
    static bool IsLedSoon(Person player, float seconds)
    {
        player.WaitForServer();
        player.WaitFor("a show to end", () => IsLed || !AutoFade.isFade && !TouchBlock.isActive
            && (Top != PopupUIType.LobbyCombineResultPopupUI || Person.CanClick("Button_Combine")));
        var end = Time.RealNow + seconds;
        player.WaitFor("the next step", () => IsLed || Time.RealNow > end);
        return IsLed;
    }

    static void Listen(Person player)
    {
        player.Watch(Person.TakesPictures ? 5 : 0.5f);
        if (!Person.CanClick("Skip"))
            return; // news have come between
        player.ShootNow("talk");
        player.Click("Skip");
        player.WaitFor("the end of the talk", () => !IsTalking);
    }
}
