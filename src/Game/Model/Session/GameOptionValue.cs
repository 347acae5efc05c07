namespace Game.Model;

public enum GameOptionValue
{
    Off = 0,
    On = 1,
}
