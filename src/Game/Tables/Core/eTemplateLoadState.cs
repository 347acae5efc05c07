/*
 * Steps of a table load in rising order, failure being the highest.
 */
namespace Game.Tables;

public enum eTemplateLoadState
{
    BinLoading = 0,
    BinLoadComplete = 1,
    DataLoading = 2,
    DataLoadComplete = 3,
    Error = 4,
}
