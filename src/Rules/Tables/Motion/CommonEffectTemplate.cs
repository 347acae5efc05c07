/*
 * Keeps the effects shared by all actors, by their eCommonEffect kind. LoadBinFile reads the file
 * into Line rows, drops those without a known kind, and Add turns each of the others into a
 * CommonEffectContext. The contexts are then reached through dicCommonEffect, and AddEffectContext
 * lets other code put in more.
 */
namespace Rules.Tables;

/// <summary>An effect that any actor can play.</summary>
public sealed class CommonEffectContext
{
    public eCommonEffect eCommonEffType;
    /// <summary>None if it makes no sound.</summary>
    public string? szCommonSoundType;
    public string szEffResPath = "";
    public float fPlayTime;
    public float fDelayTime;
    public int iFollowObject;
    /// <summary>It has one size, whatever the actor's scale.</summary>
    public bool bOneSizeEffect;
    public string szEffDummyPath = "";
    /// <summary>The object that is played, which the client loads on first use.</summary>
    public object? goEffRes;
    public string szPreLoadContentsType = "";
}

/// <summary>The effects that all actors share, by their kind.</summary>
public sealed class CommonEffectTemplate : BaseTemplate
{
    sealed class Line
    {
        /// <summary>
        /// Kept as text rather than as the enum, so that a name the enum lacks can be logged and
        /// skipped.
        /// </summary>
        public string eCommonEffType = "";
        public string szEffResPath = "";
        [Frames] public float fPlayTime;
        [Frames] public float fDelayTime;
        public int iFollowObject;
        [Whole] public bool bOneSizeEffect;
        [Heard] public string szCommonSoundType = "";
        public string szEffDummyPath = "";
        /// <summary>Numbers of the contents that load it beforehand, between commas.</summary>
        public string szPreLoadContentsType = "";
    }

    readonly OrderedDictionary<eCommonEffect, CommonEffectContext> m_dicCommonEffect = [];

    public OrderedDictionary<eCommonEffect, CommonEffectContext> dicCommonEffect => m_dicCommonEffect;

    public override Type RowType => typeof(Line);

    public override eTemplateType GetTemplateType() => eTemplateType.eCommonEffect;

    public override void Clear() => m_dicCommonEffect.Clear();

    public override bool IsEmpty() => m_dicCommonEffect.Count == 0;

    /// <summary>
    /// The first context of a kind stays: a later one for the same kind is dropped without a log
    /// entry, and so is null.
    /// </summary>
    public void AddEffectContext(eCommonEffect eType, CommonEffectContext? cContext)
    {
        if (cContext != null)
            m_dicCommonEffect.TryAdd(eType, cContext);
    }

    protected override void LoadBinFile()
    {
        // Only an empty table is read, so effects added by hand before loading would keep the file
        // from being read.
        if (!IsEmpty())
            return;
        var kinds = Enum.GetNames<eCommonEffect>();
        foreach (var line in ReadRows<Line>(BinLoader.GetTemplateBytes(FileName)))
        {
            // Lines without a kind are passed over without a warning.
            if (line.eCommonEffType == "")
                continue;
            // The name must match exactly, case included. This also keeps out text that Enum.Parse
            // would accept though it is no name, such as a plain number.
            if (kinds.Contains(line.eCommonEffType))
                Add(line);
            else
                VezLogManager.Warning("[Not Defined CommonEffect] {0}", line.eCommonEffType);
        }
    }

    /// <summary>
    /// Expects a kind that LoadBinFile has checked, since Enum.Parse throws on an unknown name. An
    /// empty sound becomes null here, and goEffRes stays null.
    /// </summary>
    void Add(Line line)
    {
        var kind = Enum.Parse<eCommonEffect>(line.eCommonEffType);
        AddEffectContext(kind, new()
        {
            eCommonEffType = kind,
            szCommonSoundType = line.szCommonSoundType == "" ? null : line.szCommonSoundType,
            szEffResPath = line.szEffResPath,
            fPlayTime = line.fPlayTime,
            fDelayTime = line.fDelayTime,
            iFollowObject = line.iFollowObject,
            bOneSizeEffect = line.bOneSizeEffect,
            szEffDummyPath = line.szEffDummyPath,
            szPreLoadContentsType = line.szPreLoadContentsType,
        });
    }
}
