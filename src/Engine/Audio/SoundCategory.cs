namespace Engine.Audio;

/// <summary>Sounds that are made louder, and paused, together.</summary>
sealed class SoundCategory(string name)
{
    public string Name => name;
    public float Volume = 1;
    public bool IsPaused;
}
