using System.Numerics;
using Engine.Core;

namespace Engine.Input;

/// <summary>
/// Turns what devices report, whenever they do, into one state for the whole frame. What would get lost in it, such as
/// the end of a tap that is shorter than a frame, waits for the next one.
/// </summary>
sealed class InputState : WorldService
{
    internal struct KeyState
    {
        public bool IsDown, WentDown, WentUp, Repeats;

        /// <summary>Somebody has answered this press; nobody else hears how it ends.</summary>
        public bool IsTaken;
    }

    readonly Queue<InputEvent> waiting = [];
    readonly List<Finger> known = [new(0)];
    Finger[] present;
    int presentCount = 1;
    Stroke[] strokes = new Stroke[16];
    int strokeCount;

    public InputState() => present = [known[0]];

    public override Phase Phase => Phase.Input;

    public KeyState[] Keys { get; } = new KeyState[Enum.GetValues<Key>().Length];
    public ReadOnlySpan<Finger> Present => present.AsSpan(0, presentCount);
    public ReadOnlySpan<Stroke> Strokes => strokes.AsSpan(0, strokeCount);

    /// <summary>What stands on keys; those that are missing are called as on an English keyboard.</summary>
    public IReadOnlyDictionary<Key, string> KeyNames { get; set; } = new Dictionary<Key, string>();

    public Vector2 Wheel { get; private set; }
    public Vector2 LeftStick { get; private set; }
    public Vector2 RightStick { get; private set; }

    /// <summary>Whether all that was reported has had its frame.</summary>
    public bool IsIdle => waiting.Count == 0;

    public void Report(InputEvent happened) => waiting.Enqueue(happened);

    protected override void Step()
    {
        foreach (ref var key in Keys.AsSpan())
            key = new() { IsDown = key.IsDown, IsTaken = key.IsTaken };
        foreach (var finger in Present)
        {
            finger.Movement = default;
            finger.WentDown = false;
            finger.WentUp = false;
        }
        Wheel = default;
        strokeCount = 0;
        while (waiting.TryPeek(out var next) && Take(next))
            waiting.Dequeue();
        ListPresent();
    }

    /// <summary>False if the frame can't show it beside what has happened already.</summary>
    bool Take(InputEvent e)
    {
        switch (e.Kind)
        {
            case InputKind.FingerMoves or InputKind.FingerDown or InputKind.FingerUp:
                return Take(FingerOf(e.Code), e);
            case InputKind.KeyDown or InputKind.KeyUp:
                return Take(ref Keys[e.Code], e.Kind == InputKind.KeyDown);
            case InputKind.KeyRepeats:
                Keys[e.Code].Repeats = true;
                break;
            case InputKind.Stroke:
                if (HasEdited())
                    return false;
                if (strokeCount == strokes.Length)
                    Array.Resize(ref strokes, strokes.Length * 2);
                strokes[strokeCount++] = e.Stroke;
                break;
            case InputKind.Wheel:
                Wheel += e.Place;
                break;
            case InputKind.LeftStick:
                LeftStick = e.Place;
                break;
            case InputKind.RightStick:
                RightStick = e.Place;
                break;
        }
        return true;
    }

    /// <summary>
    /// Whether a key of this frame moves, deletes, pastes or sends. Who writes looks at those keys after the frame's
    /// strokes, so a stroke behind one of them has to wait.
    /// </summary>
    bool HasEdited()
    {
        var commands = Keys[(int)Key.Control] is { IsDown: true } or { WentUp: true }
            || Keys[(int)Key.Command] is { IsDown: true } or { WentUp: true };
        for (var key = commands ? Key.A : Key.Left; key <= Key.Tab; key++)
            if (key != Key.Space && Keys[(int)key] is { WentDown: true } or { Repeats: true })
                return true;
        return false;
    }

    static bool Take(Finger finger, InputEvent e)
    {
        var isDown = e.Kind switch { InputKind.FingerDown => true, InputKind.FingerUp => false, _ => finger.IsDown };
        if (finger.WentDown || finger.WentUp)
            return false;
        // A touch begins where it goes down; only the mouse came from somewhere.
        if (finger.Index == 0 || finger.IsDown)
            finger.Movement += e.Place - finger.Position;
        finger.Position = e.Place;
        finger.WentDown = isDown && !finger.IsDown;
        finger.WentUp = !isDown && finger.IsDown;
        finger.IsDown = isDown;
        return true;
    }

    static bool Take(ref KeyState key, bool isDown)
    {
        if (key.IsDown == isDown)
            return true;
        if (key.WentDown || key.WentUp)
            return false;
        key.IsDown = isDown;
        key.WentDown = isDown;
        key.WentUp = !isDown && !key.IsTaken;
        key.IsTaken = false;
        return true;
    }

    Finger FingerOf(int index)
    {
        while (known.Count <= index)
            known.Add(new(known.Count));
        return known[index];
    }

    void ListPresent()
    {
        if (present.Length < known.Count)
            present = new Finger[known.Count];
        presentCount = 0;
        foreach (var finger in known)
            if (finger.Index == 0 || finger.IsDown || finger.WentUp)
                present[presentCount++] = finger;
    }
}
