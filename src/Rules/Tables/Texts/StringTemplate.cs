using Rules.Model;

namespace Rules.Tables;

/// <summary>A text in every language.</summary>
public sealed class StringContext : BaseStandardContext
{
    /// <summary>The two characters \n stand for a new line.</summary>
    public string m_szData = "";
    /// <summary>Empty; files of this kind have a third column.</summary>
    public string m_szMemo = "";
}

/// <summary>The words of the game in the player's language.</summary>
public sealed class StringTemplate : BaseStandardTemplate<StringContext>
{
    public override string FileName => "StringTemplate_English";

    public override IReadOnlyList<string> FileNames => [FileName, "StringTemplate_Korean"];

    public static string LocalizedFileName => $"StringTemplate_{LocalizeSetting.CurrentLanguage}";

    public override eTemplateType GetTemplateType() => eTemplateType.eString;

    /// <summary>A missing text is no reason for a warning.</summary>
    public override StringContext? FindContext(uint uID, bool bThrowException = false) =>
        bThrowException ? base.FindContext(uID, true) : Collection.GetValueOrDefault(uID);

    protected override void LoadBinFile()
    {
        if (IsEmpty())
            foreach (var row in ReadRows<StringContext>(BinLoader.GetTemplateBytes(LocalizedFileName, FileName)))
                AddToCollection(row);
    }
}
