using OvrinCommon;
using OvrinProtocol;
using Rules.Tables;
using Server.Deeds;
using Server.Web;
using static Rules.Model.SkillData;
using Model = Rules.Model;
using Tables = Rules.Tables.VezTemplateManager;

namespace Server.Companions;

/// <summary>Learning and raising the skills of a hero and its partner.</summary>
[Family]
static class Skills
{
    public static SkillOpenResponse Learn(Call call, SkillOpenRequest request)
    {
        var (skill, known) = FindActive(call, request.OpenSkill);
        Call.Require(!known.IsOpened, ErrorCode.ActiveSkillAlreadyOpen);
        Call.Require(known.GetSkillGrowthState(call.Hero.Level) == GrowthState.Acquirable, ErrorCode.NotAvailableForOpenSkill);
        Wallet.Pay(call, MoneyType.GOLD, known.Context.m_iLearnGold);
        var books = Bag.Use(call, known.LearnMaterialId, known.LearnMaterialNeedNum, ErrorCode.NotEnoughMaterialForOpenSkill);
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
        foreach (var (owner, skills) in new[] { (own, hero.ActiveSkillList), (Tables.PC.GetPCInfo(own.m_uChangeTargetID)!, hero.CreatureSkillList) })
            foreach (var skill in skills)
                if (skill.SkillLevel > 0
                    && Tables.SkillGrowth.GetFirstLevel(owner.m_dicSkillTID.GetValueOrDefault((PCSkillSet)skill.SkillsetType)) is { } first)
                    Become(skill, first);
        Wallet.Add(call.User, hero, MoneyType.SKILL_POINT, hero.InvestedSkillPoint);
        hero.InvestedSkillPoint = 0;
        return call.Tell(new SkillInitializeResponse { HeroActiveSkillList = { hero.ActiveSkillList }, CreatureActiveSkillList = { hero.CreatureSkillList } });
    }

    /// <summary>The choice between dodge and guard, which the partner follows.</summary>
    public static SkillEquipResponse Choose(Call call, SkillEquipRequest request)
    {
        var (chosen, known) = FindActive(call, request.EquipSkill);
        Call.Require(known.TabType == TabType.Escape, ErrorCode.InvalidSkillType);
        Call.Require(!chosen.EquipFlag, ErrorCode.ActiveSkillAlreadyEquipped);
        var reply = new SkillEquipResponse();
        foreach (var skill in AllActive(call).Where(skill => FindSkillTabType((PCSkillSet)skill.SkillsetType) == TabType.Escape))
        {
            skill.EquipFlag = skill.SkillsetType == chosen.SkillsetType;
            (skill.EquipFlag ? reply.EquipSkillList : reply.UnequipSkillList).Add(Told(call, skill));
        }
        return reply;
    }

    /// <summary>Takes the points for a level.</summary>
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

    /// <summary>The record, and what the game makes of it.</summary>
    static (ActiveSkill Record, Model.ActiveSkill Known) FindActive(Call call, ReqUpgradeSkill? named) =>
        AllActive(call).FirstOrDefault(skill => skill.SkillIdx == named?.SkillIdx) is { } found
            ? (found, new(found))
            : throw new Refusal(ErrorCode.NotExistTargetSkill);

    static ResUpgradeSkill Told(Call call, ActiveSkill skill) => new()
    {
        HeroIdx = call.Hero.HeroIdx, CharacterType = (int)FindOwnerType((uint)skill.SkillId), SkillType = (int)Levels.RowOf(skill)!.m_eSkillType, ActiveSkill = skill,
    };

