using System.Numerics;
using System.Runtime.CompilerServices;
using Engine.Core;
using Engine.UI;

namespace Engine.Animation;

/// <summary>
/// The values that clips have set on the objects below a player. A new clip is blended out of the pose as it was when
/// that clip began, so that it does not matter what was playing, or how many clips were still fading. What a clip
/// leaves alone goes back to where it was before any clip.
/// </summary>
/// <param name="clips">Room is made for these at once, so that none of them needs any when it begins.</param>
sealed class Pose(Transform root, IEnumerable<Clip?> clips)
{
    struct Slot
    {
        public TrackKind Kind;
        public Transform Target;
        public object? Part; // the component that has the colour, the alpha or the sprite
        public Vector4 Rest;
        public bool IsMoved;
        public int Run;
    }

    static readonly HashSet<int> counted = [];

    // The keys of the tracks that it has met, and the place of each in the pose; -1 where there is nothing to move.
    int[] keys = [], keyPlaces = [];
    Slot[] slots = [];
    Vector4[] now = [], before = [];
    int[] left = []; // moved by earlier clips, left alone by this one
    int keyCount, count, leftCount, run;

    // The clip that plays, and the place of each of its tracks. Most turn bones, so those are at hand.
    Clip clip = null!;
    int[] places = [];
    Transform?[] turning = [];

    /// <summary>Begins with another clip: the pose as it is now is what that one is blended out of.</summary>
    public void Begin(Clip next)
    {
        if (!ReferenceEquals(clip, next))
            Bind(next);
        Array.Copy(now, before, count);
        run++;
        foreach (var place in places.AsSpan(0, clip.Tracks.Length))
        {
            if (place < 0)
                continue;
            ref var slot = ref slots[place];
            slot.Run = run;
            if (slot.IsMoved)
                continue;
            slot.IsMoved = true;
            slot.Rest = Read(slot);
            before[place] = slot.Rest;
        }
        leftCount = 0;
        for (var i = 0; i < count; i++)
            if (slots[i].IsMoved && slots[i].Run != run)
                left[leftCount++] = i;
    }

    /// <summary>Shows a part of the clip, from 0 to 1; below a weight of 1, some of the earlier pose is left.</summary>
    public void Show(float part, float weight)
    {
        var tracks = clip.Tracks;
        var places = this.places;
        var turning = this.turning;
        for (var i = 0; i < tracks.Length; i++)
        {
            var place = places[i];
            if (place < 0)
                continue;
            var value = tracks[i].At(part);
            if (turning[i] is { } bone)
                Turn(place, bone, value, weight);
            else
                Set(place, slots[place], value, weight);
        }
        if (leftCount == 0)
            return;
        for (var i = 0; i < leftCount; i++)
        {
            ref var slot = ref slots[left[i]];
            Set(left[i], slot, slot.Rest, weight);
            slot.IsMoved = weight < 1;
        }
        if (weight == 1)
            leftCount = 0;
    }

    void Turn(int place, Transform target, Vector4 value, float weight)
    {
        if (weight < 1)
        {
            // The shorter way round.
            var from = before[place];
            value = Vector4.Lerp(Vector4.Dot(from, value) < 0 ? -from : from, value, weight);
        }
        value = Vector4.Normalize(value);
        now[place] = value;
        target.LocalRotation = Unsafe.BitCast<Vector4, Quaternion>(value);
    }

    void Set(int place, in Slot slot, Vector4 value, float weight)
    {
        if (slot.Kind == TrackKind.Rotation)
        {
            Turn(place, slot.Target, value, weight);
            return;
        }
        if (weight < 1 && slot.Kind is not (TrackKind.Active or TrackKind.Sprite))
            value = Vector4.Lerp(before[place], value, weight);
        now[place] = value;
        Write(slot, value);
    }

    // ---- Where the values go

    void Bind(Clip next)
    {
        clip = next;
        var tracks = next.Tracks;
        for (var i = 0; i < tracks.Length; i++)
        {
            var at = keys.AsSpan(0, keyCount).IndexOf(tracks[i].Key);
            if (at < 0 && keyCount == keys.Length || i == places.Length)
                MakeRoom();
            if (at < 0)
            {
                at = keyCount++;
                keys[at] = tracks[i].Key;
                keyPlaces[at] = -1;
            }
            if (keyPlaces[at] < 0) // it may have come meanwhile
                keyPlaces[at] = PlaceOf(tracks[i]);
            var place = keyPlaces[at];
            places[i] = place;
            turning[i] = place >= 0 && tracks[i].Kind == TrackKind.Rotation ? slots[place].Target : null;
        }
    }

