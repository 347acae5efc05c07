using Engine.Animation;
using Engine.Core;
using Game.Battle;
using Rules.Tables;

namespace Game.Render;

// What is stopped is gone at once, unless it closes by itself; and what was to begin later never does.
public sealed partial class VezEffectManager
{
    const string Closing = "_Close";

    public void StopEffectInstance(EffectInstance? cCurEffInstance) =>
        Stop(cCurEffInstance, static (e, meant) => e == meant);

    public void StopCommonEffect(GameObject? goResObject) =>
        Stop(goResObject, static (e, shown) => shown && e.resObject == shown);

    public void StopCommonEffect(eCommonEffect eCommonEffectDef) =>
        Stop(eCommonEffectDef, static (e, kind) => e.commonEffectType == kind);

    /// <summary>Takes a buff from the field that somebody has picked up. Of several alike, the oldest goes.</summary>
    public void StopCommonBuffEffect(uint uiBuffID) =>
        StopEffectInstance(m_ListEffect.Find(e => e.resObject && e.resObject.TryGet<BuffItem>(out var buff) && buff.BuffID == uiBuffID));

    /// <summary>Everything of somebody that was played under a name.</summary>
    public void StopEffectContext(GameObject? goRefObject, string szAniName)
    {
        if (goRefObject)
            StopAllEffectAni(goRefObject, szAniName);
    }

    /// <summary>A common effect that hangs on that point.</summary>
    public void StopEffectContext(GameObject? goDummy, eCommonEffect eCommonEffectDef) =>
        Stop((goDummy, eCommonEffectDef), static (e, meant) => e.effDummy == meant.goDummy && e.commonEffectType == meant.eCommonEffectDef);

    /// <summary>
    /// Stops somebody's effects of that name. Nobody stands for those that have no owner, or no longer.
    /// </summary>
    public void StopAllEffectAni(GameObject? goRefObject, string szAniName) =>
        Stop((goRefObject, szAniName), static (e, meant) => e.Is(meant.goRefObject, meant.szAniName));

    /// <summary>What a motion has begun and would never end. The rest plays to its end, and what is eternal stays.</summary>
    public void StopEffectAni(GameObject? goRefObject, string szAniName)
    {
        if (!IsEternal(szAniName))
            Stop((goRefObject, szAniName), static (e, meant) => e.loop && e.Is(meant.goRefObject, meant.szAniName));
    }

    public void StopAllLoopEffectRef(GameObject? goRefObject) =>
        Stop(goRefObject, static (e, owner) => e.loop && e.refObject == owner);

    public void StopAllEffectRef(GameObject? goRefObject, bool bIncludeLoop) =>
        Stop((goRefObject, bIncludeLoop), static (e, meant) => (meant.bIncludeLoop || !e.loop) && e.refObject == meant.goRefObject);

    /// <summary>Effects of somebody stop following, and stay where they are now.</summary>
    public void StopEffectFollow(GameObject? goRefObject, string szAniName)
    {
        foreach (var effect in m_ListEffect)
            if (goRefObject && effect.Is(goRefObject, szAniName))
                effect.followObject = eEffectFollow.None;
    }

    /// <summary>Closes effects of somebody: each in its own way, gone after a while; at once, if it has no such way.</summary>
    public void StopEffectContextWithAnimator(GameObject? goRefObject, string szAniName, float fDelayTime)
    {
        if (!goRefObject)
            return;
        Stop(waiting, (goRefObject, szAniName), static (e, meant) => e.Is(meant.goRefObject, meant.szAniName));
        foreach (var effect in m_ListEffect)
            if (effect.Is(goRefObject, szAniName) && !Close(effect, fDelayTime))
            {
                VezLogManager.Debug("StopEffectContextWithAnimator Animator Check : {0}", szAniName);
                effect.playTime = 0;
            }
    }

    /// <summary>It closes in its own way, if it has one, and is gone after a while.</summary>
    public void StopEffectContextWithAnimator(GameObject? goResObject, float fDelayTime)
    {
        if (Find(goResObject) is { } effect)
            Close(effect, fDelayTime);
    }

    /// <summary>Closes an effect in so many seconds, unless it has been stopped by then.</summary>
    public void CloseLater(GameObject goResObject, float after, float fDelayTime)
    {
        if (Find(goResObject) is { } effect)
            effect.closing = (Time.Now + after, fDelayTime);
    }

    /// <summary>Closes the marks that tell where somebody will strike, since he won't.</summary>
    public void CloseMarks(GameObject owner, float fDelayTime)
    {
        foreach (var effect in m_ListEffect)
            if (effect.refObject == owner
                && effect.resObject
                && effect.resObject.GetAllBelow<StrikeMark>().Exists(static mark => mark.Warns)
                && !Close(effect, fDelayTime))
                effect.playTime = 0;
    }

    /// <summary>Ends an effect, which then waits for its next use.</summary>
    public void EndEffect(GameObject goResObject)
    {
        if (Find(goResObject) is { } effect)
        {
            effect.loop = false;
            effect.playTime = 0;
        }
    }

    /// <summary>
    /// Closes an effect by a state that is called like its template with "_Close", or by fading. False if it can do
    /// neither.
    /// </summary>
    static bool Close(EffectInstance effect, float seconds)
    {
        effect.loop = false;
        effect.playTime = seconds;
        effect.usePool = false;
        effect.closing = null;
        if (!effect.resObject)
            return false;
        if (effect.resObject.GetBelow<StatePlayer>() is { } player && player.Play(effect.effResource!.Name + Closing))
            return true;
        if (!effect.resObject.TryGet<EffectFade>(out var fade))
            return false;
        fade.Close();
        return effect.usePool = true; // a fade undoes itself
    }

    /// <param name="szResName">Only those whose object is called so; "" for all.</param>
    public void HideLoopEffectRef(GameObject? goRefObject, string szResName = "") =>
        Show(goRefObject, szResName, false);

    public void ShowLoopEffectRef(GameObject? goRefObject, string szResName = "") => Show(goRefObject, szResName, true);

    void Show(GameObject? owner, string name, bool isShown)
    {
        foreach (var effect in m_ListEffect)
            if (effect.loop
                && effect.resObject
                && effect.refObject == owner
                && (name == "" || effect.resObject.Name == name))
                effect.resObject.SetActive(isShown);
    }

    EffectInstance? Find(GameObject? shown)
    {
        foreach (var effect in m_ListEffect)
            if (shown && effect.resObject == shown)
                return effect;
        return null;
    }

    // What is meant is handed through, since every change of motion comes here and must not make garbage.
    void Stop<T>(T meant, Func<EffectInstance, T, bool> isMeant)
    {
        Stop(m_ListEffect, meant, isMeant);
        Stop(waiting, meant, isMeant);
    }

    static void Stop<T>(List<EffectInstance> effects, T meant, Func<EffectInstance, T, bool> isMeant)
    {
        for (var i = effects.Count - 1; i >= 0; i--)
            if (isMeant(effects[i], meant))
            {
                Destroy(effects[i].resObject);
                effects.RemoveAt(i);
            }
    }
}
