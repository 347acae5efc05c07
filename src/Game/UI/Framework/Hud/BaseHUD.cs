using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.Stage;

namespace Game.UI.Framework;

/// <summary>Something of the UI that follows something in the world.</summary>
public abstract class BaseHUD : Component
{
    protected Transform? m_tfTarget;
    protected Camera? m_cMainCamera, m_cUICamera;

    /// <summary>Whether somebody uses it.</summary>
    public new bool IsActive { get; set; }

    public virtual EHUDType HUDType => EHUDType.None;

    /// <summary>Whether its kind can be seen now.</summary>
    public bool CheckScreenFlag => (VezHUDManager.Instance.ScreenFlag & HUDType) == HUDType;

    /// <summary>What it follows; none if that is gone.</summary>
    public GameObject? Target => m_tfTarget ? m_tfTarget.GameObject : null;

    /// <summary>Gives it back.</summary>
    public virtual void Hide()
    {
        IsActive = false;
        GameObject.SetActive(false);
    }

    /// <summary>Keeps it out of sight while its kind can't be seen. It goes on.</summary>
    public virtual void HideScreen() { }

    public virtual void ShowScreen() { }

    protected virtual void OnUpdate() { }

    protected virtual void OnLateUpdate() { }

    protected sealed override void OnFrame() => OnUpdate();

    protected sealed override void OnLateFrame() => OnLateUpdate();

    /// <summary>Begins to follow a target: somebody has borrowed it.</summary>
    protected virtual void Begin(Transform? target)
    {
        m_tfTarget = target;
        InitCamera();
        IsActive = true;
        Transform.LocalScale = Vector3.One;
        if (CheckScreenFlag)
            ShowScreen();
        else
            HideScreen();
    }

    protected void InitCamera()
    {
        m_cMainCamera = VezCameraManager.Instance.Camera;
        m_cUICamera = Screens.GetCanvas() is { } canvas ? canvas.Camera : null;
    }

    protected bool IsCameraReady => m_cMainCamera && m_cUICamera;

    /// <summary>Where something of the world is seen. What is behind its camera ends up behind that of the UI.</summary>
    protected Vector3 WorldToUIPoint(Vector3 worldPos) =>
        IsCameraReady ? m_cUICamera!.ScreenToWorld(m_cMainCamera!.WorldToScreen(worldPos)) : Transform.Position;
}
