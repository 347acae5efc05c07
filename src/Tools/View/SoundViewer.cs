/*
 * Loads one sound or all below a folder, prints a line about each with its nearest relative, then
 * either draws them through SoundSheet or plays them in a window. The list is loaded once and
 * serves the comparison as well as the output.
 */
using Engine.Audio;
using Engine.Core;
using Engine.Device;
using Tools.Listen;

namespace Tools.View;

/// <summary>Lets a sound be heard, or a folder of them one after the other; or writes down what they look like.</summary>
static class SoundViewer
{
    public static bool Shows(string path) => Content.Exists<Sound>(path) || Content.NamesOf(typeof(Sound), path).Any();

    public static int Run(string path, string? shot)
    {
        string[] names = Content.Exists<Sound>(path)
            ? [path]
            : [.. Content.NamesOf(typeof(Sound), path).Distinct().Order(StringComparer.Ordinal)];
        var sounds = names.Select(name => (Name: Path.GetFileName(name), Sound: Content.Load<Sound>(name)!))
            .Where(s => s.Sound != null).ToList();
        // What follows a "~" is cut off, so "hit~1" and "hit~2" share a name and are not reported
        // as each other's likeness.
        var prints = sounds.ConvertAll(s => (Name: s.Name.Split('~')[0], Print: new Fingerprint(s.Sound)));
        foreach (var ((name, sound), own) in sounds.Zip(prints))
        {
            var nearest = prints.Where(p => p.Name != own.Name)
                .OrderByDescending(p => p.Print.Likeness(own.Print)).FirstOrDefault();
            // With no sound of another name, FirstOrDefault gives an empty pair, whose print is
            // null.
            var likeness = nearest.Print == null
                ? ""
                : $" {100 * nearest.Print.Likeness(own.Print):0} % like {nearest.Name}";
            Console.WriteLine($"{name,-40} {SoundSheet.Describe(sound),-52}{likeness}");
        }
        if (shot != null)
            SoundSheet.Write(sounds, shot);
        else
            Play(sounds);
        return 0;
    }

    static void Play(List<(string Name, Sound Sound)> sounds)
    {
        var world = new World();
        using var window = new Window(world, "Sounds");
        var player = new GameObject("Player").Add<AudioSource>();
        // The routine only advances while the window runs, so it is started first; after the last
        // sound it quits the world, which ends the run.
        player.StartRoutine(PlayAll());
        window.Run();

        System.Collections.IEnumerator PlayAll()
        {
            foreach (var (name, sound) in sounds)
            {
                Console.WriteLine(name);
                player.Sound = sound;
                player.Play();
                yield return Wait.Until(() => !player.IsPlaying);
                yield return Wait.RealSeconds(0.3f);
            }
            world.Quit();
        }
    }
}
