using Rules.Tables;

namespace Game.Tests;

/// <summary>Rows that a test writes down itself.</summary>
static class TableRows
{
    /// <summary>Those without an id are numbered from 1.</summary>
    public static void Fill<T>(BaseStandardTemplate<T> table, params ReadOnlySpan<T> rows) where T : BaseStandardContext, new()
    {
        for (var i = 0; i < rows.Length; i++)
        {
            if (rows[i].m_uID == 0)
                rows[i].m_uID = (uint)i + 1;
            table.AddToCollection(rows[i]);
        }
    }
}
