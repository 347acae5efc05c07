namespace Game.Model;

/// <summary>The ways to sign in. Tavolen is that of a guest.</summary>
public enum LoginType
{
    None = 0,
    Tavolen = 1,
    Google = 2,
    FaceBook = 3,
    GameCenter = 4,
    Max = 5,
}
