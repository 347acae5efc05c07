using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.Render;
using Game.Stage;
using Game.UI.Lobby;

namespace Game.UI.Framework;

/// <summary>
/// Somebody of the lobby's world on a screen, to be turned with a finger. The owner updates it in each frame, and disposes it:
/// the lobby stays in that room until then.
/// </summary>
public sealed class CharacterPreviewModule : BaseUIModule
{
    /// <summary>
    /// How far somebody steps aside, into the middle of what a card on the other side leaves free, and how fast.
    /// </summary>
    const float ToLeft = 0.82f, ToRight = 0.3f, PerSecond = 3.25f;

    static readonly string[] turned = ["playerObject", "monsterObjects"];

    [Content] TargetRotate? m_cTargetRotate;
    [Content] RawImage m_rawImage;
    [Content] public eViewType m_viewType;

    ELobbySectorType m_eViewSectorType;
    float aside;

    /// <summary>What sees it; effects around it belong there. None while this is closed.</summary>
    public UIHDROutput? UIHDRCamera { get; private set; }

    /// <summary>Shows the hero that is played.</summary>
    public override void OnEnter() => OnEnter(MyHero.hero_idx, ELobbySectorType.CharacterView, true);

    public void OnEnter(long targetIdx, ELobbySectorType viewType, bool bPlayer)
    {
        m_eViewSectorType = viewType;
        EnableViewer(targetIdx, bPlayer);
        base.OnEnter();
    }

    public void EnableViewer(long targetIdx, bool bPlayer)
    {
        var rect = m_goPanel ? (RectTransform)m_goPanel.Transform : m_rawImage.Rect;
        Bus?.ChangeLobbySector(m_eViewSectorType, new CharacterViewContext(rect, targetIdx, m_viewType, bPlayer));
        UIHDRCamera = VezCameraManager.Instance.FindHdrCamera<UIHDROutput>();
        aside = 0;
        if (UIHDRCamera && m_cTargetRotate && UIHDRCamera.Get<Camera>() is { } camera)
            m_cTargetRotate.OnEnter(camera, turned);
    }

    /// <summary>Shows the room as it is now. The owner calls it in each frame.</summary>
    public void OnUpdate()
    {
        if (UIHDRCamera)
            m_rawImage.Texture = UIHDRCamera.PostEffectsRenderTexture;
    }

    /// <summary>In each frame: makes room for cards, so that what is tried on can be seen.</summary>
    /// <param name="where">-1 to the left, 1 to the right, 0 for the usual place.</param>
    public void StepAside(int where)
    {
        var place = where switch { < 0 => ToLeft, > 0 => -ToRight, _ => 0 };
        var way = place - aside;
        if (way == 0 || !UIHDRCamera)
            return;
        way = Math.Clamp(way, -PerSecond * Time.UnscaledDelta, PerSecond * Time.UnscaledDelta);
        UIHDRCamera.Transform.Position += UIHDRCamera.Transform.Right * way;
        aside += way;
    }

    public void SetActive(bool isActive) => m_rawImage.GameObject.SetActive(isActive);

    public override void OnDispose()
    {
        base.OnDispose();
        Bus?.ChangeLobbySector(ELobbySectorType.Previous);
        UIHDRCamera = null;
    }
}
