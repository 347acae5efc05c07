using System.Collections;
using System.Diagnostics;
using Engine.UI;
using Rules.Model;
using Rules.Tables;

namespace Game.App;

/// <summary>Reads the data tables over some frames, while the game starts.</summary>
public sealed class TableLoader : MonoSingleton<TableLoader>
{
    const int TablesPerFrame = 8;

    BaseTemplate? m_currentTemplate;

    /// <summary>The table that is being read; one more than the last when all are there.</summary>
    public int CurrentLoadCount { get; set; }

    public int TemplateCount => Tables.TemplateCount;

    public eTemplateType CurrentLoadTemplate => m_currentTemplate?.GetTemplateType() ?? 0;

    public bool IsDoneLoad => CurrentLoadCount == TemplateCount;

    /// <summary>How much of the current table is read, from 0 to 1.</summary>
    public float TemplateLoadProgress { get; set; }

    public float TotalLoadProgress => (TemplateLoadProgress + CurrentLoadCount) / TemplateCount;

    /// <summary>Reads all tables anew, some in each frame.</summary>
    public void StartAsyncLoad() => StartRoutine(CoLoadTemplateData());

    /// <summary>Reads the tables that are left, at once.</summary>
    public void LoadTemplateData()
    {
        var start = Stopwatch.GetTimestamp();
        try
        {
            for (; CurrentLoadCount < TemplateCount; CurrentLoadCount++)
                Tables.Read(TableAt(CurrentLoadCount));
        }
        catch
        {
            Bus?.OnTablesFailed();
            throw;
        }
        Finish(start);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Text.FindWords = TemplateExtension.GetText;
        // Until the player changes it.
        InputField.WritesKorean = LocalizeSetting.CurrentLanguage == SystemLanguage.Korean;
        Tables.CreateTemplate();
    }

    static BaseTemplate TableAt(int index) => Tables.GetTemplate((eTemplateType)index)!;

    IEnumerator CoLoadTemplateData()
    {
        var start = Stopwatch.GetTimestamp();
        for (CurrentLoadCount = 0; CurrentLoadCount < TemplateCount; CurrentLoadCount++)
        {
            m_currentTemplate = TableAt(CurrentLoadCount);
            try
            {
                Tables.Read(m_currentTemplate);
            }
            catch (Exception e)
            {
                // Logged as an exception, it would end the game before its dialog is read.
                Log.Error($"The start has ended: {e.Message}");
                Bus?.OnTablesFailed();
                yield break;
            }
            if (CurrentLoadCount % TablesPerFrame == 0)
                yield return null;
        }
        m_currentTemplate = null;
        Finish(start);
    }

    static void Finish(long start)
    {
        Text.TranslateAll(); // what outlived a change of the language
        VezLogManager.Debug("DB Load time= {0}", Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        GC.Collect();
    }
}
