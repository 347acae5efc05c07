using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.Space;
using Game.App;
using Game.Render;

namespace Game.Stage;

/// <summary>
/// The main camera: made for a battle, taken up from the scene elsewhere. All who want something of it ask here.
/// </summary>
public sealed partial class VezCameraManager : MonoSingleton<VezCameraManager>
{
    public const string BattleCamera = "Scene/InGameHDROutputCamera";

    const float MostTolerance = 0.49f, Margin = 0.1f;

    /// <summary>The optics with which the last battle's camera began, and to which it returns.</summary>
    public static class DefaultValue
    {
        public static float NearPlane { get; set; }
        public static float FarPlane { get; set; }
        public static float Fov { get; set; }
        public static ClearMode ClearFlags { get; set; }
        public static Color BackgroundColor { get; set; }
        public static int CullingMask { get; set; }

        public static void Init(Camera camera)
        {
            NearPlane = camera.Near;
            FarPlane = camera.Far;
            Fov = camera.FieldOfView;
            ClearFlags = camera.Clear;
            BackgroundColor = camera.Background;
            CullingMask = (int)camera.LayerMask;
        }
    }

    GameObject? m_prefabCamera;
    Camera? m_cameraComponent;
    UIHDROutput? m_uihdrOutput;
    BaseCameraMovement? m_cameraMovement;
    GameObject[] m_arrEventNode = [];
    Vector3[] m_arrEventNodePos = [];

    // None of these is ever a destroyed one, so ?. serves.

    public GameObject? CameraPrefab => m_prefabCamera
        ? m_prefabCamera
        : m_prefabCamera = VezAssetBundleManager.ResourcesLoad<GameObject>(BattleCamera);

    /// <summary>The one that shows the world.</summary>
    public Camera? Camera => m_cameraComponent && m_cameraComponent.IsActive ? m_cameraComponent : Camera.Main;

    public GameObject? CameraObject => m_cameraComponent ? m_cameraComponent.GameObject : null;

    public HDROutput? MainHDROutput => CameraObject?.Get<HDROutput>();

    /// <summary>The lobby's own; null elsewhere. It rests while a screen looks at somebody.</summary>
    public Camera? LobbyCamera => Movement is LobbyCameraMovement lobby ? lobby.Camera : null;

    /// <summary>What looks at somebody for a screen; null before the first time.</summary>
    public UIHDROutput? UiHDROutput => m_uihdrOutput ? m_uihdrOutput : null;

    public void SetUIHdrCamera(UIHDROutput? cam) => m_uihdrOutput = cam;

    /// <summary>
    /// The shape for which screens are drawn. In narrower windows they shrink to keep their width, and battles with
    /// them.
    /// </summary>
    public const float ScreenShape = 16 / 9f;

    // ---- Scenes

    /// <summary>Takes the place of every camera that the scene has brought.</summary>
    public void CreateGameMainCamera()
    {
        DestroyCameraObject();
        if (CameraPrefab is not { } template)
        {
            VezLogManager.Error("Failed to load Camera prefab");
            return;
        }
        var made = Instantiate(template, default, Quaternion.Identity);
        m_cameraComponent = made.Get<Camera>()!;
        DefaultValue.Init(m_cameraComponent);
        m_cameraComponent.FullWidthFrom = ScreenShape;
        made.GetOrAdd<HDROutput>();
        m_cameraMovement = made.GetOrAdd<CameraMovement>();
        made.SetActive(true);
        InitEventNode();
    }

    /// <summary>The hero is there: the camera begins to follow.</summary>
    public void StartGameScene() => Movement?.OnStartScene();

    public void CreateLobbyMainCamera()
    {
        CreateSplashMainCamera();
        m_cameraMovement = CameraObject?.GetOrAdd<LobbyCameraMovement>();
    }

    /// <summary>Takes up the scene's own camera, which nothing here moves.</summary>
    public void CreateSplashMainCamera()
    {
        foreach (var root in World.Current.Roots)
            if (root.Name.Contains("HDROutputCamera") && root.GetBelow<Camera>() is { } camera)
            {
                m_cameraComponent = camera;
                return;
            }
    }

