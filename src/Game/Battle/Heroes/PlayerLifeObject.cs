using System.Numerics;
using Engine.Core;
using Game.App;
using Game.Render;
using Game.UI.Framework;
using Rules.Fight;
using Rules.Tables;
using static Rules.Fight.eAniName;

namespace Game.Battle;

/// <summary>
/// A body that a player fights in: a hero, its partner, or a spirit. Only one of the three is on the field; the others wait,
/// switched off. Whose it is, its tag tells.
/// </summary>
public partial class PlayerLifeObject : SkillLifeObject, IDropReceiver
{
    const int OwnAreas = 0b111;
    const uint ConditionOfRebirth = 1;

    static readonly eAniName[] clips =
    [
        eNIDL, eBIDL, eRUN, eRUN1, eNATK_DASH, eNATK1, eNATK2, eNATK3, eNATK4, eNATK5, eINS_DEF, eINS_DOD,
        eINS1, eINS101, eINS102, eINS2, eINS201, eINS202, eINS3, eINS301, eINS_BLITZ,
        eRAGE, eINSPS1, eINSPS101, eINSPS2, eINSPS201, eINS_MAIN_PRE, eINS_MAIN, eINS_SUB, eTAGIN, eINS_TAG_IN, eINS_TAG_OUT,
        eDMG_NOR, eDMG_CRE, eDMG_UP, eDMG_DOWN, eDOWN, eUP, eSTUN, eDIE,
    ];

    /// <summary>How far it looks for somebody to use a skill on.</summary>
    protected float m_fDashAbleSightMaxDist = 19.5f;

    /// <summary>How far it looks for somebody to run up to and strike.</summary>
    protected float m_fNatkDashAbleSightMaxDist = 19.5f;

    protected IndicatorManager? m_cIndicatorManager;
    ObjectBreaker? m_cObjectBreaker;
    ItemTermsOptionChecker? m_cItemTermsOptionChecker;

    public PCInfo PcInfo { get; private set; } = new();

    /// <summary>It has just taken over a chain of skills from its partner: its hits count and look differently.</summary>
    public bool INSTagMode { get; set; }

    /// <summary>How often it has been brought back in this battle.</summary>
    public int RebirthCount { get; private set; }

    /// <summary>The index under which the party knows its player: a partner goes by that of its hero.</summary>
    public long HeroSerialID => IsSpirit() ? TagSerialID : SerialID;

    /// <summary>The bus, for what the player's own buttons and bars show. None for the heroes of others.</summary>
    protected GameProxy? Hud => IsBotAll() ? null : Bus;

    protected CharacterAttribute? Character => Attr as CharacterAttribute;

    /// <summary>Nobody leads it here: it belongs to another player, or to the game.</summary>
    public override bool IsBotAll() => GameObject.Tag is ActorTag.PcBot or ActorTag.PcBotE;

    public override bool IsRageMode() => Character is { RageMode: true };

    public override bool IsRagePointMax() => Character?.GetRagePointRate() == 1;

    // ---- Its life

    protected override void OnCreate()
    {
        base.OnCreate();
        m_cItemTermsOptionChecker = new(GameObject);
    }

    /// <summary>Right after it has been made. A partner and a spirit are switched off at the end.</summary>
    /// <param name="uiUnitID">A row of the heroes' table.</param>
    /// <param name="lTagSerialID">With whom it changes places.</param>
    public void SetInfo(long lSerialID, uint uiUnitID, long lTagSerialID)
    {
        PcInfo = Tables.PC.GetPCInfo(uiUnitID)
            ?? throw new ArgumentException($"there is no hero {uiUnitID}", nameof(uiUnitID));
        m_lSerialID = lSerialID;
        m_lTagSerialID = lTagSerialID;
        m_uiUnitID = uiUnitID;
        m_cAttribute = new CharacterAttribute(uiUnitID);
        m_cDamagePipe = new CharacterDamagePipeLine(m_cAttribute);
        m_fCurRunSpeed = PcInfo.m_fMoveSpeed * m_fRunSpeedRate;
        m_eCharType = PcInfo.m_eChangeType;
        m_szAniNamePre = IsSpiritMob() ? GetAniNamePrefix(m_cAnimationComponent) : PcInfo.m_szModelFile.Split('/')[0];
        m_szExcelSheetName = IsSpiritMob() ? "Mon_" + m_szAniNamePre : m_szAniNamePre;
        ObjectScale = PcInfo.m_fScale;
        m_v4DefaultRimlightColor = PcInfo.m_v4DefaultRimlightColor;
        m_v4DefaultSpeRimInfo = PcInfo.m_v4DefaultSpeRimInfo;
        InitAniNamePlayer();
        SetObjectContext();
        SetUpAgent();
        SetSkill();
        SetComponets();
        if (IsSpirit())
            StandByAsPartner();
        else if (IsSpiritMob())
            StandByAsSpirit();
    }

