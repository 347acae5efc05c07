using Engine.Core;
using Engine.UI;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>Labels that code finds by the ids of their texts. Those that nobody looks for just have their id as Words.</summary>
public sealed class LocalizeUI : Component
{
    [Record]
    public sealed class LocalizeUIElement
    {
        public int m_key;
        public Text? m_label;

        public void ReplaceText(string text)
        {
            if (m_label)
                m_label.Value = text;
        }
    }

    public List<LocalizeUIElement> m_elements = [];

    public int GetElementCount() => m_elements.Count;

    public LocalizeUIElement? GetElement(int index) => index < m_elements.Count ? m_elements[index] : null;

    public void Add(Text label, int key) => m_elements.Add(new() { m_key = key, m_label = label });

    public LocalizeUIElement? Find(int key) => m_elements.Find(e => e.m_key == key);

    public LocalizeUIElement? Find(Text label) => m_elements.Find(e => e.m_label == label);

    public void Remove(int key) => Remove(Find(key));

    public void Remove(Text label) => Remove(Find(label));

    public void RemoveAll() => m_elements.Clear();

    /// <summary>A text that nobody has written leaves what the label says.</summary>
    public void ReplaceText()
    {
        foreach (var element in m_elements)
            if (TemplateExtension.GetText((uint)element.m_key) is not "" and var text)
                element.ReplaceText(text);
    }

    protected override void OnStart() => ReplaceText();

    void Remove(LocalizeUIElement? element)
    {
        if (element != null)
            m_elements.Remove(element);
    }
}
