using Engine.Core;

namespace Game.Battle;

/// <summary>
/// The attach points of a body by name: where effects, weapons, bars and missiles belong. A model's own points are found when
/// it is made.
/// </summary>
public sealed class ObjectDummyList : Component
{
    /// <summary>What the battle looks for on every body.</summary>
    static readonly string[] needed = ["Dum_Bottom", "Dum_Top", "Dum_Hit", "Dum_WP"];

    public List<Transform> m_listDummies = [];

    readonly Dictionary<string, Transform> m_dicDummies = [];

    public bool ContainsKey(string _szDummyName) => m_dicDummies.ContainsKey(_szDummyName);

    public Transform? GetDummyTransfom(string _szDummyName) => m_dicDummies.GetValueOrDefault(_szDummyName);

    public GameObject? GetDummyObject(string _szDummyName) =>
        m_dicDummies.TryGetValue(_szDummyName, out var found) ? found.GameObject : null;

    public int GetDummyCount() => m_listDummies.Count;

    /// <summary>Fills the list with the active objects below that are called like attach points.</summary>
    public void SetDummyInInspector()
    {
        m_listDummies.Clear();
        foreach (var below in GameObject.GetAllBelow<Transform>().Where(below => IsDummy(below.Name)))
            if (m_listDummies.Exists(known => known.Name == below.Name))
                Log.Error($"{Transform.Path} has two {below.Name}");
            else
                m_listDummies.Add(below);
    }

    public bool IsValidInInspector() => m_listDummies.TrueForAll(d => d);

    protected override void OnCreate()
    {
        if (m_listDummies.Count == 0)
            SetDummyInInspector();
        foreach (var dummy in m_listDummies)
        {
            if (!dummy)
            {
                Log.Error("Invalid dummy list error : " + Name);
                return;
            }
            m_dicDummies[dummy.Name] = dummy;
        }
    }

    static bool IsDummy(string name) =>
        name.StartsWith("Dum_", StringComparison.Ordinal)
            || name.StartsWith("Bip001 Prop", StringComparison.Ordinal)
            || name == "WeaponTrail";

    [ContentRule]
    static void HasWhatBattlesNeed(ObjectDummyList list, ContentReport report)
    {
        foreach (var name in needed)
            if (list.Transform.FindDescendant(name) is null)
                report.Add($"{list.Name} has no point {name}, so whatever belongs there stands at its feet");
    }
}
