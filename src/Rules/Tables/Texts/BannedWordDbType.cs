/*
 * Keys the lists of BannedWordTemplate, which reads these numbers from its data.
 */
namespace Rules.Tables;

public enum BannedWordDbType
{
    /// <summary>Chat.</summary>
    Normal = 0,
    Nickname = 1,
}
