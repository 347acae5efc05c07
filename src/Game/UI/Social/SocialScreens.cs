using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Social;

/// <summary>What the screens of friends, guilds and chat all do.</summary>
static class SocialScreens
{
    const uint DaysAgo = 200020041, HoursAgo = 200020042, MomentAgo = 200020141;

    static readonly RecurringDialog question = new();

    /// <summary>A text, filled in. What players have written is safe in it.</summary>
    public static string Words(uint text, params object[] values) =>
        TemplateExtension.GetTextFormat(text, [.. values.Select(value => value is string words ? Text.Escape(words) : value)]);

    /// <summary>Words that go away by themselves.</summary>
    public static void Tell(uint text, params object[] values) => MessagePopupExtension.SystemDlg(Words(text, values));

    /// <summary>A question with yes and no.</summary>
    public static void Ask(Action onYes, uint text, params object[] values) =>
        question.Show(new() { message = Words(text, values), showCancelButton = true, confirmAction = onYes });

    /// <summary>What it was about has changed meanwhile.</summary>
    public static void WithdrawQuestion() => question.Withdraw();

    /// <summary>No other screen lies over it; a dialog may.</summary>
    public static bool IsOnTop(UIPopup popup)
    {
        var isBelowDialog = Screens.GetActivePopup() >= PopupUIType.UIType_Message;
        return ReferenceEquals(isBelowDialog ? Screens.GetPrevActivePopup() : Screens.GetLastActivePopup(), popup);
    }

    /// <summary>For whoever hears that writing has ended: there is something, and Enter has ended it.</summary>
    public static bool IsEntered(InputField field) => field is { Value: not "", WasEntered: true };

    public static string Ago(TimeSpan since) => since switch
    {
        { Days: >= 1 and var days } => Words(DaysAgo, days),
        { Hours: >= 1 and var hours } => Words(HoursAgo, hours),
        _ => Words(MomentAgo),
    };
}
