namespace Game.App;

/// <summary>What <see cref="ComponentFactory"/> does where it finds no component.</summary>
public enum IfNotExist
{
    AddNew = 0,
    ReturnNull = 1,
}
