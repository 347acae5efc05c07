namespace Rules.Tables;

/// <summary>A line of a conversation.</summary>
public sealed class ScriptInfo
{
    public uint m_uID;
    /// <summary>The conversation.</summary>
    public uint m_uGroupID;
    public int m_iSequence;
    public uint m_uNameStringTIDRef;
    public uint m_uScriptStringTIDRef;
    public string m_szBackGroundImage = "";
    public int m_iCharacterImagePos;
    public string m_szCharacterImage = "";
    public string m_szCharacterVoice = "";
    public float m_fVoiceVolume;
}

/// <summary>All conversations, line by line. Stories have one for each hero: see GetScriptGroupID.</summary>
public sealed class ScriptTemplate : BaseTemplate
{
    /// <summary>
    /// By so much the ids of one hero's talks differ from those of the next: in stories, and in the lessons of the
    /// tutorial.
    /// </summary>
    public const uint StoriesOfHero = 1_000_000, LessonsOfHero = 1000;

    readonly List<ScriptInfo> m_liCollection = [];

    public List<ScriptInfo> Collection => m_liCollection;

    public override Type RowType => typeof(ScriptInfo);

    public override eTemplateType GetTemplateType() => eTemplateType.eScript;

    public override void Clear() => m_liCollection.Clear();

    public override bool IsEmpty() => m_liCollection.Count == 0;

    /// <summary>The first line of that id.</summary>
    public ScriptInfo? FindContext(uint uScriptID) => m_liCollection.Find(line => line.m_uID == uScriptID);

    /// <summary>A whole conversation.</summary>
    public List<ScriptInfo> FindAllContext(uint uGroupID) =>
        m_liCollection.FindAll(line => line.m_uGroupID == uGroupID);

    protected override void LoadBinFile() =>
        m_liCollection.AddRange(ReadRows<ScriptInfo>(BinLoader.GetTemplateBytes(FileName)));
}
