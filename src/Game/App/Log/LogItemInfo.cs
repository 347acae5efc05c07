using Engine.Graphics;

namespace Game.App;

/// <summary>One line as the observers get it.</summary>
public readonly record struct LogItemInfo(LogLevel Level, DateTime LogTime, string Log, string StackTrace)
{
    public string LogColor => GetUGUIColorMsg(Log);

    public string StackTraceColor => GetUGUIColorMsg(StackTrace);

    /// <summary>A text with the mark of this item's colour around it.</summary>
    public string GetUGUIColorMsg(string text) => $"<color={ToRGBHex(GetMessageColor())}>{text}</color>";

    public Color GetMessageColor() => Level switch
    {
        LogLevel.Exception => new(1, 0, 0),
        LogLevel.Error => new(1, 0, 1),
        LogLevel.Warning => new(1, 235 / 255f, 4 / 255f),
        LogLevel.Debug => new(0, 1, 0),
        LogLevel.Info => Color.White,
        LogLevel.Command => new(0.7f, 1, 1),
        _ => new(0.5f, 0.5f, 0.5f),
    };

    static string ToRGBHex(Color color) => $"#{ToByte(color.R):X2}{ToByte(color.G):X2}{ToByte(color.B):X2}";

    static byte ToByte(float channel) => (byte)(Math.Clamp(channel, 0, 1) * 255);
}
