using OvrinCommon;

namespace Rules.Model;

/// <summary>How a Zarn stage ended, for the popup that tells the server.</summary>
public sealed class ZarnResultContext
{
    public bool IsClear;
    public int PlaySec;

    /// <summary>The special monsters that were killed, by group.</summary>
    public List<ClearZarnSpecialInfos> SpecialClearInfoList = [];
}
