using System.Collections;
using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;

namespace Game.UI.Framework;

public sealed class OpenGetMessagePopupUI : UIMessagePopup<OpenGetMessage>
{
    [Content] GameObject? m_goIconPanel;
    [Content] Image? m_icon;
    /// <summary>Shines from behind the dialog.</summary>
    [Content] GameObject? m_goEffect;
    Routine? m_coEffect;

    public override PopupUIType GetPopupUIType() => PopupUIType.MsgOpenGet;

    protected override void OnShowMessage()
    {
        base.OnShowMessage();
        var icon = m_icon ? VezAssetBundleManager.ResourcesLoad<Sprite>(m_cMessage.iconPath) : null;
        if (m_goIconPanel)
            m_goIconPanel.SetActive(m_icon && m_cMessage.iconPath != "");
        if (m_icon)
            m_icon.Sprite = icon;
        SetEffect(true);
        VezSoundManager.Instance.PlayUISound("alert");
    }

    protected override void OnHideMessage()
    {
        base.OnHideMessage();
        SetEffect(false);
    }

    public void SetEffect(bool isOn)
    {
        m_coEffect?.Stop();
        if (!m_goEffect)
            return;
        m_goEffect.SetActive(false);
        if (isOn)
            m_coEffect = StartRoutine(CoSetEffectAndCanvasSort(m_goEffect));
    }

    /// <summary>The dialog gets its own order only after it is shown.</summary>
    IEnumerator CoSetEffectAndCanvasSort(GameObject effect)
    {
        yield return Wait.Frame;
        effect.SetActive(true);
        // That of the window: the effect lies over what is dimmed.
        if (Canvas.Above(m_cMessageText!.Transform) is not { } canvas)
            yield break;
        foreach (var renderer in effect.GetAllBelow<Renderer>(inactive: true))
        {
            renderer.SortingLayer = canvas.SortingLayer;
            renderer.Order = canvas.SortingOrder - 1;
        }
    }
}
