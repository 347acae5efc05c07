namespace Rules.Tables;

/// <summary>What a console command can be given.</summary>
public enum ConvertibleType
{
    Int32 = 1,
    UInt32 = 2,
    Double = 3,
    Single = 4,
    Boolean = 5,
    String = 6,
    Max = 7,
}
