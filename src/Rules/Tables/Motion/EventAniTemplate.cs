/*
 * Keeps the timed events of each actor's animations, one EventContext for each animation.
 * MotionTable does the reading and grouping, and LoadBinFile here only turns a group of lines into
 * arrays that share their indexes.
 */
using Rules.Fight;

namespace Rules.Tables;

/// <summary>The moments of animations at which something happens.</summary>
public sealed class EventAniTemplate : MotionTable<EventContext>
{
    sealed class Line : MotionLine
    {
        public string szFunc = "";
        public string szParam = "";
        public string szParam2 = "";
        [Frames] public float fDelayTime;
        [Frames] public float fEndTime;
    }

    /// <summary>
    /// MotionTable puts its prefixes before this, which gives PCAnimEventTemplate and
    /// MobAnimEventTemplate.
    /// </summary>
    public override string FileName => "AnimEventTemplate";

    public override Type RowType => typeof(Line);

    public override eTemplateType GetTemplateType() => eTemplateType.eMotionEvent;

    public EventContext[]? GetEventAniContext(string szObjName) => Find(szObjName);

    /// <summary>
    /// Null is ignored, and a sheet name that is there already keeps its first entry.
    /// </summary>
    public void AddEventAniContext(string szObjName, EventContext[]? cEventContext) => Add(szObjName, cEventContext);

    protected override void LoadBinFile() => ReadSheets<Line>(lines => new()
    {
        arrAniName = [.. lines.Select(l => l.szAniName)],
        arrFunc = [.. lines.Select(l => l.szFunc)],
        arrParam = [.. lines.Select(l => l.szParam)],
        arrParam2 = [.. lines.Select(l => l.szParam2)],
        arrDelayTime = [.. lines.Select(l => l.fDelayTime)],
        arrEndTime = [.. lines.Select(l => l.fEndTime)],
    });
}
