/*
 * The commands that CommandManager finds by class name. Each constructor connects handlers, whose
 * parameter kinds decide which typed arguments fit, and each handler that fits is called in the
 * order of connecting. An object serves a single line, so a field such as isRaised starts afresh
 * with the next one.
 */
using Game.App;
using Game.Battle;
using Game.Render;
using Rules.Tables;

namespace Game.DevTools;

sealed class CommandHelp : BaseCommand
{
    public CommandHelp() : base("help")
    {
        ConnectAction(() => List(""));
        // The exact name of a CommandGroup lists everything, as no argument does; other text
        // filters by key, so "ADD" lists the keys that contain "add".
        ConnectAction((string part) => List(Enum.GetNames<CommandGroup>().Contains(part) ? "" : part.ToLowerInvariant()));
    }

    static void List(string part)
    {
        // ConsoleItem reads these lines back on a click: it needs Execute first, then the key,
        // then at least one more part. Keep that form.
        foreach (var row in CommandManager.GetCommandCollection().Values.Where(row => row.commandKey.Contains(part)))
            VezLogManager.Command("{0} {1} {2}", ConsoleItem.Execute, row.commandKey, row.commandPrompt);
    }
}

/// <summary>Clears the console; its panel adds the handler that does that.</summary>
sealed class CommandCls : BaseCommand
{
    /// <summary>
    /// The empty handler lets "cls" match even while no panel has added its own, so no parameter
    /// error is logged.
    /// </summary>
    public CommandCls() : base("cls") => ConnectAction(() => { });
}

sealed class CommandAutoquality : BaseCommand
{
    public CommandAutoquality() : base("autoquality") => ConnectAction(() =>
        VezLogManager.Command("The appropriate graphics setting for this device is \"{0}\".",
            GraphicOptionSetting.AutoChooseQualityLevel()));
}

/// <summary>Tells why the last blows have hurt nobody.</summary>
sealed class CommandHits : BaseCommand
{
    public CommandHits() : base("hits") => ConnectAction(() =>
    {
        foreach (var line in HitLog.Since(0).DefaultIfEmpty("No blow has missed yet."))
            VezLogManager.Command("{0}", line);
    });
}

sealed class CommandSpeed : BaseCommand
{
    /// <summary>
    /// The scale is set for now and also left with VezTimeManager. NaN and infinity don't get here,
    /// because GetParam turns them away.
    /// </summary>
    public CommandSpeed() : base("speed") =>
        ConnectAction((float scale) => { Time.Scale = VezTimeManager.Instance.ConsoleScale = scale; });
}

sealed class CommandSysteminfo : BaseCommand
{
    /// <summary>
    /// Without the overlays there is nothing to switch, and the command does nothing.
    /// </summary>
    public CommandSysteminfo() : base("systeminfo") =>
        ConnectAction(() => CommandManager.Instance.SystemInfo?.OnToggle());
}

sealed class CommandZarntest : BaseCommand
{
    public CommandZarntest() : base("zarntest") => ConnectAction((int _) => { });
}

/// <summary>Raises an event of the bus by its name; "-h" lists them.</summary>
sealed class CommandProxy : BaseCommand
{
    public CommandProxy() : base("proxy")
    {
        ConnectAction((string name) =>
        {
            if (name == "-h")
                List();
            else
                Raise(name);
        });
        // The order decides which kind is tried first. "proxy OnX 5" fits uint, int and string, in
        // that order; -5 fits only int and string. The string handler is last because it takes any
        // text.
        ConnectAction((string name, bool value) => Raise(name, value));
        ConnectAction((string name, uint value) => Raise(name, value));
        ConnectAction((string name, int value) => Raise(name, value));
        ConnectAction((string name, float x, float y) => Raise(name, x, y));
        ConnectAction((string name, string value) => Raise(name, value));
    }

    // A number fits several handlers. The event that would take any of them must come once.
    bool isRaised;

    /// <summary>
    /// Once NotifyToHandler has returned true, the handlers that still follow for this line raise
    /// nothing. Until then each one tries its own kind of value.
    /// </summary>
    void Raise(string name, params object[] values) =>
        isRaised = isRaised || Bus?.NotifyToHandler(name, values) == true;

    static void List()
    {
        foreach (var handler in GameProxy.Handlers.Where(handler => handler.Name.Contains("On")))
        {
            var kinds = handler.GetParameters().Select(p => p.ParameterType.Name);
            VezLogManager.Command("Execute Proxy {0}", string.Join(' ', kinds.Prepend(handler.Name)));
        }
    }
}

sealed class CommandCheatGame : BaseCommand
{
    /// <summary>
    /// A name that is not in the table has no group and goes to Web. An Ingame cheat without a
    /// TCP_PVP connection is not sent.
    /// </summary>
    public CommandCheatGame() : base("CheatGame") => ConnectAction((string cheat, int value) =>
    {
        // The room of a live match knows it.
        if (CommandManager.GetCommandCollection().GetValueOrDefault(cheat)?.commandGroup == CommandGroup.Ingame)
            VezNetworkManger.TCP_PVP?.ReqCheatGame(cheat, value);
        else
            Web?.ReqCheatGame(cheat, value);
    });

    /// <summary>
    /// Takes the place of the base method, so it must call EventAction itself or nothing would be
    /// sent.
    /// </summary>
    public override void OnEvent(string[] arguments, int matchingIndex)
    {
        VezLogManager.Command("Send cheat command to server.");
        EventAction(arguments, matchingIndex);
    }
}
