using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Companions;
using Server.Deeds;
using Server.Gear;
using ActiveSkill = OvrinCommon.ActiveSkill;
using Item = OvrinCommon.Item;
using PassiveSkill = OvrinCommon.PassiveSkill;

namespace Tools.Economy;

/// <summary>What makes him stronger. He keeps some gold back for what matters more.</summary>
partial class HonestPlayer
{
    const CodexLineType Collected = CodexLineType.LINE7;

    /// <summary>The ticket that changes an option.</summary>
    static readonly uint SecondThoughts =
        Tables.Storage.Collection.Values.First(row => row.m_eMaterialSubType == MaterialSubType.FREE_OPTION).m_uID;

    List<Item> Worn => [.. H.ItemInventory.Values.Where(item => item.Equipped && item.Row() is { m_iisEnchantBool: not 1 })];

    IEnumerable<Item> Loose => H.ItemInventory.Values.Where(item => !item.Equipped
        && item.PreSetBit == 0
        && item.PossessionIdx == 0
        && item.ItemIdx != heir
        && item.Row() is { m_iEnchantExp: > 0, m_iisSellBool: 0 });

    IEnumerable<PassiveSkill> PassiveSkills =>
        [.. H.PassiveSkillList, .. H.Master1PassiveSkillList, .. H.Master2PassiveSkillList];

    /// <summary>The loose piece that he strengthens while nothing that he wears can be.</summary>
    long heir;

    void Grow()
    {
        var mode = Diary.Mode;
        Diary.Mode = "";
        OpenBoxes();
        Gear();
        Craft();
        Reroll();
        Skills();
        Runes();
        Cores();
        Followers();
        Spirits();
        Costumes();
        Diary.Mode = mode;
    }

    void Costumes()
    {
        var fitting = H.CostumeList.Values.Where(costume => costume.Row().m_eCharacter.Suits(Look));
        foreach (var place in fitting.GroupBy(costume => costume.Row().m_eEquipSlot).ToList())
            if (place.MaxBy(costume => (costume.Grade, costume.Equipped)) is { Equipped: false } better)
                Did(new EquipCostumeRequest { Equipped = true, CostumeList = { better.CostumeIdx } });
    }

    void OpenBoxes()
    {
        foreach (var stack in H.Material.Values.Where(stack => stack.MaterialEa > 0).ToList())
        {
            var id = (uint)stack.MaterialId;
            if (!Tables.RandomBoxMaterial.Contains(id))
                continue;
            for (var count = Bag.Count(Look, id); count > 0; count = Bag.Count(Look, id))
            {
                MakeRoom();
                if (!Did(new UseStorageItemRequest { MaterialIdx = stack.MaterialIdx, Count = Math.Min(10, count) }))
                    break;
            }
        }
        foreach (var box in H.MapOvrinBoxInventory.Values.ToList())
        {
            var keys = Bag.Count(Look, Tables.OvrinBox.Collection[(uint)box.OvrinBoxID].m_uCommonMateriallTIDRef);
            var open = Math.Min(Math.Min(box.OvrinBoxCount, 10), keys);
            if (open <= 0)
                continue;
            MakeRoom();
            Did(new OpenOvrinBoxRequest { OvrinBoxID = box.OvrinBoxID, OpenCount = open });
        }
    }

