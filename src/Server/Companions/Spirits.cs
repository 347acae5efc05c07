using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Companions;

/// <summary>The possession spirits that a hero has called. Its own record names only the equipped one.</summary>
sealed class OwnSpirits
{
    public List<PossessionMonster> All = [];
}

/// <summary>Calling spirits, raising them, and what they wear.</summary>
[Family]
static class Spirits
{
    public static PossessionInfoResponse List(Call call, PossessionInfoRequest request)
    {
        Call.Require(request.HeroIdx == call.Hero.HeroIdx, ErrorCode.PossessionNotMatchHero);
        return new() { HeroMonstersMap = { [call.Hero.HeroIdx] = Listing(call) } };
    }

    public static PossessionHeroSummonMonsterResponse Summon(Call call, PossessionHeroSummonMonsterRequest request)
    {
        var row = RowOf(request.SummonMonsterPcid, (int)GradeType.GRADE_NORMAL)
            ?? throw new Refusal(ErrorCode.PossessionNotPossessionMonster);
        Call.Require(!Own(call).Exists(spirit => spirit.MonsterPcid == request.SummonMonsterPcid),
            ErrorCode.PossessionAlreadySummonedMonster);
        Wallet.Pay(call, MoneyType.GOLD, row.m_iSummonGold);
        foreach (var (material, count) in PossessionData.GetSummonMaterials(row))
            if (material != 0 && count > 0)
                Bag.Use(call, material, count);
        Own(call).Add(new()
        {
            PossessionIdx = call.NextIndex(), OwnerHeroIdx = call.Hero.HeroIdx, MonsterPcid = request.SummonMonsterPcid,
            Grade = (int)row.m_eGradeType, PossessionTid = (int)row.m_uID,
        });
        return call.Tell(new PossessionHeroSummonMonsterResponse
        {
            HeroIdx = call.Hero.HeroIdx, SummonMonsterPcid = request.SummonMonsterPcid,
            HeroMonstersMap = { [call.Hero.HeroIdx] = Listing(call) },
        });
    }

    public static PossessionHeroEquipMonsterResponse Equip(Call call, PossessionHeroEquipMonsterRequest request)
    {
        var before = Own(call).Find(spirit => spirit.IsEquipped);
        var next = request.EquipMonsterPcid == 0 ? null : Find(call, request.EquipMonsterPcid);
        Call.Require(next is not { IsEquipped: true }, ErrorCode.PossessionAlreadyEquippedMonster);
        before?.IsEquipped = false;
        next?.IsEquipped = true;
        var changed = Settle(call);
        return new()
        {
            EquipMonsterPcid = request.EquipMonsterPcid, EquippedMonster = next,
            BeforeMonster = before, ChangedItemList = { changed }, StatusInfo = Stats.Of(call),
        };
    }

    public static PossessionMonsterPromotionResponse Promote(Call call, PossessionMonsterPromotionRequest request)
    {
        var spirit = Find(call, request.PromotionMonsterPcid);
        var row = RowOf(spirit.MonsterPcid, spirit.Grade);
        var next = RowOf(spirit.MonsterPcid, spirit.Grade + 1);
        Call.Require(row != null && next != null, ErrorCode.PossessionUnableToUpgradeMonster);
        Wallet.Pay(call, MoneyType.GOLD, row.m_iPromotionGold);
        Bag.Use(call, row.m_uPromotionStorageTIDRef, row.m_iPromotionValue);
        spirit.Grade++;
        spirit.PossessionTid = (int)next.m_uID;
        Settle(call);
        return call.Tell(new PossessionMonsterPromotionResponse
        {
            PromotionMonsterPcid = spirit.MonsterPcid, UsingPossessionTid = (int)row.m_uID,
            PromotionMonster = spirit, StatusInfo = Stats.Of(call),
        });
    }

