using Google.Protobuf;
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;

namespace Server.Tests;

public sealed class CompanionRuleTests : BagRules
{
    const int Cinder = 2001;
    const uint Fist = 1101;

    [Fact]
    public void Followers_bring_from_an_errand_what_its_panel_foretells()
    {
        var errand = Tables.FollowerRequest.Collection.Values.First();
        var dice = new Random(7);
        foreach (var party in (int[][])[[3, 3, 3, 3], [1, 4, 4, 4], [1, 2, 3, 4]])
        {
            const int Times = 4000;
            var brought = Enumerable.Range(0, Times).CountBy(_ => Errands.Draw(errand, party, dice)).ToDictionary();
            foreach (var grade in party.Distinct())
            {
                var times = brought.GetValueOrDefault(Errands.GetReward(errand, grade));
                Assert.Equal(Errands.GetPercent(party, grade), times * 100.0 / Times, 3.0);
            }
        }
    }

    List<long> GiveFollowers(int count) => server.Act(player, call => Enumerable.Range(1, count).Select(id =>
    {
        var follower = new OvrinCommon.Follower { FollowerIdx = call.NextIndex(), FollowerId = id, Grade = 1 };
        call.Hero.FollowerList.Add(follower.FollowerIdx, follower);
        return follower.FollowerIdx;
    }).ToList());