    /// <summary>Destroys all cameras but those of the UI.</summary>
    public void DestroyCameraObject()
    {
        foreach (var camera in World.Current.Roots.SelectMany(root => root.GetAllBelow<Camera>()).ToList())
            if (camera && camera.GameObject.Layer != Layers.UI && camera.LayerMask != 1u << Layers.UI)
                DestroyNow(camera.GameObject);
        m_cameraComponent = null;
    }

    // ---- Places that actors leap to and from, counted from 1

    public void InitEventNode()
    {
        var holder = GameObject.Find("EventPosition")?.Transform;
        m_arrEventNode = [.. Enumerable.Range(0, holder?.ChildCount ?? 0).Select(i => holder!.GetChild(i).GameObject)];
        m_arrEventNodePos = new Vector3[m_arrEventNode.Length];
    }

    public GameObject? GetEventNode(int iNodeNum) =>
        HasNode(iNodeNum) && m_arrEventNode[iNodeNum - 1] is var node && node ? node : null;

    /// <summary>Remembers where they are now.</summary>
    public void SetFreezeEventNodePos()
    {
        for (var i = 0; i < m_arrEventNode.Length; i++)
            m_arrEventNodePos[i] = m_arrEventNode[i].Transform.Position;
    }

    public Vector3 GetFreezeEventNodePos(int iNodeNum) => HasNode(iNodeNum) ? m_arrEventNodePos[iNodeNum - 1] : default;

    bool HasNode(int iNodeNum) => iNodeNum >= 1 && iNodeNum <= m_arrEventNode.Length;

    // ---- What is seen

    /// <param name="exactly">Any of its volume counts, instead of its place being well inside.</param>
    public bool IsTargetInScreen(Transform target, bool exactly) =>
        exactly && target.TryGet<Collider>(out var volume)
            ? Camera?.Sees(volume.Bounds) == true
            : IsTargetInScreen(target.Position, Margin);

    /// <summary>Whether a place is within the picture, however far away, and even behind the camera.</summary>
    /// <param name="tolerance">The share of the picture at each edge that does not count.</param>
    public bool IsTargetInScreen(Vector3 vTargetPos, float tolerance)
    {
        if (Camera is not { } camera)
            return false;
        tolerance = Math.Clamp(tolerance, 0, MostTolerance);
        var place = camera.WorldToViewport(vTargetPos);
        return place.X >= tolerance && place.X <= 1 - tolerance && place.Y >= tolerance && place.Y <= 1 - tolerance;
    }

    /// <summary>The first on or below any camera.</summary>
    public T? FindHdrCamera<T>() where T : class
    {
        foreach (var root in World.Current.Roots)
            foreach (var camera in root.GetAllBelow<Camera>())
                if (camera.GameObject.GetBelow<T>() is { } found)
                    return found;
        return null;
    }

    // ---- Optics

    public void SetBgColor(bool bUse, Color col)
    {
        if (!m_cameraComponent)
            return;
        m_cameraComponent.Clear = bUse ? ClearMode.Color : DefaultValue.ClearFlags;
        m_cameraComponent.Background = bUse ? col : DefaultValue.BackgroundColor;
    }

    public void SetCameraClippingPlane(float fNear, float fFar)
    {
        if (m_cameraComponent)
        {
            m_cameraComponent.Near = fNear;
            m_cameraComponent.Far = fFar;
        }
    }

    public void ReSetCameraClippingPlane() => SetCameraClippingPlane(DefaultValue.NearPlane, DefaultValue.FarPlane);

    public void SetColorCorrection(bool enable, float brightness, float contrast, float gamma)
    {
        if (MainHDROutput is { } output)
        {
            output.IsColorCorrection = enable;
            output.CCBrightness = brightness;
            output.CCContrast = contrast;
            output.CCGamma = gamma;
        }
    }
}
