using System.Collections;
using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;

namespace Game.UI.Framework;

/// <summary>
/// Somebody in a talk: stands at a side, comes to the middle and grows to speak, and goes back, grey, when another one does.
/// </summary>
public sealed class ActorItem : Component
{
    const float m_tweenDuration = 0.25f, FocusSeconds = 0.2f;
    const float Small = 0.7f;

    static readonly Color silent = new(0.5f, 0.5f, 0.5f);

    [Content] Image m_cCharacter;
    [Content] TweenPosition? m_toTweenCenter, m_toTweenPos;
    [Content] TweenScale? m_toTweenScale;

    Transform? m_standardParant;
    Vector3 m_rememberPos;
    Routine? focus;

    /// <summary>The path of the picture: each is there once.</summary>
    public string CharacterID { get; private set; } = "";

    /// <summary>The number of its place, from 1.</summary>
    public int StoryPosition { get; private set; }

    /// <summary>How many seconds it takes to come to the middle.</summary>
    public float GetTweenCenterTime() => TimeOf(m_toTweenCenter);

    public float GetTweenPosTime() => TimeOf(m_toTweenPos);

    static float TimeOf(TweenPosition? tween) => tween ? tween.Delay + tween.Duration : 0;

    public void OnInit(string resourceName)
    {
        InitTween();
        SetCharacter(resourceName);
    }

    public void InitTween()
    {
        HideTween();
        if (!m_toTweenCenter || !m_toTweenPos)
            return;
        m_toTweenCenter.Duration = m_toTweenPos.Duration = m_tweenDuration;
        if (m_toTweenScale)
            m_toTweenScale.Duration = m_tweenDuration;
        m_toTweenPos.To = m_toTweenCenter.From = m_rememberPos;
    }

    public void SetCharacter(string resourceName)
    {
        CharacterID = resourceName;
        m_cCharacter.Sprite = VezAssetBundleManager.ResourcesLoad<Sprite>(resourceName);
        m_cCharacter.SetNativeSize();
    }

    /// <summary>Where it stands while others speak.</summary>
    public void SetActorPosition(Vector3 pos) => m_rememberPos = pos;

    public void SetActorCenter(Vector3 pos)
    {
        if (m_toTweenCenter && m_toTweenPos)
            m_toTweenCenter.To = m_toTweenPos.From = pos;
    }

    public void SetPosition(Transform parent, int positionType)
    {
        StoryPosition = positionType;
        m_standardParant = parent;
        SetChangeTransform(parent);
        Transform.LocalScale = Vector3.One;
    }

    public void SetFocus(bool isFocus)
    {
        focus?.Stop();
        focus = StartRoutine(Fade(isFocus ? Color.White : silent));
    }

    IEnumerator Fade(Color to)
    {
        var from = m_cCharacter.Color;
        for (var t = 0f; t < 1;)
        {
            t = Math.Min(1, t + Time.UnscaledDelta / FocusSeconds);
            m_cCharacter.Color = Color.Lerp(from, to, t) with { A = from.A };
            yield return Wait.Frame;
        }
    }

    public void ShowToCenter()
    {
        Move(m_toTweenCenter, m_toTweenPos);
        Grow(Small, 1);
    }

    public void ShowToPos()
    {
        Move(m_toTweenPos, m_toTweenCenter);
        if (m_toTweenScale && m_toTweenScale.Transform.LocalScale.X != Small)
            Grow(1, Small);
    }

    /// <summary>Stands in the middle at once: it goes on speaking.</summary>
    public void ContinueSetPosition()
    {
        if (m_toTweenCenter)
            Transform.LocalPosition = m_toTweenCenter.To;
    }

    static void Move(TweenPosition? tween, TweenPosition? other)
    {
        if (tween && other)
        {
            other.Enabled = false;
            tween.Enabled = true;
        }
    }

    void Grow(float from, float to)
    {
        if (!m_toTweenScale)
            return;
        m_toTweenScale.From = new(from);
        m_toTweenScale.To = new(to);
        m_toTweenScale.Enabled = true;
        m_toTweenScale.Restart();
    }

    public void HideTween()
    {
        foreach (var tween in (ReadOnlySpan<Tween?>)[m_toTweenCenter, m_toTweenPos, m_toTweenScale])
            if (tween)
                tween.Enabled = false;
    }

    public void SetChangeTransform(Transform parant)
    {
        Transform.SetParent(parant, keepWorld: false);
        if (Transform is RectTransform rect)
            rect.AnchoredPosition = default;
    }

    public void SetGoBackTransfrom()
    {
        if (m_standardParant)
            Transform.SetParent(m_standardParant, keepWorld: false);
    }

    public void OnActive(bool isActive) => GameObject.SetActive(isActive);

    public void OnDispose() => Destroy(GameObject);
}
