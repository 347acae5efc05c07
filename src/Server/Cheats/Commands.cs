using Game.Model;
using Game.Tables;
using OvrinProtocol;
using Server.Rules;
using Server.Web;

namespace Server.Cheats;

/// <summary>What developers type into the console. A server that was not started for them knows none of it.</summary>
[Family]
static class Commands
{
    static readonly Dictionary<string, Action<Call, int>> all = new(StringComparer.OrdinalIgnoreCase)
    {
        ["addgold"] = (call, amount) => Wallet.Earn(call, MoneyType.GOLD, amount),
        ["addcash"] = (call, amount) => Wallet.Earn(call, MoneyType.CASH, amount),
        ["addstamina"] = (call, amount) => call.Hero.Stamina = (int)Math.Min(int.MaxValue, (long)call.Hero.Stamina + amount),
        ["setlevel"] = (call, level) => call.Hero.Level = Math.Clamp(level, 1, VezTemplateManager.PCLevel.GetMaxLv(LevelType.CHARACTER)),
        ["additem"] = AddItem,
        ["resetall"] = (call, _) => Reset(call),
        ["skiptutorial"] = (call, _) => TutorialGroups.CompleteAll(call.User),
    };

    public static CheatGameResponse Run(Call call, CheatGameRequest request)
    {
        Call.Require(call.Server.TakesCheats && all.ContainsKey(request.CheatMsg) && request.CheatValue >= 0, ErrorCode.NotExsitsUseridx);
        all[request.CheatMsg](call, request.CheatValue);
        var hero = call.Hero;
        return new()
        {
            UserInfo = call.UserChanges, HeroInfo = call.HeroChanges, ItemList = { hero.ItemInventory.Values }, ScenarioState = { hero.ScenarioState },
            EquipInventoryCount = hero.EquipInventoryCount, CostumeInventoryCount = hero.CostumeInventoryCount,
            RuneInventoryCount = hero.RuneInventoryCount, CoreInventoryCount = hero.CoreInventoryCount,
        };
    }

    static void AddItem(Call call, int id)
    {
        Call.Require(VezTemplateManager.ItemEquip.Collection.TryGetValue((uint)id, out var row), ErrorCode.NotExsitsUseridx);
        var item = NewHero.PlainItem(row!, call.Server.Accounts.NextIndex());
        call.Hero.ItemInventory.Add(item.ItemIdx, item);
    }

    /// <summary>The hero is as new, under its old name.</summary>
    static void Reset(Call call)
    {
        var (heroes, old) = (call.User.HeroList, call.Hero);
        var made = NewHero.Create((CharacterConstant)old.HeroId, old.Nickname, call.Server.Accounts.NextIndex);
        made.HeroIdx = old.HeroIdx;
        heroes[heroes.IndexOf(old)] = made;
    }
}
