/*
 * Answers questions about effects and motion sounds from the tables. Common effects are loaded
 * either on request or ahead of time; both ways go through Load, which keeps the resource in the
 * shared context so that later calls find it there. The preload lists for heroes and monsters only
 * collect paths and load nothing.
 */
using Engine.Assets;
using Engine.Core;
using Game.App;

namespace Game.Tables;

public static partial class TemplateExtension
{
    /// <summary>The common effect of a kind, loaded if need be. False if there is none.</summary>
    public static bool GetCommonEffectInfo(this CommonEffectTemplate template, eCommonEffect eType, out CommonEffectContext? cContext)
    {
        if (!template.dicCommonEffect.TryGetValue(eType, out cContext))
        {
            VezLogManager.Warning("Check CommonEffectType {0}", eType);
            return false;
        }
        // An empty path means there is nothing to load, which still counts as found. A failed load
        // leaves goEffRes null and the result true, so callers must check goEffRes; the next call
        // tries again.
        if (cContext.szEffResPath != "" && cContext.goEffRes == null)
            Load(cContext, "Check CommonEffectType {0}");
        return true;
    }

    /// <summary>Loads the common effects that a kind of content will need.</summary>
    public static void PreLoadCommonEffect(this CommonEffectTemplate template, ePreLoadContentsType eType, bool isBattle)
    {
        foreach (var context in template.dicCommonEffect.Values)
            if (context.szEffResPath != "" && context.goEffRes == null && IsNeeded(context.szPreLoadContentsType))
                Load(context, "Check PreLoad CommonEffectType {0}");

        bool IsNeeded(string contents)
        {
            // A piece that is not a number counts as 0: "3,x" gives 3 and 0. In a battle, entries
            // marked BATTLE are wanted too, whatever eType is.
            foreach (var content in contents.Split(','))
                if ((int.TryParse(content, out var number) ? number : 0) is var wanted
                    && (wanted == (int)eType || isBattle && wanted == (int)ePreLoadContentsType.BATTLE))
                    return true;
            return false;
        }
    }

    static void Load(CommonEffectContext context, string warning)
    {
        context.goEffRes = Content.Load<GameObject>(context.szEffResPath);
        if (context.goEffRes == null)
            VezLogManager.Warning(warning, context.szEffResPath);
    }

    /// <summary>The effects that a hero's animations need beforehand.</summary>
    public static HashSet<string> GetPreloadList(this EffectTemplate template, string szModelName, List<string> animations) =>
        Preload(template, szModelName, animations.Contains);

    /// <summary>The effects that a monster needs beforehand.</summary>
    public static HashSet<string> GetPreloadMobList(this EffectTemplate template, string szModelName) => Preload(template, szModelName, _ => true);

    /// <summary>
    /// A set, so a path that several animations share comes out once. The flags and names are read
    /// at the index of the path, so the three arrays must run in step.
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
        if (template.Collection.TryGetValue(szObjName, out var sounds))
            return sounds;
        VezLogManager.Debug("sound is null");
        return null;
    }
}
