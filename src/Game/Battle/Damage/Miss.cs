namespace Game.Battle;

/// <summary>
/// Why a blow has taken no health. The reasons up to <see cref="AlreadyHit"/> stand in the order of how near it came: if it
/// misses several, the log names the one whose reason stands last.
/// </summary>
public enum Miss
{
    NoTarget, Truce, OutOfReach, OutOfAngle, TooHigh, AlreadyHit,
    NoSuchBlow, NoSkill, NoDamage, NoAttacker, Dead, Hidden, Cutscene, ChangingPlaces, SafeFrames, Undying, Immune, Tutorial, LeftToServer,
}
