/*
 * Answers which effects to load ahead and which sounds an actor has. Both preload methods share
 * Preload and differ only in the test for animations: heroes pass a list, monsters accept all.
 */
namespace Rules.Tables;

public static partial class TemplateExtension
{
    /// <summary>The effects that a hero's animations need beforehand.</summary>
    public static HashSet<string> GetPreloadList(this EffectTemplate template, string szModelName, List<string> animations) =>
        Preload(template, szModelName, animations.Contains);

    /// <summary>The effects that a monster needs beforehand.</summary>
    public static HashSet<string> GetPreloadMobList(this EffectTemplate template, string szModelName) =>
        Preload(template, szModelName, _ => true);

    /// <summary>
    /// Position i in the three arrays describes one effect, so they must be equally long. A model
    /// without effects gives an empty set, and a path used by several animations appears once.
    /// </summary>
    static HashSet<string> Preload(EffectTemplate template, string model, Func<string, bool> plays) =>
    [
        .. from context in template.GetEffectContext(model) ?? []
           from i in Enumerable.Range(0, context.arrEffResPath.Length)
           where context.arrPreLoad[i] && plays(context.arrAniName[i])
           select context.arrEffResPath[i],
    ];

    /// <summary>The sounds of an actor, by animation.</summary>
    public static Dictionary<string, List<SoundContext>>? GetSoundContext(this MotionSoundTemplate template, string szObjName)
    {
        // This is the stored dictionary itself, so changes to it reach the table; an unknown actor
        // gives null.
        if (template.Collection.TryGetValue(szObjName, out var sounds))
            return sounds;
        VezLogManager.Debug("sound is null");
        return null;
    }
}
