namespace Game.Battle;

/// <summary>Why the last blows have hurt nobody: whoever lets one pass notes it here. The console shows it with "hits".</summary>
public static class HitLog
{
    const int Kept = 50;

    static readonly (double At, string? Attacker, string? Target, Miss Why)[] misses = new (double, string?, string?, Miss)[Kept];
    static int count;

    /// <returns>False, which is what a blow that misses is answered.</returns>
    public static bool Note(BaseLifeObject? attacker, BaseLifeObject? target, Miss why)
    {
        misses[count++ % Kept] = (Time.Now, attacker ? attacker.Name : null, target ? target.Name : null, why);
        return false;
    }

    /// <summary>A line for each miss since a moment of the game's time, the latest last.</summary>
    public static IEnumerable<string> Since(double moment)
    {
        for (var i = Math.Max(0, count - Kept); i < count; i++)
            if (misses[i % Kept] is var (at, attacker, target, why) && at >= moment)
                yield return FormattableString.Invariant($"{at:0.00} {attacker ?? "?"} > {target ?? "nobody"}: {Explain(why)}");
    }

    static string Explain(Miss why) => why switch
    {
        Miss.NoTarget => "there is no enemy",
        Miss.Truce => "nobody can be hit during a change of heroes, or after the end",
        Miss.OutOfReach => "out of reach",
        Miss.OutOfAngle => "within reach, but beside the blow",
        Miss.TooHigh => "too high above the attacker",
        Miss.AlreadyHit => "this dash has hit it before",
        Miss.NoSuchBlow => "the attacker's state doesn't strike with this kind of blow",
        Miss.NoSkill => "the attacker uses no skill",
        Miss.NoDamage => "the blow does no damage",
        Miss.NoAttacker => "the attacker is gone",
        Miss.Dead => "dead already",
        Miss.Hidden => "not on the field",
        Miss.Cutscene => "in a cut-scene",
        Miss.ChangingPlaces => "protected while heroes change places or end a chain",
        Miss.SafeFrames => "its clip protects it now",
        Miss.Undying => "a condition keeps it from dying",
        Miss.Immune => "a condition makes it immune to this kind of attack",
        Miss.Tutorial => "nobody dies in the tutorial",
        Miss.LeftToServer => "the server decides on its health",
        _ => $"{why}",
    };
}
