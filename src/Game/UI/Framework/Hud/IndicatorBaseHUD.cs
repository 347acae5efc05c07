using System.Numerics;
using Engine.Core;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>An arrow that points from one place of the world to another.</summary>
public abstract class IndicatorBaseHUD : BaseHUD
{
    [Content] protected Transform m_trRotateObject;
    [Content] protected Image m_imageIndicator;
    /// <summary>Stays upright.</summary>
    [Content] protected Transform? m_trCounterRotateObject;

    protected Vector3 m_vBasisOffset, m_vTargetOffset;
    protected Transform? m_trBasis;
    bool m_bDrawing = true;

    /// <summary>Where it points from.</summary>
    public Transform? Basis => m_trBasis;

    protected Vector3 BasisOffsetPos => m_trBasis!.Position + m_vBasisOffset;

    protected Vector3 TargetOffsetPos => m_tfTarget!.Position + m_vTargetOffset;

    /// <summary>Nobody sees it before it points somewhere.</summary>
    protected override void Begin(Transform? target)
    {
        base.Begin(target);
        SetDraw(false);
    }

    /// <summary>Shows the arrow while there is anything to point at, and answers whether there is.</summary>
    protected bool SetDraw(bool bDraw)
    {
        if (bDraw == m_bDrawing)
            return bDraw;
        m_bDrawing = bDraw;
        m_imageIndicator.GameObject.SetActive(bDraw);
        if (m_trCounterRotateObject)
            m_trCounterRotateObject.GameObject.SetActive(bDraw);
        return bDraw;
    }

    /// <summary>Turns the arrow, which lies to the right in its template.</summary>
    protected void PointTo(Vector2 way)
    {
        var angle = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
        m_trRotateObject.LocalAngles = new(0, 0, angle);
        if (m_trCounterRotateObject)
            m_trCounterRotateObject.LocalAngles = new(0, 0, -angle);
    }
}
