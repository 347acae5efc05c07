using Engine.Animation;
using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>A condition that runs.</summary>
/// <param name="EndsAt">In game time.</param>
public sealed record BuffIconData(ConditionType buffType, UseType usetype, float time_max, double EndsAt, string iconpath)
{
    public float time_current => (float)(EndsAt - Time.Now);
}

/// <summary>A condition's icon. A shade grows over it, and near its end it blinks; it stays until it is told to go.</summary>
public sealed class BuffIconModule : Component
{
    const float BlinksFrom = 10;

    [Content] Image m_icon, m_fillAmount;
    [Content] GameObject m_BuffFrame, m_DeBuffFrame;
    [Content] Tween m_blink;

    public BuffIconData? Data { get; private set; }

    public void SetBuff(BuffIconData data)
    {
        Data = data;
        CommonUtil.SetIcon(data.iconpath, m_icon);
        m_BuffFrame.SetActive(data.usetype is UseType.BUFF or UseType.DOT_BUFF);
        m_DeBuffFrame.SetActive(data.usetype is UseType.DEBUFF or UseType.DOT_DEBUFF);
        GameObject.SetActive(true);
        m_blink.Stop(0);
        OnFrame();
    }

    public void ResetBuff()
    {
        Data = null;
        GameObject.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (Data == null)
            return;
        var left = Data.time_current;
        m_fillAmount.Show(left > 0);
        m_fillAmount.FillAmount = 1 - Counting.Part(left, Data.time_max);
        if (left < BlinksFrom && !m_blink.IsPlaying)
            m_blink.Restart();
    }
}
