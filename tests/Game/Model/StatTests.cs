using Rules.Model;
using Rules.Tables;

namespace Game.Tests;

public sealed class StatTests
{
    readonly SampleAccount account = new();

    /// <summary>Everything that a hero can have of one kind of thing, and beside it what must not count.</summary>
    void Equip()
    {
        var hero = account.Hero;
        account.Add(SampleAccount.Sword, 1, 50, 2, ((int)OptionType.ATK_UP_FIX, 30), ((int)OptionType.CRI_RATE_UP_PER, 4800));
        account.Add(SampleAccount.Mail, 3, 20, 0, ((int)OptionType.STUN_RES_UP_PER, 0.2f));
        account.Add(SampleAccount.Ring, 1, 100, 0, ((int)OptionType.MAX_HP_UP_FIX, 50));
        account.Add(SampleAccount.Sword, 2, 9999, 0, ((int)OptionType.ATK_UP_FIX, 9999));
        account.AddRune(1, 0.25f, ((int)OptionType.ATK_UP_FIX, 10), ((int)OptionType.ATK_UP_FIX, 9999));
        account.AddRune(0, 9);
        for (var slot = CoreSlotType.WEAPON; slot <= CoreSlotType.ACCESSORY; slot++)
            account.AddCore(slot, 15);
        var hat = new OvrinCommon.Costume
        {
            CostumeIdx = account.NextIndex(),
            CostumeId = (int)SampleAccount.Hat,
            Equipped = true,
            Option = { new OvrinCommon.ItemOption { OptionId = 1, Value = 0.25f } },
        };
        hero.CostumeList.Add(hat.CostumeIdx, hat);
        hero.EquippedCostumeList.Add(hat.CostumeIdx);
        hero.PassiveSkillList[0].SkillLevel = 1;
        hero.PassiveSkillList[0].OptionValue = 0.5f;
        hero.Master1PassiveSkillList[0].SkillLevel = 1;
        hero.Master1PassiveSkillList[0].OptionValue = 0.3f;
        hero.FollowerList.Add(1, new() { FollowerIdx = 90, FollowerId = (int)SampleAccount.Follower, Grade = 1, Equipped = true });
        hero.EquipFollowerIdx = 90;
        hero.EquippedPossessionMonster = new()
        {
            PossessionIdx = 1L << 40,
            MonsterPcid = 2001,
            Grade = 1,
            AwakeStep = 1,
            IsEquipped = true,
        };
    }

    [Fact]
    public void All_38_stats_are_what_a_hand_counts()
    {
        Equip();

        var stats = account.Login().GetStatusInfo();

        var expected = new Dictionary<StatusType, float>
        {
            [StatusType.ATK] = 247, // (100 hero + 20 level + 50 * 1.2 sword + 30 + 10) * 1.1 set + 5 guardian
            [StatusType.DEF] = 126, // (50 + 10 + 20 mail) * 1.5 passive + 6
            [StatusType.HP] = 1492, // (1000 + 200 + 100 ring + 50) * 1.1 follower + 7
            [StatusType.Critical] = 0.05f, // (1200 + 4800) / 120000
            [StatusType.CriticalDmgPer] = 1.75f,
            [StatusType.AttackSpeed] = 1,
            [StatusType.StunTimeShorten] = 0.44f, // 0.2, and 0.3 of the rest
            [StatusType.SkillAddDmgPer] = 0.25f,
            [StatusType.GetGoldAdd] = 0.5f,
            [StatusType.PossessionATK] = 7, [StatusType.PossessionDEF] = 8, [StatusType.PossessionHP] = 9,
            [StatusType.PossessionAwakeOptionType] = (int)StatusType.HP, [StatusType.PossessionAwakeOptionValue] = 77,
        };
        foreach (var stat in Enum.GetValues<StatusType>())
            Assert.Equal((stat, expected.GetValueOrDefault(stat)), (stat, MathF.Round(stats[stat], 5)));
        // 4149.6 + 18000 + 0.75 * 60000 + 0.25 * 40000 + 10742.4 + 302.4
        Assert.Equal(88194, stats.WarPoint);
    }

    [Fact]
    public void A_server_comes_to_the_same_numbers_and_a_client_takes_them_as_they_are()
    {
        Equip();
        var hero = account.Login();
        var sent = StatusInfo.ConvertToCommonStatusInfo(hero.GetStatusInfo());
        sent.FATK = 1000;

        hero.ApplyStatusInfoUpdate(OvrinCommon.StatusInfo.Parser.ParseFrom(Google.Protobuf.MessageExtensions.ToByteArray(sent)));
        Assert.Equal((1000, 126, 88194), (hero.GetStatusInfo().ATK, hero.GetStatusInfo().DEF, hero.GetHeroWarPoint));

        hero.ApplyStatusInfoUpdate(null);
        Assert.Equal(1000, hero.GetStatusInfo().ATK);
        hero.RefreshStatusInfo();
        Assert.Equal(247, hero.GetStatusInfo().ATK);
    }

    [Fact]
    public void What_the_spirit_wears_can_be_counted_alone()
    {
        Equip();
        var worn = account.Add(SampleAccount.Sword, (int)OvrinCommon.ITEM_PRESET.Possession, 10, 0,
            ((int)OptionType.ATK_UP_FIX, 3), ((int)OptionType.STUN_RES_UP_PER, 0.25f));
        account.Hero.EquippedPossessionMonster.EquippedItemSlotMap[1] = worn.ItemIdx;

        OptionType[] kinds = [OptionType.ATK_UP_FIX, OptionType.STUN_RES_UP_PER, OptionType.MAX_HP_UP_FIX, OptionType.SLOW_RES_UP_PER];
        Assert.Equal([3, 0.75f, 0, 1], kinds.Select(new CalculateHeroState(account.Login()).GetPossessionItemOption));
        Assert.Equal(261, account.Login().GetStatusInfo().ATK); // and with the hero's own: (220 + 10 sword + 3) * 1.1 + 5
    }

    [Fact]
    public void A_thousand_of_attack_is_worth_16800()
    {
        var stats = new StatusInfo();
        stats.SetValue(StatusType.ATK, 1000);
        Assert.Equal(16800, stats.WarPoint);
    }

    [Fact]
    public void Another_preset_is_another_hero()
    {
        Equip();
        var hero = account.Login();
        hero.SelectPresetId = 2; // the second sword and the same mail
        hero.RefreshStatusInfo();

        Assert.Equal(22146, hero.GetStatusInfo().ATK); // (120 + 9999 + 9999 + 10) * 1.1 + 5
    }
}
