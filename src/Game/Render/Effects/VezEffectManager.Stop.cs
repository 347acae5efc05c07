using Engine.Animation;
using Engine.Core;
using Game.App;
using Game.Tables;

namespace Game.Render;

// What is stopped is gone at once, unless it closes by itself.
public sealed partial class VezEffectManager
{
    const string Closing = "_Close";

    public void StopEffectInstance(EffectInstance cCurEffInstance) => Stop(e => e == cCurEffInstance);

    public void StopCommonEffect(GameObject goResObject) => Stop(e => e.resObject == goResObject);

    public void StopCommonEffect(eCommonEffect eCommonEffectDef) => Stop(e => e.commonEffectType == eCommonEffectDef);

    /// <summary>A common effect that hangs on that point.</summary>
    public void StopEffectContext(GameObject? goDummy, eCommonEffect eCommonEffectDef) =>
        Stop(e => e.effDummy == goDummy && e.commonEffectType == eCommonEffectDef);

    /// <summary>Everything of somebody that was played under a name.</summary>
    public void StopAllEffectAni(GameObject? goRefObject, string szAniName) => Stop(e => e.refObject == goRefObject && e.aniName == szAniName);

    /// <summary>What a motion has begun and would never end. The rest plays to its end, and what is eternal stays.</summary>
    public void StopEffectAni(GameObject? goRefObject, string szAniName)
    {
        if (!IsEternal(szAniName))
            Stop(e => e.loop && e.refObject == goRefObject && e.aniName == szAniName);
    }

    public void StopAllLoopEffectRef(GameObject? goRefObject) => Stop(e => e.loop && e.refObject == goRefObject);

    public void StopAllEffectRef(GameObject? goRefObject, bool bIncludeLoop) => Stop(e => (bIncludeLoop || !e.loop) && e.refObject == goRefObject);

    /// <summary>They stay where they are now.</summary>
    public void StopEffectFollow(GameObject goRefObject, string szAniName)
    {
        foreach (var effect in m_ListEffect)
            if (goRefObject && effect.refObject == goRefObject && effect.aniName == szAniName)
                effect.followObject = eEffectFollow.None;
    }

    /// <summary>They close in their own way, if they have one, and are gone after a while.</summary>
    public void StopEffectContextWithAnimator(GameObject goRefObject, string szAniName, float fDelayTime)
    {
        foreach (var effect in m_ListEffect)
            if (goRefObject && effect.refObject == goRefObject && effect.aniName == szAniName)
                Close(effect, fDelayTime);
    }

    public void StopEffectContextWithAnimator(GameObject goResObject, float fDelayTime)
    {
        foreach (var effect in m_ListEffect)
            if (effect.resObject == goResObject)
                Close(effect, fDelayTime);
    }

    /// <summary>Its time is over: it waits for its next use.</summary>
    public void EndEffect(GameObject goResObject)
    {
        foreach (var effect in m_ListEffect)
            if (effect.resObject == goResObject)
                (effect.loop, effect.playTime) = (false, 0);
    }

    static void Close(EffectInstance effect, float seconds)
    {
        var closes = effect.resObject && effect.resObject.GetBelow<StatePlayer>() is { } player && player.Play(effect.effResource!.Name + Closing);
        (effect.loop, effect.playTime, effect.usePool) = (false, closes ? seconds : 0, false);
    }

    /// <param name="szResName">Only those whose object is called so; "" for all.</param>
    public void HideLoopEffectRef(GameObject? goRefObject, string szResName) => Show(goRefObject, szResName, false);

    public void ShowLoopEffectRef(GameObject? goRefObject, string szResName) => Show(goRefObject, szResName, true);

    void Show(GameObject? owner, string name, bool isShown)
    {
        foreach (var effect in m_ListEffect)
            if (effect.loop && effect.resObject && effect.refObject == owner && (name == "" || effect.resObject.Name == name))
                effect.resObject.SetActive(isShown);
    }

    void Stop(Predicate<EffectInstance> isMeant)
    {
        for (var i = m_ListEffect.Count - 1; i >= 0; i--)
            if (isMeant(m_ListEffect[i]))
            {
                Destroy(m_ListEffect[i].resObject);
                m_ListEffect.RemoveAt(i);
            }
        waiting.RemoveAll(isMeant);
    }
}
