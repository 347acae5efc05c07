/*
 * Turns a typed line into calls of handlers. CommandAction looks the key up in the table Command
 * and picks a way: two keys are dealt with on the spot, Server and Ingame rows go through
 * CommandCheatGame, and the rest go to the class that the row names. Such a command is made anew
 * for each line and gets the handlers that AddAction has stored here. Run then calls each handler
 * that can take the arguments.
 */
using System.Collections;
using Engine.Core;
using Engine.Input;
using Game.App;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.DevTools;

/// <summary>Commands to which others can add handlers.</summary>
public enum eCommandKey { HELP, CLS, SPEED, PROXY, SYSTEMINFO, ADDGOLD, ADDITEM, ADDSTAMINA }

/// <summary>Runs what developers type into the console, which the key left of the 1 opens.</summary>
public sealed class CommandManager : MonoSingleton<CommandManager>
{
    const string ERROR_MATCHING_KEY = "커맨드 키 매칭 실패";
    const string ERROR_MATCHING_PARAM = "파라미터 매칭에 실패하였습니다.";
    const string ERROR_NULL_EVENT = "등록된 이벤트가 없습니다.";
    const string Overlays = "UI/ConsoleView/Overlays";

    /// <summary>
    /// By plain class name, as the column className of the table has it. A new command needs no
    /// entry here, but its name must be unique among the subclasses, or ToDictionary throws, and it
    /// needs a public constructor without parameters.
    /// </summary>
    static readonly Dictionary<string, Type> classes = typeof(BaseCommand).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(BaseCommand))).ToDictionary(type => type.Name);

    /// <summary>Behind the hero's own digits: a weapon, four pieces of armor, three of jewelry.</summary>
    static readonly int[] topItems = [1115009, 1215011, 1225011, 1235011, 1245011, 1315007, 1325007, 1335007];

    /// <summary>
    /// By key in lower case. They are kept here because a command object lasts for one line only.
    /// </summary>
    readonly Dictionary<string, List<Delegate>> m_dicActions = [];

    /// <summary>The server has answered the last command that it was sent.</summary>
    public bool m_bComplateResponse = true;

    /// <summary>The console can raise any event, so players have none.</summary>
    public static bool IsAllowed => Environment.GetEnvironmentVariable("ZARN_CHEATS") == "1";

    /// <summary>
    /// Null if commands are not allowed or the overlays did not load; the console's key then does
    /// nothing.
    /// </summary>
    public OnGUIGameSystemInfo? SystemInfo { get; private set; }

    protected override void Init()
    {
        if (IsAllowed && VezAssetBundleManager.Instantiate(Overlays, Transform) is { } overlays)
            SystemInfo = overlays.GetBelow<OnGUIGameSystemInfo>(inactive: true);
    }

    protected override void OnFrame()
    {
        if (!SystemInfo || !Keys.WentDown(Key.Backquote) || VezSceneManager.Instance.IsLoading)
            return;
        if (Screens.FindActivePopupUI(PopupUIType.ConsoleViewUI))
            Screens.HidePopupUI(PopupUIType.ConsoleViewUI);
        else
            Bus?.ShowHighPopupUI(PopupUIType.ConsoleViewUI);
    }

    public static OrderedDictionary<string, CommandContext> GetCommandCollection() =>
        Tables.Command.dicCommand;

    public void AddAction(eCommandKey key, Delegate handler) =>
        ActionsOf(key.ToString().ToLowerInvariant()).Add(handler);

    /// <summary>
    /// Finds the handler by delegate equality, so it takes the same method on the same object; a
    /// lambda must be kept by whoever added it.
    /// </summary>
    public void RemoveAction(eCommandKey key, Delegate handler) =>
        ActionsOf(key.ToString().ToLowerInvariant()).Remove(handler);

    /// <summary>
    /// Stores the new list before handing it out, so what a caller adds is not lost.
    /// </summary>
    List<Delegate> ActionsOf(string key) =>
        m_dicActions.TryGetValue(key, out var actions) ? actions : m_dicActions[key] = [];

    /// <summary>Runs a line: a key, and arguments behind it.</summary>
    public void CommandAction(string line)
    {
        // An empty line, or one of spaces only, has no key and ends here.
        if (!IsAllowed || line.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var typed, .. var arguments])
            return;
        VezLogManager.Command("{0} : {1}", "command", line);
        var key = typed.ToLowerInvariant();
        // Comes first, so the special keys below need a row in the table too.
        if (!GetCommandCollection().TryGetValue(key, out var row))
            VezLogManager.Command("{0} : {1} (help lists the commands)", ERROR_MATCHING_KEY, key);
        else if (key == "settopitem")
            StartRoutine(SetTopItem());
        else if (key == "openworldboss")
            Bus?.OnOpenWorldBoss();
        else if (row.commandGroup is CommandGroup.Server or CommandGroup.Ingame)
            Run(key, new CommandCheatGame(), ToCheat(typed, arguments, row));
        else if (GetBaseCommand(key) is { } command)
            Run(key, command, arguments);
        else
            VezLogManager.Command("{0} : {1}", ERROR_NULL_EVENT, key);
    }

    /// <summary>The name and the value that "cheatgame" would take. A command without a value sends 0.</summary>
    static string[] ToCheat(string typed, string[] arguments, CommandContext row)
    {
        // CommandCheatGame gets the name first either way: "cheatgame addgold 100" and "addgold
        // 100" both give addgold and 100. The 0 is filled in only if the row lists no parameters;
        // otherwise a missing value stays missing and Run reports it.
        if (typed.Equals("cheatgame", StringComparison.OrdinalIgnoreCase))
            return arguments;
        return arguments.Length == 0 && row.paramInfo.Count == 0 ? [typed, "0"] : [typed, .. arguments];
    }

    BaseCommand? GetBaseCommand(string key)
    {
        if (!classes.TryGetValue(GetCommandCollection()[key].className, out var type))
            return null;
        var command = (BaseCommand)Activator.CreateInstance(type)!;
        // The constructor has connected the command's own handlers already, so the added ones come
        // behind them and run later.
        command.AddActionRange(ActionsOf(key));
        return command;
    }

    static void Run(string key, BaseCommand command, string[] arguments)
    {
        // Chosen before any handler runs. More than one may fit: "cls" calls its own empty handler
        // and then the panel's.
        var matching = command.GetMatchingIndex(arguments);
        if (matching.Count == 0)
        {
            var parameters = string.Join(", ", GetCommandCollection()[key].paramInfo.Values);
            VezLogManager.Command("{0} {1} ({2})", ERROR_MATCHING_PARAM, FindExecuteCommand(key), parameters);
        }
        foreach (var index in matching)
            command.OnEvent(arguments, index);
    }

    /// <summary>The key with the kinds of its parameters; "" for one that is none.</summary>
    public static string FindExecuteCommand(string key) =>
        GetCommandCollection().TryGetValue(key, out var row)
            ? string.Join(' ', row.paramInfo.Keys.Prepend(row.commandKey))
            : "";

    public static void ShowParamHelper(string key)
    {
        if (GetCommandCollection().TryGetValue(key, out var row) && row.paramInfo.Count > 0)
        {
            // Joined into one log entry; the parameters count from 1.
            var help = row.paramInfo.Select((p, i) => $"Help {key} : Param{i + 1} = {p.Key} : {p.Value}");
            VezLogManager.Command("{0}", string.Concat(help));
        }
    }

    IEnumerator SetTopItem()
    {
        // Leaves seven digits free for the item: a hero_id of 1 gives 110000000, and with 1115009
        // the item 111115009.
        var hero = (10 + (int)MyHero.hero_id) * 10_000_000;
        foreach (var item in topItems)
        {
            // One item at a time: the flag is lowered before each request, and the next waits
            // until it has been raised again elsewhere.
            yield return Wait.Until(() => m_bComplateResponse);
            m_bComplateResponse = false;
            Run("additem", new CommandCheatGame(), ["additem", $"{hero + item}"]);
        }
    }
}
