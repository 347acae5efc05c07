namespace Rules.Model;

/// <summary>Somebody to whisper to, or to hear nothing of.</summary>
public sealed class ChattingTargetBase
{
    public string nickName = "";
    public bool bActive;
}
