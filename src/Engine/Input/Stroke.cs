namespace Engine.Input;

/// <summary>What the press of a key writes.</summary>
/// <param name="Letter">By the player's keyboard; 0 if it has none there.</param>
/// <param name="Korean">By the key's place on a Korean keyboard; 0 where that has no letter of its own, and for what
/// came without a key.</param>
/// <param name="ChangesScript">Goes over to the other script, in a field that takes both.</param>
public readonly record struct Stroke(int Letter, char Korean = '\0', bool ChangesScript = false)
{
    // From A to Z of an English keyboard, without and with Shift.
    const string Plain = "ㅁㅠㅊㅇㄷㄹㅎㅗㅑㅓㅏㅣㅡㅜㅐㅔㅂㄱㄴㅅㅕㅍㅈㅌㅛㅋ";
    const string Shifted = "ㅁㅠㅊㅇㄸㄹㅎㅗㅑㅓㅏㅣㅡㅜㅒㅖㅃㄲㄴㅆㅕㅍㅉㅌㅛㅋ";

    /// <summary>The letter on a key of a Korean keyboard; 0 where there is none.</summary>
    internal static char KoreanOn(Key key, bool shift)
    {
        var letters = shift ? Shifted : Plain;
        return key <= Key.Z ? letters[(int)key] : '\0';
    }
}
