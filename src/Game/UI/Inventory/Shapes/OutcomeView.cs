using Engine.Core;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>How an attempt has ended: in gold and light, or grey and with a dull sound.</summary>
public sealed class OutcomeView : Component
{
    [Content] Text m_txtSuccess, m_txtFailure, m_txtMessage;
    [Content] EffectSpot m_successEffect, m_failEffect;

    /// <summary>Around what it was about.</summary>
    [Content] UIGrayScale m_thing;

    /// <param name="sound">Of a success.</param>
    public void Show(bool isSuccess, uint title, string message, string sound)
    {
        m_txtSuccess.Show(isSuccess);
        m_txtFailure.Show(!isSuccess);
        (isSuccess ? m_txtSuccess : m_txtFailure).SetText(title);
        m_txtMessage.Value = message;
        m_thing.GrayedOut = !isSuccess;
        (isSuccess ? m_failEffect : m_successEffect).Stop();
        (isSuccess ? m_successEffect : m_failEffect).Play();
        VezSoundManager.Instance.PlayUISound(isSuccess ? sound : "button_enhance_fail");
    }
}
