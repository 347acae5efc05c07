using System.Numerics;
using Engine.Core;
using Engine.Graphics.Particles;
using Game.App;
using Game.Render;
using Game.Stage;
using Rules.Tables;

namespace Game.Battle;

/// <summary>
/// A projectile, of whoever: what it is, what it leaves where it lands, and how it ends. The classes below it are its ways of
/// flying. It stands on a carrier whose first child is what is seen of it.
/// </summary>
public abstract class LauncherMovement : Component
{
    /// <summary>Seconds that an explosion is given to play.</summary>
    protected const float ExplosionSeconds = 3;

    static readonly HashSet<(uint, string)> complaints = [];

    protected readonly List<GameObject> m_listTargets = [];
    protected MissileInfo Row = new();
    protected bool m_bRemovedMissile;
    protected GameObject? m_goDecalEffect;
    protected float m_fHSpeed = 17, m_fExpScale = 1, m_fDecalScale = 1, m_fDecalTime = 1.2f;

    /// <summary>How far from its strike point it touches.</summary>
    protected float m_fDumDist = 0.1f;

    /// <summary>Shot by a monster, so whoever stands on its mark has to go.</summary>
    bool isHostile;

    long m_lId;
    GameObject? m_goBombEffect, readyExplosion;
    Transform? m_goDumStrike;

    protected Vector3 StrikePoint => (m_goDumStrike ? m_goDumStrike : Transform).Position;

    protected Transform? Model => Transform.ChildCount > 0 ? Transform.GetChild(0) : null;

    public long GetID() => m_lId;

    public void SetID(long lId) => m_lId = lId;

    /// <summary>Says what it is, and whose; to be called once, before it is launched.</summary>
    public void SetMissileInfo(uint uiUnitCode, GameObject? goOwner)
    {
        Row = Tables.Missile.Collection.GetValueOrDefault(uiUnitCode) ?? Row;
        isHostile = goOwner.Actor()?.IsMonster() == true;
        if (goOwner.Actor<PlayerLifeObject>() is { INSTagMode: true } hero && !hero.IsBotAll())
            m_goBombEffect = FindEffect(Row.m_szExpResName + "_TAG");
        m_goBombEffect ??= FindEffect(Row.m_szExpResName);
        if (!m_goBombEffect)
            Complain("BombEffect Error " + Row.m_szExpResName);
        m_goDecalEffect = FindEffect(Row.m_szDecalResName);
        m_fHSpeed = Row.m_fSpeed;
        CheckDumStrike();
    }

    internal static GameObject? FindEffect(string name) =>
        name is "" or "0" ? null : VezAssetBundleManager.ResourcesLoad<GameObject>("Fx/" + name);

    void CheckDumStrike()
    {
        if (Transform.FindDescendant("Dum_Strike") is not { GameObject.ActiveInHierarchy: true } point)
            return;
        m_goDumStrike = point;
        m_fDumDist = point.Scale.X / 2;
    }

    /// <summary>Tells of a fault of its row, once and not at each shot.</summary>
    protected void Complain(string text)
    {
        if (complaints.Add((Row.m_uID, text)))
            VezLogManager.Error("{0}", text);
    }

    public abstract void LaunchMissile(uint uiUnitCode, BasicMissileInfo cBasicMissileInfo);

    /// <summary>Strikes at a place.</summary>
    public abstract void ExplosionMissile(Vector3 v3Pos);

    public void RemoveMissile()
    {
        if (m_bRemovedMissile)
            return;
        m_bRemovedMissile = true;
        GiveBackExplosion();
        var closes = Model is { GameObject: { ActiveSelf: true } seen } && SpareEffects.Close(seen);
        VezMissileManager.Instance.RemoveMissile(m_lId, closes ? SpareEffects.ClosingSeconds : 0);
    }

    // ---- What it leaves

    /// <summary>Puts its explosion by, so that nothing has to be made in the moment in which that comes.</summary>
    protected void ReadyExplosion()
    {
        if (m_goBombEffect)
            (readyExplosion = Place(m_goBombEffect, default, m_fExpScale, 1)).SetActive(false);
    }

    void GiveBackExplosion()
    {
        if (readyExplosion)
            VezMissileManager.Instance.Spares.GiveBack(readyExplosion, m_goBombEffect!);
        readyExplosion = null;
    }

    /// <summary>Shakes the camera, and shows and sounds its explosion; none if it has none.</summary>
    /// <param name="bDelayExp">It is told to close when its time is over, and not just taken away.</param>
    public GameObject? ExplosionMissileRes(Vector3 v3Pos, float fExpTime = ExplosionSeconds, float fScope = 1,
        bool bDelayExp = false)
    {
        ExplosionMissileCamShake();
        if (!m_goBombEffect)
            return null;
        GiveBackExplosion(); // and so it is the next to be taken
        var effect = Place(m_goBombEffect, v3Pos, m_fExpScale * fScope, fScope);
        if (Row.m_szExpResSound is not ("" or "0"))
            VezSoundManager.Instance.PlaySound(Row.m_szExpResSound, effect);
        fExpTime -= 0.03f;
        VezMissileManager.Instance.Spares.GiveBack(effect, m_goBombEffect, fExpTime, closes: bDelayExp);
        return effect;
    }

    /// <summary>Shows its mark on the ground; none if it has none.</summary>
    public GameObject? ExplosionDecalMissileRes(Vector3 v3Pos, float fExpTime, float fScope = 1)
    {
        if (!m_goDecalEffect)
            return null;
        var mark = Place(m_goDecalEffect, v3Pos, m_fDecalScale * fScope, fScope);
        mark.GetBelow<StrikeMark>()?.FillIn(fExpTime);
        if (isHostile)
            VezSoundManager.Instance.PlaySound("warn_ground", mark);
        VezMissileManager.Instance.Spares.GiveBack(mark, m_goDecalEffect, fExpTime, closes: true);
        return mark;
    }

    /// <summary>Makes an explosion or a mark. Both lie as the explosion does, and their particles grow with that.</summary>
    GameObject Place(GameObject template, Vector3 place, float scale, float scope)
    {
        var effect = VezMissileManager.Instance.Spares.Take(template, null);
        effect.Transform.Position = place;
        effect.Transform.Rotation = (m_goBombEffect ? m_goBombEffect : template).Transform.Rotation;
        effect.Transform.LocalScale = new(scale);
        if ((m_fExpScale * scope != 1 || effect.Get<ParticleScaler>())
            && effect.GetBelow<ParticleSystem>()
            && !effect.Get<ParticleScalerOff>())
            effect.GetOrAdd<ParticleScaler>().ReSetParticleScale(m_fExpScale * scope);
        return effect;
    }

    public void ExplosionMissileCamShake()
    {
        if (Row.m_iCamShake != 0)
            VezCameraManager.Instance.PlayShake((eShakeType)(Row.m_iCamShake - 1));
    }
}
