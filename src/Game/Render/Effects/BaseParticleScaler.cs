using Engine.Core;

namespace Game.Render;

/// <summary>
/// Fits something of an effect's particles to the effect's size. What they were made with stays known, so that an effect can
/// be used at any size again and again.
/// </summary>
public abstract class BaseParticleScaler : Component
{
    /// <summary>1 for what it was made with; 0 and less change nothing.</summary>
    public float particleScale = 1;

    // A copy inherits scaled values, and has to know by how much.
    [Content] float prevScale = 1;

    bool isGathered;

    /// <summary>Fits the particles at once; a change of the field counts from the next frame.</summary>
    public void ReSetParticleScale(float scale)
    {
        particleScale = scale;
        if (scale <= 0 || scale == prevScale)
            return;
        if (!isGathered)
            Gather(1 / prevScale);
        isGathered = true;
        prevScale = scale;
        Apply(scale);
    }

    protected override void OnFrame() => ReSetParticleScale(particleScale);

    /// <param name="undo">Turns values as they are now into what they were made with.</param>
    protected abstract void Gather(float undo);

    protected abstract void Apply(float scale);
}
