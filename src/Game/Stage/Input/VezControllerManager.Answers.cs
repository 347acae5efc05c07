using Engine.Input;
using Game.App;
using Game.UI.Framework;

namespace Game.Stage;

// Which presses answer what has come up: Enter and a gamepad's A agree, Escape, Start and B go back. But nobody foresees when a
// question comes, and the hand may be in the midst of something else. So what costs something or can't be taken back
// wants a press of its own, and so does whatever comes in the midst of a line: the keys have to rest until it has been
// seen. From then on, they count for as long as it stays.
partial class VezControllerManager
{
    const float SecondsToSee = 0.6f;

    /// <summary>
    /// The seconds that count of a long frame: what a gamepad does between two pictures, nobody hears of.
    /// </summary>
    const float LongestLook = 0.1f;

    static readonly Key[] answers = [Key.Enter, Key.PadSouth, Key.Escape, Key.PadStart, Key.PadEast];

    double lastUse, lastRest, popupsChanged;
    int knownChanges;

    /// <summary>Time as somebody sees it who waits for a picture: a hitch is short.</summary>
    public double SecondsSeen { get; private set; }

    /// <summary>The player says yes: with Enter, or a gamepad's A.</summary>
    public static bool Agrees => Keys.WentDown(Key.Enter) || Instance.IsForPopup(Key.PadSouth);

    bool GoesBack => (Keys.WentUp(Key.Escape) || Keys.WentUp(Key.PadStart) || IsForPopup(Key.PadEast))
        && (!WantsOwnPress || IsOwnPress(popupsChanged));

    static bool WantsOwnPress =>
        Screens.HasInterruptedWriting || Screens.GetLastActivePopup() is IAsks { NoCommits: true };

    /// <summary>Nobody who asks later hears of it.</summary>
    public static void TakeAgreement()
    {
        Keys.Take(Key.Enter);
        Keys.Take(Key.PadSouth);
    }

    /// <summary>
    /// What is pressed now is meant for a question on the popup on top. Only what commits the player, or has come while he wrote,
    /// has to ask for it.
    /// </summary>
    /// <param name="asked">When it came, in <see cref="SecondsSeen"/>.</param>
    public bool IsOwnPress(double asked) =>
        knownChanges == Screens.ActiveChanges && lastRest - SecondsToSee >= Math.Max(asked, popupsChanged);

    /// <summary>A fight has its own use for these buttons, and goes on under some popups.</summary>
    bool IsForPopup(Key button) => Keys.WentDown(button) && (VezSceneManager.CurrentScene is not BattleScene
        || Screens.GetActivePopup() != PopupUIType.None && knownChanges == Screens.ActiveChanges
            && SecondsSeen - popupsChanged >= SecondsToSee && !BattleKey.HasTakenPress);

    void WatchAnswers()
    {
        SecondsSeen += Math.Min(Time.UnscaledDelta, LongestLook);
        if (knownChanges != Screens.ActiveChanges)
        {
            knownChanges = Screens.ActiveChanges;
            popupsChanged = SecondsSeen;
        }
        if (SecondsSeen - lastUse >= SecondsToSee)
            lastRest = SecondsSeen;
        if (Array.Exists(answers, Keys.IsDown)
            || Screens.HasInterruptedWriting && Keys.Strokes.Length > 0) // who still writes has seen nothing yet
            lastUse = SecondsSeen;
    }
}
