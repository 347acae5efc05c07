using Google.Protobuf.Collections;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Daily;
using Server.Deeds;
using Server.MadeUp;
using Server.Mail;
using Server.Social;
using Server.Web;

namespace Server.Cheats;

/// <summary>
/// What developers type into the console: a word and a number. The table of commands
/// explains each. A server that was not started for them knows none of it.
/// </summary>
[Family]
static class Commands
{
    const int StackOfMaterial = 100, MostMails = 1000;

    internal static readonly Dictionary<string, Action<Call, int>> All = new(StringComparer.OrdinalIgnoreCase)
    {
        ["addgold"] = Earn(MoneyType.GOLD),
        ["addcash"] = Earn(MoneyType.CASH),
        ["addstamina"] = Earn(MoneyType.STAMINA),
        ["addhonor"] = Earn(MoneyType.HONOR_POINT),
        ["addguildcoin"] = Earn(MoneyType.GUILD_COIN),
        ["addfriendpoint"] = Earn(MoneyType.FRIEND_POINT),
        ["addmileage"] = Earn(MoneyType.MILEAGE),
        ["addskillpoint"] = Earn(MoneyType.SKILL_POINT),
        ["addraidticket"] = Earn(MoneyType.RAID_TICKET),
        ["addexp"] = (call, exp) => Levels.Gain(call, exp),
        ["setlevel"] = SetLevel,
        ["setmasterlevel"] = (call, level) => Levels.RiseTo(call, Levels.Last, level),
        ["learnskills"] = (call, _) => Outfitter.LearnSkills(call),
        ["setstory"] = Outfitter.SetStory,
        ["setzarn"] = (call, stages) =>
        {
            Outfitter.SetZarn(call, stages);
            Quests.HandOut(call);
        },
        // These two are seen from the next sign-in on.
        ["addzarnclears"] = Zarn.ZarnClaims.AddClears,
        ["addboxes"] = (call, count) => Each(Tables.OvrinBox, id => Zarn.OvrinBoxes.Add(call, id, count)),
        ["addhellpoint"] = AddHellPoints,
        ["additem"] = (call, id) => Bag.Put(call, Things.Item(call, Known(Tables.ItemEquip, id))),
        ["addcostume"] = (call, id) => Bag.Put(call, Things.Costume(call, Known(Tables.ItemCostume, id))),
        ["addrune"] = (call, id) => Bag.Put(call, Things.Rune(call, Known(Tables.ItemRune, id))),
        ["addcore"] = (call, id) => Bag.Put(call, Things.Core(call, Known(Tables.ItemCore, id))),
        ["addmaterial"] = (call, id) => Bag.Add(call, Known(Tables.Storage, id), StackOfMaterial),
        ["addmaterials"] = (call, amount) => Each(Tables.Storage, id => Bag.Add(call, id, amount)),
        ["addsouls"] = (call, amount) => Each(Tables.SoulStone, id => Bag.AddSouls(call, id, amount)),
        ["wear"] = (call, grade) => Outfitter.Dress(call, Grade(grade), call.Hero.SelectPresetId),
        ["equipfullitems"] = (call, grade) => Outfitter.Dress(call, Grade(grade), (int)ITEM_PRESET.Two),
        ["fillbag"] = FillBag,
        ["addmail"] = AddMail,
        ["skipattendance"] = Attendances.Postpone,
        ["resetall"] = (call, _) => Reset(call),
        ["countclears"] = (call, count) =>
        {
            for (var i = 0; i < Math.Min(count, 100); i++)
                PlayEvents.Count(call, ContentPlayType.ZARN_ALL, cleared: true);
        },
        ["skiptutorial"] = (call, _) => TutorialGroups.CompleteAll(call.User),
    };

