using System.Numerics;
using Engine.Core;
using Engine.Device;
using Engine.Graphics;
using Engine.UI;
using Game.UI.Framework;
using Game.UI.Lobby;
using Rules.Tables;

namespace Game.Render;

/// <summary>
/// The finished picture of a camera that looks at somebody for a screen, at every quality. It frames him by the shape of the
/// window, and carries the effects that screens show around him.
/// </summary>
[Order(-1)] // screens ask for the picture in their own frame
public sealed class UIHDROutput : BaseHDROutput
{
    const float WiderForTwo = 2;

    /// <summary>Behind a piece of the collection.</summary>
    public GameObject? m_goCollectionEffect;

    /// <summary>Behind a companion. Screens switch this one and the next two on, and off again.</summary>
    public GameObject? m_goFollowerEquipEffect;

    public LobbyPossessionRuneEffect? m_cPossessionBackEffect;
    public LobbyCoreUpgradeEffect? m_cCoreUpgrade;

    Camera? m_camUIHDR;
    RectTransform? shownIn;
    eViewType m_viewtype;

    /// <summary>The place of the lobby that it shows.</summary>
    public ELobbySectorType ViewSectorType { get; private set; } = ELobbySectorType.None;

    /// <summary>What the screen shows. It is another one after the window has changed its size.</summary>
    public RenderTexture? PostEffectsRenderTexture { get; private set; }

    static ScreenRatioFov Framing => ScreenRatioFov.Find(Screen.Size.X / Screen.Size.Y);

    /// <param name="uiRT">Where the screen shows it; none for all of the window.</param>
    public void Refresh(RectTransform? uiRT, ELobbySectorType eViewSectorType, eViewType type)
    {
        shownIn = uiRT;
        ViewSectorType = eViewSectorType;
        m_viewtype = type;
        m_camUIHDR = Get<Camera>();
        if (m_goCollectionEffect)
            m_goCollectionEffect.SetActive(type == eViewType.CollectionView);
        IsFXAA = IsColorCorrection = false;
        Fit();
    }

    /// <summary>Degrees from the lower to the upper edge of the picture.</summary>
    public float CalculateFov() => Framing.fov + (m_viewtype == eViewType.HoroLobby ? WiderForTwo : 0);

    /// <summary>How far to the right of his place, and above it, somebody stands.</summary>
    public Vector2 CalculateOffset(CharacterConstant characterConstant, CharacterType characterType)
    {
        var framing = Framing;
        var isDetail = m_viewtype == eViewType.DetailView;
        var up = characterType == CharacterType.HERO
            ? (isDetail ? framing.yOffsetDetail : framing.yOffsetHero)[characterConstant]
            : 0;
        return new(framing.xoffset + (isDetail ? framing.xDetailViewOffset : 0), up);
    }

    public static bool CompareSize(RenderTexture? target, Vector2 size) =>
        target && target.Width == (int)size.X && target.Height == (int)size.Y;

    protected override bool WorksAt(Quality quality) => true;

    protected override void OnFrame() => Fit();

    protected override void OnLateFrame()
    {
        if (m_camUIHDR)
            m_camUIHDR.FieldOfView = CalculateFov();
    }

    void Fit()
    {
        if (!m_camUIHDR)
            return;
        var pixels = shownIn && VezUIManager.IsInstance() ? Screens.GetRectInScreenSpace(shownIn).Size : Screen.Size;
        var quality = World.Current.Service<Drawing>().Quality;
        var sharpness = quality is { Preset: 0, Lines: > 0 }
            ? Math.Min(1, quality.Lines / Screen.Size.Y)
            : 1; // at the lowest, as in a fight
        var size = Vector2.Max(Vector2.Round(pixels * sharpness), Vector2.One);
        if (CompareSize(PostEffectsRenderTexture, size))
            return;
        DestroyNow(PostEffectsRenderTexture);
        m_camUIHDR.Target = PostEffectsRenderTexture = new((int)size.X, (int)size.Y);
    }

    protected override void OnDestroy()
    {
        if (m_camUIHDR)
            m_camUIHDR.Target = null;
        DestroyNow(PostEffectsRenderTexture);
    }
}
