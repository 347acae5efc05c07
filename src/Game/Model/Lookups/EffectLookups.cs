using Engine.Core;
using Rules.Tables;

namespace Game.Model;

/// <summary>Effects of the tables, together with the objects that they play.</summary>
public static class EffectLookups
{
    extension(CommonEffectContext row)
    {
        public GameObject? Effect => (GameObject?)row.goEffRes;
    }

    extension(EffectContext effects)
    {
        /// <summary>The object that an effect plays, if it was loaded.</summary>
        public GameObject? EffectAt(int index) => (GameObject?)effects.arrEffRes[index];

        /// <summary>The object at which an effect is played.</summary>
        public GameObject? DummyAt(int index) => (GameObject?)effects.arrDummy[index];
    }

    /// <summary>The common effect of a kind, loaded if need be. False if there is none.</summary>
    public static bool GetCommonEffectInfo(this CommonEffectTemplate template, eCommonEffect eType,
        out CommonEffectContext? cContext)
    {
        if (!template.dicCommonEffect.TryGetValue(eType, out cContext))
        {
            VezLogManager.Warning("Check CommonEffectType {0}", eType);
            return false;
        }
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
}
