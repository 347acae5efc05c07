namespace Game.UI.Account;

/// <summary>Steps of the intro, in which a player picks the first hero.</summary>
public enum IntroLevel
{
    CharacterInfo = 0,
    Max = 1,
}
