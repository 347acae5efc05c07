using System.Diagnostics;
using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Input;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.Net;
using Game.Stage;
using Game.UI.Framework;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>
/// Presses whatever can be pressed, and the back key. If that ends the game, it starts it again; it never deletes its
/// account.
/// </summary>
sealed class Monkey(Person player, Diary diary, int seed)
{
    /// <summary>There is no going on without ending the game.</summary>
    public sealed class Stuck(string why) : Exception(why);

    const string BackKey = "the back key";
    const string Wheel = "the wheel";
    const uint DeletesAccount = 203060023;
    const int PressesToLeave = 150;
    const float LongestLock = 40;
    const float LongestFight = 620;

    // Beyond game time, for what other processes do.
    static readonly TimeSpan patience = TimeSpan.FromSeconds(40);
    static readonly string[] doorsToOthers = ["WorldBoss", "Chat", "Panel(Arena)"];
    static readonly string[] words =
        ["Moss", "Bramble", "이끼숲", "2", "0", "-7", "99999999999", " ", "{0}", "<color=Red>", "'; --", new('W', 70)];

    readonly Random random = new(seed);
    readonly Curiosity curiosity = new(seed);

    /// <summary>
    /// It reads what it meets, and goes where others play and talk. That happens in real time, and so never twice the
    /// same way.
    /// </summary>
    public bool HasTime { get; init; }

    public int Tried => curiosity.Tried;

    static PopupUIType Top => VezUIManager.IsInstance() ? VezUIManager.Instance.GetActivePopup() : PopupUIType.None;

    public static SceneType Scene => VezSceneManager.IsInstance() && !VezSceneManager.Instance.IsLoading
        ? VezSceneManager.CurrentScene?.GetSceneType() ?? SceneType.None : SceneType.LoadingScene;

    /// <summary>The server runs these by its own clock.</summary>
    static bool IsLive => Scene is >= SceneType.ArenaScene and <= SceneType.WorldBossLoadingScene;

    /// <summary>A lesson that points at a button waits for the player, and so does the enemy.</summary>
    static bool IsFighting => Scene > SceneType.LobbyScene
        && !IsLive
        && Top == PopupUIType.None
        && !VezTutorialManager.Instance.IsTutorialFocusing();

    static bool IsInFreeLobby => Scene == SceneType.LobbyScene
        && Top == PopupUIType.None
        && (Person.CanClick("WorldMap") || Person.CanClick("ShowBottom"))
        && !AutoFade.isFade
        && !ClientNet.IsLockView
        && !TouchBlock.isActive;

    static int Requests => VezNetworkManger.IsInstance() ? VezNetworkManger.Web?.SequenceCount ?? 0 : 0;

    static string Place => $"{Top} in {Scene}";

    public void Play()
    {
        if (IsFighting && random.Next(6) == 0)
            Fight();
        else if (Top == PopupUIType.ArenaMatchingUI && random.Next(2) == 0)
            WaitForOthers();
        else if (IsLive && Top == PopupUIType.None && random.Next(30) == 0)
            HurryMatch();
        else
            PressSomething();
    }

    /// <summary>The back key, or else some button, leads out of everything.</summary>
    public void GoToLobby()
    {
        curiosity.LoseTrack();
        var visited = new HashSet<string>();
        for (var presses = 0; !IsInFreeLobby; presses++)
        {
            if (presses == PressesToLeave)
                throw new Stuck($"there is no way to the lobby from {Place}");
            var before = Place;
            var triesBackKey = Scene == SceneType.LobbyScene
                ? Top != PopupUIType.None
                : Scene > SceneType.LobbyScene && (visited.Add(before) || random.Next(4) == 0); // it may only open the pause
            if (triesBackKey)
            {
                diary.Note($"{BackKey} at {before}");
                player.Hand.Press(Key.Escape);
            }
            Pass(1);
            if (Place == before && !IsInFreeLobby)
                Play();
        }
        curiosity.LoseTrack();
    }

    /// <summary>From the start of the game. False if it doesn't know the player any more.</summary>
    public bool SignIn()
    {
        WaitFor("the title leads nowhere", () =>
        {
            if (Scene == SceneType.SplashScene && Top == PopupUIType.None && player.Hand.IsDone)
                player.Hand.Click(Screen.Size / 2);
            return Scene == SceneType.LobbyScene
                || (Scene == SceneType.SplashScene && Top != PopupUIType.None && Offered().Count > 0);
        });
        WaitFor("the scene stays dark", () => !AutoFade.isFade && VezUIManager.Instance.PreviousUI == null);
        return Scene == SceneType.LobbyScene;
    }

    /// <summary>No game time passes meanwhile, so that the same seed plays the same on any machine.</summary>
    public void WaitForServer()
    {
        for (var start = Stopwatch.GetTimestamp(); Person.WaitsForServer && !player.HasLeft; World.Current.Step(0))
        {
            if (Stopwatch.GetElapsedTime(start) > patience)
                throw new Stuck($"the server doesn't answer at {Place}");
            Thread.Sleep(1);
        }
    }

