namespace Game.Battle;

/// <summary>Why a blow has taken no health. Of those whom a blow could have struck, the one with the last of the first few came nearest.</summary>
public enum Miss
{
    NoTarget, Truce, OutOfReach, OutOfAngle, TooHigh, AlreadyHit,
    NoSuchBlow, NoSkill, NoDamage, NoAttacker, Dead, Hidden, Cutscene, ChangingPlaces, SafeFrames, Undying, Immune, Tutorial, LeftToServer,
}
