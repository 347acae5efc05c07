using System.Collections;
using Engine.Animation;
using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.UI.Framework;

namespace Game.UI.InGame;

/// <summary>Counts the hits that follow each other. Each hundred brings a hotter colour and a word of praise.</summary>
public sealed class ComboUI : UIEventMessageHandler
{
    const int Grade = 100, MostTilt = 5, GetComboSize = 50, GetBuffSize = 25;
    const float Fade = 0.5f;

    static readonly Color[] colors =
    [
        Color.White, new(0.84f, 0.89f, 0.74f), new(1, 0.93f, 0),
        new(1, 0.5f, 0.06f), new(0.94f, 0.32f, 0.23f), new(1, 0, 0),
    ];

    /// <summary>All that is seen during a combo.</summary>
    [Content] GameObject m_cObjects;
    /// <summary>The ones last.</summary>
    [Content] List<Text> m_liCombo = [];
    [Content] Text m_txtBuff;
    /// <summary>Behind the digits, and as wide as they are.</summary>
    [Content] RectTransform m_goEffectCombo;
    /// <summary>A badge for each hundred.</summary>
    [Content] GameObject[] m_arrImageText = [];
    [Content] GameObject m_effectLightYellow;
    [Content] Tween m_cTween;
    [Content] TweenRotation m_tweenRot;
    Routine? recovery;

    public override void OnShowCombo(int iCombo)
    {
        m_cObjects.SetActive(true);
        var grade = Math.Clamp(iCombo / Grade, 0, colors.Length - 1);
        SetComboValue(iCombo, colors[grade]);
        foreach (var badge in m_arrImageText)
            badge.SetActive(false);
        if (grade > 0)
            m_arrImageText[grade - 1].SetActive(true); // each hit gives it another push
        if (iCombo == grade * Grade)
            m_effectLightYellow.Replay();
        m_cTween.Restart();
        m_tweenRot.From = new(0, 0, (Random.Shared.NextSingle() * 2 - 1) * MostTilt);
        m_tweenRot.Restart();
    }

    void SetComboValue(int count, Color color)
    {
        var digits = 0;
        for (var i = m_liCombo.Count - 1; i >= 0; i--, count /= 10)
        {
            m_liCombo[i].Enabled = count > 0;
            m_liCombo[i].Value = Counting.Number(count % 10);
            m_liCombo[i].Color = color;
            digits += count > 0 ? 1 : 0;
        }
        m_goEffectCombo.SizeDelta = new(110 + GetComboSize * digits, 99);
    }

    public override void OnComboEnd() => InitCombo();

    void InitCombo()
    {
        m_effectLightYellow.SetActive(false);
        m_cObjects.SetActive(false);
    }

    public override void OnShowMpRecovery(int iMP)
    {
        if (iMP <= 0)
            return;
        recovery?.Stop();
        recovery = StartRoutine(ShowRecovery(iMP));
    }

    IEnumerator ShowRecovery(int mp)
    {
        m_txtBuff.Value = $"MP + <size={GetBuffSize}>{mp}</size>";
        m_txtBuff.Alpha = 0;
        m_txtBuff.FadeTo(1, Fade);
        yield return Wait.Seconds(1);
        m_txtBuff.FadeTo(0, Fade);
    }
}
