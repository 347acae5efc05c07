using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>How many: a slider between a minus and a plus.</summary>
public sealed class CountPicker : Component
{
    [Content] Slider m_sldValue;
    [Content] Text m_txtCount;

    public readonly Signal<int> Changed = new();

    public int Count => (int)m_sldValue.Value;

    /// <summary>Sets what can be chosen. Listeners hear of the count, even if it is the one that it had.</summary>
    public void Offer(int least, int most, int count)
    {
        m_sldValue.Min = least;
        m_sldValue.Max = Math.Max(least, most);
        m_sldValue.Value = count;
        OnSlide();
    }

    public void OnClickStep(int step) => m_sldValue.Value += step;

    void OnSlide()
    {
        m_txtCount.Value = $"{Count:n0} / {m_sldValue.Max:n0}";
        Changed.Raise(Count);
    }
}
