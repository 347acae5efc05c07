namespace Game.Net;

/// <summary>
/// Begun before a reply changes the hero and ended after it, it lets the lobby count the power from the old to the new.
/// </summary>
public readonly record struct WarPointNotice(int Before)
{
    public static WarPointNotice Begin() => new(MyHero.GetStatusInfo().GetHeroWarPoint());

    public void Show()
    {
        Remember();
        Bus?.OnShowChangeWarPoint();
    }

    /// <summary>Ends the notice of a reply that opens a result: that has the power counted when it closes.</summary>
    public void Remember()
    {
        MyHero.RefreshStatusInfo();
        Bus?.OnRememverWarPoint(Before);
    }
}
