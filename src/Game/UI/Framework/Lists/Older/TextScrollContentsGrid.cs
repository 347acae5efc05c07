/*
 * Fills pooled copies of Resource with entries and stacks them in Contents. ShowTextScroll first
 * has clear move the views shown so far from m_ShowList to m_qItemPool, then takes one for each
 * entry and sets a flag. The next OnLateFrame lowers the flag and lets Refresh place them, so one
 * showing is laid out once.
 */
using System.Numerics;
using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>A handful of entries of different heights, one on the other.</summary>
public sealed class TextScrollContentsGrid : Component
{
    public RectTransform Contents;
    /// <summary>What all entries are copies of.</summary>
    public GameObject Resource;
    /// <summary>Behind each entry.</summary>
    public float Padding = 30;

    readonly Queue<TextScrollItemBase> m_qItemPool = [];
    readonly List<TextScrollItemBase> m_ShowList = [];
    bool m_bIsUpdate;

    public void ShowTextScroll<T>(List<T> textList)
    {
        clear();
        foreach (var entry in textList)
        {
            var view = GetItem();
            view.SetActive(true);
            view.SetInfo(entry);
            m_ShowList.Add(view);
        }
        m_bIsUpdate = true;
    }

    /// <summary>
    /// The caller has to activate the view and add it to m_ShowList, because clear takes back only
    /// what is listed there.
    /// </summary>
    public TextScrollItemBase GetItem()
    {
        if (m_qItemPool.TryDequeue(out var free))
            return free;
        var made = Instantiate(Resource, Contents);
        made.Transform.LocalPosition = default;
        made.Transform.LocalScale = Vector3.One;
        return made.Get<TextScrollItemBase>()!;
    }

    public void clear()
    {
        foreach (var view in m_ShowList)
        {
            view.SetActive(false);
            m_qItemPool.Enqueue(view);
        }
        m_ShowList.Clear();
    }

    // Their heights are known once everything has been filled in.
    protected override void OnLateFrame()
    {
        if (!m_bIsUpdate)
            return;
        m_bIsUpdate = false;
        Refresh();
    }

    public void Refresh()
    {
        // Padding follows the last entry too: heights 40 and 60 with Padding 30 stand at 0 and 70,
        // and Contents becomes 160 high.
        var offset = 0f;
        foreach (var view in m_ShowList)
        {
            view.SetHeight(offset);
            offset += view.GetHeight() + Padding;
        }
        Contents.Size = Contents.Size with { Y = offset };
    }
}
