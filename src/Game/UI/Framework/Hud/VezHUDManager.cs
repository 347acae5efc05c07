using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.InGame;
using Rules.Failures;

namespace Game.UI.Framework;

/// <summary>
/// Lends out what floats over actors, and goes with its scene. Whoever shows an item has it until it hides; there are as many as
/// are needed at once, and no scene but a battle has any.
/// </summary>
public sealed class VezHUDManager : MonoSingleton<VezHUDManager>
{
    const int MostPrepared = 25;

    readonly Dictionary<EHUDType, List<BaseHUD>> m_dicHUDCollection = [];
    readonly Dictionary<EHUDType, Transform> m_dicHUDRoot = [];

    /// <summary>The kinds that can be seen.</summary>
    public EHUDType ScreenFlag { get; private set; } = EHUDType.All;

    static string GetPath(EHUDType type) => type switch
    {
        EHUDType.PcHp => "UI/InGame/HUD_PC",
        EHUDType.MonHp => "UI/InGame/HUD_Mon",
        EHUDType.Damage => "UI/InGame/HUD_Damage",
        EHUDType.Direction => "UI/InGame/HUD_Direction",
        EHUDType.MobIndicator => "UI/InGame/HUD_MobIndicator",
        EHUDType.Talkbox => "UI/InGame/HUD_TalkBox",
        EHUDType.PVPPcHP => "UI/InGame/HUD_PVPPC",
        _ => "",
    };

    /// <summary>Makes some of the busiest kinds before the first fight.</summary>
    public void PrepareHudsPool(int prepareCount)
    {
        for (var i = 0; i <= Math.Min(MostPrepared, prepareCount); i++)
            foreach (var type in (ReadOnlySpan<EHUDType>)[EHUDType.MonHp, EHUDType.Damage, EHUDType.MobIndicator])
                CreateItem(type);
    }

    /// <summary>One that nobody uses. It is lent once it is shown, or marked as <see cref="BaseHUD.IsActive"/>.</summary>
    public BaseHUD? Find(EHUDType type)
    {
        if (m_dicHUDCollection.TryGetValue(type, out var all))
            for (var i = 0; i < all.Count; i++)
                if (!all[i])
                    all.RemoveAt(i--);
                else if (!all[i].IsActive)
                    return all[i];
        return CreateItem(type);
    }

    /// <summary>All of a kind, used or not.</summary>
    public IReadOnlyList<BaseHUD>? FindAll(EHUDType type) => m_dicHUDCollection.GetValueOrDefault(type);

    public void ClearHuds()
    {
        foreach (var all in m_dicHUDCollection.Values)
        {
            foreach (var item in all)
                if (item)
                    Destroy(item.GameObject);
            all.Clear();
        }
    }

    BaseHUD? CreateItem(EHUDType type)
    {
        if (Screens.GetMainUI<GameMainUI>() == null ||
            VezAssetBundleManager.Instantiate(GetPath(type), FindRoot(type)) is not { } made)
            return null;
        if (made.Get<BaseHUD>() is not { } item)
            throw new ClientException.InvalidObjectException(made.Name, typeof(BaseHUD));
        made.SetActive(false);
        if (!m_dicHUDCollection.TryGetValue(type, out var all))
            m_dicHUDCollection[type] = all = [];
        all.Add(item);
        return item;
    }

    /// <summary>Each kind has a canvas of its own: what moves all the time shall not have the others painted anew.</summary>
    Transform FindRoot(EHUDType type)
    {
        if (m_dicHUDRoot.TryGetValue(type, out var root) && root)
            return root;
        var made = new GameObject(type.ToString(), Screens.GetHudPanel());
        made.Layer = Layers.UI;
        (made.Transform as RectTransform)?.Fill();
        made.Add<Canvas>();
        if (type == EHUDType.Damage)
            made.Add<NumberSpreader>();
        return m_dicHUDRoot[type] = made.Transform;
    }

    // ---- Whole kinds that can't be seen

    public void HideScreen(EHUDType type)
    {
        ScreenFlag &= ~type;
        ShowGroup(type, 0);
        foreach (var (kind, all) in m_dicHUDCollection)
            if (type.HasFlag(kind))
                foreach (var item in all)
                    if (item)
                        item.HideScreen();
    }

    public void ShowScreen(EHUDType type)
    {
        ScreenFlag |= type;
        ShowGroup(type, 1);
        foreach (var (kind, all) in m_dicHUDCollection)
            if (type.HasFlag(kind))
                foreach (var item in all)
                    if (item)
                        item.ShowScreen();
    }

    /// <summary>
    /// With all kinds, those that don't hide by themselves go, too. Single kinds never uncover what was hidden so.
    /// </summary>
    static void ShowGroup(EHUDType type, float alpha)
    {
        if (type == EHUDType.All && Screens.GetCanvasGroup(CanvasGroupType.Hud) is { } group)
            group.Alpha = alpha;
    }

    // ---- Speech

    /// <summary>Somebody says a line. Each has one bubble, so it takes the place of the last one.</summary>
    public void ShowTalkbox(GameObject? goOwner, uint tid)
    {
        if (!goOwner || Tables.TalkBox.FindContext(tid) is not { } line)
            return;
        var box = FindAll(EHUDType.Talkbox)?.FirstOrDefault(b => b && b.IsActive && b.Target == goOwner) ?? Find(EHUDType.Talkbox);
        if (box is not TalkboxHUD bubble)
            return;
        bubble.Show(goOwner, line);
        bubble.Transform.SiblingIndex = int.MaxValue;
    }
}