    public override void InitAniNamePlayer()
    {
        Array.Clear(m_arrAniName);
        AddAniNames(clips);
        if (VezSceneManager.Instance.IsCurrentSceneType(SceneType.GameScene)
            && Now.GamePlayType == ContentType.TUTORIAL
            && Tables.Scenario.FindContext(Now.CurrentStageID) is { m_eModeType: ModeType.TUTORIAL })
            AddAniNames(eTUTORIAL);
    }

    void SetUpAgent()
    {
        m_eAvoidPriority = eAvoidPriority.Player;
        m_iNavWalkAblePre = OwnAreas;
        SetNavWalkAbleLayer(OwnAreas);
        m_fNavRadiusOri = PcInfo.m_fNavMeshAgentRadius;
        if (m_cNavMeshAgent)
        {
            m_cNavMeshAgent.Priority = (int)m_eAvoidPriority;
            m_cNavMeshAgent.Radius = m_fNavRadiusOri;
        }
    }

    public override void SetComponets()
    {
        base.SetComponets();
        m_cIndicatorManager = GameObject.GetOrAdd<IndicatorManager>();
        m_cIndicatorManager.ShowAll();
        m_cObjectBreaker = new();
        RefreshLooks();
    }

    void StandByAsPartner()
    {
        ShowCore(MyHero.GuardianCoreStat.CoreLevel);
        VezEffectManager.Instance.HideLoopEffectRef(GameObject);
        if (!IsBotAll())
            ReportMove(isSure: false);
        GameObject.SetActive(false);
    }

    void StandByAsSpirit()
    {
        if (MyHero.EquipedPossession is { } spirit)
            ShowAwakening((uint)spirit.iPCId, spirit.iAwakeStep);
        VezEffectManager.Instance.HideLoopEffectRef(GameObject);
        GameObject.SetActive(false);
        // A stage may lend a spirit to a hero who has none.
        AliveTime = PcInfo.m_bIsPossession && MyHero.GetPossessionAliveTime() is > 0 and var own
            ? own
            : PcInfo.m_iAliveTime;
        m_fAccumAliveTime = AliveTime;
        if (!VezGameSystem.IsStandAlone)
            foreach (var slot in SkillSlots)
                Hud?.OnPossessionSkillLock(slot, !MyHero.IsEnablePossessionSkill(slot));
    }

    /// <summary>For a partner and a spirit this comes when they first take the field.</summary>
    protected override void OnStart()
    {
        base.OnStart();
        if (Actors.IsMainPlayer(GameObject))
        {
            SetAttributeUI();
            if (IsHero())
            {
                ClearComboStackUI(Actors.GetPlayer(TagSerialID).Actor()?.UnitID ?? 0);
                ClearBlitzAttackUI(false);
            }
        }
        StartRoutine(DelayRendererSettingCoroutine());
        m_cCombo = new(GameObject);
        SetTargetingPos();
        SetTransSoul();
        ReportTerms(TermsType.N_ATK_ENEMY_SUCCESS, 0);
        ReportTerms(TermsType.S_ATK_ENEMY_SUCCESS, 0);
        ReportTerms(TermsType.A_ATK_ENEMY_SUCCESS, 0);
    }

