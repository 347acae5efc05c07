using System.Reflection;
using Rules.Failures;

namespace Rules.Tables;

/// <summary>All data tables. A client reads them over some frames while it starts; others call <see cref="ReadAll"/>.</summary>
public static partial class VezTemplateManager
{
    static readonly BaseTemplate?[] m_arrRepository = new BaseTemplate?[(int)eTemplateType.eMax];

    public static int TemplateCount => m_arrRepository.Length;

    public static BaseTemplate? GetTemplate(eTemplateType eType) => m_arrRepository[(int)eType];

    /// <summary>Makes an empty table of each class that has a getter.</summary>
    public static void CreateTemplate()
    {
        foreach (var getter in typeof(VezTemplateManager).GetProperties(BindingFlags.Public | BindingFlags.Static))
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

    /// <summary>Reads a table anew.</summary>
    public static void Read(BaseTemplate table)
    {
        table.Clear();
        try
        {
            table.Load();
        }
        catch (Exception e) when (e is not BaseClientException)
        {
            // The cause alone doesn't say which table.
            throw new InvalidDataException($"{table.FileName}: {e.Message}", e);
        }
    }

    static T Get<T>(eTemplateType eType) where T : BaseTemplate => (T)m_arrRepository[(int)eType]!;
}
