using Engine.Core;
using Engine.UI;
using Game.UI.Framework;

namespace Game.UI.Social;

/// <summary>
/// Lies over a button for a while after it was used, and tells whoever clicks how long. The cell RefreshButton has one.
/// </summary>
public sealed class RefreshGaurd : MonoUIModule, IPointerClick
{
    const uint AgainIn = 200020044;

    [Content] Image m_fillAmount;
    [Content] float m_coolTimeCount = 10;

    float m_currentCoolTime;

    public void StartCoolTime() => SetCoolTime(m_coolTimeCount);

    public void ResetCoolTime() => SetCoolTime(0);

    protected override void OnFrame()
    {
        if (m_currentCoolTime > 0)
            SetCoolTime(m_currentCoolTime - Time.Delta);
    }

    void SetCoolTime(float seconds)
    {
        m_currentCoolTime = seconds;
        m_fillAmount.FillAmount = seconds / m_coolTimeCount;
        ActivateModule(seconds > 0);
    }

    public void OnPointerClick(PointerEvent e)
    {
        if ((int)MathF.Round(m_currentCoolTime) is >= 1 and var seconds)
            SocialScreens.Tell(AgainIn, seconds);
    }
}
