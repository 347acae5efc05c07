namespace Game.App;

/// <summary>The folders that sounds stand in.</summary>
public enum eAudioCategory
{
    BGM = 0,
    UI = 1,
    FX = 2,
    PC = 3,
    Monster = 4,
    Voice = 5,
    Gotcha_Stone = 6,
}