    /// <summary>Before anything comes in: what is worn stays, the rest is taken apart or sold.</summary>
    void MakeRoom()
    {
        if (Bag.Room(Look, RewardType.ITEMEQUIP) < 25)
        {
            Gear();
            var items = Loose.OrderBy(item => item.Grade).Take(60).Select(item => item.ItemIdx).ToList();
            if (items.Count > 0)
                Did(new DecompositionItemRequest { ItemList = { items } });
        }
        if (Bag.Room(Look, RewardType.ITEMRUNE) < 15)
        {
            Runes();
            var loose = H.RunestoneList.Values.Where(rune => !rune.Equipped);
            var runes = loose.OrderBy(rune => rune.Grade).Take(50).Select(rune => rune.RuneIdx).ToList();
            if (runes.Count > 0)
                Did(new SellRuneStoneRequest { SellRuneList = { runes } });
        }
        if (Bag.Room(Look, RewardType.ITEMCORE) < 15)
        {
            Cores();
            var loose = H.CoreInventory.Values.Where(core => !core.Equipped);
            var cores = loose.OrderBy(core => core.CoreType).Take(50).Select(core => core.CoreIdx).ToList();
            if (cores.Count > 0)
                Did(new SellCoreRequest { SellCoreIdx = { cores } });
        }
        if (Bag.Room(Look, RewardType.ITEMCOSTUME) < 15)
        {
            var loose = H.CostumeList.Values.Where(costume => !costume.Equipped);
            var costumes = loose.OrderBy(costume => costume.Grade).Take(40).Select(costume => costume.CostumeIdx).ToList();
            if (costumes.Count > 0)
                Did(new SellCostumeRequest { CostumeList = { costumes } });
        }
    }

    /// <summary>
    /// What a piece is worth to him: its main value, and a little for what else it has. Of the sets he collects one.
    /// </summary>
    static double Worth(Item item) => Worth(item, item.Level);

    static double Worth(Item item, int level)
    {
        var row = item.Row();
        var ofSet = 1.0;
        if (row.m_eAttribute != ItemAttribute.NORMAL)
            ofSet = row.m_eCodexLineType == Collected ? 1.1 : 1.03;
        return Forge.ValueAt(row, item.Value, level) * (1 + 0.12 * item.Grade) * ofSet * (1 + 0.01 * item.Options.Count);
    }

    void Gear()
    {
        WearBetter();
        while ((Weakest() ?? Heir()) is { } weakest)
        {
            var price = 0L;
            var melted = Loose.Where(item => item.Grade <= weakest.Grade + 1)
                .OrderBy(item => item.Grade)
                .Take(Forge.MostMaterials)
                .TakeWhile(item => (price += item.Row().m_iEnchantGold) < H.Gold).Select(item => item.ItemIdx).ToList();
            if (melted.Count == 0
                || !Did(new EnchantItemRequest { TargetItemIdx = weakest.ItemIdx, UseItemIdxList = { melted } }))
                break;
        }
        foreach (var item in Worn.Where(item => item.Level >= Forge.TopLevel && Forge.Promoted(item.Row()) != null))
            if (item.Row() is var row
                && H.Gold >= row.m_iPromotionGold
                && Bag.Count(Look, row.m_uPromotionItemMaterialTIDRef) >= row.m_iPromotionNeedValue)
                Did(new ItemPromotionRequest { TargetItemIdx = item.ItemIdx, UseMaterialItemCount = row.m_iPromotionNeedValue });

        Item? Weakest() => Worn.Where(item => item.Level < Forge.TopLevel)
            .MinBy(item => (item.Level / 5, item.Row().m_eEquipSlot));
    }

    void WearBetter()
    {
        var fitting = H.ItemInventory.Values.Where(item => item.PossessionIdx == 0 && item.Row().m_eCharacter.Suits(Look));
        foreach (var place in fitting.GroupBy(item => item.Row().m_eEquipSlot).ToList())
            if (place.MaxBy(Worth) is { Equipped: false } better
                && (better.Row().m_eCodexLineType != CodexLineType.NONE
                    || better.Row().m_eEquipSlot == ItemEquipSlotType.TITLE))
                Did(new EquipItemRequest { Equipped = true, ItemList = { better.ItemIdx }, PreSetID = (int)ITEM_PRESET.One });
    }

    /// <summary>One that would be better than the worn one if it were as strong.</summary>
    Item? Heir()
    {
        if (H.ItemInventory.GetValueOrDefault(heir) is not { Equipped: false, PossessionIdx: 0, Level: < Forge.TopLevel } chosen)
            chosen = Worn.SelectMany(worn => Loose.Where(item => CouldReplace(item, worn))).MaxBy(item => item.Level);
        heir = chosen?.ItemIdx ?? 0;
        return chosen;

        bool CouldReplace(Item item, Item worn) =>
            item.Row().m_eEquipSlot == worn.Row().m_eEquipSlot
            && item.Row().m_eCharacter.Suits(Look)
            && Worth(item, Forge.TopLevel) > Worth(worn) * 1.05;
    }

