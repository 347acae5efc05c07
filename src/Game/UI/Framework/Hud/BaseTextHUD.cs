using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.UI;

namespace Game.UI.Framework;

/// <summary>A number that stays for a moment where its target stood.</summary>
public abstract class BaseTextHUD : BaseHUD
{
    readonly record struct Look(Color Color, int Size, Vector3 Offset = default);

    /// <summary>By <see cref="EHUDTEXT_GROUP"/>.</summary>
    static readonly Look[] looks =
    [
        new(Color.White, 30), new(Of(255, 222, 37), 50, new(1, 0.7f, 0)), new(Color.White, 30), new(Of(57, 57, 57), 35, new(-1, 0, 0)),
        new(Of(249, 42, 21), 30), new(Color.White, 33), new(Of(249, 42, 21), 30), new(Of(0, 255, 0), 25),
    ];

    [Content] Text m_cText;
    /// <summary>Seen with a critical hit.</summary>
    [Content] Image? m_imgCritical;

    /// <summary>Seconds on the player's watch.</summary>
    public float m_fLifeTime = 0.7f;

    /// <summary>How far over its target's head it stands.</summary>
    public float m_fHudRange = 1.3f;

    // Over the head of a tall one a number would leave the picture. It rises from the side that has more room.
    const float Tall = 2.8f, SideOfTall = 0.42f, ShoulderOfTall = 0.5f;

    Vector3 m_posTarget;
    float m_fTime;
    Vector2 aside;

    /// <summary>Where its letters are now, among its siblings: their middle, and half their size.</summary>
    public (Vector2 Middle, Vector2 Half) Room
    {
        get
        {
            var middle = Vector3.Zero;
            for (var at = m_cText.Transform; !ReferenceEquals(at, Transform.Parent); at = at.Parent!)
                middle += at.LocalPosition;
            return (middle.AsVector2(), m_cText.Size * new Vector2(0.28f * m_cText.Value.Length + 0.25f, 0.46f));
        }
    }

    /// <summary>Makes way for another one, for the rest of its time.</summary>
    internal void StepAside(Vector2 way)
    {
        aside += way;
        Transform.LocalPosition += new Vector3(way, 0);
    }

    public void Show(EHUDTEXT_GROUP eType, string sValue, Transform tfTarget, float height)
    {
        Begin(tfTarget);
        var look = (uint)eType < looks.Length ? looks[(int)eType] : new(m_cText.Color, (int)m_cText.Size);
        var fromFeet = height > Tall && m_cMainCamera
            ? BesideTall(tfTarget.Position, height)
            : new(0, m_fHudRange + height, 0);
        m_posTarget = tfTarget.Position + look.Offset + fromFeet;
        m_fTime = 0;
        aside = default;
        m_cText.Color = look.Color;
        m_cText.Size = look.Size;
        m_cText.Value = sValue;
        if (m_imgCritical)
            m_imgCritical.GameObject.SetActive(eType == EHUDTEXT_GROUP.MON_Critical);
        Transform.SiblingIndex = int.MaxValue; // the latest counts most
        UpdatePosition();
        GameObject.SetActive(true);
    }

    public override void HideScreen() => m_cText.Enabled = false;

    public override void ShowScreen() => m_cText.Enabled = true;

    protected override void OnUpdate()
    {
        m_fTime += Time.UnscaledDelta;
        if (m_fTime < m_fLifeTime && m_tfTarget)
            UpdatePosition();
        else
            Hide();
    }

    void UpdatePosition()
    {
        Transform.Position = WorldToUIPoint(m_posTarget);
        if (!IsCameraReady)
            return;
        var place = Transform.LocalPosition;
        if (Math.Abs(place.X) < NumberSpreader.BarReach)
            place.Y = Math.Min(place.Y, NumberSpreader.BelowBar);
        Transform.LocalPosition = place + new Vector3(aside, 0);
    }

    Vector3 BesideTall(Vector3 target, float height)
    {
        var side = m_cMainCamera!.WorldToViewport(target).X > 0.5f ? -SideOfTall : SideOfTall;
        return m_cMainCamera.Transform.Right * height * side + new Vector3(0, height * ShoulderOfTall, 0);
    }

    static Color Of(int r, int g, int b) => new(r / 255f, g / 255f, b / 255f);
}
