using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.Space;
using Engine.UI;

namespace Game.UI.Lobby;

/// <summary>Turns who is looked at, as a finger is drawn.</summary>
public sealed class TargetRotate : Component, IPointerDown, IPointerUp, IPointerDrag
{
    uint m_layerMask;
    Camera? m_characterViewCamera;
    Transform? m_pressedObject;

    /// <param name="targetLayers">What can be turned.</param>
    public void OnEnter(Camera viewCamera, string[] targetLayers)
    {
        m_characterViewCamera = viewCamera;
        m_layerMask = Layers.Mask(targetLayers);
    }

    public void OnPointerDown(PointerEvent e) => m_pressedObject = RaycastToRenderTexture(e);

    public void OnPointerUp(PointerEvent e) => m_pressedObject = null;

    public void OnDragBegin(PointerEvent e) { }

    public void OnDrag(PointerEvent e)
    {
        if (m_pressedObject)
            m_pressedObject.LocalYaw -= e.Movement.X;
    }

    public void OnDragEnd(PointerEvent e) { }

    /// <summary>Who is seen at that place of the picture.</summary>
    Transform? RaycastToRenderTexture(PointerEvent e)
    {
        if (!m_characterViewCamera)
            return null;
        var place = e.Position - Screens.GetRectInScreenSpace((RectTransform)Transform).Position;
        var far = m_characterViewCamera.ScreenToWorld(new Vector3(place, m_characterViewCamera.Far));
        return Rays.First(m_characterViewCamera.Transform.Position, far, m_layerMask, out _)?.Transform;
    }
}
