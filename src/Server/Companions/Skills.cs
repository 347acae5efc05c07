using OvrinCommon;
using OvrinProtocol;
using Rules.Tables;
using Server.Deeds;
using Server.Web;
using static Rules.Model.SkillData;
using Model = Rules.Model;

namespace Server.Companions;

/// <summary>Learning and raising the skills of a hero and its partner.</summary>
[Family]
static class Skills
{
    public static SkillOpenResponse Learn(Call call, SkillOpenRequest request)
    {
        var (skill, known) = FindActive(call, request.OpenSkill);
        Call.Require(!known.IsOpened, ErrorCode.ActiveSkillAlreadyOpen);
        Call.Require(known.GetSkillGrowthState(call.Hero.Level) == GrowthState.Acquirable,
            ErrorCode.NotAvailableForOpenSkill);
        Wallet.Pay(call, MoneyType.GOLD, known.Context.m_iLearnGold);
        var books = Bag.Use(call, known.LearnMaterialId, known.LearnMaterialNeedNum,
            ErrorCode.NotEnoughMaterialForOpenSkill);
        skill.SkillLevel = 1;
        return call.Tell(new SkillOpenResponse { OpenSkill = Told(call, skill), UseMaterial = books });
    }

    public static SkillUpgradeResponse Raise(Call call, SkillUpgradeRequest request)
    {
        var named = request.UpgradeSkill;
        Call.Require(request.HeroIdx == call.Hero.HeroIdx && named != null, ErrorCode.NotExistTargetSkill);
        var raised = named.SkillType == (int)SkillType.PASSIVE_SKILL
            ? RaisePassive(call, named)
            : RaiseActive(call, named);
        Progress.Count(call, AchieveType.SKILL_LEVEL_UP);
        return call.Tell(new SkillUpgradeResponse { UpgradeSkill = raised });
    }

    static ResUpgradeSkill RaiseActive(Call call, ReqUpgradeSkill named)
    {
        var (skill, known) = FindActive(call, named);
        Call.Require(known.GrowthInfo != null, ErrorCode.NoGrowthSkill);
        Call.Require(known.IsOpened, ErrorCode.DoSkillOpenFirst);
        Call.Require(known.GetSkillGrowthState(call.Hero.Level) == GrowthState.Upgradable, ErrorCode.SkillLevelExceed);
        Invest(call, skill, known.ConsumeSkillPoint, Tables.SkillGrowth.FindNextLevelInfo(known.GrowthInfoID)!);
        return Told(call, skill);
    }

    /// <summary>A skill at its last level becomes the first level of its next tier.</summary>
    public static SkillTranscendResponse Transcend(Call call, SkillTranscendRequest request)
    {
        var (skill, known) = FindActive(call, request.UpgradeSkill);
        Call.Require(known.GetSkillGrowthState(call.Hero.Level) == GrowthState.Transcendible, ErrorCode.TanscendFail);
        Invest(call, skill, known.ConsumeSkillPoint, Tables.SkillGrowth.GetFirstLevel(known.NextTier!.m_uID)!);
        return call.Tell(new SkillTranscendResponse { UpgradeSkill = Told(call, skill) });
    }

    /// <summary>Every point comes back. What was learned stays known, at its first level.</summary>
    public static SkillInitializeResponse Forget(Call call, SkillInitializeRequest request)
    {
        var hero = call.Hero;
        var own = Tables.PC.GetPCInfo((uint)hero.HeroId)!;
        var partner = Tables.PC.GetPCInfo(own.m_uChangeTargetID)!;
        foreach (var (owner, skills) in new[] { (own, hero.ActiveSkillList), (partner, hero.CreatureSkillList) })
            foreach (var skill in skills)
            {
                var id = owner.m_dicSkillTID.GetValueOrDefault((PCSkillSet)skill.SkillsetType);
                if (skill.SkillLevel > 0 && Tables.SkillGrowth.GetFirstLevel(id) is { } first)
                    Become(skill, first);
            }
        Wallet.Add(call.User, hero, MoneyType.SKILL_POINT, hero.InvestedSkillPoint);
        hero.InvestedSkillPoint = 0;
        return call.Tell(new SkillInitializeResponse
        {
            HeroActiveSkillList = { hero.ActiveSkillList }, CreatureActiveSkillList = { hero.CreatureSkillList },
        });
    }

