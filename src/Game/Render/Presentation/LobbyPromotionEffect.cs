using System.Collections;
using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Game.App;
using Game.UI.Framework;
using Game.UI.Inventory;
using Rules.Model;

namespace Game.Render;

/// <summary>An item rises to its next grade. The screen that shows it runs the sequence, and ends it by closing.</summary>
public sealed class LobbyPromotionEffect : Component
{
    const string Path = "Fx/UI_FX_Promotion_Blue";

    /// <summary>How much earlier the result is prepared.</summary>
    const float Ahead = 0.3f;

    /// <summary>Seen during the sequence.</summary>
    public GameObject? m_goPromotionEffect_Item;

    /// <summary>Shows the item, in the grade that it had.</summary>
    public InvenScrollItem? m_cPromotionEffect_Target;

    public TweenScale? m_aniEnchantScale;
    public float m_f1stWaitTime = 0.5f, m_f2ndWaitTime = 0.7f, m_fWhiteFadeTime = 1;

    /// <summary>How long the effect itself lasts; the first counts.</summary>
    public float[] m_fArrEffectTime = new float[3];

    public float m_enchantSoundDelayTime;

    GameObject? m_promotionEffect_Normal;
    float m_fEffectTime;

    public float GetTotalTime() => m_fEffectTime + m_f1stWaitTime + m_f2ndWaitTime + m_fWhiteFadeTime - Ahead;

    public IEnumerator StartPromotionAction(ItemData data, Action? func)
    {
        if (!m_goPromotionEffect_Item)
            yield break;
        if (m_cPromotionEffect_Target)
        {
            m_cPromotionEffect_Target.SetInfo(data);
            m_cPromotionEffect_Target.SetBeforeGrade();
        }
        CreateEffect();
        VezSoundManager.Instance.PlayUISound("button_enchent", m_enchantSoundDelayTime);
        if (TryGet<ButtonSound>(out var sound))
            sound.OnPointerClick();
        m_fEffectTime = m_fArrEffectTime[0];
        m_goPromotionEffect_Item.SetActive(true);
        yield return Wait.Seconds(m_f1stWaitTime);
        yield return Wait.Seconds(m_fEffectTime);
        yield return Wait.Seconds(m_f2ndWaitTime);
        if (m_goPromotionEffect_Item)
            m_goPromotionEffect_Item.SetActive(false);
        yield return Wait.Seconds(m_fWhiteFadeTime);
        func?.Invoke();
    }

    /// <summary>Lets the item swell once more.</summary>
    public void PlayAnimation()
    {
        if (!m_aniEnchantScale)
            return;
        m_aniEnchantScale.Enabled = false;
        m_aniEnchantScale.Enabled = true;
        m_aniEnchantScale.PlayForward();
    }

    void CreateEffect()
    {
        if (!m_promotionEffect_Normal)
            m_promotionEffect_Normal = VezAssetBundleManager.Instantiate(Path, Transform);
        if (!m_promotionEffect_Normal)
            return;
        m_promotionEffect_Normal.Transform.LocalPosition = default;
        m_promotionEffect_Normal.Transform.LocalScale = Vector3.One;
        m_promotionEffect_Normal.SetActive(false);
        m_promotionEffect_Normal.SetActive(true);
    }
}
