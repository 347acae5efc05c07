using System.Numerics;
using Engine.Core;
using Engine.Graphics;
using Game.App;
using Game.Battle;
using Game.Model;
using Rules.Tables;

namespace Game.Render;

/// <summary>
/// Plays effects: by their kind, for a motion of an actor, or on a screen. It places them, lets them follow, and ends them.
/// Those that end by themselves are used again, so an effect's object is its caller's only until then.
/// </summary>
public sealed partial class VezEffectManager : MonoSingleton<VezEffectManager>
{
    readonly List<EffectInstance> m_ListEffect = new(Room), waiting = new(16);

    /// <summary>A common effect somewhere in the world, as its row has it.</summary>
    public GameObject? PlayEffectCommon(eCommonEffect eCommonEffectType, Vector3 v3Pos, string name = "") =>
        PlayEffectCommon(eCommonEffectType, v3Pos, Quaternion.Identity, name, Vector3.One);

    /// <summary>A common effect somewhere in the world.</summary>
    /// <param name="fPlayTime">0 for as long as its row says.</param>
    /// <returns>The effect, to stop it by; null if there is none.</returns>
    public GameObject? PlayEffectCommon(eCommonEffect eCommonEffectType, Vector3 v3Pos, Quaternion qRotation,
        string name, Vector3 v3EffectScale, float fPlayTime = 0)
    {
        if (RowOf(eCommonEffectType) is not { } row)
        {
            VezLogManager.Debug("EffRes null {0}", name);
            return null;
        }
        var effect = Prepare(eCommonEffectType, row, name, v3EffectScale);
        if (fPlayTime != 0)
            effect.SetPlayTime(fPlayTime);
        return CreateInstance(effect, v3Pos, qRotation);
    }

    /// <summary>A common effect on somebody, as its row has it.</summary>
    /// <param name="szName">To stop it by.</param>
    public GameObject? PlayEffectCommonRef(eCommonEffect eCommonEffectType, GameObject goRefObject, string szName = "") =>
        PlayEffectCommonRef(eCommonEffectType, 0, goRefObject, szName, default, Vector3.One);

    /// <summary>A common effect on somebody.</summary>
    /// <param name="fDelayTime">Seconds until it begins; 0 for what its row says.</param>
    /// <param name="v3AddPos">How far off it stands.</param>
    /// <param name="fAddAngle">Degrees by which it is turned further.</param>
    /// <returns>Null also for one that begins later and has yet to be made; stop those by their name.</returns>
    public GameObject? PlayEffectCommonRef(eCommonEffect eCommonEffectType, float fDelayTime, GameObject? goRefObject,
        string szName, Vector3 v3AddPos, Vector3 v3EffectScale, float fAddAngle = 0)
    {
        if (RowOf(eCommonEffectType) is not { } row)
            return null;
        var effect = Prepare(eCommonEffectType, row, szName, v3EffectScale);
        effect.refObject = goRefObject;
        effect.hasOwner = goRefObject;
        effect.effDummy = FindEffectDummy(row.szEffDummyPath, goRefObject);
        effect.addPos = v3AddPos;
        effect.addRot = Angles.Yaw(fAddAngle);
        effect.delayTime = fDelayTime != 0 ? fDelayTime : row.fDelayTime;
        if (effect.delayTime <= 0)
            return CreateInstance(effect);
        waiting.Add(effect);
        return effect.resObject;
    }

    /// <summary>The row of a common effect whose template is there.</summary>
    static CommonEffectContext? RowOf(eCommonEffect kind) =>
        Tables.CommonEffect.GetCommonEffectInfo(kind, out var row) && row!.Effect ? row : null;

    EffectInstance Prepare(eCommonEffect kind, CommonEffectContext row, string name, Vector3 scale)
    {
        var effect = PopEffectPool(row.szEffResPath, row.Effect!);
        effect.commonEffectType = kind;
        effect.aniName = name;
        effect.scale = scale;
        effect.followObject = (eEffectFollow)row.iFollowObject;
        effect.oneSize = row.bOneSizeEffect;
        effect.sound = row.szCommonSoundType;
        effect.SetPlayTime(row.fPlayTime);
        return effect;
    }

