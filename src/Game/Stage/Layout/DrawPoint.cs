using Engine.Core;

namespace Game.Stage;

/// <summary>Marks a place in a scene.</summary>
public sealed class DrawPoint : Component;
