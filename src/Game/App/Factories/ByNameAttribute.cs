namespace Game.App;

/// <summary>The name under which <see cref="AbstractFactory"/> knows a class, such as "Command.Cheat".</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ByNameAttribute(string name) : Attribute
{
    public string Name => name;
}
