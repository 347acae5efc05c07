using Engine.Core;

namespace Game.Battle;

/// <summary>On a monster's model: the blow that kills it shatters it.</summary>
public sealed class Fracture : Component;