    public static CheatGameResponse Run(Call call, CheatGameRequest request)
    {
        Call.Require(call.Server.TakesCheats && All.ContainsKey(request.CheatMsg) && request.CheatValue >= 0,
            Refusal.Silently);
        All[request.CheatMsg](call, request.CheatValue);
        var hero = call.Hero;
        var before = call.HeroBefore;
        return new()
        {
            UserInfo = call.UserChanges, HeroInfo = call.HeroChanges,
            ItemList = { hero.ItemInventory.Values }, ScenarioState = { hero.ScenarioState },
            MaterialList = { IfChanged(h => h.Material) },
            CostumeList = { IfChanged(h => h.CostumeList) }, CoreList = { IfChanged(h => h.CoreInventory) },
            SoulStoneList = { IfChanged(h => h.SoulInventory) }, RuneStoneList = { IfChanged(h => h.RunestoneList) },
            ZarnCategoryInfo = { hero.ZarnCategoryInfo }, ZarnStageInfoMap = { hero.ZarnStageInfoMap },
            EquipInventoryCount = hero.EquipInventoryCount, CostumeInventoryCount = hero.CostumeInventoryCount,
            RuneInventoryCount = hero.RuneInventoryCount, CoreInventoryCount = hero.CoreInventoryCount,
        };

        IEnumerable<T> IfChanged<T>(Func<Hero, MapField<long, T>> bag) =>
            bag(hero).Equals(bag(before)) ? [] : bag(hero).Values;
    }

    /// <summary>Does something for each row of a table.</summary>
    static void Each<T>(BaseStandardTemplate<T> table, Action<uint> deed) where T : BaseStandardContext, new()
    {
        foreach (var id in table.Collection.Keys)
            deed(id);
    }

    static Action<Call, int> Earn(MoneyType type) => (call, amount) => Wallet.Earn(call, type, amount);

    static uint Known<T>(BaseStandardTemplate<T> table, int id) where T : BaseStandardContext, new() =>
        table.Contains((uint)id) ? (uint)id : throw new Refusal(Refusal.Silently);

    /// <summary>The grade of that number, or the best one if there is none.</summary>
    static GradeType Grade(int number)
    {
        var grade = (GradeType)number;
        return grade is >= GradeType.GRADE_NORMAL and <= GradeType.GRADE_ANCIENT ? grade : GradeType.GRADE_ANCIENT;
    }

    /// <summary>Sets a hero's level. One that falls keeps what it has learned.</summary>
    static void SetLevel(Call call, int level)
    {
        if (level < call.Hero.Level)
        {
            call.Hero.Level = Math.Max(1, level);
            call.Hero.Exp = 0;
        }
        Levels.RiseTo(call, level);
    }

    static void AddHellPoints(Call call, int amount)
    {
        foreach (var region in call.Hero.ZarnCategoryInfo.Values)
            region.HellPoint = Progress.Sum(region.HellPoint, amount);
    }

    static void FillBag(Call call, int free)
    {
        while (Bag.Room(call, RewardType.ITEMEQUIP) > free)
            Bag.Put(call, Things.Item(call, PlainGear(call)));
    }

    /// <summary>Sends mails with every kind of reward in turn.</summary>
    static void AddMail(Call call, int count)
    {
        for (var i = 0; i < Math.Min(count, MostMails); i++)
            Post.Send(call, Texts.GreetingsFromLetty, (i % 4) switch
            {
                0 => Reward.Money(MoneyType.GOLD, 1000),
                1 => Reward.Material(call.Random.Pick(Tables.Storage.Collection.Values, _ => 1)!.m_uID, 2),
                2 => new Reward(RewardType.SOULSTONE, Tables.SoulStone.Collection.Keys.First(), 3),
                _ => new Reward(RewardType.ITEMEQUIP, PlainGear(call), 1),
            });
    }

    static uint PlainGear(Call call)
    {
        var rows = Tables.ItemEquip.Collection.Values
            .Where(row => row.m_eCharacter == (CharacterConstant)call.Hero.HeroId)
            .Where(row => row is { m_eGrade: <= GradeType.GRADE_RARE, m_eCodexLineType: not CodexLineType.NONE });
        return call.Random.Pick(rows, _ => 1)!.m_uID;
    }

    /// <summary>The hero is as new, under its old name, and with the friends and the guild that it had.</summary>
    static void Reset(Call call)
    {
        var heroes = call.User.HeroList;
        var old = call.Hero;
        var made = NewHero.Create((CharacterConstant)old.HeroId, old.Nickname, call.NextIndex);
        made.HeroIdx = old.HeroIdx;
        made.GuildIdx = old.GuildIdx;
        heroes[heroes.IndexOf(old)] = made;

        var friendships = call.State<Friendships>();
        var guildDays = call.State<GuildDays>();
        call.States.Forget(old.HeroIdx);
        call.States.Put(old.HeroIdx, friendships);
        call.States.Put(old.HeroIdx, guildDays);
        // Commands count for nothing, but what a new hero wears stands in its codex.
        call.For(old.HeroIdx)!.Pass(Moment.NewHero);
    }
}