    void SetAttributeUI()
    {
        if (Character is { } values)
        {
            Bus?.OnInitPlayerUI(values.HP, values.MaxHP, values.GetRagePointRate());
            if (!IsSpiritMob())
                Bus?.InitTagUI((CharacterConstant)UnitID);
        }
        Bus?.OnTransPlayer(PcInfo.m_uID);
    }

    /// <summary>Among other players, the own hero has a bar with its name as well.</summary>
    public void SetHpbarComponent()
    {
        m_cHUDInfoHP = GameObject.GetOrAdd<HUDInfoHpBar>();
        m_cHUDInfoHP.OnInit(GetDummy("Dum_Bottom"), EHUDType.PVPPcHP);
        m_cHUDInfoHP.SetHpBarColor(new(0, 1, 0));
        m_cHUDInfoHP.SetNickName(MyHero.Nickname);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!VezSceneManager.Instance.IsSyncScene())
            UpdateItemTermsOptionChecker();
        if (Actors.IsMainPlayer(GameObject))
            m_cCombo?.Update();
        if (UnDeadRim)
            UpdateUnDeadRimEffect();
    }

    public void UpdateItemTermsOptionChecker() => m_cItemTermsOptionChecker?.Update();

    protected override void OnPhysicsStep()
    {
        base.OnPhysicsStep();
        ReportMoveWhenDue();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        m_cItemTermsOptionChecker?.Clear();
        foreach (var soul in m_arrTransSoulObject)
            if (soul)
                Destroy(soul.GameObject);
    }

    // ---- What a battle does to it

    /// <summary>Brings a fallen hero back, whole, and safe for a moment.</summary>
    public void SetRebirth()
    {
        if (!IsDying() || !SetFsmInputMsg(eInputType.eRebirth))
            return;
        SetNoCollision(bExit: true);
        Attr.SetMaxHP(0);
        OnUIPlayerHP();
        PlayCondition(ConditionOfRebirth, GameObject);
        VezEffectManager.Instance.PlayEffectCommon(eCommonEffect.Rebirth, Transform.Position, "Rebirth");
        RebirthCount++;
    }

    public void SetStageClear()
    {
        SetPadEnable(false);
        RemoveAllBuff();
        SetTarget(null);
        AliveTime = 0; // a spirit stays for its triumph
    }

    public void ForceVictoryState() => SetFsmInputMsg(eInputType.eVictory);

    /// <summary>The hero's fall loses a duel. In a team match his mate may fight on, and the server says when it ends.</summary>
    public void ShowFailUI()
    {
        if (Actors.IsMainPlayer(GameObject) && MyHero.currentBattleType != BattleType.TEAM)
            Bus?.GameClear(false);
    }

    /// <summary>A monster's soul has come, and lends the spirit its time anew.</summary>
    public void DropItemExplosion(uint uiMonsterID)
    {
        SetRimLight(new(0, 0.693f, 0.38f), new Vector2(2, 20), 0.2f);
        VezEffectManager.Instance.PlayEffectCommonRef(eCommonEffect.Soul_Hit, GameObject, "Soul_Hit");
        if (Actors.FindSpirit() is not { } spirit)
            return;
        if (spirit.AliveAccumTime == 0)
            spirit.m_fAccumAliveTime = spirit.AliveTime;
        Bus?.OnUnLockTagMob(true);
    }

    public override void ExplodeBrokenObject(GameObject goBrokenObject) =>
        m_cObjectBreaker?.ExplodeObject(goBrokenObject, GetDummy("Dum_WP").Transform.Position.Y);

    /// <summary>A fence has opened.</summary>
    /// <param name="iLayer">The bit of the ground below it.</param>
    public void SetPlayerNavMeshLayerOpen(int iLayer) => SetAreas(m_iNavWalkAblePre | iLayer);

    /// <inheritdoc cref="SetPlayerNavMeshLayerOpen"/>
    public void SetPlayerNavMeshLayerClose(int iLayer)
    {
        if (iLayer is not (0 or 1)) // plain ground is never shut
            SetAreas(m_iNavWalkAblePre & ~iLayer);
    }

    void SetAreas(int mask)
    {
        SetNavWalkAbleLayerPre(mask);
        SetNavWalkAbleLayer(mask);
    }
}