    [Fact]
    public void Who_is_out_from_a_place_that_the_board_no_longer_has_comes_home_and_its_price_comes_back()
    {
        var party = GiveFollowers(3);
        server.Act(player, call =>
        {
            party.ForEach(index => call.Hero.FollowerList[index].Requesting = true);
            var place = new OvrinCommon.RequestForFollower
            {
                FollowerRequestIdx = call.NextIndex(), SlotId = 4, Opened = true, Requesting = true, RequestId = 1,
            };
            place.FollowerIdxList.Add(party);
            call.Hero.RequestForFollowerMap.Add(place.FollowerRequestIdx, place);
        });

        var again = new Player(server.Port, player.PlatformId);

        var hero = again.Login.UserInfo.HeroList.Single();
        Assert.Equal((3, 0), (hero.RequestForFollowerMap.Count, hero.FollowerList.Values.Count(follower => follower.Requesting)));
        var (material, count) = Errands.GetReward(Tables.FollowerRequest.Collection[1], grade: 1);
        Assert.Equal($"{(int)RewardType.MONEY}:{(int)MoneyType.CASH}:200|{(int)RewardType.MATERIAL}:{material}:{count}",
            again.Ask<MailBoxResponse>(MsgID.MsgGetMailList, new MailBoxRequest()).MailList.Single().ItemString);
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)]
    [InlineData(5, false)]
    public void Four_run_an_errand_no_more_and_no_less(int count, bool isSent)
    {
        var party = GiveFollowers(count);
        var place = Hero.RequestForFollowerMap.Values.Single(place => place.Opened).FollowerRequestIdx;

        var (_, reply) = player.Send(MsgID.MsgStartRequestForFollower, new StartRequestForFollowerRequest
        {
            RequestForFollowerIdx = place, FollowerIdxList = { party },
        });

        Assert.Equal(isSent, reply!.ErrorCode == ErrorCode.Ok);
        Assert.Equal(isSent ? count : 0, Hero.FollowerList.Values.Count(follower => follower.Requesting));
    }

    [Fact]
    public void Every_work_costs_what_its_table_says()
    {
        server.Act(player, call =>
        {
            call.Hero.Level = 40;
            foreach (var id in Tables.Storage.Collection.Keys)
                Bag.Add(call, id, 500);
            foreach (var id in Tables.SoulStone.Collection.Keys)
                Bag.AddSouls(call, id, 500);
        });
        foreach (var row in Tables.FollowerBase.Collection.Values.Take(Errands.Party))
            Costs(MoneyType.GOLD, row.m_iSummonGold, new SummonFollowerRequest { FollowerId = (int)row.m_uID });
        var follower = Hero.FollowerList.Values.First();
        Costs(MoneyType.GOLD,
            Tables.FollowerBase.Collection[(uint)follower.FollowerId].GetPromotionInfo((GradeType)follower.Grade)!.m_iPromotionGold,
            new PromotionFollowerRequest { FollowerIdx = follower.FollowerIdx });
        Costs(MoneyType.GOLD, Tables.PossessionBase.Collection.Values.First(row => row.m_uPCTIDRef == Cinder).m_iSummonGold,
            new PossessionHeroSummonMonsterRequest { SummonMonsterPcid = Cinder });

        var art = Hero.CreatureSkillList
            .First(skill => new Rules.Model.ActiveSkill(skill).GetSkillGrowthState(40) == SkillData.GrowthState.Acquirable);
        Costs(MoneyType.GOLD, new Rules.Model.ActiveSkill(art).Context.m_iLearnGold,
            new SkillOpenRequest { OpenSkill = new() { SkillType = 1, SkillIdx = art.SkillIdx } });
        var gift = new ReqUpgradeSkill
        {
            SkillType = (int)SkillType.PASSIVE_SKILL, SkillIdx = Hero.PassiveSkillList[0].SkillIdx, PassiveSubType = 1,
        };
        Costs(MoneyType.GOLD, new Rules.Model.PassiveSkill(Hero.PassiveSkillList[0]).ConsumeGold, new SkillUpgradeRequest
        {
            HeroIdx = Hero.HeroIdx, UpgradeSkill = gift,
        });
        var rage = Hero.PatternSkillList
            .Where(skill => !skill.Activated)
            .First(skill => new RageSkill(skill).PatternSkillContext is { m_iCashForBuy: > 0, m_iOpenLv: <= 40 });
        Costs(MoneyType.CASH, new RageSkill(rage).PatternSkillContext.m_iCashForBuy,
            new PatternSkillBuyRequest { PatternSkillIdx = rage.SkillIdx });
        Costs(MoneyType.GOLD, new RageSkill(rage).PatternSkillContext.m_iEnchantGold,
            new PatternSkillEnchantRequest { PatternSkillIdx = rage.SkillIdx });

        Costs(MoneyType.CASH, Tables.FollowerRequestList.Collection[2].m_iExtendCash, new ExtendRequestForFollowerListRequest());
        Assert.Equal(ErrorCode.Ok, Send(new RenewalRequestForFollowerRequest())); // the first of a day is free
        Costs(MoneyType.CASH, Errands.GetRenewalPrice(1), new RenewalRequestForFollowerRequest());
        var place = Hero.RequestForFollowerMap.Values.First(place => place.Opened);
        Assert.Equal(ErrorCode.Ok, Send(new StartRequestForFollowerRequest
        {
            RequestForFollowerIdx = place.FollowerRequestIdx, FollowerIdxList = { Hero.FollowerList.Keys },
        }));
        var errand = Tables.FollowerRequest.Collection[(uint)place.RequestId];
        Costs(MoneyType.CASH, Errands.GetFinishPrice(errand, errand.m_iRequestTime - 3),
            new ClearRequestForFollowerRequest { RequestForFollowerIdx = place.FollowerRequestIdx, UseCashOpen = true });

        var (money, price) = Forge.PriceOfPage(Tables.ItemRunePage.Collection[2]);
        Costs(money, price, new OpenRunePageRequest { RunePageId = 2, IsForceOpen = money == MoneyType.CASH });
        var red = Enumerable.Range(1, 6).First(slot => Forge.ColorOfSlot(1, slot) == RuneEquipSlot.RED);
        var set = new EquipRuneStoneRequest
        {
            RuneStoneIdx = Rune(Fist), RunePageIdx = Hero.RunepageList.Values.Single(page => page.RunePageId == 1).RunePageIdx,
            RuneSlot = red, IsEquip = true,
        };
        Assert.Equal(ErrorCode.Ok, Send(set));
        set.IsEquip = false;
        Costs(MoneyType.GOLD, Tables.ItemRune.Collection[Fist].m_iRemoveGold, set);
    }

    void Costs(MoneyType money, int price, IMessage request)
    {
        var before = server.Act(player, call => Wallet.Balance(call, money));
        Assert.Equal((request, ErrorCode.Ok), (request, Send(request)));
        Assert.Equal((request, price, true), (request, before - server.Act(player, call => Wallet.Balance(call, money)), price > 0));
    }

    [Fact]
    public void What_a_new_hero_cannot_have_is_refused_and_costs_nothing()
    {
        var hero = Hero;
        var known = Name(PCSkillSet.SKILL1_BASIC);
        var unknown = Name(PCSkillSet.UNIQUE_LINK);
        var master = new ReqUpgradeSkill
        {
            SkillType = (int)SkillType.PASSIVE_SKILL, SkillIdx = hero.Master1PassiveSkillList[0].SkillIdx, PassiveSubType = 2,
        };
        var rage = hero.PatternSkillList[1].SkillIdx;
        foreach (var (code, id, request) in (ReadOnlySpan<(ErrorCode, MsgID, IMessage)>)
        [
            (ErrorCode.NotExistTargetSkill, MsgID.MsgSkillUpgrade, new SkillUpgradeRequest { HeroIdx = hero.HeroIdx }),
            (ErrorCode.DoSkillOpenFirst, MsgID.MsgSkillUpgrade, new SkillUpgradeRequest { HeroIdx = hero.HeroIdx, UpgradeSkill = unknown }),
            (ErrorCode.InsufficientSkillPoint, MsgID.MsgSkillUpgrade, new SkillUpgradeRequest { HeroIdx = hero.HeroIdx, UpgradeSkill = known }),
            (ErrorCode.MasterLevelShortage, MsgID.MsgSkillUpgrade, new SkillUpgradeRequest { HeroIdx = hero.HeroIdx, UpgradeSkill = master }),
            (ErrorCode.ActiveSkillAlreadyOpen, MsgID.MsgSkillOpen, new SkillOpenRequest { OpenSkill = known }),
            (ErrorCode.NotAvailableForOpenSkill, MsgID.MsgSkillOpen, new SkillOpenRequest { OpenSkill = unknown }),
            (ErrorCode.TanscendFail, MsgID.MsgSkillTranscend, new SkillTranscendRequest { UpgradeSkill = known }),
            (ErrorCode.InvalidSkillType, MsgID.MsgSkillEquip, new SkillEquipRequest { EquipSkill = known }),
            (ErrorCode.NotAvailableForOpenSkill, MsgID.MsgPatternSkillBuy, new PatternSkillBuyRequest { PatternSkillIdx = rage }),
            (ErrorCode.DoSkillOpenFirst, MsgID.MsgPatternSkillEquip, new PatternSkillEquipRequest { PatternSkillIdx = rage, EquipSkillsetType = 13 }),
            (ErrorCode.DoSkillOpenFirst, MsgID.MsgPatternSkillEnchant, new PatternSkillEnchantRequest { PatternSkillIdx = rage }),
            (ErrorCode.PossessionNotPossessionMonster, MsgID.MsgPossessionHeroSummonMonster, new PossessionHeroSummonMonsterRequest { SummonMonsterPcid = 1 }),
            (ErrorCode.PossessionNotHaveMonster, MsgID.MsgPossessionHeroEquipMonster, new PossessionHeroEquipMonsterRequest { EquipMonsterPcid = Cinder }),
            (ErrorCode.PossessionNotHaveMonster, MsgID.MsgPossessionMonsterAwake, new PossessionMonsterAwakeRequest { AwakeMonsterPcid = Cinder }),
        ])
            Assert.Equal((id, code), (id, player.Send(id, request).Item2!.ErrorCode));
        foreach (var (id, request) in (ReadOnlySpan<(MsgID, IMessage)>)
        [
            (MsgID.MsgSummonFollower, new SummonFollowerRequest { FollowerId = 1 }),
            (MsgID.MsgPromotionFollower, new PromotionFollowerRequest { FollowerIdx = 7 }),
            (MsgID.MsgSellSoul, new SellSoulRequest { SoulIdx = 7, SellCount = -5 }),
            (MsgID.MsgClearRequestForFollower, new ClearRequestForFollowerRequest { RequestForFollowerIdx = hero.RequestForFollowerMap.Keys.First() }),
        ])
            Assert.NotEqual((id, ErrorCode.Ok), (id, player.Send(id, request).Item2!.ErrorCode));
        var after = Hero;
        Assert.Equal((hero.Gold, hero.HaveSkillPoint, hero.ActiveSkillList, hero.PatternSkillList),
            (after.Gold, after.HaveSkillPoint, after.ActiveSkillList, after.PatternSkillList));

        ReqUpgradeSkill Name(PCSkillSet set) => new()
        {
            SkillType = 1, SkillIdx = hero.ActiveSkillList.Single(skill => skill.SkillsetType == (int)set).SkillIdx,
        };
    }
}
