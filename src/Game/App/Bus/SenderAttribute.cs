namespace Game.App;

/// <summary>The name under which <see cref="GameProxy"/> sends an event, where it is not the event's own.</summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class SenderAttribute(string name) : Attribute
{
    public string Name => name;
}
