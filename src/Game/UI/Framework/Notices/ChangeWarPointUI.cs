using System.Collections;
using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>Counts the hero's power from what it was to what it is, after something has changed it.</summary>
public sealed class ChangeWarPointUI : Component
{
    const float Share = 0.25f, SecondsAtEnd = 1;
    const int Near = 10;

    public GameObject m_panel;
    public Text m_txtTotalChangePoint, m_txtChangePoint;
    public Image m_goImageUp, m_goImageDown;

    int m_rememberWarPoint;
    Routine? m_changeWarPointIEnumerator;

    /// <summary>Remembers the power that the hero has before something changes it.</summary>
    public void SetRememberWarPoint(int warPoint) => m_rememberWarPoint = warPoint;

    public void ShowChangeWarPoint()
    {
        var now = MyHero.GetStatusInfo().GetHeroWarPoint();
        if (!IsActive || m_rememberWarPoint == 0 || m_rememberWarPoint == now)
            return;
        m_changeWarPointIEnumerator?.Stop();
        m_changeWarPointIEnumerator = StartRoutine(Count(m_rememberWarPoint, now));
    }

    protected override void OnEnable() => m_panel.SetActive(false);

    protected override void OnDisable()
    {
        m_panel.SetActive(false);
        if (m_changeWarPointIEnumerator is { IsDone: false })
            m_rememberWarPoint = 0;
    }

    IEnumerator Count(int from, int to)
    {
        SetChangeValue(to - from);
        var value = from;
        while (Math.Abs(to - value) > Near)
        {
            var next = float.Lerp(value, to, Share);
            m_txtTotalChangePoint.Value = CommonUtil.Amount(next);
            m_panel.SetActive(true);
            value = (int)MathF.Floor(next);
            yield return Wait.Frame;
        }
        m_txtTotalChangePoint.Value = CommonUtil.Amount(to);
        m_panel.SetActive(true);
        yield return Wait.RealSeconds(SecondsAtEnd);
        m_panel.SetActive(false);
    }

    void SetChangeValue(int change)
    {
        m_goImageUp.GameObject.SetActive(change > 0);
        m_goImageDown.GameObject.SetActive(change < 0);
        m_txtChangePoint.Value = CommonUtil.Amount(Math.Abs(change));
        m_txtChangePoint.Color = (change > 0 ? m_goImageUp : m_goImageDown).Color;
    }
}
