using System.Text;
using Rules.Tables;

namespace Tools.Bench.Tables;

/// <summary>Ten tables of ten thousand rows, against code that was written for their columns alone.</summary>
sealed class TableBench : IBench
{
    const int RowsOfTable = 10_000;

    static BaseTemplate[] Tables =>
    [
        new MonsterStatusTemplate(), new ZarnMonsterTemplate(), new SkillGrowthTemplate(),
        new ItemRuneSlotTemplate(), new FollowerPromotionTemplate(), new GuildAttendanceTemplate(),
        new PackageProductTemplate(), new PossessionAwakeTemplate(), new ScenarioRewardTemplate(),
        new ItemOptionTemplate(),
    ];

    public string Name => "tables";

    public IEnumerable<Row> Rows
    {
        get
        {
            var folder = Directory.CreateTempSubdirectory("tables-").FullName;
            Directory.CreateDirectory(Path.Combine(folder, "Template"));
            var tables = Tables;
            foreach (var table in tables)
                File.WriteAllBytes(Path.Combine(folder, "Template", table.FileName + ".bytes"), Write(table));
            Content.Open(folder);
            var files = Array.ConvertAll(tables, table => BinLoader.GetTemplateBytes(table.FileName));
            yield return new Ratio($"{RowsOfTable * tables.Length:N0} rows of ten tables", 2, Load,
                "loops written by hand", () => ByHand.Read(files));
            Array.ForEach(tables, table => table.Load());
            Directory.Delete(folder, recursive: true);

            var skills = (SkillGrowthTemplate)tables[2];
            var plain = new Dictionary<uint, SkillGrowthInfo>();
            var sum = 0;
            foreach (var (id, skill) in skills.Collection)
                plain.Add(id, skill);
            yield return new Ratio("a row by its id, a thousand times", 1.5, () => Find(id => skills.FindContext(id)!),
                "a dictionary", () => Find(id => plain[id]));
            Content.Open();

            void Find(Func<uint, SkillGrowthInfo> find)
            {
                for (uint id = 1; id <= 1000; id++)
                    sum += find(id * 7).m_iSkillLv;
            }
        }
    }

    static void Load()
    {
        foreach (var table in Tables)
            table.Load();
    }

    static byte[] Write(BaseTemplate table)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        var columns = Column.Of(table.RowType);
        for (var row = 1; row <= RowsOfTable; row++)
            foreach (var column in columns)
                if (column.Name == "m_uID")
                    writer.Write(row);
                else if (column.Type.IsEnum)
                    writer.Write(Enum.GetNames(column.Type)[row % 3]);
                else if (column.Stored == typeof(string))
                    writer.Write("UI/Character/Spirit_" + row % 100);
                else if (column.Stored == typeof(float))
                    writer.Write(row * 0.5f);
                else
                    writer.Write(row % 1000);
        return stream.ToArray();
    }
}
