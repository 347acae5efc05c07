using System.Text;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine.Input;

/// <summary>
/// Finds out what each key writes. Whenever the window is asked, it has a list of the keys that went down since the
/// last time, and another of the letters that they and the held ones wrote.
/// </summary>
sealed class WindowWriting(InputState state)
{
    static readonly KeyboardKey[] shifts = [KeyboardKey.LeftShift, KeyboardKey.RightShift];
    static readonly KeyboardKey[] levels = [KeyboardKey.RightAlt];
    static readonly KeyboardKey[] commands =
    [
        KeyboardKey.LeftControl, KeyboardKey.RightControl, KeyboardKey.LeftAlt,
        KeyboardKey.LeftSuper, KeyboardKey.RightSuper,
    ];

    readonly Queue<int> letters = [];
    List<KeyboardKey> taps = [];
    PressCounter? presses;
    KeyboardKey last;
    Use shift, level, command;
    bool isCommanding;

    /// <summary>Keys that went down with a command, and so have no letter in the list.</summary>
    int silent;

    /// <summary>How the keys of one kind are held: now, at any moment since the last time, and all the while.</summary>
    readonly record struct Use(bool Now, bool Ever, bool Always);

    /// <param name="taps">What went down since the last time.</param>
    public void Begin(List<KeyboardKey> taps, PressCounter? presses)
    {
        this.taps = taps;
        this.presses = presses;
        isCommanding = command.Now;
        shift = Look(shifts, shift);
        level = Look(levels, level);
        command = Look(commands, command);
        for (var letter = GetCharPressed(); letter != 0; letter = GetCharPressed())
            letters.Enqueue(letter);
        silent = -letters.Count;
        foreach (var tap in taps)
            silent += Writes(tap) ? 1 : 0;
    }

    Use Look(KeyboardKey[] keys, Use before)
    {
        var isHeld = false;
        var isTapped = false;
        foreach (var key in keys)
        {
            isHeld = isHeld || IsKeyDown(key);
            isTapped = isTapped || taps.Contains(key);
        }
        return new(isHeld, isHeld || isTapped || before.Now, isHeld && before.Now && !isTapped);
    }

    /// <summary>Reports what one of the taps writes, if anything.</summary>
    public void Take(int tap)
    {
        ChangeScript(before: taps.Count - tap);
        var key = taps[tap];
        var before = last;
        last = key;
        isCommanding |= commands.Contains(key);
        if (!Writes(key))
            return;
        if (isCommanding && silent > 0)
        {
            silent--;
            return;
        }
        var letter = letters.Count > 0 ? letters.Dequeue() : 0;
        // Who writes in capitals holds Shift over the spaces, too.
        if (key == KeyboardKey.Space && shift.Ever && shifts.Contains(before))
            Report(new(letter, ChangesScript: true));
        else
            Report(new(letter, KoreanOn(key, letter)));
    }

    /// <summary>Reports what held keys have written, and what a dead key had kept back.</summary>
    public void End()
    {
        ChangeScript(before: 0);
        while (letters.Count > 0)
        {
            var key = KeyboardKey.A;
            while (key <= KeyboardKey.Z && !IsKeyPressedRepeat(key))
                key++;
            var letter = letters.Dequeue();
            Report(new(letter, KoreanOn(key, letter)));
        }
    }

    /// <summary>Reports the changes of script by keys that only the counter knows.</summary>
    /// <param name="before">How many taps are still to come.</param>
    void ChangeScript(int before)
    {
        while (presses is { } heard && heard.TakeChange(before))
            Report(new(0, ChangesScript: true));
    }

    static bool Writes(KeyboardKey key) =>
        key is >= KeyboardKey.Space and < KeyboardKey.Escape
            or >= KeyboardKey.Kp0 and <= KeyboardKey.KpEqual and not KeyboardKey.KpEnter;

    char KoreanOn(KeyboardKey key, int letter)
    {
        if (key is < KeyboardKey.A or > KeyboardKey.Z
            || letter != 0 && !char.IsAsciiLetter((char)letter) && IsOnThirdLevel())
            return '\0';
        // If Shift went up or down meanwhile, the letter tells whether it counts.
        var isShifted = shift.Always || shift.Ever && (!char.IsAsciiLetter((char)letter)
            || char.IsAsciiLetterUpper((char)letter) != (presses is { IsCapsLocked: true }));
        return Stroke.KoreanOn(Key.A + (key - KeyboardKey.A), isShifted);
    }

    /// <summary>Whether one of the taps was made with AltGr.</summary>
    bool IsOnThirdLevel() =>
        presses is { } heard && (heard.WasOnThirdLevel(taps.Count) || level.Ever && heard.HasThirdLevel);

    void Report(Stroke stroke)
    {
        if (Rune.IsValid(stroke.Letter) && stroke != default)
            state.Report(new(InputKind.Stroke, 0, Stroke: stroke));
    }
}