    static ResUpgradeSkill RaisePassive(Call call, ReqUpgradeSkill named)
    {
        var hero = call.Hero;
        IList<PassiveSkill>[] tiers = [[], hero.PassiveSkillList, hero.Master1PassiveSkillList, hero.Master2PassiveSkillList];
        Call.Require(named.PassiveSubType > 0 && named.PassiveSubType < tiers.Length, ErrorCode.UnknownPassiveSubType);
        var skill = tiers[named.PassiveSubType].FirstOrDefault(skill => skill.SkillIdx == named.SkillIdx) ?? throw new Refusal(ErrorCode.NotExistTargetSkill);
        var below = tiers[named.PassiveSubType - 1].FirstOrDefault(other => other.PassiveSkillSlot == skill.PassiveSkillSlot);
        var known = new Model.PassiveSkill(skill);
        Call.Require(known.Level < known.LevelMax, ErrorCode.MaxLevel);
        Call.Require(known.CanRise(below == null ? null : new(below), hero.Level, hero.Level < Levels.Last ? 0 : call.User.MasterLevel),
            below == null ? ErrorCode.SkillLevelExceed : ErrorCode.MasterLevelShortage);
        Wallet.Pay(call, MoneyType.GOLD, known.ConsumeGold);
        Raise(skill, known);
        return new() { HeroIdx = hero.HeroIdx, SkillType = named.SkillType, PassiveSkill = skill, PassiveSubType = named.PassiveSubType };
    }

    static void Raise(PassiveSkill skill, Model.PassiveSkill known)
    {
        var next = Tables.PassiveSkill.FindNextLevelInfo(known.TemplateId)!;
        skill.SkillId = (int)next.m_uID;
        skill.SkillLevel = next.m_iSkillLv;
        skill.OptionType = (int)next.m_eOption;
        skill.OptionValue = next.m_fOptionValue;
    }

    /// <summary>As far as the hero's levels allow, for nothing.</summary>
    internal static void RaiseAllPassive(Call call)
    {
        IList<PassiveSkill>[] tiers = [[], call.Hero.PassiveSkillList, call.Hero.Master1PassiveSkillList, call.Hero.Master2PassiveSkillList];
        foreach (var (below, tier) in tiers.Zip(tiers.Skip(1)))
            foreach (var skill in tier)
                while (new Model.PassiveSkill(skill) is var known && known.CanRise(below.FirstOrDefault(other => other.PassiveSkillSlot == skill.PassiveSkillSlot) is { } lower ? new(lower) : null,
                    call.Hero.Level, call.Hero.Level < Levels.Last ? 0 : call.User.MasterLevel))
                    Raise(skill, known);
    }

    // ---- Rage

    public static PatternSkillBuyResponse BuyRage(Call call, PatternSkillBuyRequest request)
    {
        var (skill, known) = FindRage(call, request.PatternSkillIdx);
        Call.Require(!skill.Activated, ErrorCode.PatternSkillBuyAlready);
        Call.Require(known.PatternSkillContext.m_iCashForBuy > 0 && known.PatternSkillContext.m_iOpenLv <= call.Hero.Level, ErrorCode.NotAvailableForOpenSkill);
        Wallet.Pay(call, MoneyType.CASH, known.PatternSkillContext.m_iCashForBuy);
        skill.Activated = true;
        return call.Tell(new PatternSkillBuyResponse { EquippedPatternSkill = skill });
    }

    public static PatternSkillEquipResponse PlaceRage(Call call, PatternSkillEquipRequest request)
    {
        var (skill, _) = FindRage(call, request.PatternSkillIdx);
        Call.Require(skill.Activated, ErrorCode.DoSkillOpenFirst);
        Call.Require((PCSkillSet)request.EquipSkillsetType is PCSkillSet.PATTERN_SKILL_1 or PCSkillSet.PATTERN_SKILL_2, ErrorCode.PatternSkillEquipSkillSetError);
        var before = call.Hero.PatternSkillList.FirstOrDefault(other => other.EquipSkillsetType == request.EquipSkillsetType && other.SkillIdx != skill.SkillIdx);
        before?.EquipSkillsetType = 0;
        skill.EquipSkillsetType = request.EquipSkillsetType;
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
