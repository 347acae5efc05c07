using Ovrin2Protocol;
using OvrinCommon;
using OvrinProtocol;
using Server.Web;
using static OvrinProtocol.ErrorCode;

namespace Server.Tests;

/// <summary>Cores, costumes, crafting and the codex.</summary>
public sealed class WorkshopRulesTests : BagRules
{
    const uint Fang = 2101, Splinter = 10020101, Hat = 221026001, Coat = 221036001, Daggers = 121113003;

    [Fact]
    public void Cores_wait_for_each_other_and_stones_add_up()
    {
        var ahead = Core(Fang, core => core.Level = 10);
        var locked = Core(Fang, core => core.Lockflag = true);
        var worn = Core(Fang, core => core.Equipped = true);
        var stones = Stack(Splinter, 3);
        AreRefused(
            (AlreadyMaxEnchant, new EnchantCoreRequest { CoreIdx = ahead, EnchantStoneId = (int)Splinter }),
            (LockedItem, new EnchantCoreRequest { CoreIdx = locked, EnchantStoneId = (int)Splinter }),
            (DoNotHaveEnchantStone, new EnchantCoreRequest { CoreIdx = worn, EnchantStoneId = (int)Splinter + 1 }),
            (EquippedItem, new SellCoreRequest { SellCoreIdx = { ahead, worn } }),
            (NotEnoughMaterial, Melt(Splinter + 1, 2)),
            (NotEnoughMaterial, Melt(Splinter + 1, -1)),
            (NotEnoughMaterial, Melt(Splinter + 1, 858993460)), // five times as many are 4 in 32 bits
            (WrongMaterial, Melt(Splinter + 2, 1)));

        ComposeCoreEnchantStoneRequest Melt(uint into, int count) =>
            new() { MaterialCoreEnchantStoneIdx = stones, TargetCoreEnchantStoneId = (int)into, ComposeCount = count };
    }

    [Fact]
    public void A_costume_takes_only_what_fits_it()
    {
        var hat = Costume(Hat, costume => costume.Awake = 2);
        var coat = Costume(Coat);
        var plain = Costume(Hat - 3000);
        var locked = Costume(Hat, costume => costume.Lockflag = true);
        AreRefused(
            (WrongMaterial, new PromoteCostumeRequest { MainCostumeIdx = plain, MaterialCostumeIdx = plain }),
            (NotMatchGrade, new PromoteCostumeRequest { MainCostumeIdx = plain, MaterialCostumeIdx = coat }),
            (AlreadyMaximumGrade, new PromoteCostumeRequest { MainCostumeIdx = hat, MaterialCostumeIdx = coat }),
            (LockedItem, new AwakeCostumeRequest { MainCostumeIdx = hat, MaterialCostumeIdx = locked }),
            (Refusal.Silently, new AwakeShiftCostumeRequest { MainCostumeIdx = hat, MaterialCostumeIdx = hat }),
            (NotEnoughMaterial, new AwakeShiftCostumeRequest { MainCostumeIdx = coat, MaterialCostumeIdx = hat }),
            (CustomizeCostumeForSameEquipSlot, new CustomizeCostumeRequest { TargetCostumeIdx = hat, MaterialCostumeIdx = coat }),
            // It looks like that already.
            (CustomizeCostumeForSameEquipSlot, new CustomizeCostumeRequest { TargetCostumeIdx = hat, MaterialCostumeIdx = Costume(Hat) }),
            (DoNotHaveCodexData, new CostumeColorRequest { CostumeIdx = hat, Color = 2 }),
            (DoNotHaveCodexData, new CostumeColorRequest { CostumeIdx = hat, Color = 0 }));

        Send(new EquipCostumeRequest { CostumeList = { plain }, Equipped = true });
        var changed = player.Ask<EquipCostumeResponse>(MsgID.MsgEquipCostume, new EquipCostumeRequest
        {
            CostumeList = { hat }, Equipped = true,
        });
        Assert.Equal([(plain, false), (hat, true)], changed.EquipCostume.Select(costume => (costume.CostumeIdx, costume.Equipped)));
        Assert.Equal([hat], Hero.EquippedCostumeList);
    }

    [Fact]
    public void A_recipe_keeps_to_its_level_its_limit_and_its_materials()
    {
        const int sketch = 1, box = 8, fineDaggers = 21104, othersWeapon = 11102;
        server.Act(player,
            call => Rules.Tables.VezTemplateManager.Storage.Collection.Keys.ToList().ForEach(id => Deeds.Bag.Add(call, id, 200)));
        AreRefused((ManufactureLevelShortage, Make(fineDaggers, 1, Piece(Daggers))));
        server.Act(player, call => call.Hero.ManufactureLevel = 10);
        Assert.Equal(Ok, Send(Make(box, 9)));
        AreRefused(
            (ManufactureLimitExceed, Make(box, 2)),
            (WrongValue, Make(sketch, 0)),
            (WrongValue, Make(sketch, -3)),
            (NotEnoughMaterial, Make(sketch, 21)),
            (NotExistTemplate, Make(othersWeapon, 1)),
            (Refusal.Silently, Make(fineDaggers, 1)),
            (WrongMaterial, Make(fineDaggers, 1, Piece(Daggers + 1))),
            (LockedItem, Make(fineDaggers, 1, Piece(Daggers, piece => piece.Lockflag = true))),
            (ManufactureMaxLevel, new ManufactureLevelUpRequest()));

        static ManufactureItemRequest Make(int recipe, int count, long piece = 0) =>
            new() { ManufactureId = recipe, Count = count, ItemIdx = piece };
    }

    [Fact]
    public void Rewards_of_the_codex_come_once_and_in_their_order()
    {
        AreRefused((NotMatchedOrder, Claim(2)));
        Assert.Equal(Ok, Send(Claim(1))); // for what every hero begins with
        AreRefused((Refusal.Silently, Claim(1)), (NotEnoughCollectCount, Claim(2)), (DoNotHaveCodexData, Claim(9)));

        static GetCodexRewardRequest Claim(int order) => new() { CodexType = 1, Grade = 1, Order = order };
    }

    [Fact]
    public void A_vote_counts_once_and_can_be_taken_back()
    {
        var other = server.Enter("Other");
        Vote(other, ITEM_ESTIMATION_TYPE.Raid);
        Assert.Equal((2, 0), Vote(player, ITEM_ESTIMATION_TYPE.Raid));
        Assert.Equal((1, 1), Vote(player, ITEM_ESTIMATION_TYPE.Pvp));
        Assert.Equal((1, 0), Vote(player, ITEM_ESTIMATION_TYPE.Pvp));

        static (int Raid, int Pvp) Vote(Player who, ITEM_ESTIMATION_TYPE vote)
        {
            var request = new ItemEstimationRequest { ItemId = (int)Daggers, EstimationType = vote };
            var counts = who.Ask<ItemEstimationResponse>(MsgID.MsgItemEstimation, request).EstimationInfo;
            return (counts.Raid, counts.Pvp);
        }
    }
}
