using System.Numerics;
using Engine.Core;

namespace Game.UI.Framework;

/// <summary>Keeps the numbers below it readable in a crowd: the latest stays where it is, and earlier ones make way.</summary>
sealed class NumberSpreader : Component
{
    /// <summary>When there are more, the earliest go before their time.</summary>
    const int Most = 16;

    /// <summary>After so many steps aside it only goes up, or down where a boss's bar is above.</summary>
    const int MostSideSteps = 2;

    /// <summary>
    /// That bar, seen from the middle of the screen: its half width, and the height below which numbers are readable.
    /// </summary>
    internal const float BarReach = 330, BelowBar = 180;

    protected override void OnLateFrame()
    {
        Span<(Vector2 Middle, Vector2 Half)> taken = stackalloc (Vector2, Vector2)[Most];
        var count = 0;
        for (var i = Transform.ChildCount - 1; i >= 0; i--)
        {
            if (Transform.GetChild(i).GameObject is not { ActiveSelf: true } child
                || !child.TryGet<BaseTextHUD>(out var number))
                continue;
            if (count == Most)
            {
                number.Hide();
                continue;
            }
            var (middle, half) = number.Room;
            var free = FindRoom(middle, half, taken[..count]);
            if (free != middle)
                number.StepAside(free - middle);
            taken[count++] = (free, half);
        }
    }

    static Vector2 FindRoom(Vector2 middle, Vector2 half, ReadOnlySpan<(Vector2 Middle, Vector2 Half)> taken)
    {
        const float slack = 0.5f;
        var isDown = false;
        var steps = 0;
        for (var i = 0; i < taken.Length; i++)
        {
            var way = middle - taken[i].Middle;
            var reach = half + taken[i].Half;
            if (!Vector2.LessThanAll(Vector2.Abs(way), reach - new Vector2(slack)))
                continue;
            var side = reach.X - Math.Abs(way.X);
            var up = reach.Y - way.Y;
            isDown |= Math.Abs(middle.X) < BarReach && middle.Y + up > BelowBar;
            middle += side < up && steps++ < MostSideSteps
                ? new(float.CopySign(side, way.X), 0)
                : new Vector2(0, isDown ? -reach.Y - way.Y : up);
            i = -1; // it may lie on another one now
        }
        return middle;
    }
}
