using System.Collections;
using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>The HP of an actor. What was just lost is seen for a moment longer.</summary>
public sealed class HUDHpbar : BaseVitalHUD
{
    const float m_fDuration = 0.5f;

    /// <summary>Trails behind the gauge.</summary>
    [Content] Image m_cBackImage;
    [Content] Text? m_cHPText, m_cNickNameText;
    Routine? m_update;

    public override void Show(Transform target, EHUDType type, float value, float height)
    {
        m_cBackImage.FillAmount = value;
        base.Show(target, type, value, height);
    }

    public void SetNickName(string strName)
    {
        if (!m_cNickNameText || strName == "")
            return;
        m_cNickNameText.ReadsMarks = false;
        m_cNickNameText.Value = strName;
    }

    public override void HideScreen()
    {
        base.HideScreen();
        EnableImage(false);
    }

    public override void ShowScreen()
    {
        base.ShowScreen();
        EnableImage(true);
    }

    void EnableImage(bool isSeen)
    {
        m_cBackImage.Enabled = isSeen;
        if (m_cHPText)
            m_cHPText.Enabled = isSeen;
        if (m_cNickNameText)
            m_cNickNameText.Enabled = isSeen;
    }

    protected override void OnChangeHP()
    {
        if (m_update is not { IsDone: false } && GameObject.ActiveInHierarchy)
            m_update = StartRoutine(UpdateHP(m_fPreviousHPRate));
    }

    /// <summary>Further hits only move its end.</summary>
    IEnumerator UpdateHP(float from)
    {
        for (var t = 0f; t < 1;)
        {
            t = Math.Min(1, t + Time.UnscaledDelta / m_fDuration);
            m_cBackImage.FillAmount = float.Lerp(from, m_fCurrentHpRate, t);
            if (t < 1) // the next hit after its last step begins anew
                yield return Wait.Frame;
        }
    }
}
