using Rules.Fight;

namespace Game.Battle;

/// <summary>A move that belongs to a clip.</summary>
/// <param name="Start">In lengths of the clip, like the end; in seconds for a move up and down.</param>
/// <param name="Type">How it moves; for a move to a node, the node's number.</param>
public readonly record struct sExcelMoveInfo(eAniEventType Event, float Start, float End, float Speed, int Type);
