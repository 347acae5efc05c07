using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Game.App;
using Game.Render;
using Game.Stage;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Shop;

/// <summary>
/// The hall of wishes. For each wish the camera flies round the stone until that bursts, and then the cards are laid
/// out.
/// </summary>
public sealed class GachaLobby : Component
{
    const float AlmostOver = 0.99f;

    /// <summary>Its clip moves the eye.</summary>
    [Content] ClipPlayer m_CamAnimation;
    [Content] Transform m_eye;
    [Content] GachaBoxItem m_GachaBoxItem;

    bool m_isGachaAnimPlaying;

    protected override void OnEnable()
    {
        m_isGachaAnimPlaying = MyHero.IsGachaConfirmed;
        if (!m_isGachaAnimPlaying)
            return;
        m_CamAnimation.Play(m_CamAnimation.DefaultClip!.Name);
        m_GachaBoxItem.Play();
        GachaSkipPopupUI.Open(SkipGachaAnimation);
    }

    /// <summary>Whoever is led away before the cards has not wished, and may do so again.</summary>
    protected override void OnDisable()
    {
        if (m_isGachaAnimPlaying && VezDataManager.IsInstance())
            MyHero.IsGachaConfirmed = false;
    }

    protected override void OnLateFrame()
    {
        if (!m_isGachaAnimPlaying)
            return;
        if (VezCameraManager.Instance.CameraObject is { Transform: var camera })
        {
            camera.Position = m_eye.Position;
            camera.Rotation = m_eye.Rotation;
        }
        if (m_CamAnimation.Current is { IsPlaying: true })
            return;
        m_isGachaAnimPlaying = false;
        Screens.HidePopupUI(PopupUIType.GachaSkipPopupUI);
        Screens.ShowCanvasGroup(CanvasGroupType.Dynamic);
        Bus?.ShowPopupUI(PopupUIType.GachaResultPopupUI);
    }

    void SkipGachaAnimation()
    {
        m_CamAnimation.Current!.NormalizedTime = AlmostOver;
        m_GachaBoxItem.Skip(AlmostOver);
    }
}

/// <summary>The stone of wishes. When each of its effects comes stands in their table.</summary>
public sealed class GachaBoxItem : Component
{
    /// <summary>The name of its clip, and of its sound.</summary>
    const string m_GachaBoxAnimation = "Gotcha_Stone_CUT";
    const string Bearer = "Tag_Resiak";
    const float SoundDelay = 0.5f;

    [Content] ClipPlayer m_BoxAnimtion;
    [Content] GameObject m_WaterEffectDummy, m_EtcEffectDummy;

    public void Play()
    {
        m_BoxAnimtion.Play(m_BoxAnimtion.DefaultClip!.Name);
        VezSoundManager.Instance.PlaySound(m_GachaBoxAnimation, GameObject, SoundDelay);
        for (var effect = eCommonEffect.Gotcha_1; effect <= eCommonEffect.Gotcha_13; effect++)
        {
            var place = effect == eCommonEffect.Gotcha_1 ? m_WaterEffectDummy : m_EtcEffectDummy;
            VezEffectManager.Instance.PlayEffectCommonRef(effect, 0, place, Bearer, default, Vector3.One);
        }
    }

    public void Skip(float toPart)
    {
        VezEffectManager.Instance.StopDelayTimeEffect();
        m_BoxAnimtion.Current!.NormalizedTime = toPart;
        VezSoundManager.Instance.StopVoice(m_GachaBoxAnimation);
    }
}
