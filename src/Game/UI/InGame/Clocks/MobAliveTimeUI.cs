using Engine.Core;
using Engine.UI;
using Game.UI.Framework;

namespace Game.UI.InGame;

/// <summary>How long the possessing spirit can stay.</summary>
public sealed class MobAliveTimeUI : UIEventMessageHandler
{
    [Content] Image m_cTimeFrontImage;
    float m_fAliveTime, m_fAccumAliveTime;

    public override void OnInitMobAliveTimeUI(float fAliveTime, float fAccumAliveTime)
    {
        m_fAliveTime = fAliveTime;
        m_fAccumAliveTime = fAccumAliveTime;
        m_cTimeFrontImage.FillAmount = Counting.Part(fAccumAliveTime, fAliveTime);
    }

    protected override void OnFrame()
    {
        if (m_fAccumAliveTime > 0)
            OnInitMobAliveTimeUI(m_fAliveTime, m_fAccumAliveTime - Time.Delta);
    }
}
