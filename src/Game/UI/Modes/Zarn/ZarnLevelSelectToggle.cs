using Engine.Core;
using Engine.UI;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>Beside a toggle: makes it stand for a stage, whose number all its texts show.</summary>
public sealed class ZarnLevelSelectToggle : Component
{
    Action<bool, ZarnLevelSelectToggle>? m_dOnValueChanged;

    public ZarnInfo? ZarnInfo { get; private set; }

    protected override void OnCreate() => Get<Toggle>()!.Changed.Add(isOn => m_dOnValueChanged?.Invoke(isOn, this));

    /// <param name="info">None hides it.</param>
    public void SetInfo(ZarnInfo? info)
    {
        ZarnInfo = info;
        GameObject.SetActive(info != null);
        if (info != null)
            GameObject.GetAllBelow<Text>(inactive: true).ForEach(text => text.Value = $"Level {info.m_iLevel,3}");
    }

    public void ConnectListener(Action<bool, ZarnLevelSelectToggle>? callback) =>
        m_dOnValueChanged = callback ?? m_dOnValueChanged;

    /// <summary>The listener hears of it even if it was on.</summary>
    public void SetSelected()
    {
        if (Get<Toggle>() is { IsOn: false } toggle)
            toggle.IsOn = true;
        else
            m_dOnValueChanged?.Invoke(true, this);
    }
}