    /// <summary>
    /// Plays one of the effects that belong to a motion. A hero who has just taken over may have one of its own, with
    /// "_TAG" behind its path, unless the usual one was loaded beforehand.
    /// </summary>
    public void PlayEffectContext(EffectContext cEffectContext, int iCurNum, GameObject goRefObject, Vector3 v3EffectScale)
    {
        var name = cEffectContext.arrAniName[iCurNum];
        var path = cEffectContext.arrEffResPath[iCurNum];
        var template = cEffectContext.EffectAt(iCurNum);
        if (!template)
        {
            if (goRefObject.Get<PlayerLifeObject>() is { INSTagMode: true } hero
                && !hero.IsBotAll()
                && Content.Exists<GameObject>(path + "_TAG"))
                path += "_TAG";
            template = PreLoadEffect(path);
        }
        if (!template)
        {
            VezLogManager.Debug("Effect res null {0}", name);
            return;
        }
        var effect = PopEffectPool(path, template);
        effect.aniName = name;
        effect.scale = v3EffectScale;
        effect.followObject = (eEffectFollow)cEffectContext.arrFollowObject[iCurNum];
        effect.refObject = goRefObject;
        effect.effDummy = cEffectContext.DummyAt(iCurNum);
        effect.oneSize = template.GetBelow<StrikeMark>(inactive: true);
        effect.SetPlayTime(cEffectContext.arrPlayTime[iCurNum]);
        effect.loop |= IsEternal(name);
        CreateInstance(effect);
    }

    /// <summary>Effects of such motions stay whatever the actor does next.</summary>
    static bool IsEternal(string name) => name.Contains("LOOP", StringComparison.Ordinal);

    /// <summary>The point of that name; "null" stands for the object itself.</summary>
    public static GameObject? FindEffectDummy(string szDummyName, GameObject? target)
    {
        if (!target || szDummyName is "null" or "" || target.Name == szDummyName)
            return target;
        if (target.TryGet<BaseLifeObject>(out var actor))
            return actor.GetDummy(szDummyName);
        return target.Transform.FindDescendant(szDummyName)?.GameObject;
    }

    /// <param name="szCommonSoundType">"0" for none.</param>
    public static void PlayEffectCommonSound(string? szCommonSoundType, GameObject goDummy)
    {
        if (szCommonSoundType is { Length: > 0 } and not "0")
            VezSoundManager.Instance.PlaySound(szCommonSoundType, goDummy);
    }

    // ---- From the beginning to the end

    GameObject CreateInstance(EffectInstance effect)
    {
        var owner = effect.refObject ? effect.refObject.Transform : null;
        var point = effect.effDummy ? effect.effDummy.Transform : null;
        var host = point ? point : owner;
        var place = host ? host.Position + effect.addPos : Vector3.One;
        if (point && owner && effect.followObject.IsDummyPosYZero())
            place.Y = owner.Position.Y;
        var turned = point && effect.followObject.IsDummyFRotFollow() ? point : owner;
        return CreateInstance(effect, place, turned ? effect.addRot * turned.Rotation : Quaternion.Identity);
    }