    /// <summary>Options that help in every fight.</summary>
    static readonly OptionType[] wanted =
    [
        OptionType.ATK_UP_FIX, OptionType.ATK_UP_PER, OptionType.DEF_UP_FIX, OptionType.DEF_UP_PER, OptionType.MAX_HP_UP_FIX,
        OptionType.MAX_HP_UP_PER, OptionType.CRI_RATE_UP_PER, OptionType.PNT_UP_PER,
    ];

    /// <summary>With gold to spare he changes what is worst about what he wears, until it is good.</summary>
    void Reroll()
    {
        foreach (var item in Worn.Where(item => item.Grade >= (int)GradeType.GRADE_LEGENDARY && item.Options.Count > 0))
        {
            var place = item.OptionChangeCount > 0
                ? item.ChangeOption
                : item.Options.IndexOf(item.Options.MinBy(Quality)!);
            for (var now = item; Quality(now.Options[place]) < GoodEnough(); now = H.ItemInventory[item.ItemIdx])
            {
                var price = Forge.OptionChangePrice(now.Row(), now.OptionChangeCount);
                var hasTicket = Bag.Count(Look, SecondThoughts) > 0;
                if (!hasTicket && H.Gold < price * 10L
                    || !Did(new ChangeOptionRequest { TargetItemIdx = item.ItemIdx, OptionIndex = place, UseTicket = hasTicket }))
                    break;
            }
        }

        double GoodEnough() => H.Gold switch
        {
            > 4_000_000 => 0.85,
            > 2_000_000 => 0.6,
            _ => 0.4,
        };

        static double Quality(OvrinCommon.ItemOption option)
        {
            var row = Tables.ItemOption.Collection[(uint)option.OptionId];
            return wanted.Contains(row.m_eOption)
                ? (option.Value - row.m_fOption5thMin) / (row.m_fOption1stMax - row.m_fOption5thMin)
                : 0;
        }
    }

    /// <summary>What would be worn, and boxes, as long as there is plenty of what they take.</summary>
    void Craft()
    {
        while (Tables.ManufactureLevel.Collection.GetValueOrDefault((uint)H.ManufactureLevel) is { m_iCraftCharge: > 0 and var price }
            && H.Gold > price * 3
            && Did(new ManufactureLevelUpRequest())) ;
        foreach (var recipe in Tables.Manufacture.Collection.Values.Where(IsOpen).Select(row => new ProductionData(row)).ToList())
            while (H.Gold > recipe.Info.m_iCraftGold * 3 && Wants(recipe) && recipe.Materials.All(Has) && Make(recipe)) ;

        bool IsOpen(ManufactureInfo row) =>
            row.m_iisDisplayBool != 0
            && row.m_iManufactureLevel <= H.ManufactureLevel
            && row.m_eCharacterConstant.Suits(Look);

        bool Make(ProductionData recipe) => Did(new ManufactureItemRequest
        {
            ManufactureId = (int)recipe.ID,
            Count = 1,
            ItemIdx = Piece(recipe)?.ItemIdx ?? 0,
        });

        static bool IsGear(ProductionEntityBase material) => material.TableType == CraftMaterialTableType.ITEMEQUIP;

        bool Has(ProductionEntityBase material) =>
            IsGear(material) || Bag.Count(Look, material.ID) >= material.NeedCount + NeededToPromote(material.ID);

        // What a recipe makes into something better.
        Item? Piece(ProductionData recipe) => recipe.Materials.FirstOrDefault(IsGear) is { } piece
            ? H.ItemInventory.Values.Where(item => item.ItemId == piece.ID).MaxBy(item => item.Level)
            : null;

        bool Wants(ProductionData recipe)
        {
            var made = recipe.ProductionItemID;
            return recipe.MakesGear
                ? IsBetter(Tables.ItemEquip.Collection[made]) && (!recipe.Materials.Any(IsGear) || Piece(recipe) != null)
                : Tables.RandomBoxMaterial.Contains(made)
                    || Bag.Count(Look, made) < Math.Max(10, NeededToPromote(made));
        }

        bool IsBetter(ItemEquipInfo made) =>
            Worn.All(item => item.Row().m_eEquipSlot != made.m_eEquipSlot || item.Grade < (int)made.m_eGrade);

        int NeededToPromote(uint material) => Worn.Select(item => item.Row())
            .Where(row => Forge.Promoted(row) != null && row.m_uPromotionItemMaterialTIDRef == material)
            .Sum(row => row.m_iPromotionNeedValue);
    }

