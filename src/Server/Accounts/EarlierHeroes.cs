using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Accounts;

/// <summary>
/// Heroes that earlier versions made lack some of what a new one has, and own some of what there is no longer.
/// </summary>
static class EarlierHeroes
{
    /// <summary>Gives such heroes what they lack. They are known by their workshop, which has no level.</summary>
    [At(Moment.Login)]
    static void MakeWhole(Call call)
    {
        var hero = call.Hero;
        if (hero.ManufactureLevel > 0)
            return;
        var made = NewHero.Create((CharacterConstant)hero.HeroId, hero.Nickname, call.NextIndex, hero.Level);
        hero.ManufactureLevel = made.ManufactureLevel;
        hero.DailyInvasionBuyCount = made.DailyInvasionBuyCount;
        foreach (var (index, page) in made.RunepageList)
            if (hero.RunepageList.Values.All(held => held.RunePageId != page.RunePageId))
                hero.RunepageList.Add(index, page);
        var missions = hero.Notify.RaidMissionListNotify.ToDictionary(held => held.MissionId);
        hero.Notify.RaidMissionListNotify.Clear();
        hero.Notify.RaidMissionListNotify.Add(made.Notify.RaidMissionListNotify
            .Select(mission => missions.GetValueOrDefault(mission.MissionId, mission)));
        foreach (var item in hero.ItemInventory.Values)
            CodexBook.Enter(call, item);
    }

    /// <summary>
    /// What no table knows stays in the bag for the day on which its row
    /// comes back, but nobody sees it, so nobody could take it off.
    /// </summary>
    [At(Moment.Login)]
    static void TakeOffUnknown(Call call)
    {
        var hero = call.Hero;
        foreach (var item in hero.ItemInventory.Values)
        {
            if (!item.Equipped || Tables.ItemEquip.Contains((uint)item.ItemId))
                continue;
            Log.Warning($"{hero.Nickname} wore item {item.ItemId}, which no table knows. It is kept in the bag.");
            item.Equipped = false;
            item.PreSetBit = 0;
        }
        foreach (var costume in hero.CostumeList.Values)
        {
            var id = costume.CostumeId;
            if (!costume.Equipped || Tables.ItemCostume.Contains((uint)id))
                continue;
            Log.Warning($"{hero.Nickname} wore costume {id}, which no table knows. It is kept in the bag.");
            costume.Equipped = false;
            hero.EquippedCostumeList.Remove(costume.CostumeIdx);
        }
    }

    /// <summary>Names the options of skills that have never grown, which once had none.</summary>
    [At(Moment.Login)]
    static void NameOptions(Call call)
    {
        foreach (var skill in call.Hero.ActiveSkillList.Concat(call.Hero.CreatureSkillList))
            if (skill.ActiveOption1Tid == 0
                && Tables.SkillGrowth.Collection.GetValueOrDefault((uint)skill.SkillId) is { } level)
            {
                skill.ActiveOption1Tid = (int)level.m_uActiveOptionTIDRef1;
                skill.ActiveOption2Tid = (int)level.m_uActiveOptionTIDRef2;
            }
    }
}
