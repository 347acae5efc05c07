using Engine.Audio;

namespace Game.App;

static class SoundChecks
{
    /// <summary>No slider would reach the others.</summary>
    [ContentRule]
    static void SoundsStandInKnownCategories(AudioController controller, ContentReport report)
    {
        foreach (var category in controller.Paths.Select(AudioController.CategoryOf).Distinct())
            if (!Enum.IsDefined(typeof(eAudioCategory), category))
                report.Add($"{category} is no category of sounds{Nearest.Hint(category, Enum.GetNames<eAudioCategory>())}");
    }
}
