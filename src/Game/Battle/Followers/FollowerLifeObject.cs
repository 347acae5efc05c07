/*
 * Sets up a battle companion from a row of the monsters' table and lets its button set off one
 * skill. SetInfo has to come first: it fills the fields from the row, then calls SetSkill and
 * SetComponets, which read them. SetStatus puts the hero's strength in place of the stats taken
 * from the row. A press goes through PadFollowerAttackClick to the state machine as an input, and
 * the cooldown starts only once that input is accepted.
 */
using Engine.Core;
using Game.App;
using Game.Render;
using Game.Stage;
using Rules.Fight;
using Rules.Model;
using Rules.Tables;

namespace Game.Battle;

/// <summary>A companion in battle. It has one skill, uses it when its button is pressed, and is nobody's target.</summary>
public class FollowerLifeObject : SkillLifeObject
{
    const string Called = "common_fx_SkillStart_ResiakorTooth";

    /// <summary>
    /// None if the model has no clip for the wished way of appearing. SetComponets then fades the
    /// body in by its shader, and FollowerFsmLifeObject skips the Spawn state.
    /// </summary>
    protected eSpawnType m_eSpawnAni;

    /// <summary>Whichever of the player's bodies is on the field.</summary>
    public GameObject? Owner { get; set; }

    public MonsterType MobType { get; private set; } = MonsterType.FOLLOWER_MONSTER;

    /// <summary>
    /// An empty row until SetInfo, so reading it earlier finds default values and not null.
    /// </summary>
    public MonsterResInfo MonsterResInfo { get; private set; } = new();

    /// <summary>It turns to its target.</summary>
    public bool FaceRotate { get; set; } = true;

    public override bool IsTargetingAbleObject() => false;

    protected override void OnCreate()
    {
        base.OnCreate();
        GameObject.Tag = ActorTag.Follower;
    }

    /// <param name="uiUnitID">A row of the monsters' table.</param>
    /// <param name="eSpawnAni">How it appears, if it has such a clip.</param>
    public void SetInfo(long lSerialID, uint uiUnitID, eSpawnType eSpawnAni)
    {
        // An unknown unit throws before anything is assigned, so the object keeps the state it
        // had.
        var row = MonsterResInfo = Tables.Monster.GetMonsterResInfo(uiUnitID)
            ?? throw new ArgumentException($"there is no follower {uiUnitID}", nameof(uiUnitID));
        m_lSerialID = lSerialID;
        m_uiUnitID = uiUnitID;
        MobType = row.m_eMonsterType;
        m_cAttribute = new MonsterAttribute(uiUnitID);
        // The pipeline is handed the attribute made just above, so these two lines cannot change
        // places.
        m_cDamagePipe = new MonsterDamagePipeLine(m_cAttribute);
        m_fCurRunSpeed = row.m_fMoveSpeed;
        m_szAniNamePre = GetAniNamePrefix(m_cAnimationComponent);
        m_szExcelSheetName = row.m_szSheetName;
        ObjectScale = row.m_fScale;
        m_v4DefaultRimlightColor = row.m_v4DefaultRimlightColor;
        m_eAvoidPriority = eAvoidPriority.Player;
        SetNoCollision(bExit: false);
        InitAniNameMonster();
        SetObjectContext();
        // This must be settled before SetComponets runs below, since that chooses between clip and
        // fade by it.
        m_eSpawnAni = m_cAnimationComponent && m_cAnimationComponent.Has(GetSpawnAniName(eSpawnAni))
            ? eSpawnAni
            : eSpawnType.None;
        SetNavWalkAbleLayerPre(-1);
        SetNavWalkAbleLayerPre();
        SetSkill();
        SetComponets();
        SetTexture(row.m_szTextureName);
    }

    /// <summary>It fights with the strength of its hero.</summary>
    public void SetStatus(HeroData heroData) => Attr.SetAttribute(heroData.GetStatusInfo());

    public override void SetComponets()
    {
        base.SetComponets();
        var looks = m_cRendererSetting = GameObject.GetOrAdd<CRTRendererSetting>();
        looks.Refresh();
        if (m_eSpawnAni == eSpawnType.None)
            looks.ChangeBurnShader(fadeOut: false, 0.8f, shaderKeep: false);
        looks.SetSpecRimLightInfo("_SpecRimInfo", MonsterResInfo.m_v4DefaultSpeRimInfo.Z, MonsterResInfo.m_v4DefaultSpeRimInfo.W);
        looks.SetVector("_RimColor", m_v4DefaultRimlightColor);
        looks.SetShadowReceive(!VezEventSceneManager.Instance.IsAnyScenePlaying());
    }

    /// <summary>The skill is that of the follower which the hero has taken along, at its grade.</summary>
    public override void SetSkill()
    {
        // The set is made before the checks below. A hero without a follower, or one whose skill
        // is not in the table, thus ends with an empty set and not with null.
        m_cSkillSet = new SkillSet(this, MonsterResInfo.m_fSkillCycleTime);
        var skills = Tables.Skill;
        if (MyHero.GetEquipFollower()?.BuffInfo is not { } gift
            || skills.FindContext(gift.m_uSkillTIDRef) is not { } skill)
            return;
        // The second link is the link of the first link. If skill A links to B and B to C, the
        // slot gets A, B and C; if B has no row, the second link is 0.
        var secondLink = skills.Collection.GetValueOrDefault(skill.m_uLinkSkillTIDRef)?.m_uLinkSkillTIDRef ?? 0;
        m_cSkillSet.AddSkill(skill.m_uID, ActiveSlotType.FOLLOWER_ATTACK, skill.m_uLinkSkillTIDRef, secondLink, PCSkillSet.NONE);
    }

    protected override void OnStart()
    {
        // The body is hidden here, before FollowerFsmLifeObject chooses its first state; Spawn
        // then shows it again at the end of the frame.
        base.OnStart();
        SetVisible(false);
    }

    public void PadFollowerAttackClick()
    {
        var skill = m_cSkillSet!.GetSkillID(ActiveSlotType.FOLLOWER_ATTACK);
        // A refused press returns here, so it costs no cooldown and makes no sound.
        if (!InputSkillMsg(skill, eInputType.ePadSkillClick))
            return;
        UseSkillSlot(ActiveSlotType.FOLLOWER_ATTACK, GetSkillCoolTime(skill));
        VezSoundManager.Instance.PlayUISound(Called);
    }

    public void UseSkillSlot(ActiveSlotType eSkillSlot, float fSkillCoolTime)
    {
        // The bus and the skill set are told the same number of seconds. Without a bus the skill
        // set still counts them down.
        Bus?.Cooldown((int)eSkillSlot, fSkillCoolTime, false);
        m_cSkillSet!.CoolDown(eSkillSlot, fSkillCoolTime);
    }
}
