/*
 * Replaces the marks in articles about chances by figures from the tables, and writes a page for
 * each article. Write makes a ChancesPage for each source, and Fill sends each mark to Chances,
 * directly or through Lines. Chances adds up the rows of a group that Label calls the same. The
 * texts and the rows found by id are kept for the length of one page.
 */
using System.Text;
using System.Text.RegularExpressions;
using Rules.Tables;

namespace Tools.Compile.Tables;

/// <summary>
/// The article about chances, in which the tables say the figures: {wish 611} are those of a group that is drawn from, {boxes}
/// and {locked} a line for each box with what may be in it.
/// </summary>
sealed partial class ChancesPage(TableSet tables, string language)
{
    const int FirstGradeText = 200020001;

    /// <summary>
    /// The first row of an id counts; ToDictionary alone would throw at a second one.
    /// </summary>
    readonly Dictionary<string, SourceRow> texts = tables["String"].Rows.DistinctBy(row => row["m_uID"])
        .ToDictionary(row => row["m_uID"]);

    public static void Write(Piece piece, TableSet tables)
    {
        foreach (var source in piece.Sources)
        {
            if (!source.StartsWith(TableSet.Folder + "Chances", StringComparison.Ordinal))
                continue;
            // The part before the last ending: "Chances.ko.txt" gives ko. Codes other than ko take
            // the English column.
            var code = source.Split('.')[^2];
            var page = new ChancesPage(tables, code == "ko" ? "Korean" : "English");
            var text = page.Fill(Encoding.UTF8.GetString(piece.Read(source)));
            piece.Write($"Pages/Articles/{code}/5.txt", Encoding.UTF8.GetBytes(text));
        }
    }

    /// <summary>
    /// The pattern lets only three words through, so the last case is "locked".
    /// </summary>
    string Fill(string text) => Marks().Replace(text, mark => mark.Groups[1].Value switch
    {
        "wish" => Chances(mark.Groups[2].Value),
        "boxes" => Lines(tables["RandomBoxMaterial"], row => Named(tables["Storage"], row["m_uID"])),
        _ => Lines(tables["OvrinBox"], row => row),
    });

    string Lines(TableSet.Part boxes, Func<SourceRow, SourceRow> named) => string.Join('\n',
        boxes.Rows.Select(box => $"<color=Gold>{NameOf(named(box))}:</color> {Chances(box["m_uRandomRewardTGIDRef"])}"));

    /// <summary>Of gear the grades, of what comes in heaps each by its name.</summary>
    string Chances(string group)
    {
        var rows = tables["RandomReward"].Rows.FindAll(row => row["m_uGroupID"] == group);
        // Chances are weights, not percentages: 3 and 1 become 75.0% and 25.0%. A group without
        // rows gives an empty text.
        var sum = rows.Sum(row => Formula.Number(row["m_iChance"]));
        return string.Join(", ",
            from kind in rows.GroupBy(Label)
            let chance = kind.Sum(row => Formula.Number(row["m_iChance"])) / sum
            where chance > 0
            select kind.Key + (chance < 1 ? FormattableString.Invariant($" {chance * 100:0.0}%") : " 100%"));
    }

    string Label(SourceRow row)
    {
        var part = tables[Reference.OfKind(Enum.Parse<RewardType>(row["m_eRewardType"]))!.Value.Table];
        var thing = Named(part, row["m_uRewardTIDRef"]);
        var comesInHeaps = row["m_eRewardType"] is nameof(RewardType.MATERIAL) or nameof(RewardType.SOULSTONE);
        // Grades count from 1 and their texts follow each other, so grade 3 has the text
        // 200020003. What has no readable grade goes by its name.
        return !comesInHeaps && Enum.TryParse<GradeType>(thing["m_eGrade"], out var grade)
            ? Text($"{FirstGradeText + (int)grade - 1}")
            : NameOf(thing);
    }

    readonly Dictionary<(string, string), SourceRow> named = [];

    /// <summary>
    /// Remembers each row, as Find goes through the whole table. An id that isn't there gets the
    /// table's first row.
    /// </summary>
    SourceRow Named(TableSet.Part part, string id) =>
        named.TryGetValue((part.Name, id), out var row)
            ? row
            : named[(part.Name, id)] = part.Rows.Find(row => row["m_uID"] == id) ?? part.Rows[0];

    string NameOf(SourceRow row) => Text(row["m_uNameStringTIDRef"]);

    string Text(string id) => texts.TryGetValue(id, out var row) ? row[language] : "";

    [GeneratedRegex(@"\{(wish|boxes|locked)(?: (\d+))?\}")]
    private static partial Regex Marks();
}