    void MakeRoom()
    {
        counted.Clear();
        counted.UnionWith(keys.Take(keyCount));
        var longest = places.Length;
        foreach (var tracks in clips.Append(clip).Select(each => each?.Tracks ?? []))
        {
            longest = Math.Max(longest, tracks.Length);
            foreach (var track in tracks)
                counted.Add(track.Key);
        }
        Array.Resize(ref places, longest);
        Array.Resize(ref turning, longest);
        Array.Resize(ref keys, counted.Count);
        Array.Resize(ref keyPlaces, counted.Count);
        Array.Resize(ref slots, counted.Count);
        Array.Resize(ref now, counted.Count);
        Array.Resize(ref before, counted.Count);
        Array.Resize(ref left, counted.Count);
    }

    int PlaceOf(Track track)
    {
        if (Find(track.Target) is not { } target)
            return -1;
        for (var place = 0; place < count; place++) // one clip may name it by its path, and another by its name
            if (ReferenceEquals(slots[place].Target, target) && slots[place].Kind == track.Kind)
                return place;
        object? part = track.Kind switch
        {
            TrackKind.Color => target.Get<IColored>(),
            TrackKind.Alpha => (object?)target.Get<IFaded>() ?? target.Get<IColored>(),
            TrackKind.Sprite => target.Get<IPictured>(),
            TrackKind.Size => target as RectTransform,
            _ => target,
        };
        if (part == null)
            return -1;
        slots[count] = new() { Kind = track.Kind, Target = target, Part = part };
        return count++;
    }

    Transform? Find(string target) => Find(root, target);

    static Transform? Find(Transform root, string target) =>
        target == "" ? root : root.Find(target) ?? root.FindDescendant(target);

    /// <summary>
    /// Says which objects people have written into a clip that are not below its player. Those of
    /// bodies come from their bones.
    /// </summary>
    public static void FindLost(Transform root, Clip? clip, ContentReport report)
    {
        foreach (var track in clip?.Tracks ?? [])
            if (!Find(root, track.Target))
                report.Add($"{clip!.Name} moves {track.Target}, and there is no such object here");
    }

    static Vector4 Read(in Slot slot) => slot.Kind switch
    {
        TrackKind.Position when slot.Target is RectTransform rect => new(rect.AnchoredPosition, 0, 0),
        TrackKind.Position => new(slot.Target.LocalPosition, 0),
        TrackKind.Rotation => Unsafe.BitCast<Quaternion, Vector4>(slot.Target.LocalRotation),
        TrackKind.Scale => new(slot.Target.LocalScale, 0),
        TrackKind.Color => ((IColored)slot.Part!).Color.AsVector,
        TrackKind.Alpha => new(slot.Part is IFaded faded ? faded.Alpha : ((IColored)slot.Part!).Color.A),
        TrackKind.Size => new(((RectTransform)slot.Target).SizeDelta, 0, 0),
        TrackKind.Active => new(slot.Target.GameObject.ActiveSelf ? 1 : 0),
        _ => new(-1), // the sprite that was there before is not one of the clip's
    };

    void Write(in Slot slot, Vector4 value)
    {
        var target = slot.Target;
        if (target.IsDestroyed)
            return;
        switch (slot.Kind)
        {
            case TrackKind.Position when target is RectTransform rect: rect.AnchoredPosition = new(value.X, value.Y); break;
            case TrackKind.Position: target.LocalPosition = value.AsVector3(); break;
            case TrackKind.Scale: target.LocalScale = value.AsVector3(); break;
            case TrackKind.Color: ((IColored)slot.Part!).Color = new(value); break;
            case TrackKind.Alpha when slot.Part is IFaded faded: faded.Alpha = value.X; break;
            case TrackKind.Alpha when slot.Part is IColored colored: colored.Color = colored.Color with { A = value.X }; break;
            case TrackKind.Size: ((RectTransform)target).SizeDelta = new(value.X, value.Y); break;
            case TrackKind.Active: target.GameObject.SetActive(value.X > 0.5f); break;
            case TrackKind.Sprite when (int)value.X is >= 0 and var number && number < clip.Sprites.Length:
                ((IPictured)slot.Part!).Sprite = clip.Pictures[number];
                break;
        }
    }
}
