using System.Numerics;
using Engine.Animation;
using Engine.Core;
using Game.Battle;
using Game.Model;
using Rules.Tables;

namespace Game.Render;

/// <summary>Plays the effects that belong to the motions of one actor, at their moments.</summary>
public sealed class EffectInfo
{
    const float FramesPerSecond = 30;

    EffectContext[] m_arrOutEffContext = [];

    EffectContext? m_cCurEffContext;

    /// <summary>The effects of the motion that plays now; none if it has none.</summary>
    public EffectContext? GetCurEffContext() => m_cCurEffContext;

    /// <summary>Takes the motions of a model. False if it has no effects.</summary>
    public bool SetMotionEffectContext(string szObjName, GameObject actor)
    {
        m_cCurEffContext = null;
        m_arrOutEffContext = [.. (Tables.MotionEffect.GetEffectContext(szObjName) ?? []).Select(row => Own(row, actor))];
        return m_arrOutEffContext.Length > 0;
    }

    /// <summary>The row's own lists, with the actor's points and what has played so far.</summary>
    static EffectContext Own(EffectContext row, GameObject actor)
    {
        var own = new EffectContext
        {
            arrAniName = row.arrAniName,
            arrEffRes = row.arrEffRes,
            arrEffResPath = row.arrEffResPath,
            arrPlayTime = row.arrPlayTime,
            arrDelayTime = row.arrDelayTime,
            arrFollowObject = row.arrFollowObject,
            arrPreLoad = row.arrPreLoad,
            arrDummyPath = row.arrDummyPath,
            arrDummy = [.. row.arrDummyPath.Select(path => GetChildObj(path, actor))],
            arrPlayed = new bool[row.arrAniName.Length],
            arrPlayedTime = new float[row.arrAniName.Length],
        };
        for (var i = 0; i < own.arrDummy.Length; i++)
            if (!own.DummyAt(i))
                VezLogManager.Error("Null Effect arrDummy Path={0}, {1}", own.arrDummyPath[i], actor.Name);
        return own;
    }

    /// <summary>A point of an actor; none of anything else.</summary>
    public static GameObject? GetChildObj(string strName, GameObject actor) =>
        actor.TryGet<BaseLifeObject>(out var life) ? life.GetDummy(strName) : null;

    /// <summary>Loads what some motions need, for all actors of the model.</summary>
    public void PreloadEffectResources(IReadOnlyCollection<string> arrAniName)
    {
        foreach (var context in m_arrOutEffContext)
            for (var i = 0; i < context.arrAniName.Length; i++)
                if (context.arrPreLoad[i]
                    && context.arrEffResPath[i] != ""
                    && arrAniName.Contains(context.arrAniName[i])
                    && !context.EffectAt(i)
                    && (context.arrEffRes[i] = VezEffectManager.Instance.PreLoadEffect(context.arrEffResPath[i])) == null)
                    VezLogManager.Error("Null Effect Resource Path={0}", context.arrEffResPath[i]);
    }

    /// <summary>Makes what the motions of an actor show beforehand, for those who come in crowds.</summary>
    public void KeepEffectsReady(GameObject actor)
    {
        foreach (var context in m_arrOutEffContext)
            for (var i = 0; i < context.arrAniName.Length; i++)
                if (context.arrPlayTime[i] > 0
                    && VezEffectManager.Instance.PreLoadEffect(context.arrEffResPath[i]) is { } template)
                    VezEffectManager.Instance.KeepReady(context.arrEffResPath[i], template, actor);
    }

    /// <summary>A motion begins.</summary>
    public void PlayMotionEffect(string szAniName)
    {
        m_cCurEffContext = null;
        foreach (var context in m_arrOutEffContext)
            if (context.arrAniName is [var first, ..] && first == szAniName)
                m_cCurEffContext ??= context;
        if (m_cCurEffContext == null)
            return;
        Array.Clear(m_cCurEffContext.arrPlayed);
        Array.Clear(m_cCurEffContext.arrPlayedTime);
    }

    /// <summary>Plays at once what stays with the actor.</summary>
    public void PlayEternalEffect(string szAniName, GameObject actor, Vector3 v3EffectScale)
    {
        PlayMotionEffect(szAniName);
        foreach (var i in Entries(szAniName))
            Play(i, actor, v3EffectScale);
    }

    /// <summary>Each frame of a motion: plays what is due, in a motion that repeats once a round.</summary>
    public void CheckMotionEffect(ClipState cCurAniMation, GameObject actor, Vector3 v3EffectScale)
    {
        if (m_cCurEffContext is not { } context || cCurAniMation.Speed == 0)
            return;
        var repeats = cCurAniMation.Wrap == Wrap.Loop;
        var time = repeats ? cCurAniMation.Time % cCurAniMation.Length : cCurAniMation.Time;
        for (var i = 0; i < context.arrPlayed.Length; i++)
        {
            if (repeats && time < context.arrPlayedTime[i])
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
    public void StopMotionEffect(string szAniName, GameObject actor) =>
        VezEffectManager.Instance.StopEffectAni(actor, szAniName);

    /// <summary>The clip is set back by hand, which is not to count as a new round.</summary>
    public void ReSetPlayeredTime(string szCurAniName)
    {
        foreach (var i in Entries(szCurAniName))
            m_cCurEffContext!.arrPlayedTime[i] = 0;
    }

    /// <summary>Counts all effects of the motion as played; or lets those play again that begin after a frame of it.</summary>
    public void ReSetPlayered(string szCurAniName, bool bPlayed, int iCurFrame)
    {
        foreach (var i in Entries(szCurAniName))
            if (bPlayed || iCurFrame < (int)(m_cCurEffContext!.arrDelayTime[i] * FramesPerSecond))
                m_cCurEffContext!.arrPlayed[i] = bPlayed;
    }

    IEnumerable<int> Entries(string name) => m_cCurEffContext is { arrAniName: var names }
        ? Enumerable.Range(0, names.Length).Where(i => names[i] == name)
        : [];
}
