using Engine.Core;
using Game.App;

namespace Game.UI.Modes;

/// <summary>Maps by the ends of their names: each is made when it is asked for first, and one is seen at a time.</summary>
/// <param name="path">Of their templates, without those ends.</param>
sealed class MapShelf(string path)
{
    readonly Dictionary<string, GameObject> m_dicMap = [];

    /// <inheritdoc cref="Show{T}(string, Transform)"/>
    public List<T> Show<T>(int number, Transform parent) where T : class => Show<T>($"{number}", parent);

    /// <summary>Answers the marks on it, in their order.</summary>
    public List<T> Show<T>(string number, Transform parent) where T : class
    {
        if (!m_dicMap.ContainsKey(number) && VezAssetBundleManager.Instantiate(path + number, parent) is { } made)
            m_dicMap[number] = made;
        foreach (var (its, map) in m_dicMap)
            map.SetActive(its == number);
        return m_dicMap.GetValueOrDefault(number)?.GetAllBelow<T>(inactive: true) ?? [];
    }
}
