namespace Rules.Tables;

/// <summary>A speech bubble, with words of its own for each hero.</summary>
public sealed class TalkBoxInfo
{
    public uint m_uID;
    /// <summary>The bubble that follows; an id that isn't there ends the talk.</summary>
    [To(eTemplateType.eTalkBox)] public uint m_uLinkID;
    [Whole] public ETalkboxType m_eTalkboxType;
    /// <summary>Seconds that it stays.</summary>
    public float m_fTalkboxTime;
    /// <summary>Text ids. Who has none says what stands under NONE.</summary>
    [Count(7), To(eTemplateType.eString)] public Dictionary<CharacterConstant, uint> m_dicStringTIDRef = [];
}

public sealed class TalkBoxTemplate : BaseTemplate
{
    readonly OrderedDictionary<uint, TalkBoxInfo> m_dicTalkBox = [];

    public OrderedDictionary<uint, TalkBoxInfo> dicTalkBox => m_dicTalkBox;

    public override Type RowType => typeof(TalkBoxInfo);

    public override eTemplateType GetTemplateType() => eTemplateType.eTalkBox;

    public override void Clear() => m_dicTalkBox.Clear();

    public override bool IsEmpty() => m_dicTalkBox.Count == 0;

    public TalkBoxInfo? FindContext(uint uiTID) => m_dicTalkBox.GetValueOrDefault(uiTID);

    protected override void LoadBinFile()
    {
        if (IsEmpty())
            foreach (var row in ReadRows<TalkBoxInfo>(BinLoader.GetTemplateBytes(FileName)))
                AddByKey(m_dicTalkBox, row.m_uID, row);
    }
}
