using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Game.App;
using Game.Battle;
using Game.Tables;

namespace Game.Render;

/// <summary>Plays the effects that belong to the motions of one actor, at their moments.</summary>
public sealed class EffectInfo
{
    EffectContext[] m_arrOutEffContext = [];

    /// <summary>The effects of the motion that plays now.</summary>
    EffectContext? m_cCurEffContext;

    /// <summary>Takes the motions of a model. False if it has no effects.</summary>
    public bool SetMotionEffectContext(string szObjName, GameObject actor)
    {
        m_cCurEffContext = null;
        m_arrOutEffContext = [.. (VezTemplateManager.MotionEffect.GetEffectContext(szObjName) ?? []).Select(row => Own(row, actor))];
        return m_arrOutEffContext.Length > 0;
    }

    /// <summary>The row's own lists, with the actor's points and what has played so far.</summary>
    static EffectContext Own(EffectContext row, GameObject actor)
    {
        var own = new EffectContext
        {
            arrAniName = row.arrAniName, arrEffRes = row.arrEffRes, arrPlayTime = row.arrPlayTime, arrDelayTime = row.arrDelayTime, arrDummyPath = row.arrDummyPath,
            arrEffResPath = row.arrEffResPath, arrFollowObject = row.arrFollowObject, arrPreLoad = row.arrPreLoad,
            arrDummy = [.. row.arrDummyPath.Select(path => actor.Get<BaseLifeObject>()?.GetDummy(path))],
            arrPlayed = new bool[row.arrAniName.Length], arrPlayedTime = new float[row.arrAniName.Length],
        };
        for (var i = 0; i < own.arrDummy.Length; i++)
            if (!own.arrDummy[i])
                VezLogManager.Error("Null Effect arrDummy Path={0}, {1}", own.arrDummyPath[i], actor.Name);
        return own;
    }

    /// <summary>Loads what some motions need, for all actors of the model.</summary>
    public void PreloadEffectResources(IReadOnlyCollection<string> arrAniName)
    {
        foreach (var context in m_arrOutEffContext)
            for (var i = 0; i < context.arrAniName.Length; i++)
                if (context.arrPreLoad[i] && context.arrEffResPath[i] != "" && arrAniName.Contains(context.arrAniName[i]) && !context.arrEffRes[i]
                    && !(context.arrEffRes[i] = VezAssetBundleManager.ResourcesLoad<GameObject>(context.arrEffResPath[i])))
                    VezLogManager.Error("Null Effect Resource Path={0}", context.arrEffResPath[i]);
    }

    /// <summary>A motion begins.</summary>
    public void PlayMotionEffect(string szAniName)
    {
        m_cCurEffContext = Array.Find(m_arrOutEffContext, c => c.arrAniName is [var first, ..] && first == szAniName);
        if (m_cCurEffContext == null)
            return;
        Array.Clear(m_cCurEffContext.arrPlayed);
        Array.Clear(m_cCurEffContext.arrPlayedTime);
    }

    /// <summary>Plays at once what stays with the actor.</summary>
    public void PlayEternalEffect(string szAniName, GameObject actor, Vector3 v3EffectScale)
    {
        PlayMotionEffect(szAniName);
        for (var i = 0; i < (m_cCurEffContext?.arrAniName.Length ?? 0); i++)
            if (m_cCurEffContext!.arrAniName[i] == szAniName)
                Play(i, actor, v3EffectScale);
    }

    /// <summary>Each frame of a motion: plays what is due, in a motion that repeats once a round.</summary>
    public void CheckMotionEffect(ClipState cCurAniMation, GameObject actor, Vector3 v3EffectScale)
    {
        if (m_cCurEffContext is not { } context || cCurAniMation.Speed == 0)
            return;
        var time = cCurAniMation.Wrap == Wrap.Loop ? cCurAniMation.Time % cCurAniMation.Length : cCurAniMation.Time;
        for (var i = 0; i < context.arrPlayed.Length; i++)
        {
            if (time < context.arrPlayedTime[i])
                context.arrPlayed[i] = false;
            context.arrPlayedTime[i] = time;
            if (!context.arrPlayed[i] && time >= context.arrDelayTime[i])
                Play(i, actor, v3EffectScale);
        }
    }

    void Play(int i, GameObject actor, Vector3 scale)
    {
        m_cCurEffContext!.arrPlayed[i] = true;
        VezEffectManager.Instance.PlayEffectContext(m_cCurEffContext, i, actor, scale);
    }

    /// <summary>The motion is over: what it has begun and would never end ends.</summary>
    public static void StopMotionEffect(string szAniName, GameObject actor) => VezEffectManager.Instance.StopEffectAni(actor, szAniName);
}
