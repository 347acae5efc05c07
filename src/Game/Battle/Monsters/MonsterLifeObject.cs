using System.Numerics;
using Engine.Core;
using Game.App;
using Game.Render;
using Game.Stage;
using OvrinCommon;
using Rules.Failures;
using Rules.Fight;
using Rules.Tables;
using static Rules.Tables.MonsterType;

namespace Game.Battle;

/// <summary>
/// An actor that is made from a row of the monsters' table: foes, but also what breaks, traps, and those who are to be
/// protected.
/// </summary>
public partial class MonsterLifeObject : SkillLifeObject
{
    /// <summary>All ground but the strips of fences.</summary>
    protected const int OpenGround = 7;

    const int AllGround = -1;

    static readonly Vector3 overGround = new(0, 0.1f, 0);

    protected MonsterType m_eMobType = NORMAL_MONSTER;
    protected MonsterResInfo m_cMonsterInfo = new();
    protected eSpawnType m_eSpawnAni;

    /// <summary>Within this it looks for a target; with 0 never.</summary>
    protected float m_fSightRange;

    bool m_bBrokenDead;

    public MonsterType MobType => m_eMobType;
    public MonsterResInfo MonsterResInfo => m_cMonsterInfo;

    /// <summary>It turns to its target.</summary>
    public bool FaceRotate { get; set; } = true;

    /// <summary>Its soul goes to the hero when it dies.</summary>
    public bool SpiritAbleMob { get; set; }

    /// <summary>What a special monster carries, and which of the stage's special rewards that is.</summary>
    public SpecialMonsterReward? m_cSpecialMonsterReward { get; private set; }

    /// <inheritdoc cref="m_cSpecialMonsterReward"/>
    public int SpecialRewardIdx { get; private set; }

    // Who has brought it into the stage, if any of these has.
    public SpawnMonster? m_cSpawnMonster { get; set; }
    public MobSpawnInfo? m_cMobSpawnInfo { get; set; }
    public BrokenObjectInfo? m_cBrokenObjectInfo { get; set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        GameObject.Tag = ActorTag.Mob;
    }

    protected override void OnStart()
    {
        base.OnStart();
        SetAttributeUI();
        // Not before: who can't be seen yet takes no condition.
        if (m_cMonsterInfo.m_uiConditionTIDRef is not 0 and var own)
            PlayCondition(own, GameObject);
        if (SpiritAbleMob)
            Wear(eCommonEffect.Mob_Tag_Icon, overGround);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (UnDeadRim)
            UpdateUnDeadRimEffect();
    }

    // ---- Setting it up

    /// <summary>Once, right after it was made, with an id that the table has.</summary>
    public void SetInfo(long lSerialID, uint uiUnitID, eSpawnType eSpawnAni)
    {
        var row = m_cMonsterInfo = Tables.Monster.GetMonsterResInfo(uiUnitID)
            ?? throw new TemplateException.ContextNotExist(uiUnitID, eTemplateType.eMonsterResource);
        m_lSerialID = lSerialID;
        m_uiUnitID = uiUnitID;
        m_eMobType = row.m_eMonsterType;
        m_cAttribute = IsBrokenObject() ? new BrokenObjectAttribute(uiUnitID) : new MonsterAttribute(uiUnitID);
        m_cDamagePipe = new MonsterDamagePipeLine(m_cAttribute);
        m_fCurRunSpeed = row.m_fMoveSpeed;
        FaceRotate = row.m_iUseRotate == 1;
        m_fSightRange = row.m_fSightRange;
        m_szAniNamePre = GetAniNamePrefix(m_cAnimationComponent);
        m_szExcelSheetName = row.m_szSheetName;
        ObjectScale = row.m_fScale;
        m_v4DefaultRimlightColor = row.m_v4DefaultRimlightColor;
        m_v4DefaultSpeRimInfo = row.m_v4DefaultSpeRimInfo;
        m_fNatkHitDist = row.m_fNatkHitRange;
        m_fAddNatkAbleDist = row.m_fNatkUseRange;
        m_fAliveTime = Math.Max(0, row.m_fAliveTime);
        m_bBrokenDead = GetBelow<Fracture>();
        SetAgent();
        if (IsChampionMonster() || IsSpecialMonster())
            Wear(eCommonEffect.Champion, overGround);

        InitAniNameMonster();
        SetObjectContext();
        m_cEffectInfo.KeepEffectsReady(GameObject);
        m_eSpawnAni = HasAnimationClip(GetSpawnAniName(eSpawnAni)) ? eSpawnAni : eSpawnType.None;
        SetSkill();
        SetComponets();
        SetTexture(row.m_szTextureName);
        LoadExtraClips();
    }

