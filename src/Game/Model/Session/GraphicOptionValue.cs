namespace Game.Model;

public enum GraphicOptionValue
{
    Low = 0,
    High = 1,
    Ultra = 2,
    Count = 3,
}
