namespace Game.App;

public static class Utility
{
    /// <summary>Both are equally long and hold the same things, in whatever order and however often each.</summary>
    public static bool ContainsEquals<T>(IReadOnlyCollection<T> list1, IReadOnlyCollection<T> list2) =>
        list1.Count == list2.Count && list1.ToHashSet().SetEquals(list2);
}
