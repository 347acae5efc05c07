namespace Rules.Model;

/// <summary>What screens and server both hold true of friends.</summary>
public static class FriendRules
{
    /// <summary>Friends, and as many requests that wait in each direction.</summary>
    public const int MostInList = 30;

    /// <summary>So many may be given, and so many taken. Friends who come and go bring no more.</summary>
    public const int GiftsADay = MostInList;

    public const int RequestsADay = 30, PartingsADay = 5;

    /// <summary>So many points of friendship are exchanged for so much cash.</summary>
    public const int PointsToExchange = 100, CashForPoints = 20;
}