    /// <summary>The choice between dodge and guard, which the partner follows.</summary>
    public static SkillEquipResponse Choose(Call call, SkillEquipRequest request)
    {
        var (chosen, known) = FindActive(call, request.EquipSkill);
        Call.Require(known.TabType == TabType.Escape, ErrorCode.InvalidSkillType);
        Call.Require(!chosen.EquipFlag, ErrorCode.ActiveSkillAlreadyEquipped);
        var reply = new SkillEquipResponse();
        foreach (var skill in AllActive(call))
        {
            if (FindSkillTabType((PCSkillSet)skill.SkillsetType) != TabType.Escape)
                continue;
            skill.EquipFlag = skill.SkillsetType == chosen.SkillsetType;
            (skill.EquipFlag ? reply.EquipSkillList : reply.UnequipSkillList).Add(Told(call, skill));
        }
        return reply;
    }

    /// <summary>Raises a skill to that level, for points.</summary>
    internal static void Invest(Call call, ActiveSkill skill, int points, SkillGrowthInfo level)
    {
        Wallet.Pay(call, MoneyType.SKILL_POINT, points);
        call.Hero.InvestedSkillPoint += points;
        Become(skill, level);
    }

    static void Become(ActiveSkill skill, SkillGrowthInfo level)
    {
        skill.SkillId = (int)level.m_uID;
        skill.SkillLevel = level.m_iSkillLv;
        skill.ActiveOption1Tid = (int)level.m_uActiveOptionTIDRef1;
        skill.ActiveOption2Tid = (int)level.m_uActiveOptionTIDRef2;
    }

    static IEnumerable<ActiveSkill> AllActive(Call call) =>
        call.Hero.ActiveSkillList.Concat(call.Hero.CreatureSkillList);

    /// <summary>A skill's record, and what the game makes of it.</summary>
    static (ActiveSkill Record, Model.ActiveSkill Known) FindActive(Call call, ReqUpgradeSkill? named) =>
        AllActive(call).FirstOrDefault(skill => skill.SkillIdx == named?.SkillIdx) is { } found
            ? (found, new(found))
            : throw new Refusal(ErrorCode.NotExistTargetSkill);

    static ResUpgradeSkill Told(Call call, ActiveSkill skill) => new()
    {
        HeroIdx = call.Hero.HeroIdx, CharacterType = (int)FindOwnerType((uint)skill.SkillId),
        SkillType = (int)Levels.RowOf(skill)!.m_eSkillType, ActiveSkill = skill,
    };

    static ResUpgradeSkill RaisePassive(Call call, ReqUpgradeSkill named)
    {
        var tiers = PassiveTiers(call.Hero);
        Call.Require(named.PassiveSubType > 0 && named.PassiveSubType < tiers.Length, ErrorCode.UnknownPassiveSubType);
        var skill = tiers[named.PassiveSubType].FirstOrDefault(skill => skill.SkillIdx == named.SkillIdx)
            ?? throw new Refusal(ErrorCode.NotExistTargetSkill);
        var below = tiers[named.PassiveSubType - 1];
        var known = new Model.PassiveSkill(skill);
        Call.Require(known.Level < known.LevelMax, ErrorCode.MaxLevel);
        Call.Require(CanRise(call, skill, below),
            below.Count == 0 ? ErrorCode.SkillLevelExceed : ErrorCode.MasterLevelShortage);
        Wallet.Pay(call, MoneyType.GOLD, known.ConsumeGold);
        Raise(skill);
        return new()
        {
            HeroIdx = call.Hero.HeroIdx, SkillType = named.SkillType,
            PassiveSkill = skill, PassiveSubType = named.PassiveSubType,
        };
    }

    /// <summary>A hero's passive skills, tier by tier, with an empty one below the first.</summary>
    static IList<PassiveSkill>[] PassiveTiers(Hero hero) =>
        [[], hero.PassiveSkillList, hero.Master1PassiveSkillList, hero.Master2PassiveSkillList];