    void Skills()
    {
        RaisePassiveSkills();
        LearnActiveSkills();
        RaiseActiveSkills();
        foreach (var rage in H.PatternSkillList.Where(rage => rage.Activated).ToList())
            if (new RageSkill(rage) is { NextLevel: not null, PatternSkillContext: var row }
                && H.Gold > row.m_iEnchantGold * 2
                && Bag.Count(Look, row.m_uEnchantStorageTIDRef) >= row.m_iEnchantMaterialValue)
                Did(new PatternSkillEnchantRequest { PatternSkillIdx = rage.SkillIdx });
    }

    static ReqUpgradeSkill Name(long skill, SkillType type, int tier = 0) =>
        new() { SkillIdx = skill, SkillType = (int)type, PassiveSubType = tier };

    void RaisePassiveSkills()
    {
        PassiveSkill[][] tiers = [[.. H.PassiveSkillList], [.. H.Master1PassiveSkillList], [.. H.Master2PassiveSkillList]];
        for (var tier = 0; tier < tiers.Length; tier++)
            foreach (var skill in tiers[tier])
            {
                var below = tier == 0
                    ? null
                    : tiers[tier - 1].FirstOrDefault(other => other.PassiveSkillSlot == skill.PassiveSkillSlot);
                var name = Name(skill.SkillIdx, SkillType.PASSIVE_SKILL, tier + 1);
                while (CanRaise(skill.SkillIdx, below)
                    && Did(new SkillUpgradeRequest { HeroIdx = H.HeroIdx, UpgradeSkill = name })) ;
            }
    }

    /// <param name="below">Its neighbour in the tier before.</param>
    bool CanRaise(long skill, PassiveSkill? below)
    {
        if (PassiveSkills.FirstOrDefault(one => one.SkillIdx == skill) is not { } now)
            return false;
        var known = new Rules.Model.PassiveSkill(now);
        var masterLevel = H.Level < Levels.Last ? 0 : account.User.MasterLevel;
        return known.Level < known.LevelMax
            && H.Gold >= known.ConsumeGold
            && known.CanRise(below == null ? null : new(below), H.Level, masterLevel);
    }

    List<ActiveSkill> Active() => [.. H.ActiveSkillList, .. H.CreatureSkillList];

    void LearnActiveSkills()
    {
        foreach (var skill in Active().Where(skill => skill.SkillLevel == 0))
            if (new Rules.Model.ActiveSkill(skill) is { LearnMaterialNeedNum: > 0 } known
                && Levels.RowOf(skill)!.m_iLearnLv <= H.Level
                && Bag.Count(Look, known.LearnMaterialId) >= known.LearnMaterialNeedNum)
                Did(new SkillOpenRequest { OpenSkill = Name(skill.SkillIdx, SkillType.ACTIVE_SKILL) });
    }

    void RaiseActiveSkills()
    {
        for (var goesOn = true; goesOn && H.HaveSkillPoint > 0;)
        {
            goesOn = false;
            foreach (var skill in Active().Where(skill => skill.SkillLevel > 0))
            {
                var known = new Rules.Model.ActiveSkill(skill);
                if (known.ConsumeSkillPoint > H.HaveSkillPoint)
                    continue;
                var name = Name(skill.SkillIdx, SkillType.ACTIVE_SKILL);
                goesOn |= known.GetSkillGrowthState(H.Level) switch
                {
                    SkillData.GrowthState.Upgradable =>
                        Did(new SkillUpgradeRequest { HeroIdx = H.HeroIdx, UpgradeSkill = name }),
                    SkillData.GrowthState.Transcendible => Did(new SkillTranscendRequest { UpgradeSkill = name }),
                    _ => false,
                };
            }
        }
    }

