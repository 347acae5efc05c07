using OvrinCommon;
using OvrinProtocol;
using Server.Arena;
using Server.Deeds;
using Server.MadeUp;
using Server.Web;

namespace Server.Social;

/// <summary>What anybody may see of a hero.</summary>
[Family]
static class OtherHeroes
{
    /// <summary>A hero is found by its index and by the database that holds it. There is only one.</summary>
    public const int Database = 1;

    /// <summary>
    /// Describes another hero to a player. If that one is gone meanwhile, the game just shows nothing.
    /// </summary>
    public static CommonOtherHeroInfoResponse Show(Call call, CommonOtherHeroInfoRequest request) =>
        call.For(request.OtherHeroInfo?.HeroIdx ?? 0) is { } other
            ? new() { Otherhero = Describe(other) }
            : throw new Refusal(Refusal.Silently);

    /// <summary>Describes a hero with what it wears, and nothing of its bags.</summary>
    internal static OtherHeroInfo Describe(Call call)
    {
        var hero = call.Hero.Clone();
        var worn = Stats.Model(call).GetEquipItemData();
        var guild = StoredGuild.Find(call, call.Hero.GuildIdx);
        return new OtherHeroInfo
        {
            AccountIdx = call.Account.Index, HeroIdx = hero.HeroIdx,
            Nickname = hero.Nickname, HeroId = hero.HeroId, HeroLevel = hero.Level,
            MasterLevel = call.User.MasterLevel, CreatureIdx = hero.Creature?.CreatureIdx ?? 0,
            CreatureId = hero.Creature?.CreatureId ?? 0,
            CountryCode = CountryOf(call), GuildName = guild?.Name ?? "", GuildArms = guild?.Arms ?? 0,
            EquipFollower = hero.FollowerList.GetValueOrDefault(hero.EquipFollowerIdx),
            EquipItemList = { worn.Select(item => hero.ItemInventory[item.item_idx]) },
            EquipRuneList = { hero.RunestoneList.Values.Where(rune => rune.Equipped) },
            EquipCoreList = { hero.CoreInventory.Values.Where(core => core.Equipped) },
            EquipCostumeList =
            {
                hero.CostumeList.Values.Where(costume => hero.EquippedCostumeList.Contains(costume.CostumeIdx)),
            },
            PassiveSkillList = { hero.PassiveSkillList }, MasterPassiveSkillList = { hero.Master1PassiveSkillList },
            HeroActiveSkillList = { hero.ActiveSkillList },
            CreatureActiveSkillList = { hero.CreatureSkillList }, PatternSkillList = { hero.PatternSkillList },
            EquippedPossessionIdx = hero.EquippedPossessionIdx,
            EquippedPossessionMonster = hero.EquippedPossessionMonster,
        }.WithRank(call);
    }

    internal static CommonOtherHeroInfoBase Name(Call call) =>
        new()
        {
            HeroIdx = call.Hero.HeroIdx, HeroDbIdx = Database, HeroId = call.Hero.HeroId, Nickname = call.Hero.Nickname,
        };

    internal static int WarPointOf(Call call) => Stats.Of(call).IWarPoint;

    /// <summary>
    /// Accounts of earlier versions don't know it, but people who play here are where this machine is.
    /// </summary>
    internal static string CountryOf(Call call)
    {
        if (MadeUpPlayers.Of(call) is { } madeUp)
            return madeUp.Country;
        var told = call.Account.Record.Country;
        return told == "" ? ThisDevice.Country : told;
    }

    /// <summary>Finds those of the heroes that still exist.</summary>
    internal static List<Call> ForEach(this Call call, IEnumerable<long> heroes) =>
        [.. heroes.Select(call.For).OfType<Call>()];
}
