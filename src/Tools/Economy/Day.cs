namespace Tools.Economy;

/// <summary>How the honest player stands at the end of a day.</summary>
/// <param name="Reached">What he has done or owned once, by name.</param>
sealed record Day(
    int Level, int MasterLevel, int Power,
    int Story, int Zarn, int Hell, int Raids, int Silrum, int Inferno, int Rifts,
    long Gold, int Garnet, int Stamina,
    double Grade, double Strengthened, string Company,
    HashSet<string> Reached, string Waits)
{
    public const string Heads = "day level master  power "
        + " story zarn hell raids silrum inferno rifts"
        + "       gold garnet stamina"
        + "  gear      runes cores followers spirit"
        + "  waits for";

    public string Line(int number) =>
        $"{number,3} {Level,5} {MasterLevel,6} {Power / 1000,5}k "
        + $" {Story,5} {Zarn,4} {Hell,4} {Raids,5} {Silrum,6} {Inferno,7} {Rifts,5}"
        + $" {Gold,10} {Garnet,6} {Stamina,7}"
        + $"  {Grade:0.0} +{Strengthened,-4:0.#} {Company}"
        + $"  {Waits}";
}
