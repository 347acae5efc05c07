using System.Collections;
using Engine.Animation;
using Engine.Core;
using Game.App;
using Rules.Fight;
using static Rules.Fight.eAniName;

namespace Game.Battle;

// Its clips: what they are called, where they come from, and how the current one stands.
partial class BaseLifeObject
{
    protected const string NoAniName = "Null";

    static readonly eAniName[] commonClips =
    [
        eNATK1, eNATK2, eNATK_DASH, eNIDL, eBIDL, eDIE, eDOWN_DIE, eRUN, eRUN1, .. From(eDMG_NOR, eEVENT8),
        .. From(eLOBBY1, eLOBBY_WALK_END), eTAGIN, eTAGOUT, eSPAWN1, eEVENT_TUTORIAL_ENABLE, eINS_DOD,
    ];

    static readonly eAniName[] monsterClips =
    [
        eCUT, eCUT1, .. From(eWALKL, eBOSS_CAM), eSPAWN2, .. From(eINS0, eINS9), .. From(ePHASE, eOVER), eEMOTION,
        eINS_PRE, eINS_PRE_LOOP, eNATK3, eNATK4, eNATK5,
    ];

    static readonly eAniName[] heroClips =
    [
        eSTART, eEND, eNATK3, eNATK4, eNATK5, eINS_MAIN_PRE, eINS_MAIN, eINS_SUB, eINS_DEF,
        eLOBBY_TAG, eINS_TAG_IN, eTUTORIAL, eRUN2, .. From(eRAGE, eINS_BLITZ), eCHOICE,
        eINS1, eINS101, eINS102, eINS2, eINS201, eINS202, eINS3, eINS301, eINS302, eINS4, eINS5,
    ];

    /// <summary>The names of clips by prefix and slot. There are a hundred for each body, so all who have it share them.</summary>
    static readonly Dictionary<string, string?[]> aniNames = [];

    protected ClipPlayer? m_cAnimationComponent;

    /// <summary>What the clips move. Its own height is how far the actor is off the ground.</summary>
    protected GameObject? m_goTPose;

    protected string m_szAniNamePre = "", m_szCurAniName = NoAniName;

    /// <summary>Under this name the next clip finds its events, effects and sounds, if not under its own.</summary>
    protected string? m_szCurAniSheetName;

    protected string?[] m_arrAniName = new string?[(int)eMAX];
    protected bool m_bIsAnimPlaying;

    /// <summary>How the names of its clips begin.</summary>
    public string AniNamePrefix => m_szAniNamePre;

    public string CurAniName => m_szCurAniName;

    /// <summary>The clip that it plays. None before the first one, or if the model lacks what was asked for.</summary>
    public ClipState? CurClip => m_cAnimationComponent?[m_szCurAniName];

    public virtual void ChangeMotion(string szAniMotionName, float fFadeLength) { }

    /// <summary>Lets the clip of the present state go on at a share of its speed.</summary>
    public virtual void SetSpeedStateMotion(float fSlowRate) { }

    // ---- Names

    public void InitAniName()
    {
        Array.Clear(m_arrAniName);
        AddAniNames(commonClips);
    }

    public void InitAniNameMonster()
    {
        InitAniName();
        AddAniNames(monsterClips);
    }

    public virtual void InitAniNamePlayer()
    {
        InitAniName();
        AddAniNames(heroClips);
    }

    protected void AddAniNames(params ReadOnlySpan<eAniName> slots)
    {
        if (!aniNames.TryGetValue(m_szAniNamePre, out var names))
            aniNames[m_szAniNamePre] = names = new string?[(int)eMAX];
        foreach (var slot in slots)
            m_arrAniName[(int)slot] = names[(int)slot] ??= m_szAniNamePre + Motions.GetAniSuffix(slot);
    }

    /// <summary>"" for a clip that actors of its kind don't have.</summary>
    public string GetAniName(eAniName eCurAniName) => m_arrAniName[(int)eCurAniName] ?? "";

