using Engine.Core;

namespace Game.Render;

/// <summary>
/// Particles and trails of this object keep their size, however large the effect is; at its top, all of them do.
/// </summary>
public sealed class ParticleScalerOff : Component;
