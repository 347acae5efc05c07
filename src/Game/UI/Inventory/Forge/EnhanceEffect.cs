using System.Collections;
using Engine.Core;
using Game.App;
using Game.UI.Framework;

namespace Game.UI.Inventory;

/// <summary>A piece takes in what it was given, and perhaps reaches another level.</summary>
public sealed class EnhanceEffect : Component
{
    [Content] EffectSpot m_goEnchantPos, m_goLevelUpPos;

    public void ShowEnchantEffect() => m_goEnchantPos.Play();

    public void ShowLevelUpEffect() => m_goLevelUpPos.Play();

    public IEnumerator Play(bool isLevelUp)
    {
        ShowEnchantEffect();
        VezSoundManager.Instance.PlayUISound("button_enhance 1");
        yield return Wait.Seconds(0.6f); // until it bursts
        if (isLevelUp)
            ShowLevelUpEffect();
        yield return Wait.Seconds(0.7f);
    }
}