    /// <summary>Tries to awaken a spirit. What that costs is gone whether it wakes or not.</summary>
    public static PossessionMonsterAwakeResponse Awaken(Call call, PossessionMonsterAwakeRequest request)
    {
        var spirit = Find(call, request.AwakeMonsterPcid);
        var row = RowOf(spirit.MonsterPcid, spirit.Grade);
        Call.Require(row is { m_bIsAwake: true } && spirit.AwakeStep < PossessionData.LastAwakeStep,
            ErrorCode.PossessionUnableToAwakeMonster);
        var step = Tables.PossessionAwake
            .GetPossessionAwakeInfo(row.m_uPossessionAwakeTIDRef, spirit.AwakeStep + 1);
        Call.Require(step != null, ErrorCode.PossessionUnableToAwakeMonster);
        Wallet.Pay(call, MoneyType.GOLD, step.m_iAwakeGold);
        Bag.Use(call, step.m_uAwakeStorageTIDRef, step.m_iAwakeValue);
        var wakes = call.Random.NextDouble() < step.m_fChance;
        if (wakes)
        {
            spirit.AwakeStep = step.m_iStep;
            spirit.AwakeTid = (int)step.m_uID;
        }
        Settle(call);
        return call.Tell(new PossessionMonsterAwakeResponse
        {
            AwakeMonsterPcid = spirit.MonsterPcid, IsSuccess = wakes,
            UsingAwakeTid = (int)step.m_uID, AwakeMonster = spirit, StatusInfo = Stats.Of(call),
        });
    }

    public static PossessionMonsterChangeEquipItemResponse Dress(Call call, PossessionMonsterChangeEquipItemRequest request)
    {
        var spirit = Find(call, request.MonsterPcid);
        Call.Require(request.ChangedItems.Count > 0, ErrorCode.PossessionNoChanges);
        var others = new HashSet<PossessionMonster>(ReferenceEqualityComparer.Instance);
        foreach (var (slot, index) in request.ChangedItems)
        {
            spirit.EquippedItemSlotMap.Remove(slot);
            if (index == 0)
                continue;
            Call.Require(call.Hero.ItemInventory.TryGetValue(index, out var item), ErrorCode.PossessionNotMatchHero);
            var row = Tables.ItemEquip.FindContext((uint)item.ItemId, true)!;
            Call.Require(slot != 0 && slot == (int)row.m_ePossessionEquipSlot, ErrorCode.PossessionNotMatchSlot);
            Call.Require(item.Grade <= spirit.Grade, ErrorCode.PossessionEquipItemLowGrade);
            Call.Require((item.PreSetBit & ~(int)ITEM_PRESET.Possession) == 0, ErrorCode.PossessionEquipPreset);
            if (Own(call).Find(other => other.EquippedItemSlotMap.GetValueOrDefault(slot) == index) is { } wearer)
            {
                others.Add(wearer);
                wearer.EquippedItemSlotMap.Remove(slot);
            }
            spirit.EquippedItemSlotMap[slot] = index;
        }
        var changed = Settle(call);
        return new()
        {
            Monster = spirit, ChangedItemList = { changed },
            ChangedOtherMonsterList = { others }, StatusInfo = Stats.Of(call),
        };
    }

    /// <summary>
    /// Brings the hero's record and its pieces into line with the spirits, and answers the pieces that have changed.
    /// </summary>
    static List<Item> Settle(Call call)
    {
        var hero = call.Hero;
        var changed = new List<Item>();
        hero.EquippedPossessionMonster = Own(call).Find(spirit => spirit.IsEquipped)?.Clone();
        hero.EquippedPossessionIdx = hero.EquippedPossessionMonster?.PossessionIdx ?? 0;
        foreach (var item in hero.ItemInventory.Values)
        {
            var wearer = Own(call).Find(spirit => spirit.EquippedItemSlotMap.Values.Contains(item.ItemIdx));
            var presets = item.PreSetBit & ~(int)ITEM_PRESET.Possession;
            if (wearer is { IsEquipped: true })
                presets |= (int)ITEM_PRESET.Possession;
            if ((item.PossessionIdx, item.PreSetBit) == (wearer?.PossessionIdx ?? 0, presets))
                continue;
            item.PossessionIdx = wearer?.PossessionIdx ?? 0;
            item.PreSetBit = presets;
            changed.Add(item);
        }
        return changed;
    }

    static List<PossessionMonster> Own(Call call) => call.State<OwnSpirits>().All;

    static PossessionMonster Find(Call call, int pcId) =>
        Own(call).Find(spirit => spirit.MonsterPcid == pcId) ?? throw new Refusal(ErrorCode.PossessionNotHaveMonster);

    static PossessionInfo? RowOf(int pcId, int grade) =>
        Tables.PossessionBase.GetPossessionInfoThroughPCID((uint)pcId, (GradeType)grade);

    static HeroPossessionMonsters_Info Listing(Call call) => new()
    {
        OwnerHeroIdx = call.Hero.HeroIdx,
        EquippedMonsterPcid = call.Hero.EquippedPossessionMonster?.MonsterPcid ?? 0, Monsters = { Own(call) },
    };
}
