/*
 * Lays rows out as bytes, either by the columns of their table, as texts of one language, or as
 * lists of banned words. Values follow each other without column names, so their order is the
 * format. Both public methods fill the same stream and return a copy of it, so calls on one writer
 * must not overlap. A value that can't be converted is reported with the place of its row, and the
 * work goes on to find further mistakes.
 */
using System.Globalization;
using System.Reflection;
using System.Text;
using Rules.Tables;

namespace Tools.Compile.Tables;

/// <summary>Turns rows into the file that the game reads.</summary>
sealed class TableWriter(Action<ContentException> mistake)
{
    readonly MemoryStream stream = new();

    public byte[] Write(TableSet.Part part)
    {
        // Drops the bytes of the last call; leaveOpen below keeps the stream usable for the next.
        stream.SetLength(0);
        using var writer = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        if (part.Table is BannedWordTemplate)
            WriteWords(part.Rows, writer);
        else
            foreach (var row in InOrder(part))
                foreach (var column in Column.Of(part.Table.RowType))
                    try
                    {
                        // A value that fails writes nothing, so the bytes after it are out of step
                        // and the result is only good without mistakes.
                        WriteValue(column, row[column.Name], writer);
                    }
                    catch (FormatException e)
                    {
                        mistake(row.Place.Error($"{column.Name}: {e.Message}"));
                    }
        return stream.ToArray();
    }

    public byte[] WriteTexts(IEnumerable<SourceRow> rows, string language)
    {
        stream.SetLength(0);
        using var writer = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        foreach (var row in rows)
            try
            {
                writer.Write((uint)Whole(row["m_uID"], 0, uint.MaxValue));
                CheckPlaces(row, language);
                writer.Write(KoreanParticles.Choose(row[language])); // of names that the sources filled in
                writer.Write("");
            }
            catch (FormatException e)
            {
                mistake(row.Place.Error($"text {row["m_uID"]}: {e.Message}"));
            }
        return stream.ToArray();
    }

    // What stands in {0}, {1} … has to come in each language, or a player misses it.
    static void CheckPlaces(SourceRow row, string language)
    {
        // The count is the highest place plus one. With "{0} hits {1}" in English and "{0}" in
        // Korean, 2 > 1 fails the Korean file and names {1}. Malformed braces throw a
        // FormatException too.
        var places = CompositeFormat.Parse(row[language]).MinimumArgumentCount;
        foreach (var other in TableSet.Languages.Keys)
            if (CompositeFormat.Parse(row[other]).MinimumArgumentCount > places)
                throw new FormatException($"{language} leaves out what {other} says in {{{places}}}");
    }

    static void WriteValue(Column column, string text, BinaryWriter writer)
    {
        if (column.Stored != typeof(string) && text.StartsWith('-') && !column.Field.IsDefined(typeof(SignedAttribute)))
            throw new FormatException($"{text} is below zero");
        // The order of cases matters: an enum stored as an enum goes out as its name, one stored
        // as another type as a four-byte number.
        if (column.Stored == typeof(string))
            writer.Write(text);
        else if (column.Stored == typeof(float))
            writer.Write(text == "" ? 0 : (float)Formula.Number(text));
        else if (column.Stored == typeof(bool))
            writer.Write(IsTrue(text));
        else if (column.Stored.IsEnum)
            writer.Write(Member(column.Stored, text));
        else if (column.Type.IsEnum)
            writer.Write(Convert.ToInt32(Enum.Parse(column.Type, Member(column.Type, text)), CultureInfo.InvariantCulture));
        else if (column.Stored == typeof(uint))
            writer.Write((uint)Whole(text, 0, uint.MaxValue));
        else
            writer.Write((int)Whole(text, int.MinValue, int.MaxValue));
    }

    static bool IsTrue(string text) => text switch
    {
        "1" => true,
        "" or "0" => false,
        _ => throw new FormatException($"\"{text}\" is neither 1 nor 0"),
    };

    /// <summary>
    /// Rounds before it checks the range: 2.5 gives 3 and -2.5 gives -3. A double holds each int
    /// and uint exactly, so the callers' casts lose nothing.
    /// </summary>
    static double Whole(string text, double least, double most)
    {
        if (text == "")
            return 0;
        var number = Math.Round(Formula.Number(text), MidpointRounding.AwayFromZero);
        return number >= least && number <= most
            ? number
            : throw new FormatException($"{text} is not from {least} to {most}");
    }

    static string Member(Type type, string text)
    {
        // Names come sorted by unsigned value, so empty text means the member with the lowest one,
        // wherever it is declared.
        var names = Enum.GetNames(type);
        if (text == "")
            return names[0];
        return names.Contains(text)
            ? text
            : throw new FormatException($"there is no {type.Name} {text}{Nearest.Hint(text, names)}");
    }

    /// <summary>Rows about animations stand together by actor and animation, and say where either begins.</summary>
    static IEnumerable<SourceRow> InOrder(TableSet.Part part)
    {
        if (!part.Columns.Contains("szSheetName"))
            return part.Rows;
        var animation = part.Columns.Contains("szMotionName") ? "szMotionName" : "szAniName";
        if (part.Table is PCNormalAttackTemplate)
            animation = "";
        // Rows run, hit, run of one sheet come out as run, run, hit: the first run gets
        // iSheetDeclare 1 and iCount 2, the hit iCount 1. GroupBy keeps the order of first
        // appearance, so the marked rows are also the first ones below.
        foreach (var sheet in part.Rows.GroupBy(row => row["szSheetName"]))
        {
            sheet.First().Values["iSheetDeclare"] = "1";
            foreach (var rows in sheet.GroupBy(row => row[animation]))
                rows.First().Values["iCount"] = rows.Count().ToString(CultureInfo.InvariantCulture);
        }
        return part.Rows.GroupBy(row => row["szSheetName"])
            .SelectMany(sheet => sheet.GroupBy(row => row[animation]))
            .SelectMany(rows => rows);
    }

    static void WriteWords(List<SourceRow> rows, BinaryWriter writer)
    {
        foreach (var list in Enum.GetNames<BannedWordDbType>())
        {
            // The count goes before the words because nothing marks the end of a list; a list
            // without words still writes its name and 0.
            var words = rows.FindAll(row => row["eType"] == list);
            writer.Write(list);
            writer.Write(words.Count);
            foreach (var word in words)
                writer.Write(word["szWord"]);
        }
    }
}
