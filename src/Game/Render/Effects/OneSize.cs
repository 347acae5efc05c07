using Engine.Core;

namespace Game.Render;

/// <summary>At the top of a motion's effect that tells where something will strike: a large body charges no further than a small one.</summary>
public sealed class OneSize : Component;
