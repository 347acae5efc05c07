/*
 * Keeps the effects that go with each actor's animations, one EffectContext for each animation.
 * MotionTable reads the files and groups the lines; this class gives the shape of a line and turns
 * each group into parallel arrays.
 */
namespace Rules.Tables;

/// <summary>The effects that animations play.</summary>
public sealed class EffectTemplate : MotionTable<EffectContext>
{
    sealed class Line : MotionLine
    {
        public string szDummyPath = "";
        public string szEffResPath = "";
        [Frames] public float fPlayTime;
        [Frames] public float fDelayTime;
        public int iFollowObject;
        /// <summary>1 has it loaded before the battle.</summary>
        public int iPreLoad;
    }

    public override Type RowType => typeof(Line);

    public override eTemplateType GetTemplateType() => eTemplateType.eMotionEffect;

    public EffectContext[]? GetEffectContext(string szObjName) => Find(szObjName);

    public void AddEffectContext(string szObjName, EffectContext[]? cEffectContext) => Add(szObjName, cEffectContext);

    /// <summary>
    /// Gets the lines of one animation at a time, so index i means the same effect in every array.
    /// Only a preload value of 1 counts as true. The last four arrays get their length here but
    /// start as null, 0 or false, as the file has nothing for them.
    /// </summary>
    protected override void LoadBinFile() => ReadSheets<Line>(lines => new()
    {
        arrAniName = [.. lines.Select(l => l.szAniName)],
        arrDummyPath = [.. lines.Select(l => l.szDummyPath)],
        arrEffResPath = [.. lines.Select(l => l.szEffResPath)],
        arrPlayTime = [.. lines.Select(l => l.fPlayTime)],
        arrDelayTime = [.. lines.Select(l => l.fDelayTime)],
        arrFollowObject = [.. lines.Select(l => l.iFollowObject)],
        arrPreLoad = [.. lines.Select(l => l.iPreLoad == 1)],
        arrDummy = new object?[lines.Count],
        arrEffRes = new object?[lines.Count],
        arrPlayedTime = new float[lines.Count],
        arrPlayed = new bool[lines.Count],
    });
}
