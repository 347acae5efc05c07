using System.Numerics;
using Engine.Core;

namespace Engine.Input;

/// <summary>
/// Plays as a person would, for tests: what it does reaches the game on the road of the real devices. It may act
/// several times in a row; the game sees each step in a frame of its own where one alone can't show them all.
/// </summary>
public sealed class Hand
{
    readonly InputState state = World.Current.Service<InputState>();
    readonly Dictionary<int, Vector2> places = [];

    /// <summary>Whether the game has seen all that the hand did.</summary>
    public bool IsDone => state.IsIdle;

    /// <param name="place">In pixels from the lower left corner.</param>
    /// <param name="finger">0 for the mouse.</param>
    public void Down(Vector2 place, int finger = 0)
    {
        if (finger == 0)
            Move(place); // the mouse has to come there first
        Finger(InputKind.FingerDown, finger, place);
    }

    public void Move(Vector2 place, int finger = 0) => Finger(InputKind.FingerMoves, finger, place);

    public void Up(int finger = 0) => Finger(InputKind.FingerUp, finger, places.GetValueOrDefault(finger));

    public void Click(Vector2 place, int finger = 0)
    {
        Down(place, finger);
        Up(finger);
    }

    /// <summary>Turns the mouse wheel; positive is away from the player.</summary>
    public void Wheel(float notches) => state.Report(new(InputKind.Wheel, 0, new(0, notches)));

    public void Hold(Key key) => state.Report(new(InputKind.KeyDown, (int)key));

    public void Release(Key key) => state.Report(new(InputKind.KeyUp, (int)key));

    public void Press(Key key)
    {
        Hold(key);
        Release(key);
    }

    /// <summary>Takes a keyboard on which a key is called otherwise.</summary>
    public void Rename(Key key, string name) =>
        state.KeyNames = new Dictionary<Key, string>(state.KeyNames) { [key] = name };

    /// <summary>Enters a text, whichever keys that takes.</summary>
    public void Type(string text)
    {
        foreach (var letter in text.EnumerateRunes())
            state.Report(new(InputKind.Stroke, 0, Stroke: new(letter.Value)));
    }

    /// <summary>Strikes the keys that have these letters on an English keyboard.</summary>
    public void Strike(string letters)
    {
        foreach (var letter in letters)
        {
            var korean = '\0';
            if (char.IsAsciiLetter(letter))
                korean = Stroke.KoreanOn(Key.A + (char.ToUpperInvariant(letter) - 'A'), char.IsUpper(letter));
            state.Report(new(InputKind.Stroke, 0, Stroke: new(letter, korean)));
        }
    }

    /// <summary>Strikes Shift and Space.</summary>
    public void ChangeScript() => state.Report(new(InputKind.Stroke, 0, Stroke: new(' ', ChangesScript: true)));

    /// <summary>Tilts the left stick of the gamepad and leaves it there.</summary>
    public void Tilt(Vector2 stick) => state.Report(new(InputKind.LeftStick, 0, stick));

    void Finger(InputKind kind, int finger, Vector2 place)
    {
        places[finger] = place;
        state.Report(new(kind, finger, place));
    }
}