    void SetAgent()
    {
        m_eAvoidPriority = m_eMobType switch
        {
            BOSS_MONSTER or RAID1_BOSS_MONSTER or RAID2_BOSS_MONSTER => eAvoidPriority.BossMon,
            NPC_MONSTER => eAvoidPriority.Npc,
            _ => eAvoidPriority.Mon,
        };
        if (m_cNavMeshAgent is not { } agent)
            return;
        // The row says how broad it is, so that it is the same here and for a server that has no models.
        if (m_cMonsterInfo.m_fNavMeshAgentRadius is > 0 and var radius)
        {
            agent.Radius = radius;
            m_cCharacterController!.Radius = radius;
            m_fNavRadiusOri = radius;
            m_fCollisionRadiusOri = radius;
        }
        agent.Priority = (int)m_eAvoidPriority;
        SetGround(IsNpcBossObject() ? AllGround : OpenGround);
        if (IsTrapMonster())
            agent.Enabled = false;
    }

    /// <summary>Models may come without the clips that only some battles need.</summary>
    void LoadExtraClips()
    {
        if (m_eMobType is BROKEN_MONSTER or TRAP_MONSTER)
            return;
        var isZarn = IsScene(SceneType.GameScene) && Now.GamePlayType == ContentType.ZARN;
        if (isZarn && !IsNotMoveMonster())
            for (var slot = eAniName.eWALKL; slot <= eAniName.eWALKB; slot++)
                LoadMobAnimationClips(slot);
        else if (!isZarn && IsBossMonster() && !IsScene(SceneType.DailyInvasionScene))
            LoadMobAnimationClips(eAniName.eCUT);
    }

    protected static bool IsScene(SceneType type) => VezSceneManager.CurrentScene?.GetSceneType() == type;

    public override void SetComponets()
    {
        base.SetComponets();
        SetCRTRendererComponent();
    }

    public void SetCRTRendererComponent()
    {
        VisibleHudHp(false);
        if (IsBrokenObject())
            return;
        var looks = m_cRendererSetting = GameObject.GetOrAdd<CRTRendererSetting>();
        looks.Refresh();
        if (!IsBossMonster() && m_eSpawnAni == eSpawnType.None)
            looks.ChangeBurnShader(fadeOut: false, 0.8f, shaderKeep: false);
        SetUnDeadRimEffect(false); // this puts on the rim of its row
        looks.SetShadowReceive(!VezEventSceneManager.Instance.IsAnyScenePlaying());
    }

    /// <summary>
    /// A boss gets the bar at the top of the screen, and so does the one whom the hero guards, until a boss comes.
    /// </summary>
    public void SetAttributeUI()
    {
        if (!HasBossBar || EventActor || Bus is not { } bus)
            return;
        bus.InitBossUI(Attr.MaxHP);
        OnUIResetBuff();
    }

    protected override bool HasBossBar => IsBossMonster() || IsNpcBossObject() && !Actors.IsBossAlive();

    public override void SetSkill() => m_cSkillSet = MonsterSkillSet.Of(this, m_cMonsterInfo);

    protected void Wear(eCommonEffect effect, Vector3 offset = default, float scale = 1) =>
        VezEffectManager.Instance.PlayEffectCommonRef(effect, 0, GameObject, Names<eCommonEffect>.Of(effect), offset, new(scale));

    // ---- What it is

