using System.Collections;
using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.UI.Framework;

namespace Game.Stage;

/// <summary>What moves the camera on its object. All kinds can shake, zoom and leave things out.</summary>
public abstract class BaseCameraMovement : FSMSystem
{
    public bool m_useCustomShakeSetting;

    /// <summary>How the camera shakes for each <see cref="eShakeType"/>, in its order.</summary>
    public List<CameraShakeProperty> m_cameraShakeProperty = [];

    protected bool m_bPause;

    Routine? m_preFovCoroutine;

    public Camera Camera => field ? field : field = Get<Camera>()!;

    /// <summary>The scene has all its actors.</summary>
    public abstract void OnStartScene();

    protected override void OnCreate()
    {
        if (Camera)
            return;
        VezLogManager.Error("카메라 오브젝트가 아닙니다");
        Destroy(this);
    }

    /// <param name="shakeType">The name of a <see cref="eShakeType"/>; any other does nothing.</param>
    public void PlayShake(string shakeType)
    {
        if (Enum.IsDefined(typeof(eShakeType), shakeType))
            PlayShake(Enum.Parse<eShakeType>(shakeType));
    }

    public void PlayShake(eShakeType eType)
    {
        var shake = m_useCustomShakeSetting
            ? m_cameraShakeProperty.ElementAtOrDefault((int)eType)
            : CameraShakeProperty.GetPresetProperty(eType);
        if (shake != null)
            GameObject.GetOrAdd<CameraShake>().Shake(shake);
    }

    /// <summary>Narrows the usual view by so many degrees, fast at first.</summary>
    public void FovZoomIn(float change, float time) => Zoom(VezCameraManager.DefaultValue.Fov - change, time, 0.5f);

    public void FovZoomOut(float time) => Zoom(VezCameraManager.DefaultValue.Fov, time, 1.5f);

    void Zoom(float end, float time, float pow)
    {
        m_preFovCoroutine?.Stop();
        m_preFovCoroutine = StartRoutine(EaseFov(Camera.FieldOfView, end, time, pow));
    }

    IEnumerator EaseFov(float start, float end, float time, float pow)
    {
        for (var progress = 0f; progress < 1;)
        {
            if (m_bPause)
                yield return Wait.EndOfFrame;
            progress = time > 0 ? Math.Min(1, progress + Time.Delta / time) : 1;
            Camera.FieldOfView = float.Lerp(start, end, MathF.Pow(progress, pow));
            yield return Wait.EndOfFrame;
        }
    }

    public int RenderMask(params ReadOnlySpan<string> layers) => RenderMask((int)Layers.Mask(layers));

    /// <summary>Draws only these layers, or for 0 the usual ones, and answers which it drew before.</summary>
    public int RenderMask(int mask)
    {
        var before = (int)Camera.LayerMask;
        Camera.LayerMask = (uint)(mask == 0 ? VezCameraManager.DefaultValue.CullingMask : mask);
        return before;
    }

    /// <summary>Shows nothing but the layers of some objects; without any, everything again.</summary>
    public void Focusing(ClearMode clearFlag, params ReadOnlySpan<GameObject> targets)
    {
        var mask = 0;
        foreach (var target in targets)
            mask |= 1 << target.Layer;
        RenderMask(mask);
        Camera.Clear = targets.IsEmpty ? ClearMode.Sky : clearFlag;
        if (targets.IsEmpty)
            Screens.ShowCanvasGroup(CanvasGroupType.Hud);
        else
            Screens.HideCanvasGroup(CanvasGroupType.Hud);
    }
}
