/*
 * Applies the chosen changes to the camera in Play and takes them back in Stop: pause, field of
 * view, render mask, background and the object it follows. The switches are independent, so one
 * clip can combine several. The former render mask is kept in a field between the two calls, and
 * ShowBackground serves both directions.
 */
using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.UI.Framework;

namespace Game.Stage;

/// <summary>Changes single things of the camera for as long as it lasts. Each switch goes with the values behind it.</summary>
public sealed class EventCameraControl : EventComponentBase
{
    const float Quickly = 0.1f;
    const EHUDType OverActors = EHUDType.PcHp | EHUDType.MonHp | EHUDType.Direction | EHUDType.MobIndicator;

    public bool m_pauseCamera;

    public bool m_fovZoom;
    public float m_fovChange;

    public bool m_useRenderMask;
    /// <summary>
    /// Bits 0, 4, 8 to 13, 30 and 31 are set. Bit 31 makes the int negative, so it has to be tested
    /// by bits and not by size.
    /// </summary>
    public int m_newRenderMask = 1 | 1 << 4 | 0b111111 << 8 | 0b11 << 30;

    /// <summary>The surroundings go dark, down to that share.</summary>
    public bool m_useBackgroundFade;
    public float m_bgFadeAmount = 0.1f;

    public bool m_useBackbufferColor;
    public Color m_colorBackbuffer = Color.Black;

    /// <summary>It follows something else.</summary>
    public bool m_changeNormalCameraTarget;
    public GameObject? m_changeTarget;
    public float m_changeLerpTime = 0.5f;

    int m_oldRenderMask;

    static VezCameraManager Camera => VezCameraManager.Instance;

    public override eEventComponentType GetEventType() => eEventComponentType.CameraControl;

    public override void Play()
    {
        if (m_pauseCamera)
            Camera.PauseCamera(true);
        if (m_fovZoom)
            Camera.FovZoomIn(m_fovChange, Quickly);
        if (m_useRenderMask)
        {
            m_oldRenderMask = Camera.SetRenderMask(m_newRenderMask);
            VezHUDManager.Instance.HideScreen(OverActors);
        }
        ShowBackground(true);
        if (m_changeNormalCameraTarget && m_changeTarget)
        {
            // The ease may not outlast the clip: with a length of 0.3 the default 0.5 becomes 0.3.
            // The shortened value stays in the field, and Stop eases back with it.
            m_changeLerpTime = Math.Min(m_changeLerpTime, Length);
            Camera.InstantLerp(m_changeLerpTime);
            Camera.ChangeTarget(m_changeTarget);
        }
    }

    public override void Stop()
    {
        if (m_pauseCamera)
            Camera.PauseCamera(false);
        if (m_fovZoom)
            Camera.FovZoomOut(Quickly);
        if (m_useRenderMask)
        {
            Camera.SetRenderMask(m_oldRenderMask);
            VezHUDManager.Instance.ShowScreen(OverActors);
        }
        ShowBackground(false);
        if (m_changeTarget)
        {
            Camera.InstantLerp(m_changeLerpTime);
            Camera.ResetMainPlayer(null);
        }
    }

    void ShowBackground(bool isChanged)
    {
        if (m_useBackbufferColor)
            Camera.SetBgColor(isChanged, m_colorBackbuffer);
        if (!m_useBackgroundFade || VezRendererManager.GetEnvironment() is not { } world)
            return;
        // The share is held between 0 and 1, so 1.5 counts as 1. The way back leads to an
        // intensity of 1, whatever it was before Play.
        var light = isChanged ? Math.Clamp(m_bgFadeAmount, 0, 1) : 1;
        world.ChangeOutputColorIntensity(world.BackgoundInfo.OutputColorIntensity, light, Quickly);
    }
}
