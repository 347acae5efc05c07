using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.App;

/// <summary>
/// Articles about the game, by the numbers that tables give them. They come with it: content/Pages/Articles.
/// </summary>
public static class Community
{
    public const int FrontPage = 0;

    const string Folder = "Pages/Articles/";

    /// <summary>The language in which articles are read.</summary>
    public static string ChannelCode => LocalizeSetting.CurrentLanguage == SystemLanguage.Korean ? "ko" : "en";

    public static void OpenArticle(int number) => OperationPolicyPopupUI.Open(PageOf(number));

    /// <summary>The page of an article; the front page in place of one that nobody has written.</summary>
    public static string PageOf(int number)
    {
        var page = $"{Folder}{ChannelCode}/{number}";
        return Content.Exists<string>(page) ? page : $"{Folder}{ChannelCode}/{FrontPage}";
    }

    [ContentRule]
    static void EachHelpButtonHasItsArticle(CafePostTemplate table, ContentReport report)
    {
        foreach (var row in table.Collection.Values)
            foreach (var column in typeof(CafePostInfo).GetFields().Where(field => field.FieldType == typeof(int)))
            {
                var number = (int)column.GetValue(row)!;
                var page = $"{Folder}{row.m_szLanguageCode}/{number}";
                if (number == FrontPage && column.Name.Contains("Help"))
                    report.Add(row, $"{column.Name} names no article");
                else if (!Content.Exists<string>(page))
                    report.Add(row, $"{column.Name} names {page}.txt, which nobody has written");
            }
    }
}
