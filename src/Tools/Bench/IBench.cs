namespace Tools.Bench;

/// <summary>What a part of the engine may cost. Every class here that implements it is found by itself.</summary>
interface IBench
{
    string Name { get; }

    /// <summary>Rows are measured one by one, so that each can make a world of its own when its turn comes.</summary>
    IEnumerable<Row> Rows { get; }
}
