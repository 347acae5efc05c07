using Engine.UI;
using Rules.Tables;

namespace Game.UI.Framework;

static class TextChecks
{
    /// <summary>Ids of texts have nine digits; whatever is shorter is a number to show.</summary>
    const uint FirstText = 100_000_000;

    static (string Folder, StringTemplate? Table) known;

    [ContentRule]
    static void HaveWords(Text text, ContentReport report)
    {
        if (uint.TryParse(text.Words, out var id) && id >= FirstText && FindTable() is { } table && table.FindContext(id) == null)
            report.Add($"there is no text {id}");
    }

    /// <summary>The texts of the content that is being looked at; null if it has none.</summary>
    static StringTemplate? FindTable()
    {
        var folder = Content.Folders[^1];
        if (known.Folder != folder)
        {
            known = (folder, new());
            try
            {
                known.Table!.Load();
            }
            catch (Exception)
            {
                known.Table = null; // the compiler of the tables has said why
            }
        }
        return known.Table;
    }
}
