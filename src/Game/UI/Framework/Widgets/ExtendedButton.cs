using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>
/// The button of every screen: with a caption, perhaps a price, a sound, and no colours while it is out of use.
/// </summary>
public class ExtendedButton : Selectable, IPointerClick
{
    [Content] Text? m_label;
    [Content] Image? m_priceIcon;
    [Content] Text? m_priceText;
    [Content, Heard] string? m_clickSoundId;
    [Content] float m_clickSoundDelayTime;
    [Content] float m_clickSoundVolume = 1;
    [Content] bool m_bUseGrayScale = true;
    [Content] Color m_overrideColor = Color.White;
    [Content] bool m_bIncludeChildren = true;

    /// <summary>It costs something, or can't be taken back: only a press that is meant for it counts.</summary>
    public bool Commits;

    public readonly Signal onClick = new();

    Graphic? m_greyed;

    public bool interactable
    {
        get => Interactable;
        set => SetInteractable(value, false);
    }

    /// <param name="_useButton">Only the look changes; the button goes on working.</param>
    public void SetInteractable(bool value, bool _useButton)
    {
        if (!_useButton)
            Interactable = value;
        SetGrayedOut(!value);
    }

    public void SetGrayedOut(bool isGray)
    {
        LooksDisabled = isGray;
        if (m_bUseGrayScale && (m_greyed ??= FindGreyed()) is { } graphic)
            graphic.Gray = isGray ? 1 : 0;
    }

    public void SetText(string label)
    {
        if (m_label)
            m_label.Value = label;
    }

    public void SetText(uint stringID) => SetText(TemplateExtension.GetText(stringID));

    public void ActiveLabel(bool isActive)
    {
        if (m_label)
            m_label.GameObject.SetActive(isActive);
    }

    public void SetActive(bool value) => GameObject.SetActive(value);

    public void SetActivePrice(bool value)
    {
        if (m_priceText)
            m_priceText.GameObject.SetActive(value);
        SetActivePriceIcon(value);
    }

    public void SetActivePriceIcon(bool value)
    {
        if (m_priceIcon)
            m_priceIcon.GameObject.SetActive(value);
    }

    public void SetPrice(MoneyType moneyType, int value)
    {
        if (m_priceIcon && m_priceText)
            SetPrice(Tables.Money.GetMoneyIcon(moneyType), value);
    }

    public void SetPrice(Sprite? moneySprite, int value)
    {
        if (!m_priceIcon || !m_priceText)
            return;
        m_priceIcon.Sprite = moneySprite;
        m_priceText.Value = CommonUtil.Amount(value);
    }

    /// <summary>Adds a listener, once, however often that is asked for.</summary>
    public virtual void AddListener(Action action) => onClick.Add(action);

    public virtual void RemoveListener(Action action) => onClick.Remove(action);

    public virtual void RemoveAllListener() => onClick.Clear();

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (!IsUsable || e.IsSecond && Commits) // nobody pays twice with a double click
            return;
        onClick.Raise();
        if (!string.IsNullOrEmpty(m_clickSoundId) && VezSoundManager.IsInstance())
            VezSoundManager.Instance.PlayUISound(m_clickSoundId, m_clickSoundDelayTime, m_clickSoundVolume);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        DisabledColor = m_overrideColor;
        if (!Interactable)
            SetGrayedOut(true);
    }

    /// <summary>Only the first graphic loses its colours: its own, or that of a child. Caption and price keep theirs.</summary>
    Graphic? FindGreyed() => Get<Graphic>() ?? (m_bIncludeChildren ? GetBelow<Graphic>(inactive: true) : null);
}
