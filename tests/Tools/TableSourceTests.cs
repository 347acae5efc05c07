/*
 * Feeds small table sources to a TableSet and checks the worked-out values, the shared texts, the
 * filled-in articles and the mistakes. Read builds the set and then runs the ReferenceCheck over
 * it; both report into the mistakes list, which a test looks at afterwards. Values is the short
 * way for one file and one column, and insists that there were no mistakes.
 */
using Tools.Compile.Tables;

namespace Tools.Tests;

public sealed class TableSourceTests
{
    /// <summary>
    /// Never emptied, as xUnit makes a new instance for each case. The set keeps the callback that
    /// fills it, so a later Fill adds to it too.
    /// </summary>
    readonly List<string> mistakes = [];

    TableSet Read(params (string Path, string Text)[] sources)
    {
        var tables = new TableSet(mistake => mistakes.Add(mistake.Message));
        // Each path gets Template/ in front, which is why mistakes name Template/A.tsv though
        // tests pass A.tsv.
        tables.Read(sources.Select(s => ("Template/" + s.Path, s.Text)));
        new ReferenceCheck(tables, mistake => mistakes.Add(mistake.Message)).Run();
        return tables;
    }

    string Values(string source, string table, string column)
    {
        var tables = Read(("A.tsv", source));
        // Checked before the values, so that a mistake is shown by its message and not as a wrong
        // or missing value.
        Assert.Equal([], mistakes);
        return string.Join(' ', tables[table].Rows.Select(row => row[column]));
    }

    /// <summary>
    /// Each case gives the values of m_iAttack in row order. For grow, levels 1 to 3 give 110, 121
    /// and 133.1, rounded to 133. With two each lines the first one changes slowest: 11, 12, 21,
    /// 22. Lists count from 1, so words[2] is high and gives 9.
    /// </summary>
    [Theory]
    [InlineData("m_uID\tm_iAttack\n1\t5\n2\t7", "5 7")]
    [InlineData("m_iAttack = 3\nm_uID\tm_iHealth\n1\t5\n2\t6", "3 3")]
    [InlineData("m_iAttack = 3\nm_uID\tm_iAttack\n1\t5\n2\t", "5 3")] // an empty cell takes what goes for all
    [InlineData("grow(x) = 100 * 1.1 ^ x\neach level = 1..3\nm_uID = {level}\nm_iAttack = {round(grow(level))}", "110 121 133")]
    [InlineData("each level = 1..2\neach kind = 1..2\nm_uID = {level * 10 + kind}\nm_iAttack = {m_uID}", "11 12 21 22")]
    [InlineData("words = low | high\neach n = 1..2\nm_uID = {n}\nm_iAttack = {words[n] == 'high' ? 9 : 1}", "1 9")]
    [InlineData("m_uID\tpower\tm_iAttack\n1\t4\t{power * 2}", "8")] // a column of its own, to work with
    [InlineData("m_uID\tsign\tm_iAttack\n1\t{'-'}\t{sign}5", "-5")]
    // The other half of a choice isn't looked at.
    [InlineData("m_uID = {n}\nm_iAttack = {n > 1 ? list[n] : 0}\nlist = 5 | 6\nn\n1\n2", "0 6")]
    // What another row holds, wherever that stands.
    [InlineData("m_uID\tm_iAttack\n1\t{of('MonsterStatus', 2, 'm_iAttack') * 2}\n2\t5", "10 5")]
    public void Values_are_written_once_and_worked_out(string source, string expected) =>
        Assert.Equal(expected, Values("[MonsterStatus]\n" + source, "MonsterStatus", "m_iAttack"));

    [Fact]
    public void Names_of_the_common_file_go_everywhere_and_words_become_texts()
    {
        const string money = """
            [Money]
            each id = 4
            m_uID = {id}
            m_uStringTIDRef = {name} | 골드
            m_uToolTipSubStringTIDRef = {name} | 골드
            """;
        // Common.tsv comes after the file that uses its name, so names have to be found whatever
        // the order of the files.
        var tables = Read(("Zarn.tsv", money), ("Common.tsv", "name = Gold"));

        var text = Assert.Single(tables["String"].Rows); // the same words are one text
        Assert.Equal(("Gold", "골드"), (text["English"], text["Korean"]));
        // The cell doesn't hold the words but the id of the text row made from them.
        Assert.Equal(text["m_uID"], tables["Money"].Rows[0]["m_uStringTIDRef"]);
    }

    [Fact]
    public void Articles_take_their_figures_from_the_tables()
    {
        var tables = Read(("A.tsv", "[Battle]\nm_uID\tm_iTicketRegenTime\n1\t1800"));

        const string path = "Pages/Articles/en/1.txt";
        // 1800 / 60 gives the 30.
        Assert.Equal("Every 30 min.", tables.Fill(path, "Every {of('Battle', 1, 'm_iTicketRegenTime') / 60} min."));
        tables.Fill(path, "Tickets\n{of('Battle', 9, 'm_iTicketRegenTime')}");
        Assert.StartsWith($"{path}:2:", Assert.Single(mistakes), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData("m_uID\tm_iAtack\n1\t5", "Template/A.tsv:2:", "m_iAttack")]
    [InlineData("m_uID\tm_iAttack\n1\t{levl}", "Template/A.tsv:3:", "levl")]
    [InlineData("m_iAttack = {sign}5\nm_uID\tsign\n1\t-", "Template/A.tsv:4:", "{'-'}")] // or the minus would be gone without a word
    [InlineData("m_uID\tm_iAttack\n1\t5\n1\t6", "Template/A.tsv:4:", "A.tsv:3 already")]
    [InlineData("m_uID\tm_iAttack\n1\t5\n[Condition]\nm_uID\tm_uLinkID\n10\t0\n2011\t2012", "Template/A.tsv:7:", "did you mean 2011")]
    [InlineData("m_uID\tm_iAttack\n1\t5\n[MonsterStats]\nm_uID\n2", "Template/A.tsv:4:", "MonsterStatus")]
    [InlineData("m_uID\tm_iAttack\n1\t5\n[String]\nm_uID\tEnglish\tKorean\n2\t{0} came.\t{0}가 왔다.", "Template/A.tsv:6:", "{0}이(가)")]
    [InlineData("m_iAttack = {levl}\nm_uID\n1\n2", "Template/A.tsv:2:", "levl")] // at the formula, not at the rows that use it
    [InlineData("m_uID\tm_iAttack\n1\t5\n[MonsterStatus]\neach n = 1..2\nm_uID = {m_uID}", "Template/A.tsv:6:", "needs itself")]
    [InlineData("each n = 1..80000000\nm_uID = {n}", "Template/A.tsv:3:", "rows of a line")]
    public void Mistakes_are_named_with_their_line_and_what_was_meant(string source, string place, string hint)
    {
        Read(("A.tsv", "[MonsterStatus]\n" + source));

        // One mistake has to have both the place and the hint; others may stand beside it.
        Assert.Contains(mistakes, mistake =>
            mistake.StartsWith(place, StringComparison.Ordinal) && mistake.Contains(hint, StringComparison.Ordinal));
    }
}
