namespace Rules.Tables;

/// <summary>Words that chat and names may not have. The file holds them in sections: a list's name, a count, the words.</summary>
public sealed class BannedWordTemplate : BaseTemplate
{
    /// <summary>A line of the source.</summary>
    sealed class Line
    {
        public BannedWordDbType eType;
        public string szWord = "";
    }

    readonly Dictionary<BannedWordDbType, HashSet<string>> m_dicBannedWords = [];

    public override Type RowType => typeof(Line);

    public override eTemplateType GetTemplateType() => eTemplateType.eBannedWord;

    public override void Clear() => m_dicBannedWords.Clear();

    public override bool IsEmpty() => m_dicBannedWords.Count == 0;

    public HashSet<string>? GetDB(BannedWordDbType type) => m_dicBannedWords.GetValueOrDefault(type);

    /// <summary>Whether the list has exactly this word; its words are in lower case.</summary>
    public bool Contains(BannedWordDbType type, string word)
    {
        if (m_dicBannedWords.TryGetValue(type, out var words))
            return words.Contains(word);
        VezLogManager.Error("Invalid banned word type");
        return false;
    }

    protected override void LoadBinFile()
    {
        var reader = new TableReader(BinLoader.GetTemplateBytes(FileName));
        while (!reader.IsAtEnd)
            for (var section = 0; section < 2; section++) // they come in pairs
            {
                var words = m_dicBannedWords[reader.ReadEnum<BannedWordDbType>()] = [];
                for (var left = reader.ReadInt32(); left > 0; left--)
                    words.Add(reader.ReadString().ToLowerInvariant());
            }
    }
}
