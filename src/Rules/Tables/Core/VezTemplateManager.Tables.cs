/*
 * Gives typed access to the data tables, through properties that each look up a slot of the shared
 * array m_arrRepository and cast what is there. The properties are also the list that
 * CreateTemplate works from: it finds them by reflection, makes an object of each one's type and
 * files it under the number that the object's own GetTemplateType returns. So the enum value in a
 * getter must be the one that its class returns. CreateTemplate has to run before a getter is of
 * use, and Read or ReadAll then loads the tables.
 */
namespace Rules.Tables;

public static partial class VezTemplateManager
{
    /// <summary>
    /// Until CreateTemplate or AddTemplate has filled the slot, a getter returns null, whatever its
    /// type says: Get casts without a check, and a cast of null succeeds.
    /// </summary>
    public static ActiveOptionTemplate ActiveOption => Get<ActiveOptionTemplate>(eTemplateType.eActiveOption);
    public static ConditionTemplate Condition => Get<ConditionTemplate>(eTemplateType.eCondition);
    /// <summary>
    /// ItemRuneInfo points to a group of these rows with m_uRandomItemOptionTIDRef.
    /// </summary>
    public static ItemOptionTemplate ItemOption => Get<ItemOptionTemplate>(eTemplateType.eItemOption);
    public static MissileTemplate Missile => Get<MissileTemplate>(eTemplateType.eMissile);
    /// <summary>
    /// CreateTemplate goes by the type of a property and not by its name, so a name may differ from
    /// its class, as here.
    /// </summary>
    public static MonsterStatusTemplate MonsterStat => Get<MonsterStatusTemplate>(eTemplateType.eMonsterStatus);
    public static PassiveSkillTemplate PassiveSkill => Get<PassiveSkillTemplate>(eTemplateType.ePassiveSkill);
    public static SkillGrowthTemplate SkillGrowth => Get<SkillGrowthTemplate>(eTemplateType.eSkillGrowth);
    public static SkillTemplate Skill => Get<SkillTemplate>(eTemplateType.eSkill);
    public static TermsOptionTemplate TermsOption => Get<TermsOptionTemplate>(eTemplateType.eTermsOption);
    public static WorldMapTemplate WorldMap => Get<WorldMapTemplate>(eTemplateType.eWorldMap);
    public static ScenarioTemplate Scenario => Get<ScenarioTemplate>(eTemplateType.eScenario);
    /// <summary>
    /// ItemCoreEnchantMaterialInfo points here with m_uCombineID.
    /// </summary>
    public static StorageTemplate Storage => Get<StorageTemplate>(eTemplateType.eStorage);
    /// <summary>
    /// Begins with a small letter, unlike ItemEquip, and callers must write it so.
    /// </summary>
    public static ItemEnchantTemplate itemEnchant => Get<ItemEnchantTemplate>(eTemplateType.eItemEnchant);
    public static ItemEquipTemplate ItemEquip => Get<ItemEquipTemplate>(eTemplateType.eItemEquip);
    /// <summary>
    /// The type of a getter must be a class derived from BaseTemplate, with a public constructor
    /// without parameters. CreateTemplate passes over a property of another type, such as
    /// TemplateCount, and Activator throws where there is no such constructor.
    /// </summary>
    public static EnchantMaterialTemplate EnchantMaterial =>
        Get<EnchantMaterialTemplate>(eTemplateType.eEnchantMaterial);
    public static ItemRuneTemplate ItemRune => Get<ItemRuneTemplate>(eTemplateType.eItemRune);
    /// <summary>
    /// A page names its places by group: m_uItemRuneSlotTIDRef of a row here stands for the rows of
    /// ItemRuneSlot that share a m_uGroupID.
    /// </summary>
    public static ItemRunePageTemplate ItemRunePage => Get<ItemRunePageTemplate>(eTemplateType.eItemRunePage);
    public static ItemRuneSlotTemplate ItemRuneSlot => Get<ItemRuneSlotTemplate>(eTemplateType.eItemRuneSlot);
    /// <summary>
    /// Has the same name as its type. C# allows this and tells from the context which of the two is
    /// meant, so the name works for both inside this class.
    /// </summary>
    public static RaidTemplate RaidTemplate => Get<RaidTemplate>(eTemplateType.eRaid);
    public static RaidMissionTemplate RaidMission => Get<RaidMissionTemplate>(eTemplateType.eRaidMission);
    public static RaidRandomTemplate RaidRandom => Get<RaidRandomTemplate>(eTemplateType.eRaidRandom);
    public static RaidRewardTemplate RaidReward => Get<RaidRewardTemplate>(eTemplateType.eRaidReward);
    /// <summary>
    /// The order of these lines doesn't set the order of loading: ReadAll goes through the array,
    /// and so by enum number.
    /// </summary>
    public static ZarnTemplate Zarn => Get<ZarnTemplate>(eTemplateType.eZarn);
    public static ZarnMapTemplate ZarnMap => Get<ZarnMapTemplate>(eTemplateType.eZarnMap);
    public static ZarnSpawnTemplate ZarnSpawn => Get<ZarnSpawnTemplate>(eTemplateType.eZarnSpawn);
    public static ZarnGimmickTemplate ZarnGimmick => Get<ZarnGimmickTemplate>(eTemplateType.eZarnGimmick);
    public static ZarnMonsterTemplate ZarnMonster => Get<ZarnMonsterTemplate>(eTemplateType.eZarnMonster);
    public static SpecialMonsterTemplate SpecialMonster => Get<SpecialMonsterTemplate>(eTemplateType.eSpecialMonster);
    public static IngameTalkTemplate IngameTalk => Get<IngameTalkTemplate>(eTemplateType.eIngameTalk);
    public static BattleDailyRewardTemplate BattleDailyReward =>
        Get<BattleDailyRewardTemplate>(eTemplateType.eBattleDailyReward);
    public static MoneyTemplate Money => Get<MoneyTemplate>(eTemplateType.eMoney);
    public static DailyInvasionTemplate DailyInvasion => Get<DailyInvasionTemplate>(eTemplateType.eDailyInvasion);
    public static FollowerBaseTemplate FollowerBase => Get<FollowerBaseTemplate>(eTemplateType.eFollowerBase);
    public static FollowerBuffTemplate FollowerBuff => Get<FollowerBuffTemplate>(eTemplateType.eFollowerBuff);
    public static FollowerPromotionTemplate FollowerPromotion =>
        Get<FollowerPromotionTemplate>(eTemplateType.eFollowerPromotion);
    public static SoulStoneTemplate SoulStone => Get<SoulStoneTemplate>(eTemplateType.eSoulStone);
    /// <summary>
    /// The middle of a chain: ItemCoreInfo names up to three groups of these options, and each
    /// option points on to a row of ItemCoreEnchant.
    /// </summary>
    public static ItemCoreOptionTemplate ItemCoreOption => Get<ItemCoreOptionTemplate>(eTemplateType.eItemCoreOption);
    public static GuardianTemplate Guardian => Get<GuardianTemplate>(eTemplateType.eGuardian);
    public static ItemCoreEnchantTemplate ItemCoreEnchant =>
        Get<ItemCoreEnchantTemplate>(eTemplateType.eItemCoreEnchant);
    public static ItemCoreTemplate ItemCore => Get<ItemCoreTemplate>(eTemplateType.eItemCore);
    /// <summary>
    /// The three chances in a row share 100,000 between them: 70,000 for success, 25,000 for
    /// nothing and 5,000 for a break would be 70, 25 and 5 percent.
    /// </summary>
    public static ItemCoreEnchantMaterialTemplate ItemCoreEnchantMaterial =>
        Get<ItemCoreEnchantMaterialTemplate>(eTemplateType.eItemCoreEnchantMaterial);
    public static ItemCostumeAttributeTemplate ItemCostumeAttribute =>
        Get<ItemCostumeAttributeTemplate>(eTemplateType.eItemCostumeAttribute);
    public static ItemCostumeAwakeTemplate ItemCostumeAwake =>
        Get<ItemCostumeAwakeTemplate>(eTemplateType.eItemCostumeAwake);
    /// <summary>
    /// ItemCostumeInfo points to a group here with m_uMainItemCostumeOptionTIDRef, so a change of
    /// m_uGroupID in these rows changes which options a costume gets.
    /// </summary>
    public static ItemCostumeOptionTemplate ItemCostumeOption =>
        Get<ItemCostumeOptionTemplate>(eTemplateType.eItemCostumeOption);
    /// <summary>
    /// A getter looks in the array at each use. After another CreateTemplate it gives the new
    /// object, while a table that a caller kept in a variable is still the old one. Read, in
    /// contrast, clears and loads the same object.
    /// </summary>
    public static ItemCostumeTemplate ItemCostume => Get<ItemCostumeTemplate>(eTemplateType.eItemCostume);
    public static AttendanceRewardTemplate AttendanceReward =>
        Get<AttendanceRewardTemplate>(eTemplateType.eAttendanceReward);
    public static AttendanceTemplate Attendance => Get<AttendanceTemplate>(eTemplateType.eAttendance);
    public static AchieveTemplate Achieve => Get<AchieveTemplate>(eTemplateType.eAchieve);
    public static QuestTemplate Quest => Get<QuestTemplate>(eTemplateType.eQuest);
    public static FollowerRequestListTemplate FollowerRequestList =>
        Get<FollowerRequestListTemplate>(eTemplateType.eFollowerRequestList);
    public static FollowerRequestTemplate FollowerRequest =>
        Get<FollowerRequestTemplate>(eTemplateType.eFollowerRequest);
    public static EventContentTemplate EventContent => Get<EventContentTemplate>(eTemplateType.eEventContent);
    public static ContentPlayEventTemplate ContentPlayEvent =>
        Get<ContentPlayEventTemplate>(eTemplateType.eContentPlayEvent);
    /// <summary>
    /// Shares its name with its type, like RaidTemplate above.
    /// </summary>
    public static JourneyEventTemplate JourneyEventTemplate => Get<JourneyEventTemplate>(eTemplateType.eJourneyEvent);
    /// <summary>
    /// The one way here to the CafePostTemplate table, whose rows hold help post numbers by
    /// language. Search for Help, not CafePost, to find its users.
    /// </summary>
    public static CafePostTemplate Help => Get<CafePostTemplate>(eTemplateType.eCafePost);
    public static MainQuestTemplate MainQuest => Get<MainQuestTemplate>(eTemplateType.eMainQuest);
    public static AccessTimeTemplate AccessTime => Get<AccessTimeTemplate>(eTemplateType.eAccessTime);
    public static GachaStoreTemplate GachaStore => Get<GachaStoreTemplate>(eTemplateType.eGachaStore);
    public static GachaBonusTemplate GachaBonus => Get<GachaBonusTemplate>(eTemplateType.eGachaBonus);
    public static RandomBoxMaterialTemplate RandomBoxMaterial =>
        Get<RandomBoxMaterialTemplate>(eTemplateType.eRandomBoxMaterial);
    public static ShopTemplate Shop => Get<ShopTemplate>(eTemplateType.eShop);
    public static ShopProductTemplate ShopProduct => Get<ShopProductTemplate>(eTemplateType.eShopProduct);
    public static PackageProductTemplate PackageProduct => Get<PackageProductTemplate>(eTemplateType.ePackageProduct);
    public static BattleTemplate Battle => Get<BattleTemplate>(eTemplateType.eBattle);
    /// <summary>
    /// This one and BattleBuffTemplate below keep the suffix in the property name. They are
    /// separate tables with a slot each.
    /// </summary>
    public static BattleBuffBaseTemplate BattleBuffBaseTemplate =>
        Get<BattleBuffBaseTemplate>(eTemplateType.eBattleBuffBase);
    public static BattleBuffTemplate BattleBuffTemplate => Get<BattleBuffTemplate>(eTemplateType.eBattleBuff);
    public static RankTemplate Rank => Get<RankTemplate>(eTemplateType.eRank);
    public static RewardInfoTemplate RewardInfo => Get<RewardInfoTemplate>(eTemplateType.eRewardInfo);
    public static ZarnStarRewardTemplate ZarnStarReward => Get<ZarnStarRewardTemplate>(eTemplateType.eZarnStarReward);
    public static OvrinBoxTemplate OvrinBox => Get<OvrinBoxTemplate>(eTemplateType.eOvrinBox);
    public static TutorialTemplate Tutorial => Get<TutorialTemplate>(eTemplateType.eTutorial);
    public static ManufactureTemplate Manufacture => Get<ManufactureTemplate>(eTemplateType.eManufacture);
    public static ManufactureLevelTemplate ManufactureLevel =>
        Get<ManufactureLevelTemplate>(eTemplateType.eManufactureLevel);
    public static MaterialRootTemplate MaterialRoot => Get<MaterialRootTemplate>(eTemplateType.eMaterialRoot);
    public static CodexTemplate Codex => Get<CodexTemplate>(eTemplateType.eCodex);
    public static CodexRewardTemplate CodexReward => Get<CodexRewardTemplate>(eTemplateType.eCodexReward);
    public static GuildLevelTemplate GuildLevel => Get<GuildLevelTemplate>(eTemplateType.eGuildLevel);
    public static GuildDonationTemplate GuildDonation => Get<GuildDonationTemplate>(eTemplateType.eGuildDonation);
    public static GuildAttendanceTemplate GuildAttendance =>
        Get<GuildAttendanceTemplate>(eTemplateType.eGuildAttendance);
    public static GuildStoreTemplate GuildStore => Get<GuildStoreTemplate>(eTemplateType.eGuildStore);
    public static GuildMarkTemplate GuildMark => Get<GuildMarkTemplate>(eTemplateType.eGuildMark);
    public static FriendGradeTemplate FriendGrade => Get<FriendGradeTemplate>(eTemplateType.eFriendGrade);
    public static NoticeTemplate Notice => Get<NoticeTemplate>(eTemplateType.eNotice);
    public static MovieScriptTemplate MovieScript => Get<MovieScriptTemplate>(eTemplateType.eMovieScript);
    public static LocalPushTemplate LocalPush => Get<LocalPushTemplate>(eTemplateType.eLocalPush);
    public static ProductBannerTemplate ProductBanner => Get<ProductBannerTemplate>(eTemplateType.eProductBanner);
    public static WorldBossTemplate WorldBoss => Get<WorldBossTemplate>(eTemplateType.eWorldBoss);
    public static WorldBossRankTemplate WorldBossRank => Get<WorldBossRankTemplate>(eTemplateType.eWorldBossRank);
    public static WorldBossRewardTemplate WorldBossReward =>
        Get<WorldBossRewardTemplate>(eTemplateType.eWorldBossReward);
    public static WorldBossGuildRewardTemplate WorldBossGuildReward =>
        Get<WorldBossGuildRewardTemplate>(eTemplateType.eWorldBossGuildReward);
    /// <summary>
    /// A row holds a count and the number of the last channel, so the first one has to be worked
    /// out: with m_iChannelValue 10 and m_iChannelSum 30, the band runs from 30 - 10 + 1 = 21 to
    /// 30.
    /// </summary>
    public static ChannelTemplate Channel => Get<ChannelTemplate>(eTemplateType.eChannel);
    public static PCLevelTemplate PCLevel => Get<PCLevelTemplate>(eTemplateType.ePCLevel);
    /// <summary>
    /// Gives MonsterResourceTemplate; the table of MonsterStatusTemplate is under MonsterStat.
    /// </summary>
    public static MonsterResourceTemplate Monster => Get<MonsterResourceTemplate>(eTemplateType.eMonsterResource);
    public static PCTemplate PC => Get<PCTemplate>(eTemplateType.ePC);
    public static ScenarioRewardTemplate ScenarioReward => Get<ScenarioRewardTemplate>(eTemplateType.eScenarioReward);
    public static TalkBoxTemplate TalkBox => Get<TalkBoxTemplate>(eTemplateType.eTalkBox);
    /// <summary>
    /// Small first letter in both the property and the enum member. ItemAttribute with a capital is
    /// a different thing: a type that costume rows use for a column.
    /// </summary>
    public static ItemAttributeTemplate itemAttribute => Get<ItemAttributeTemplate>(eTemplateType.eitemAttribute);
    public static SpecialProductTemplate SpecialProduct => Get<SpecialProductTemplate>(eTemplateType.eSpecialProduct);
    public static CommandTemplate Command => Get<CommandTemplate>(eTemplateType.eCommand);
    /// <summary>
    /// In an expression inside this class, String means this table and not System.String. The
    /// keyword string still means the type.
    /// </summary>
    public static StringTemplate String => Get<StringTemplate>(eTemplateType.eString);
    public static BannedWordTemplate BannedWord => Get<BannedWordTemplate>(eTemplateType.eBannedWord);
    /// <summary>
    /// Written Pc here, but PC in the class, in the enum member and in the getters PC and PCLevel.
    /// </summary>
    public static PCNormalAttackTemplate PcNormalAttack => Get<PCNormalAttackTemplate>(eTemplateType.ePCNormalAttack);
    public static ScriptTemplate Script => Get<ScriptTemplate>(eTemplateType.eScript);
    public static CommonEffectTemplate CommonEffect => Get<CommonEffectTemplate>(eTemplateType.eCommonEffect);
    public static MotionSoundTemplate MotionSound => Get<MotionSoundTemplate>(eTemplateType.eMotionSound);
    public static ReverseStoryTemplate ReverseStory => Get<ReverseStoryTemplate>(eTemplateType.eReverseStory);
    public static ReverseStoryMissionTemplate ReverseStoryMission =>
        Get<ReverseStoryMissionTemplate>(eTemplateType.eReverseStoryMission);
    public static InfiniteTowerTemplate InfiniteTower => Get<InfiniteTowerTemplate>(eTemplateType.eInfiniteTower);
    /// <summary>
    /// Only the property says Base; the class and the enum member don't.
    /// </summary>
    public static PossessionTemplate PossessionBase => Get<PossessionTemplate>(eTemplateType.ePossession);
    public static PossessionAwakeTemplate PossessionAwake =>
        Get<PossessionAwakeTemplate>(eTemplateType.ePossessionAwake);
    public static PatternSkillTemplate PatternSkill => Get<PatternSkillTemplate>(eTemplateType.ePatternSkill);
    /// <summary>
    /// The class is named otherwise than its slot. For this getter to find it, GetTemplateType of
    /// EventAniTemplate must return eMotionEvent.
    /// </summary>
    public static EventAniTemplate MotionEvent => Get<EventAniTemplate>(eTemplateType.eMotionEvent);
    /// <summary>
    /// A new table needs an enum member below eMax, a class that returns it, and a getter in this
    /// list. Without the getter CreateTemplate leaves the slot null, and ReadAll, which expects a
    /// table in every slot, fails when it gets there.
    /// </summary>
    public static EffectTemplate MotionEffect => Get<EffectTemplate>(eTemplateType.eMotionEffect);
}
