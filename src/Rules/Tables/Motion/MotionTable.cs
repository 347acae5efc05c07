namespace Rules.Tables;

/// <summary>
/// A line of a file that says what goes with the animations of actors. Lines of a sheet stand together, and so do those of
/// an animation.
/// </summary>
abstract class MotionLine
{
    public string szSheetName = "";
    /// <summary>Not 0 on the first line of a sheet.</summary>
    public int iSheetDeclare;
    public string szAniName = "";
    /// <summary>On the first line of an animation, how many it has; 0 on the others.</summary>
    public int iCount;
}

/// <summary>
/// A table of things that go with animations: one entry for each animation, by the sheet name of the actor. Heroes and
/// monsters have a file each; a sheet that stands in both keeps that of the heroes.
/// </summary>
public abstract class MotionTable<T> : BaseTemplate where T : class
{
    static readonly string[] prefixes = ["PC", "Mob"];

    readonly Dictionary<string, T[]> sheets = [];

    public override IReadOnlyList<string> FileNames => [.. prefixes.Select(prefix => prefix + FileName)];

    public override void Clear() => sheets.Clear();

    public override bool IsEmpty() => sheets.Count == 0;

    protected T[]? Find(string szObjName) => sheets.GetValueOrDefault(szObjName);

    protected void Add(string szObjName, T[]? contexts)
    {
        if (contexts != null)
            sheets.TryAdd(szObjName, contexts);
    }

    private protected void ReadSheets<TLine>(Func<List<TLine>, T> make) where TLine : MotionLine, new()
    {
        if (!IsEmpty())
            return;
        foreach (var file in FileNames)
        {
            // Lines of a sheet that comes back later join it.
            var read = new OrderedDictionary<string, List<List<TLine>>>();
            foreach (var line in ReadRows<TLine>(BinLoader.GetTemplateBytes(file)))
            {
                if (!read.TryGetValue(line.szSheetName, out var animations))
                    read.Add(line.szSheetName, animations = []);
                else if (line.iSheetDeclare != 0)
                    VezLogManager.Error("{0} - SheetName declare again   (\"{1} - {2}\")", FileName, line.szSheetName, line.szAniName);
                if (line.iCount != 0 || animations.Count == 0)
                    animations.Add([]);
                animations[^1].Add(line);
            }
            foreach (var (sheet, animations) in read)
                Add(sheet, [.. animations.Select(make)]);
        }
    }
}
