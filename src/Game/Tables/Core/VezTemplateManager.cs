using System.Collections;
using System.Diagnostics;
using System.Reflection;
using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;

namespace Game.Tables;

/// <summary>
/// All data tables. The game reads them over some frames while it starts; a process without one calls
/// <see cref="ReadAll"/>.
/// </summary>
public sealed partial class VezTemplateManager : MonoSingleton<VezTemplateManager>
{
    const int TablesPerFrame = 8;

    static readonly BaseTemplate?[] m_arrRepository = new BaseTemplate?[(int)eTemplateType.eMax];

    BaseTemplate? m_currentTemplate;

    /// <summary>The table that is being read; one more than the last when all are there.</summary>
    public int CurrentLoadCount { get; set; }

    public int TemplateCount => m_arrRepository.Length;

    public eTemplateType CurrentLoadTemplate => m_currentTemplate?.GetTemplateType() ?? 0;

    public bool IsDoneLoad => CurrentLoadCount == TemplateCount;

    /// <summary>How much of the current table is read, from 0 to 1.</summary>
    public float TemplateLoadProgress { get; set; }

    public float TotalLoadProgress => (TemplateLoadProgress + CurrentLoadCount) / TemplateCount;

    public static BaseTemplate? GetTemplate(eTemplateType eType) => m_arrRepository[(int)eType];

    /// <summary>Makes an empty table of each class that has a getter.</summary>
    public static void CreateTemplate()
    {
        Text.FindWords = TemplateExtension.GetText;
        foreach (var getter in typeof(VezTemplateManager).GetProperties(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly))
            if (getter.PropertyType.IsSubclassOf(typeof(BaseTemplate)))
                AddTemplate((BaseTemplate)Activator.CreateInstance(getter.PropertyType)!);
    }

    /// <summary>Takes a table in, instead of the one that had its place.</summary>
    public static void AddTemplate(BaseTemplate cBaseTemplate)
    {
        var type = cBaseTemplate.GetTemplateType();
        if (!IsError(type))
            m_arrRepository[(int)type] = cBaseTemplate;
    }

    public static bool IsError(eTemplateType eType)
    {
        if (eType != eTemplateType.eMax && Enum.IsDefined(eType))
            return false;
        VezLogManager.Error("SQL DB Array Check={0}", (int)eType);
        return true;
    }

    /// <summary>Reads all tables anew, at once. Throws what is wrong with the first bad one.</summary>
    public static void ReadAll()
    {
        CreateTemplate();
        foreach (var table in m_arrRepository)
            Read(table!);
    }

    /// <summary>Reads all tables anew, some in each frame.</summary>
    public void StartAsyncLoad() => StartRoutine(CoLoadTemplateData());

    /// <summary>Reads the tables that are left, at once.</summary>
    public void LoadTemplateData()
    {
        var start = Stopwatch.GetTimestamp();
        try
        {
            for (; CurrentLoadCount < TemplateCount; CurrentLoadCount++)
                Read(m_arrRepository[CurrentLoadCount]!);
        }
        catch
        {
            VezProxyManager.GetGameProxy()?.OnTablesFailed();
            throw;
        }
        Finish(start);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        CreateTemplate();
    }

    IEnumerator CoLoadTemplateData()
    {
        var start = Stopwatch.GetTimestamp();
        for (CurrentLoadCount = 0; CurrentLoadCount < TemplateCount; CurrentLoadCount++)
        {
            m_currentTemplate = m_arrRepository[CurrentLoadCount]!;
            try
            {
                Read(m_currentTemplate);
            }
            catch (Exception e)
            {
                Log.Error($"The start has ended: {e.Message}"); // as an exception it would end the game before its dialog is read
                VezProxyManager.GetGameProxy()?.OnTablesFailed();
                yield break;
            }
            if (CurrentLoadCount % TablesPerFrame == 0)
                yield return null;
        }
        m_currentTemplate = null;
        Finish(start);
    }

    static void Read(BaseTemplate table)
    {
        table.Clear();
        try
        {
            table.Load();
        }
        catch (Exception e) when (e is not BaseClientException)
        {
            throw new InvalidDataException($"{table.FileName}: {e.Message}", e); // the cause alone doesn't say which table
        }
    }

    static void Finish(long start)
    {
        Text.TranslateAll(); // what outlived a change of the language
        VezLogManager.Debug("DB Load time= {0}", Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        GC.Collect();
    }

    static T Get<T>(eTemplateType eType) where T : BaseTemplate => (T)m_arrRepository[(int)eType]!;
}