    GameObject CreateInstance(EffectInstance effect, Vector3 place, Quaternion turn)
    {
        var made = effect.resObject = effect.resObject ? effect.resObject : Make(effect.effResource!);
        var transform = made.Transform;
        transform.SetParent(Transform, keepWorld: false);
        transform.Position = place;
        transform.Rotation = turn;
        var isOwnSize = effect.oneSize || !effect.refObject;
        SetEffectScale(made, isOwnSize ? effect.scale : effect.refObject!.Transform.LocalScale * effect.scale);
        m_ListEffect.Add(effect);
        made.SetActive(true); // only now, so that nothing of it begins where it was before
        PlayEffectCommonSound(effect.sound, made);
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

    /// <summary>
    /// Makes an effect larger or smaller, with its particles and trails. Also for those that others own, such as
    /// missiles.
    /// </summary>
    public static void SetEffectScale(GameObject effect, Vector3 v3Scale)
    {
        effect.Transform.LocalScale = v3Scale;
        if (!effect.Get<ParticleScalerOff>())
            effect.GetOrAdd<ParticleScaler>().ReSetParticleScale(v3Scale.X);
        else if (effect.TryGet<ParticleGravityScaler>(out var gravity))
            gravity.ReSetParticleScale(v3Scale.X);
    }

    protected override void OnFrame()
    {
        for (var i = 0; i < waiting.Count; i++)
        {
            var effect = waiting[i];
            if ((effect.delayTime -= Time.Delta) > 0)
                continue;
            waiting.RemoveAt(i--);
            if (effect.hasOwner && !effect.refObject) // whoever is gone needs it no more
                Destroy(effect.resObject);
            else
                CreateInstance(effect);
        }
    }

    /// <summary>When everybody stands where they will be seen.</summary>
    protected override void OnLateFrame()
    {
        for (var i = 0; i < m_ListEffect.Count; i++)
        {
            var effect = m_ListEffect[i];
            if (effect.isHeld && effect.refObject)
                effect.PutOff(Time.Delta);
            if (effect.closing is var (at, seconds) && at <= Time.Now)
                Close(effect, seconds);
            if (effect.resObject && (effect.loop || (effect.playTime -= Time.Delta) >= 0))
            {
                Follow(effect, effect.resObject.Transform);
                continue;
            }
            m_ListEffect.RemoveAt(i--);
            if (effect.usePool && effect.resObject)
                PushEffectPool(effect);
            else
                Destroy(effect.resObject);
        }
    }

    static void Follow(EffectInstance effect, Transform transform)
    {
        if (effect.effDummy)
        {
            var point = effect.effDummy.Transform;
            if (effect.followObject.IsDummyRotFollow())
                transform.Rotation = effect.addRot * point.Rotation * effect.effResource!.Transform.LocalRotation;
            if (effect.followObject.IsDummyPosFollow())
                transform.Position = point.Position + effect.addPos;
        }
        else if (effect.refObject)
        {
            transform.Position = effect.refObject.Transform.Position + effect.addPos;
        }
    }

    /// <summary>The marks that tell where somebody will strike wait while he can't, and go on with him.</summary>
    public void HoldMarks(GameObject owner, bool isHeld)
    {
        foreach (var effect in m_ListEffect)
            if (effect.resObject && effect.refObject == owner)
                foreach (var mark in effect.resObject.GetAllBelow<StrikeMark>())
                    if (mark.Warns)
                        effect.isHeld = mark.IsHeld = isHeld;
    }

    /// <summary>Turns what flies to a hero to the one who has taken over.</summary>
    public void ReSetChaseEffectTarget(BaseLifeObject? cTargetObject, BaseLifeObject cPreTargetObject)
    {
        if (!cTargetObject)
            return;
        foreach (var effect in m_ListEffect)
            if (effect.resObject && effect.resObject.TryGet<DropItemChaseEffect>(out var chase))
                chase.ReSetTargetObject(cTargetObject.GetDummy("Dum_Hit"), cTargetObject.GameObject, cPreTargetObject.GameObject);
    }

    // ---- Beforehand

    /// <summary>What a kind of content will need.</summary>
    public void PreLoadCommonEffect(ePreLoadContentsType eContentsType, bool bBattleContents) =>
        Tables.CommonEffect.PreLoadCommonEffect(eContentsType, bBattleContents);

    public void PreLoadEffect(eCommonEffect eCommonEffectType)
    {
        if (!Tables.CommonEffect.GetCommonEffectInfo(eCommonEffectType, out _))
            VezLogManager.Debug("EffRes null {0}", Name);
    }

    /// <returns>The template, which stays loaded as long as it is kept; null if there is none.</returns>
    public GameObject? PreLoadEffect(string szEffetName) =>
        VezAssetBundleManager.ResourcesLoad<GameObject>(szEffetName);

    /// <summary>Destroys an effect with a mesh that lacks its picture, and says whether it did.</summary>
    public static bool IsNoneMatTexObject(GameObject? goResObject)
    {
        if (!goResObject
            || goResObject.GetAllBelow<MeshRenderer>().TrueForAll(r => r.SharedMaterial && r.SharedMaterial.Texture))
            return false;
        VezLogManager.Warning("Effect None_Material_Tex {0}", goResObject.Name);
        DestroyNow(goResObject);
        return true;
    }
}
