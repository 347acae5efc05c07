/*
 * Keeps the sounds of animations in two nested dictionaries, by sheet and then by motion, with a
 * list of SoundContext at the end. LoadBinFile walks the lines in file order and opens a new entry
 * whenever the sheet or motion changes, then AddToCollection appends the sound.
 */
namespace Rules.Tables;

/// <summary>A sound that goes with an animation.</summary>
public sealed class SoundContext
{
    public string szSheetName = "";
    public string szMotionName = "";
    public int iCnt;
    [Heard] public string szSoundID = "";
    public int iDelayFrame;
}

/// <summary>The sounds of animations, by sheet name and animation.</summary>
public sealed class MotionSoundTemplate : BaseTemplate
{
    sealed class Line
    {
        public string szSheetName = "";
        public int iSheetDeclare;
        public string szMotionName = "";
        public int iCnt;
        [Heard] public string szSoundID = "";
        public int iDelayFrame;
    }

    readonly Dictionary<string, Dictionary<string, List<SoundContext>>> m_dicCollection = [];

    public Dictionary<string, Dictionary<string, List<SoundContext>>> Collection => m_dicCollection;

    public override Type RowType => typeof(Line);

    public override eTemplateType GetTemplateType() => eTemplateType.eMotionSound;

    public override void Clear() => m_dicCollection.Clear();

    public override bool IsEmpty() => m_dicCollection.Count == 0;

    /// <summary>Joins the sounds of a motion that is there already.</summary>
    public void AddToCollection(string sheetName, string motionName, SoundContext context)
    {
        // Makes no entries itself: a sound for an unknown sheet or motion is dropped without a log
        // entry, so the loader has to open both first.
        if (m_dicCollection.TryGetValue(sheetName, out var motions) && motions.TryGetValue(motionName, out var sounds))
            sounds.Add(context);
    }

    protected override void LoadBinFile()
    {
        if (!IsEmpty())
            return;
        var sheet = "";
        var motion = "";
        foreach (var line in ReadRows<Line>(BinLoader.GetTemplateBytes(FileName)))
        {
            if (line.szSheetName != sheet)
            {
                sheet = line.szSheetName;
                // Without this reset, a sheet that starts with the motion the last one ended on
                // would get no entry for it, and its sounds would be lost.
                motion = "";
                // A sheet that comes back is logged but keeps what it has. With lines A/run,
                // B/run, A/run, the third logs both sheet and motion, and its sound still joins
                // the first in A/run.
                if (!m_dicCollection.TryAdd(sheet, []))
                    Report("SheetName", line);
            }
            if (line.szMotionName != motion)
            {
                motion = line.szMotionName;
                if (!m_dicCollection[sheet].TryAdd(motion, []))
                    Report("MotionName", line);
            }
            AddToCollection(sheet, motion, new()
            {
                szSheetName = sheet, szMotionName = motion,
                iCnt = line.iCnt, szSoundID = line.szSoundID, iDelayFrame = line.iDelayFrame,
            });
        }
    }

    void Report(string what, Line line) =>
        VezLogManager.Error("{0} - {1} declare again   (\"{2} - {3}\")", FileName, what, line.szSheetName, line.szMotionName);
}