    void Runes()
    {
        foreach (var row in Tables.ItemRunePage.Collection.Values)
        {
            var (money, price) = Forge.PriceOfPage(row);
            if (row.m_uID == H.RunepageList.Count + 1
                && row.m_iOpenLevel <= H.Level
                && (money == MoneyType.CASH ? Garnet : H.Gold) >= price)
                Did(new OpenRunePageRequest { RunePageId = (int)row.m_uID, IsForceOpen = money == MoneyType.CASH });
        }
        foreach (var page in H.RunepageList.Values.ToList())
            for (var slot = 1; slot <= 6; slot++)
                Fill(page, slot);
        foreach (var rune in H.RunestoneList.Values
            .Where(rune => rune is { Equipped: true, Grade: < 6 } && H.Gold > rune.Row().m_iPromotionGold * 2)
            .OrderBy(rune => rune.Grade)
            .ToList())
        {
            var used = H.RunestoneList.Values.Where(other => IsFood(other, rune))
                .Take(rune.Row().m_iPromotionRuneNum)
                .Select(other => other.RuneIdx).ToList();
            if (used.Count == rune.Row().m_iPromotionRuneNum)
                Did(new PromotionRuneStoneRequest { TargetRune = rune.RuneIdx, MaterialRuneList = { used } });
        }

        static bool IsFood(RuneStone other, RuneStone rune) =>
            !other.Equipped
            && Forge.AreAlike(other.Row(), rune.Row())
            && other.Row().m_eEquipSlot == rune.Row().m_eEquipSlot;
    }

    /// <summary>Puts the best loose rune into a slot, if it is better than the one there.</summary>
    void Fill(RunePage page, int slot)
    {
        var color = Forge.ColorOfSlot((uint)page.RunePageId, slot);
        var there = H.RunestoneList.Values.FirstOrDefault(rune =>
            rune.Equipped && rune.EquippedPageIdx == page.RunePageIdx && rune.EquippedSlot == slot);
        var best = H.RunestoneList.Values.Where(rune => !rune.Equipped && rune.Row().m_eEquipSlot == color)
            .MaxBy(rune => (rune.Grade, -rune.RuneId));
        if (best == null || best.Grade <= (there?.Grade ?? 0))
            return;
        Did(new EquipRuneStoneRequest
        {
            RuneStoneIdx = best.RuneIdx,
            RunePageIdx = page.RunePageIdx,
            RuneSlot = slot,
            IsEquip = true,
        });
    }

    void Cores()
    {
        var fitting = H.CoreInventory.Values.Where(core => core.Row().m_eCharacter.Suits(Look));
        foreach (var place in fitting.GroupBy(core => core.CoreSlotType).ToList())
            if (place.MaxBy(core => (core.Equipped && core.Level > 4, core.CoreType, core.Level)) is { Equipped: false } better)
                Did(new EquipCoreRequest { CoreIdx = better.CoreIdx, IsEquip = true });
        for (var n = 0; n < 60 && H.CoreInventory.Values.Where(core => core.Equipped).MinBy(core => core.Level) is { } weakest; n++)
        {
            var hero = Stats.Model(Look);
            var price = hero.GetCore(weakest.CoreIdx)!.EnchantPrice;
            var stone = Tables.ItemCoreEnchantMaterial.Collection.Keys
                .Where(id => Bag.Count(Look, id) > 0).DefaultIfEmpty().Max();
            if (stone == 0
                || price <= 0
                || weakest.Level >= hero.GuardianCoreStat.LevelCap
                || H.Gold < price * 2
                || !Did(new EnchantCoreRequest { CoreIdx = weakest.CoreIdx, EnchantStoneId = (int)stone }))
                break;
        }
    }

