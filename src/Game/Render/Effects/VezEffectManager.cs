using System.Numerics;
using Engine.Assets;
using Engine.Core;
using Game.App;
using Game.Battle;
using Game.Tables;

namespace Game.Render;

/// <summary>
/// Plays effects: by their kind, for a motion of an actor, or on a screen. It places them, lets them follow, and ends them.
/// Those that end by themselves are used again.
/// </summary>
public sealed partial class VezEffectManager : MonoSingleton<VezEffectManager>
{
    readonly List<EffectInstance> m_ListEffect = [], waiting = [];

    /// <summary>A common effect somewhere in the world.</summary>
    /// <param name="fPlayTime">0 for as long as its row says.</param>
    /// <returns>The effect, to stop it by; null if there is none.</returns>
    public GameObject? PlayEffectCommon(eCommonEffect eCommonEffectType, Vector3 v3Pos, Quaternion qRotation, string name, Vector3 v3EffectScale, float fPlayTime = 0)
    {
        if (Prepare(eCommonEffectType, name, v3EffectScale) is not { } effect)
        {
            VezLogManager.Debug("EffRes null {0}", name);
            return null;
        }
        if (fPlayTime != 0)
            effect.SetPlayTime(fPlayTime);
        return Begin(effect, v3Pos, qRotation);
    }

    /// <summary>A common effect on somebody.</summary>
    /// <param name="fDelayTime">Seconds until it begins; 0 for what its row says.</param>
    /// <param name="v3AddPos">How far off it stands.</param>
    /// <param name="fAddAngle">Degrees by which it is turned further.</param>
    /// <returns>Null also for one that begins later.</returns>
    public GameObject? PlayEffectCommonRef(eCommonEffect eCommonEffectType, float fDelayTime, GameObject? goRefObject, string szName, Vector3 v3AddPos, Vector3 v3EffectScale,
        float fAddAngle = 0)
    {
        if (Prepare(eCommonEffectType, szName, v3EffectScale) is not { } effect)
            return null;
        var row = VezTemplateManager.CommonEffect.dicCommonEffect[eCommonEffectType];
        (effect.refObject, effect.effDummy) = (goRefObject, FindEffectDummy(row.szEffDummyPath, goRefObject));
        (effect.addPos, effect.addRot) = (v3AddPos, Angles.Rotation(new(0, fAddAngle, 0)));
        effect.delayTime = fDelayTime != 0 ? fDelayTime : row.fDelayTime;
        if (effect.delayTime <= 0)
            return Begin(effect);
        waiting.Add(effect);
        return null;
    }

    static EffectInstance? Prepare(eCommonEffect kind, string name, Vector3 scale)
    {
        if (!VezTemplateManager.CommonEffect.GetCommonEffectInfo(kind, out var row) || !row!.goEffRes)
            return null;
        var effect = new EffectInstance
        {
            commonEffectType = kind, aniName = name, scale = scale, effResource = row.goEffRes, resName = row.szEffResPath, sound = row.szCommonSoundType,
            followObject = (eEffectFollow)row.iFollowObject, oneSize = row.bOneSizeEffect, usePool = true,
        };
        effect.SetPlayTime(row.fPlayTime);
        return effect;
    }

    /// <summary>One of the effects that belong to a motion. A hero who has just taken over may have one of its own.</summary>
    public void PlayEffectContext(EffectContext cEffectContext, int iCurNum, GameObject goRefObject, Vector3 v3EffectScale)
    {
        var name = cEffectContext.arrAniName[iCurNum];
        var path = cEffectContext.arrEffResPath[iCurNum];
        var template = cEffectContext.arrEffRes[iCurNum];
        if (goRefObject.Get<PlayerLifeObject>() is { INSTagMode: true, IsBotAll: false } && Content.Exists<GameObject>(path + "_TAG"))
            template = VezAssetBundleManager.ResourcesLoad<GameObject>(path += "_TAG");
        else if (!template)
            template = cEffectContext.arrEffRes[iCurNum] = VezAssetBundleManager.ResourcesLoad<GameObject>(path);
        if (!template)
        {
            VezLogManager.Debug("Effect res null {0}", name);
            return;
        }
        var effect = new EffectInstance
        {
            aniName = name, scale = v3EffectScale, effResource = template, resName = path, refObject = goRefObject, effDummy = cEffectContext.arrDummy[iCurNum],
            followObject = (eEffectFollow)cEffectContext.arrFollowObject[iCurNum], usePool = true,
        };
        effect.SetPlayTime(cEffectContext.arrPlayTime[iCurNum]);
        effect.loop |= IsEternal(name);
        Begin(effect);
    }

    /// <summary>Effects of such motions stay whatever the actor does next.</summary>
    static bool IsEternal(string name) => name.Contains("LOOP", StringComparison.Ordinal);

