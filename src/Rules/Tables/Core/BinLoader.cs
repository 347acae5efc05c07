using Rules.Failures;

namespace Rules.Tables;

/// <summary>The bytes of table files.</summary>
public static class BinLoader
{
    const string Folder = "Template/";

    public static byte[] GetTemplateBytes(string szBinFileName) => GetTemplateBytes(szBinFileName, szBinFileName);

    /// <summary>Those of the second file if there is no first.</summary>
    public static byte[] GetTemplateBytes(string fileName, string fallbackFileName)
    {
        var found = Content.Exists<byte[]>(Folder + fileName) ? fileName : fallbackFileName;
        if (!Content.Exists<byte[]>(Folder + found) || Content.Load<byte[]>(Folder + found) is not { } bytes)
            throw new TemplateException.BinFileNotFound(fileName);
        return bytes.Length > 0 ? bytes : throw new TemplateException.BinFileIsEmpty(found);
    }
}
