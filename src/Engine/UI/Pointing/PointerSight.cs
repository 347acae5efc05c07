using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Engine.Space;

namespace Engine.UI.Pointing;

/// <summary>Finds what a player sees at a pixel of the UI.</summary>
static class PointerSight
{
    /// <summary>The topmost object that stops the pointer; null if there is none.</summary>
    /// <param name="isNew">No click has begun yet.</param>
    public static GameObject? Find(Canvas canvas, Vector2 pixel, bool isNew)
    {
        // What is above the canvas decides about it, too.
        for (var at = canvas.Transform.Parent; at is not null; at = at.Parent)
            if (!LetsIn(at.GameObject, pixel))
                return null;
        return Search(canvas.Transform, canvas, canvas.ScreenToWorld(pixel), pixel, isNew);
    }

    /// <summary>
    /// The nearest object with a volume, seen through a camera, that cares for pointers or has something around it that
    /// does. Most volumes are there for other things and hide nothing.
    /// </summary>
    public static GameObject? Find(Camera camera, Vector2 pixel)
    {
        var from = camera.ScreenToWorld(new(pixel, camera.Near));
        var way = Vector3.Normalize(camera.ScreenToWorld(new(pixel, camera.Far)) - from);
        GameObject? nearest = null;
        var length = camera.Far;
        foreach (var collider in World.Current.Service<TriggerService>().All)
            if ((camera.LayerMask >> collider.GameObject.Layer & 1) != 0
                && Cares(collider.Transform)
                && collider.Hit(from, way) is >= 0 and var distance
                && distance < length)
            {
                nearest = collider.GameObject;
                length = distance;
            }
        return nearest;
    }

    /// <summary>Whether an object, or one above it, hears what pointers do.</summary>
    static bool Cares(Transform? at)
    {
        for (; at is not null; at = at.Parent)
            foreach (var component in at.GameObject.Components)
                if (component.Class.HearsPointers)
                    return true;
        return false;
    }

    /// <summary>
    /// The topmost object that stops the pointer, of those that a canvas draws from one place downwards.
    /// </summary>
    static GameObject? Search(Transform at, Canvas canvas, Vector3 point, Vector2 pixel, bool isNew)
    {
        // A control that shrinks under a finger is no harder to hit.
        if (at is RectTransform { Zoom: not 1 and var zoom } shrunk)
        {
            var middle = shrunk.TransformPoint(new(shrunk.Corner + shrunk.Size / 2, 0));
            point = middle + (point - middle) * zoom;
        }
        var components = at.GameObject.Components;
        foreach (var component in components)
            if (component is Canvas inner && inner != canvas && (inner.OverrideSorting || !inner.IsActive))
                return null;
        var mayEnter = true;
        foreach (var component in components)
        {
            if (component is Graphic { CatchesOnlyNew: true } && !isNew)
                return null;
            if (LetsPass(component))
                return null;
            if (component is RectMask { Enabled: true } mask)
                mayEnter = mask.Shows(pixel);
        }
        for (var i = at.ChildCount - 1; mayEnter && i >= 0; i--)
            if (at.GetChild(i) is { GameObject.ActiveInHierarchy: true } child
                && Search(child, canvas, point, pixel, isNew) is { } found)
                return found;
        foreach (var component in components)
            if (component is Graphic { CatchesPointer: true, IsActive: true } graphic && Covers(graphic.Rect, point))
                return at.GameObject;
        return null;
    }

    /// <summary>Whether the pointer finds anything below an object at a pixel.</summary>
    static bool LetsIn(GameObject at, Vector2 pixel)
    {
        foreach (var component in at.Components)
            if (LetsPass(component) || component is RectMask { Enabled: true } mask && !mask.Shows(pixel))
                return false;
        return true;
    }

    /// <summary>Whether it is a group through which the pointer goes.</summary>
    static bool LetsPass(Component component) =>
        component is CanvasGroup { Enabled: true } group && (!group.CatchesPointer || group.Alpha == 0);

    /// <summary>Whether a rectangle covers a point, seen from the front.</summary>
    static bool Covers(RectTransform rect, Vector3 point)
    {
        ref readonly var place = ref rect.ToWorld;
        var x = point.X - place.M41;
        var y = point.Y - place.M42;
        var area = place.M11 * place.M22 - place.M12 * place.M21;
        if (Math.Abs(area) < 1e-9f)
            return false;
        var inside = new Vector2(x * place.M22 - y * place.M21, y * place.M11 - x * place.M12) / area - rect.Corner;
        var size = rect.Size;
        return inside.X >= 0 && inside.Y >= 0 && inside.X < size.X && inside.Y < size.Y;
    }
}