    void Followers()
    {
        foreach (var row in Tables.FollowerBase.Collection.Values)
            if (H.FollowerList.Values.All(follower => follower.FollowerId != row.m_uID)
                && SoulCount(row.m_uSoulStoneTIDRef) >= row.m_iSummonSoulStone
                && H.Gold >= row.m_iSummonGold)
                Did(new SummonFollowerRequest { FollowerId = (int)row.m_uID });
        foreach (var follower in AtHome().ToList())
            while (Tables.FollowerBase.Collection[(uint)follower.FollowerId] is var row
                && H.FollowerList[follower.FollowerIdx] is { Grade: < 6 } now
                && row.GetPromotionInfo((GradeType)now.Grade) is { } price
                && H.Gold > price.m_iPromotionGold * 2
                && SoulCount(row.m_uSoulStoneTIDRef) >= price.m_iPromotionSoulStone
                && Did(new PromotionFollowerRequest { FollowerIdx = follower.FollowerIdx })) ;
        if (AtHome().MaxBy(follower => (follower.Grade, -follower.FollowerId)) is { Equipped: false } companion)
            Did(new EquipFollowerRequest { FollowerIdx = companion.FollowerIdx, IsEquip = true });

        IEnumerable<OvrinCommon.Follower> AtHome() => H.FollowerList.Values.Where(follower => !follower.Requesting);
    }

    void Spirits()
    {
        List<PossessionMonster> Own() => Look.State<OwnSpirits>().All;
        foreach (var row in Tables.PossessionBase.Collection.Values.Where(row => row.m_iGradeNum == 1))
            if (Own().All(own => own.MonsterPcid != row.m_uPCTIDRef)
                && H.Gold > row.m_iSummonGold * 2
                && PossessionData.GetSummonMaterials(row)
                    .All(need => need.Material == 0 || Bag.Count(Look, need.Material) >= need.Count))
                Did(new PossessionHeroSummonMonsterRequest { SummonMonsterPcid = (int)row.m_uPCTIDRef });
        if (Own().FirstOrDefault() is not { } first)
            return;
        if (!first.IsEquipped)
            Did(new PossessionHeroEquipMonsterRequest { EquipMonsterPcid = first.MonsterPcid });
        for (var i = 0; i < Own().Count; i++) // the first before the others
        {
            while (Own()[i].Grade < 6
                && Row() is var row
                && H.Gold > row.m_iPromotionGold * 2
                && Bag.Count(Look, row.m_uPromotionStorageTIDRef) >= row.m_iPromotionValue
                && Did(new PossessionMonsterPromotionRequest { PromotionMonsterPcid = Own()[i].MonsterPcid })) ;
            while (Own()[i].Grade >= 5
                && Tables.PossessionAwake.GetPossessionAwakeInfo(Row().m_uPossessionAwakeTIDRef, Own()[i].AwakeStep + 1) is { } step
                && H.Gold > step.m_iAwakeGold * 2
                && Bag.Count(Look, step.m_uAwakeStorageTIDRef) >= step.m_iAwakeValue
                && Did(new PossessionMonsterAwakeRequest { AwakeMonsterPcid = Own()[i].MonsterPcid })) ;

            PossessionInfo Row()
            {
                var own = Own()[i];
                return Tables.PossessionBase.GetPossessionInfoThroughPCID((uint)own.MonsterPcid, (GradeType)own.Grade)!;
            }
        }
        Equip(Own()[0]);
    }

    /// <summary>Gives a spirit what the hero doesn't wear, and changes only for what is clearly better.</summary>
    void Equip(PossessionMonster spirit)
    {
        var fitting = H.ItemInventory.Values.Where(item =>
            !item.Equipped
            && item.PreSetBit == 0
            && item.Grade <= spirit.Grade
            && item.Row() is { m_iisSellBool: 0, m_ePossessionEquipSlot: > 0 } row
            && row.m_eCharacter.Suits(Look));
        foreach (var place in fitting.GroupBy(item => (int)item.Row().m_ePossessionEquipSlot).ToList())
            if (place.MaxBy(item => Worth(item) * (item.PossessionIdx != 0 ? 1.05 : 1)) is { PossessionIdx: 0 } better)
                Did(new PossessionMonsterChangeEquipItemRequest
                {
                    MonsterPcid = spirit.MonsterPcid,
                    ChangedItems = { [place.Key] = better.ItemIdx },
                });
    }
}