    /// <summary>The point of that name; "null" stands for the object itself.</summary>
    public static GameObject? FindEffectDummy(string szDummyName, GameObject? target) =>
        !target || szDummyName is "null" or "" ? target
        : target.Get<BaseLifeObject>() is { } actor ? actor.GetDummy(szDummyName)
        : target.Transform.FindDescendant(szDummyName)?.GameObject;

    // ---- From the beginning to the end

    GameObject? Begin(EffectInstance effect)
    {
        var owner = effect.refObject ? effect.refObject.Transform : null;
        var point = effect.effDummy ? effect.effDummy.Transform : null;
        var place = (point ?? owner)?.Position + effect.addPos ?? Vector3.One;
        if (effect.followObject is eEffectFollow.NoneYZero or eEffectFollow.NoneYZero_FRot && owner != null)
            place.Y = owner.Position.Y;
        var isTurnedByPoint = effect.followObject is eEffectFollow.None_FRot or eEffectFollow.Pos_FRot or eEffectFollow.NoneYZero_FRot;
        var turn = (isTurnedByPoint && point != null ? point : owner)?.Rotation;
        return Begin(effect, place, turn is { } by ? effect.addRot * by : Quaternion.Identity);
    }

    GameObject Begin(EffectInstance effect, Vector3 place, Quaternion turn)
    {
        var made = effect.resObject = TakeFromPool(effect.resName) ?? Make(effect.effResource!);
        var transform = made.Transform;
        transform.SetParent(Transform, keepWorld: true);
        (transform.Position, transform.Rotation) = (place, turn);
        transform.LocalScale = effect.oneSize || !effect.refObject ? effect.scale : effect.refObject.Transform.LocalScale * effect.scale;
        made.GetOrAdd<ParticleScaler>().ReSetParticleScale(transform.LocalScale.X);
        made.SetActive(true); // only now, so that nothing of it begins where it was before
        m_ListEffect.Add(effect);
        if (effect.sound is { Length: > 0 } and not "0")
            VezSoundManager.Instance.PlaySound(effect.sound, made);
        return made;
    }

    /// <summary>Still asleep.</summary>
    static GameObject Make(GameObject template)
    {
        var wasActive = template.ActiveSelf;
        template.SetActive(false);
        var made = Instantiate(template);
        template.SetActive(wasActive);
        made.GetOrAdd<FXRendererSetting>().Refresh();
        return made;
    }

    protected override void OnFrame()
    {
        for (var i = waiting.Count - 1; i >= 0; i--)
            if ((waiting[i].delayTime -= Time.Delta) <= 0)
            {
                var effect = waiting[i];
                waiting.RemoveAt(i);
                if (effect.refObject is null || effect.refObject) // whoever is gone needs it no more
                    Begin(effect);
            }
    }

    /// <summary>When everybody stands where they will be seen.</summary>
    protected override void OnLateFrame()
    {
        for (var i = 0; i < m_ListEffect.Count;)
        {
            var effect = m_ListEffect[i];
            Follow(effect);
            if (effect.loop || (effect.playTime -= Time.Delta) >= 0)
            {
                i++;
                continue;
            }
            m_ListEffect.RemoveAt(i);
            if (effect.usePool)
                PutIntoPool(effect);
            else
                Destroy(effect.resObject);
        }
    }

    static void Follow(EffectInstance effect)
    {
        if (!effect.resObject)
            return;
        var transform = effect.resObject.Transform;
        if (effect.effDummy)
        {
            var point = effect.effDummy.Transform;
            if (effect.followObject is eEffectFollow.PosRot or eEffectFollow.Rot)
                transform.Rotation = effect.addRot * point.Rotation * effect.effResource!.Transform.LocalRotation;
            if (effect.followObject is eEffectFollow.PosRot or eEffectFollow.Pos or eEffectFollow.Pos_FRot)
                transform.Position = point.Position + effect.addPos;
        }
        else if (effect.refObject)
        {
            transform.Position = effect.refObject.Transform.Position + effect.addPos;
        }
    }

    // ---- Beforehand

    /// <summary>What a kind of content will need.</summary>
    public void PreLoadCommonEffect(ePreLoadContentsType eContentsType, bool bBattleContents) =>
        VezTemplateManager.CommonEffect.PreLoadCommonEffect(eContentsType, bBattleContents);

    public void PreLoadEffect(eCommonEffect eCommonEffectType) => VezTemplateManager.CommonEffect.GetCommonEffectInfo(eCommonEffectType, out _);

    /// <summary>Another hero has taken over: what flies to the old one turns to the new one.</summary>
    public void ReSetChaseEffectTarget(BaseLifeObject cTargetObject, BaseLifeObject cPreTargetObject)
    {
        foreach (var effect in m_ListEffect)
            if (effect.resObject && effect.resObject.Get<DropItemChaseEffect>() is { } chase)
                chase.ReSetTargetObject(cTargetObject.GetDummy("Dum_Hit"), cTargetObject.GameObject, cPreTargetObject.GameObject);
    }
}
