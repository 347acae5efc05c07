namespace Game.UI.Framework;

/// <summary>What a <see cref="TimerPopupUI"/> shows.</summary>
public sealed class TimerPopupContext
{
    /// <summary>Seconds left. The popup counts them down.</summary>
    public double timeValue;

    public uint titleStringID;
    public uint messageStringID;

    /// <summary>"" for the usual one.</summary>
    public string confirmButtonText = "";

    public Action? confirmAction;
}