    public override bool IsNormalMonster() => m_eMobType == NORMAL_MONSTER;
    public override bool IsEliteMonster() => m_eMobType == ELITE_MONSTER;
    public override bool IsChampionMonster() => m_eMobType == CHAMPION_MONSTER;
    public override bool IsHalfBossMonster() => IsEliteMonster() || IsChampionMonster() || IsBossMonster();
    public override bool IsBossMonster() => m_eMobType == BOSS_MONSTER || IsRaidMonster();
    public override bool IsRaidMonster() => m_eMobType is RAID1_BOSS_MONSTER or RAID2_BOSS_MONSTER;
    public override bool IsRaidPhaseMonster() => m_eMobType == RAID1_BOSS_MONSTER;
    public override bool IsEventMonster() => m_eMobType == EVENT_MONSTER;
    public override bool IsBrokenObject() => m_eMobType == BROKEN_MONSTER;
    public override bool IsNpcObject() => m_eMobType is NPC_MONSTER or NPC_NORMAL_MONSTER;
    public override bool IsNpcBossObject() => m_eMobType == NPC_MONSTER;
    public override bool IsNpcNormalObject() => m_eMobType == NPC_NORMAL_MONSTER;
    public override bool IsSpecialMonster() => m_eMobType == SPECIAL_MONSTER;
    public override bool IsSummonMonster() => m_eMobType == SUMMON_MONSTER;
    public override bool IsTrapMonster() => m_eMobType == TRAP_MONSTER;
    public override bool IsGimmickMonster() => m_eMobType == GIMMICK_MONSTER;
    public override bool IsRangeObject() => m_cMonsterInfo.m_uiNormalAttackMissileTIDRef != 0;
    public override bool IsNotMoveMonster() => m_fCurRunSpeed == 0;
    public override bool IsTargetingAbleObject() => !IsBrokenObject() && !IsTrapMonster() && IsVisible();

    // ---- What others tell it

    /// <summary>Frozen, it can only die or thaw.</summary>
    public override bool SetFsmInputMsg(eInputType eInput, object? oParam = null) =>
        (!IsFrozen || eInput is eInputType.eDead or eInputType.eSDamageStopFreeze)
            && base.SetFsmInputMsg(eInput, oParam);

    public void SetBossCamState() => SetFsmInputMsg(eInputType.eBossCam);

    public bool PadSkillClick(uint uiSkillCode) => InputSkillMsg(uiSkillCode, eInputType.ePadSkillClick);

    /// <param name="fSightRange">-1 for that of its row.</param>
    public void ReSetSightRangeInfo(float fSightRange) =>
        m_fSightRange = fSightRange == -1 ? m_cMonsterInfo.m_fSightRange : fSightRange;

    /// <summary>Shows or hides what a boss gains when its second or third phase begins.</summary>
    public void SetPhaseInfo(int iPhase, bool bShowParts)
    {
        if (iPhase is 2 or 3)
            SetVisible(bShowParts, $"{m_szAniNamePre}_{iPhase - 1}Phase");
    }

    public void SetSpecialMonsterInfo(int idx, SpecialMonsterReward? specialReward)
    {
        if (IsSpecialMonster())
        {
            SpecialRewardIdx = idx;
            m_cSpecialMonsterReward = specialReward;
        }
    }

    // ---- Where it may walk

    /// <summary>A fence has shut between it and the hero: until that opens, they can do nothing to each other.</summary>
    public bool IsShutOut
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            EnableTageting = !value;
            ReSetSightRangeInfo(value ? 0 : -1);
            if (value)
                SetTarget(null);
        }
    }

    public void SetPlayerNavMeshLayerOpen(int iLayer) => SetGround(m_iNavWalkAblePre | iLayer);

    /// <summary>Plain ground is never shut.</summary>
    public void SetPlayerNavMeshLayerClose(int iLayer)
    {
        if ((uint)iLayer > 1)
            SetGround(m_iNavWalkAblePre & ~iLayer);
    }

    public void SetNPCNavMeshOpen() => SetGround(AllGround);

    public void SetNPCNavMeshClose() => SetGround(OpenGround);

    /// <summary>
    /// What can't walk stays anchored: with any other mask the crowd could push it about. So does who only stands just
    /// now.
    /// </summary>
    void SetGround(int mask)
    {
        m_iNavWalkAblePre = IsNotMoveMonster() ? AnchorMask : mask;
        if (m_cNavMeshAgent is { AreaMask: not AnchorMask })
            SetNavWalkAbleLayerPre();
    }
}
