using System.Globalization;
using OvrinProtocol;
using Server.Web;

namespace Server.Reports;

/// <summary>What went wrong in games.</summary>
[Family]
static class ErrorReports
{
    const int Most = 2000;

    public static void Take(Call call, ClientErrorTxtRequest request) =>
        Log.Warning($"A game reports: {OneLine(request.Msg)}");

    /// <summary>Anybody may send a report: it forges no lines of the log, and tells the terminal nothing.</summary>
    static string OneLine(string text)
    {
        return string.Concat(text.Take(Most).Select(letter => IsSeen(letter) ? letter : ' '));

        static bool IsSeen(char letter) => char.GetUnicodeCategory(letter) is not (UnicodeCategory.Control
            or UnicodeCategory.Format or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator);
    }
}