    /// <param name="below">The tier below that of the skill.</param>
    static bool CanRise(Call call, PassiveSkill skill, IList<PassiveSkill> below)
    {
        var lower = below.FirstOrDefault(other => other.PassiveSkillSlot == skill.PassiveSkillSlot);
        var masterLevel = call.Hero.Level < Levels.Last ? 0 : call.User.MasterLevel;
        return new Model.PassiveSkill(skill).CanRise(lower == null ? null : new(lower), call.Hero.Level, masterLevel);
    }

    static void Raise(PassiveSkill skill)
    {
        var next = Tables.PassiveSkill.FindNextLevelInfo((uint)skill.SkillId)!;
        skill.SkillId = (int)next.m_uID;
        skill.SkillLevel = next.m_iSkillLv;
        skill.OptionType = (int)next.m_eOption;
        skill.OptionValue = next.m_fOptionValue;
    }

    /// <summary>Raises all passive skills as far as the hero's levels allow, for nothing.</summary>
    internal static void RaiseAllPassive(Call call)
    {
        var tiers = PassiveTiers(call.Hero);
        foreach (var (below, tier) in tiers.Zip(tiers.Skip(1)))
            foreach (var skill in tier)
                while (CanRise(call, skill, below))
                    Raise(skill);
    }

    // ---- Rage

    public static PatternSkillBuyResponse BuyRage(Call call, PatternSkillBuyRequest request)
    {
        var (skill, known) = FindRage(call, request.PatternSkillIdx);
        Call.Require(!skill.Activated, ErrorCode.PatternSkillBuyAlready);
        var row = known.PatternSkillContext;
        Call.Require(row.m_iCashForBuy > 0 && row.m_iOpenLv <= call.Hero.Level, ErrorCode.NotAvailableForOpenSkill);
        Wallet.Pay(call, MoneyType.CASH, row.m_iCashForBuy);
        skill.Activated = true;
        return call.Tell(new PatternSkillBuyResponse { EquippedPatternSkill = skill });
    }

    public static PatternSkillEquipResponse PlaceRage(Call call, PatternSkillEquipRequest request)
    {
        var (skill, _) = FindRage(call, request.PatternSkillIdx);
        Call.Require(skill.Activated, ErrorCode.DoSkillOpenFirst);
        var place = request.EquipSkillsetType;
        Call.Require((PCSkillSet)place is PCSkillSet.PATTERN_SKILL_1 or PCSkillSet.PATTERN_SKILL_2,
            ErrorCode.PatternSkillEquipSkillSetError);
        var before = call.Hero.PatternSkillList
            .FirstOrDefault(other => other.EquipSkillsetType == place && other.SkillIdx != skill.SkillIdx);
        before?.EquipSkillsetType = 0;
        skill.EquipSkillsetType = place;
        return new() { EquippedPatternSkill = skill, UnequippedPatternSkill = before };
    }

    public static PatternSkillEnchantResponse RaiseRage(Call call, PatternSkillEnchantRequest request)
    {
        var (skill, known) = FindRage(call, request.PatternSkillIdx);
        Call.Require(skill.Activated, ErrorCode.DoSkillOpenFirst);
        var row = known.PatternSkillContext;
        var next = known.NextLevel ?? throw new Refusal(ErrorCode.MaxLevel);
        Wallet.Pay(call, MoneyType.GOLD, row.m_iEnchantGold);
        var rest = Bag.Use(call, row.m_uEnchantStorageTIDRef, row.m_iEnchantMaterialValue, ErrorCode.MaterialShortage);
        skill.SkillId = (int)next.m_uID;
        skill.SkillLevel = next.m_iEnchantLevel;
        Progress.Count(call, AchieveType.SKILL_LEVEL_UP);
        return call.Tell(new PatternSkillEnchantResponse { EnchantedPatternSkill = skill, UseMaterial = rest });
    }

    static (PatternSkill Record, Model.RageSkill Known) FindRage(Call call, long idx) =>
        call.Hero.PatternSkillList.FirstOrDefault(skill => skill.SkillIdx == idx) is { } found
            ? (found, new(found))
            : throw new Refusal(ErrorCode.NotExistTargetSkill);
}
