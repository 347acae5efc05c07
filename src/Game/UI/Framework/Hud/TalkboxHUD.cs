using System.Collections;
using System.Numerics;
using Engine.Core;
using Engine.UI;
using Game.Battle;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>A speech bubble over somebody's head, or at a fixed place. One line may lead to the next.</summary>
public sealed class TalkboxHUD : BaseHUD
{
    enum eShowState
    {
        Hide,
        FadeIn,
        Show,
        FadeOut,
    }

    const float OverHead = 2, Following = 0.3f, Margins = 100;

    static readonly Vector2 least = new(40, 116);

    // What is painted is wider than its words, and lower.
    static readonly Vector2 edge = new(36, -10);

    [Content] Text m_text;

    /// <summary>One for each <see cref="ETalkboxType"/>.</summary>
    [Content] Image[] m_background = [];

    /// <summary>Seconds of game time.</summary>
    public float m_fFadeTime = 0.1f;

    /// <summary>From the one who speaks to the bubble, until its head is known.</summary>
    public Vector3 m_vOffset = new(0, 5, 1);

    /// <summary>Where bubbles stand that follow nobody: parts of the screen's width and height, and a depth.</summary>
    public Vector3 m_vUITypeViewportPos = new(0.1f, 0.8f, 50);

    readonly List<Graphic> graphics = [];
    eShowState m_eShowState;
    TalkBoxInfo? m_curInfo, m_nextInfo;
    float m_timeout;

    public override EHUDType HUDType => EHUDType.Talkbox;

    static bool IsFixed(TalkBoxInfo info) => info.m_eTalkboxType is ETalkboxType.NormalUI or ETalkboxType.ShoutUI;

    public void Show(GameObject goTarget, TalkBoxInfo talkboxInfo)
    {
        if (IsActive)
        {
            // It breaks off what is said, and whatever would have followed.
            m_nextInfo = talkboxInfo;
            Hide();
            return;
        }
        Begin(goTarget.Transform);
        GameObject.SetActive(true);
        SetOffset();
        SetTalkbox(talkboxInfo);
        StartRoutine(FadeCoroutine(true));
    }

    /// <summary>It fades; the next line follows, if there is one.</summary>
    public override void Hide()
    {
        if (GameObject.ActiveInHierarchy && m_eShowState == eShowState.Show)
            StartRoutine(FadeCoroutine(false));
    }

    protected override void OnUpdate()
    {
        m_timeout -= Time.Delta;
        if (m_curInfo is { } info && !IsFixed(info) && m_tfTarget)
            Follow(Following);
        if (m_timeout <= m_fFadeTime)
            Hide();
    }

    /// <summary>Moves towards its place over the head, as far as that is in the picture.</summary>
    void Follow(float part)
    {
        var head = WorldToUIPoint(m_tfTarget!.Position + Vector3.Transform(m_vOffset, m_tfTarget.LocalRotation));
        Transform.Position = Vector3.Lerp(Transform.Position, head, part);
        if (Transform.Parent is not RectTransform screen)
            return;
        var room = Vector2.Max(default, (screen.Size - ((RectTransform)Transform).Size) / 2 - edge);
        var place = Transform.LocalPosition;
        Transform.LocalPosition = new(Vector2.Clamp(place.AsVector2(), -room, room), place.Z);
    }

    void SetOffset()
    {
        if (m_tfTarget!.GetBelow<BaseLifeObject>() is not { } actor)
            return;
        var away = actor.GetDummy("Dum_Head").Transform.Position - m_tfTarget.Position;
        m_vOffset = Vector3.Transform(away, Quaternion.Inverse(m_tfTarget.LocalRotation)) + new Vector3(0, OverHead, 0);
    }

    void SetTalkbox(TalkBoxInfo info)
    {
        m_curInfo = info;
        m_nextInfo = Tables.TalkBox.FindContext(info.m_uLinkID);
        m_timeout = info.m_fTalkboxTime;
        var speaker = m_tfTarget ? m_tfTarget.Get<PlayerLifeObject>() : null;
        var hero = speaker && !speaker.IsSpiritMob() ? (CharacterConstant)speaker.UnitID : CharacterConstant.NONE;
        m_text.Value = Tables.TalkBox.FindCharacterString(info.m_uID, hero);

        var rect = (RectTransform)Transform;
        rect.Size = Vector2.Max(least, new(m_text.PreferredWidth, m_text.PreferredHeight + Margins));
        rect.Pivot = new(IsFixed(info) ? 0 : 0.5f, 0.5f);
        for (var i = 0; i < m_background.Length; i++)
            m_background[i].GameObject.SetActive(i == (int)info.m_eTalkboxType);
        if (IsFixed(info) && m_cUICamera)
            Transform.Position = m_cUICamera.ViewportToWorld(m_vUITypeViewportPos);
        else if (m_tfTarget)
            Follow(1);
    }

    IEnumerator FadeCoroutine(bool isFadeIn)
    {
        m_eShowState = isFadeIn ? eShowState.FadeIn : eShowState.FadeOut;
        graphics.Clear();
        GameObject.GetAllBelow(graphics, inactive: true);
        for (var elapsed = 0f; elapsed < m_fFadeTime;)
        {
            elapsed += Time.Delta;
            var part = Math.Clamp(elapsed / m_fFadeTime, 0, 1);
            foreach (var graphic in graphics)
                graphic.Alpha = isFadeIn ? part : 1 - part;
            yield return Wait.Frame;
        }
        if (isFadeIn)
            m_eShowState = eShowState.Show;
        else
            OnEndFadeOut();
    }

    void OnEndFadeOut()
    {
        if (m_nextInfo is { } next)
        {
            SetTalkbox(next);
            StartRoutine(FadeCoroutine(true));
            return;
        }
        m_eShowState = eShowState.Hide;
        base.Hide();
    }
}