    void PressSomething()
    {
        Dictionary<string, RectTransform[]> things = [];
        var since = Time.RealNow;
        WaitFor("nothing can be pressed", () =>
        {
            // Some screens wait for a touch anywhere. A new start sets the clock back.
            if (Math.Abs(Time.RealNow - since) > 2 && player.Hand.IsDone)
            {
                player.Hand.Click(Screen.Size / 2);
                since = Time.RealNow;
            }
            return (things = Offered()).Count > 0;
        });
        if (HasTime)
            player.Look();
        var back = $"{BackKey} at {Top}";
        var place = Place;
        var requests = Requests;
        var choice = curiosity.Choose(Scene == SceneType.SplashScene ? [.. things.Keys] : [.. things.Keys, back]);
        if (choice == back)
        {
            diary.Press(back);
            player.Hand.Press(Key.Escape);
        }
        else
        {
            Press(things[choice][random.Next(things[choice].Length)]);
        }
        // Now and then the next press comes before the screen has caught up.
        Pass(random.Next(10) switch { 0 or 1 => 0, 2 => 2, _ => 0.4f });
        var rows = things.GetValueOrDefault(choice, []);
        curiosity.Judge(Boredom(), ledOn: Place != place || HasChanged());

        double Boredom()
        {
            if (Requests != requests)
                return 0.3;
            var isTooltip = rows.Length > 0 && rows[0].Get<IPointerClick>() == null;
            return isTooltip ? 4 : 1 / Math.Sqrt(Math.Max(rows.Length, 1));
        }

        bool HasChanged() => rows.Length > 1
            || rows.Length == 1 && (rows[0].Get<Toggle>() != null || !rows[0] || !rows[0].GameObject.ActiveSelf);
    }

    void Press(RectTransform thing)
    {
        var middle = Person.Middle(thing);
        if (thing.GameObject.GetAbove<ScrollView>() != null && random.Next(8) == 0)
        {
            diary.Press($"{Wheel} at {Top}");
            player.Hand.Move(middle);
            player.Hand.Wheel(random.Next(-12, 6));
            return;
        }
        var isTwice = random.Next(12) == 0;
        diary.Press($"{thing.Parent!.Name}/{thing.Name}{(isTwice ? " twice" : "")} at {Top}");
        player.Hand.Click(middle);
        if (isTwice)
        {
            if (!HasTime) // or it would race with the reply to the first
                Pass(0);
            player.Hand.Click(middle);
        }
        if (thing.Get<InputField>() == null)
            return;
        player.Hand.Type(random.Next(2) == 0 ? $"Fern{random.Next(1000)}" : words[random.Next(words.Length)]);
        if (random.Next(2) == 0)
            player.Hand.Press(Key.Enter);
    }

    /// <summary>Rows of a list count as one thing; the buttons of a dialog are new over each screen.</summary>
    Dictionary<string, RectTransform[]> Offered() => Person.Seen<Component>()
        .Where(part => part is IPointerClick or (IPointerDown and not ScrollView) && part.Enabled)
        .Select(part => part.Transform)
        .OfType<RectTransform>()
        .Distinct()
        .Where(IsAllowed)
        .Where(IsOnScreen)
        .Where(Person.IsWithinReach)
        .GroupBy(NameOf)
        .ToDictionary(rows => rows.Key, rows => rows.ToArray());

    static bool IsOnScreen(RectTransform thing)
    {
        var middle = Person.Middle(thing);
        return middle == Vector2.Clamp(middle, default, Screen.Size);
    }

    static string NameOf(RectTransform thing)
    {
        var isOfDialog = Top >= PopupUIType.UIType_Message && thing.GameObject.GetAbove<IMessagePopupUI>() != null;
        return isOfDialog ? $"{thing.Path} over {VezUIManager.Instance.GetPrevActivePopup()?.GetPopupUIType()}" : thing.Path;
    }

    bool IsAllowed(RectTransform thing)
    {
        if (thing.Name == "Button_Yes"
            && Top == PopupUIType.MsgConfirm
            && Person.Sees(TemplateExtension.GetText(DeletesAccount)))
            return false;
        return HasTime || !doorsToOthers.Any(thing.Path.Contains) && thing.GameObject.GetAbove<NoticeCommonUI>() == null;
    }

    /// <summary>Leaves it to the hero, until something asks for the player.</summary>
    void Fight()
    {
        diary.Note($"a fight in {Scene}");
        var end = Time.RealNow + LongestFight;
        var frames = 0;
        while (IsFighting && Time.RealNow < end)
        {
            if (frames++ % 100 == 0)
                VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_Skill;
            Step();
        }
        if (IsFighting)
            throw new Stuck($"a fight in {Scene} doesn't end");
    }

    void WaitForOthers()
    {
        diary.Note("a wait for others");
        for (var end = Time.RealNow + LongestLock; Top == PopupUIType.ArenaMatchingUI && Time.RealNow < end;)
            Step(atPace: true);
    }

    void HurryMatch()
    {
        diary.Note("a match cut short");
        ArenaSteps.Hurry(seconds: 2);
        Pass(1);
    }

    void Pass(float seconds)
    {
        var end = Time.RealNow + seconds;
        while (!player.Hand.IsDone || Time.RealNow < end)
            if (!Step())
                return;
    }

    void WaitFor(string otherwise, Func<bool> isSo)
    {
        var end = Time.RealNow + LongestLock;
        var overdueSince = 0L;
        var frames = 0;
        while (frames++ % 3 != 0 || !isSo())
        {
            if (overdueSince == 0 && Time.RealNow > end)
                overdueSince = Stopwatch.GetTimestamp();
            if (overdueSince != 0 && Stopwatch.GetElapsedTime(overdueSince) > patience)
                throw new Stuck($"{otherwise} at {Place}");
            if (!Step(atPace: overdueSince != 0))
            {
                end = Time.RealNow + LongestLock;
                overdueSince = 0;
            }
        }
    }

    /// <summary>False if the game has ended, and begun anew.</summary>
    bool Step(bool atPace = false)
    {
        if (player.HasLeft)
        {
            diary.Note("a new start");
            curiosity.Judge(20, ledOn: false);
            player.Relaunch();
            return false;
        }
        World.Current.KeepsAssets = true; // loading would take most of the time
        player.Step(atPace || IsLive);
        WaitForServer();
        diary.See(Top);
        return true;
    }
}