    public string GetSpawnAniName(eSpawnType eSpawnAni) => GetAniName(eSpawnAni switch
    {
        eSpawnType.Spawn1 => eSPAWN1,
        eSpawnType.Spawn2 => eSPAWN2,
        _ => eNIDL,
    });

    public string GetDeadAniName(eMobDeadType eDeadType) => GetAniName(eDeadType switch
    {
        eMobDeadType.Dead_KnockDown => eDMG_UP,
        eMobDeadType.Dead_Down => eDOWN,
        _ => eDIE,
    });

    /// <summary>The name of a model's first clip without its ending; "" if it has none.</summary>
    public static string GetAniNamePrefix(ClipPlayer? player)
    {
        var name = player?.DefaultClip?.Name ?? "";
        return name.LastIndexOf('_') is > 0 and var end ? name[..end] : name;
    }

    static IEnumerable<eAniName> From(eAniName first, eAniName last) =>
        Enumerable.Range((int)first, last - first + 1).Cast<eAniName>();

    // ---- Loading

    /// <summary>A hero's model comes with one clip; this fetches the others.</summary>
    public virtual void LoadAnimationClips()
    {
        foreach (var path in FindMissingClips())
            AddClip(path);
    }

    /// <summary>The same without holding up a frame.</summary>
    public virtual IEnumerator CoLoadAnimationClips()
    {
        yield return Preloading.AtOnce<Clip>(FindMissingClips());
        if (this)
            LoadAnimationClips();
    }

    public virtual void LoadMobAnimationClips(eAniName eClipName)
    {
        if (m_arrAniName[(int)eClipName] is { } name && m_cAnimationComponent && !m_cAnimationComponent.Has(name))
            AddClip("Monster/Ani/" + name);
    }

    List<string> FindMissingClips()
    {
        if (m_cAnimationComponent is not { ClipCount: <= 1 } player)
            return [];
        var missing = m_arrAniName.Distinct().Where(name => name != null && !player.Has(name));
        return [.. missing.Select(name => $"Player/{m_szAniNamePre}/Ani/{name}")];
    }

    protected void AddClip(string path)
    {
        if (VezAssetBundleManager.ResourcesLoad<Clip>(path) is { } clip)
            m_cAnimationComponent!.AddClip(clip);
    }

    // ---- The current one. A clip that is missing counts as over, so that no state waits for it.

    public float GetCurAnimationMotionSpeed() => CurClip?.Speed ?? 1;

    public virtual bool IsPauseMotion() => CurClip is { Speed: 0 };

    public void SetMotionSpeed(string szAniName, float fSpeed) => m_cAnimationComponent?[szAniName]?.Speed = fSpeed;

    public bool HasAnimationClip(string szAniName) => m_cAnimationComponent?.Has(szAniName) ?? false;

    public bool IsPlayingAnimation(string szAniName) => m_cAnimationComponent?.IsPlaying(szAniName) ?? false;

    public bool IsAnimationCrossFading() => CurClip is { Weight: not 1 };

    public bool IsUpperNormalizedTimeCurAnimation(float fNormalizedTime) =>
        m_szCurAniName != NoAniName && (CurClip is not { } clip || fNormalizedTime < clip.NormalizedTime);

    public bool IsEndPlayingCurAnimation()
    {
        if (!m_cAnimationComponent || m_szCurAniName == NoAniName)
            return false;
        if (CurClip is { Wrap: Wrap.Loop } or { IsPlaying: true })
            return false;
        m_bIsAnimPlaying = false;
        return true;
    }

    protected void ReportMissingClip(string name)
    {
        if (!IsFirstComplaint(name))
            return;
        VezLogManager.Warning("Not cAnimationComponent CurAniName - {0}", name);
        Web?.ReqClientErrorTxt("AnimationComponent[m_szCurAniName] null ", $"Nickname - {MyHero.Nickname} CurAniName {name}");
    }
}
