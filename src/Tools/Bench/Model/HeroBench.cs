using Google.Protobuf;
using OvrinCommon;
using Rules.Model;
using Rules.Tables;

namespace Tools.Bench.Model;

/// <summary>What a hero with a full bag costs: signing in, and counting its stats.</summary>
sealed class HeroBench : IBench
{
    const int Items = 500, OptionsOfItem = 4, Slots = 9;

    public string Name => "model";

    public IEnumerable<Row> Rows
    {
        get
        {
            FillTables();
            var record = CreateAccount(Items);
            var hero = Login(record);
            var packed = Login(CreateAccount(Slots));
            yield return new Ratio($"count all stats anew, with {Items} items", 1.5, hero.RefreshStatusInfo,
                $"with the {Slots} that are worn", packed.RefreshStatusInfo);
            var bytes = record.ToByteArray();
            yield return new Ratio($"a login with {Items} items", 2, () => Login(record), "reading its message",
                () => User.Parser.ParseFrom(bytes));
        }
    }

    static HeroData Login(User record)
    {
        var net = new NetworkData();
        net.SetUserData(record);
        return net.ActiveHero;
    }

    static void FillTables()
    {
        VezTemplateManager.CreateTemplate();
        VezTemplateManager.PC.AddToCollection(new() { m_uID = 1 });
        VezTemplateManager.PC.AddToCollection(new() { m_uID = 1001 });
        VezTemplateManager.PCLevel.AddToCollection(new() { m_eLevelType = LevelType.CHARACTER, m_iLevel = 1 });
        foreach (var option in Enum.GetValues<OptionType>())
            VezTemplateManager.ItemOption.AddToCollection(new() { m_uID = (uint)option, m_eOption = option });
        for (var slot = 1; slot <= Slots; slot++)
            VezTemplateManager.ItemEquip.AddToCollection(new()
            {
                m_uID = (uint)slot,
                m_eEquipSlot = (ItemEquipSlotType)slot,
                m_eMainClass = InventoryType.WEAPON,
            });
    }

    /// <summary>The first piece for each slot is worn.</summary>
    static User CreateAccount(int items)
    {
        var hero = new Hero
        {
            HeroIdx = 1,
            HeroId = 1,
            Level = 1,
            SelectPresetId = (int)ITEM_PRESET.One,
            Creature = new() { CreatureId = 1001 },
        };
        for (var i = 0; i < items; i++)
        {
            var item = new Item { ItemIdx = i + 1, ItemId = i % Slots + 1, Value = 10 };
            if (i < Slots)
                item.PreSetBit = (int)ITEM_PRESET.One;
            for (var o = 0; o < OptionsOfItem; o++)
                item.Options.Add(new OvrinCommon.ItemOption { OptionId = (i + o) % 60 + 1, Value = 0.01f });
            hero.ItemInventory.Add(item.ItemIdx, item);
        }
        return new() { ActiveHeroIdx = 1, HeroList = { hero } };
    }
}
