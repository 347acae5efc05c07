using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using LogLevel = Base.LogLevel;

namespace Game.DevTools;

public sealed class ConsoleData : BaseScrollData
{
    public ConsoleData(LogItemInfo info)
    {
        LogInfo = info;
        TapID = (int)info.Level;
    }

    public LogItemInfo LogInfo { get; }
}

/// <summary>A line of the console. A click on one of the help puts its command into the line for typing.</summary>
public sealed class ConsoleItem : BaseScrollItem, IPointerClick
{
    /// <summary>The first word of the lines that can be clicked.</summary>
    public const string Execute = "Execute";

    [Content] Text consoleText;

    ConsoleData? consoleData;
    IScrollReceiver? scrollReceiver;

    public override void SetInfo<T>(T data, IScrollReceiver? receiver)
    {
        consoleData = data as ConsoleData;
        scrollReceiver = receiver;
        if (consoleData == null)
            return;
        consoleText.Value = consoleData.LogInfo.Log;
        consoleText.Color = consoleData.LogInfo.GetMessageColor();
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (consoleData?.LogInfo is not { Level: LogLevel.Command, Log: var line }
            || line.Split(' ') is not [Execute, var key, _, ..])
            return;
        var usage = CommandManager.FindExecuteCommand(key);
        scrollReceiver?.OnCommandEvent(usage != "" ? usage : line[(Execute.Length + 1)..]);
        CommandManager.ShowParamHelper(key);
    }
}
