using Engine.Input;
using Game.App;
using Game.Battle;
using Game.UI.Companions;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using Tools.Bench.Battle;

namespace Playthrough.Tests;

/// <summary>Skills grow in the lobby, and it shows in the next battle.</summary>
public sealed class CompanionSkillTests : BagJourney
{
    // Texts.
    const uint Skills = 207000007;
    const uint Passive = 207070003;
    const uint Defence = 255090019;
    const uint Arts = 207070005;
    const uint NoAngrier = 223000024;

    const uint WhiteAnger = 2;
    const uint Cinder = 2001;

    Person player = null!;

    static PlayerFsmLifeObject? Fighter => VezPlayerManager.Instance.GetMainPlayerScript() as PlayerFsmLifeObject;

    void OpenSkills(string name, SystemLanguage language)
    {
        player = Begin($"{name}{language.ToString()[..2]}", CharacterConstant.SINA, language,
            "setlevel 30", "addgold 90000000", "addcash 350", "addmaterials 900");
        player.Click("HeroInfo");
        player.Click(Skills);
    }

    [Theory]
    [MemberData(nameof(Languages))]
    public void A_skill_is_learned_raised_and_transcended_and_a_reset_gives_every_point_back(SystemLanguage language)
    {
        OpenSkills("Adept", language);
        var points = Hero.GetAvailableSkillPoint();
        player.Shoot("active");
        for (var level = 2; level <= 5; level++)
            Press("Button_Enhance");
        player.Shoot("top");
        Press("Button_Transcend");
        Assert.Equal(1, Hero.GetActiveSkillData(PCSkillSet.SKILL1_BASIC)!.Level);
        Assert.Equal(points - 7, Hero.GetAvailableSkillPoint());

        player.Click(Arts);
        var finisher = Hero.GetCreatureSkillData(PCSkillSet.SKILL2_LINK2)!;
        var books = Hero.GetMaterialCount(finisher.LearnMaterialId);
        player.Click<ActiveSkillItem>("the last link", slot => slot.Entity == finisher);
        player.Click("Button_Learn");
        player.Shoot("learn");
        Agree(player);
        Assert.Equal(1, finisher.Level);
        Assert.Equal(books - 3, Hero.GetMaterialCount(finisher.LearnMaterialId));

        var power = Hero.GetStatusInfo().GetHeroWarPoint();
        player.Click(Passive);
        player.Click(Defence);
        Press("Button_Enhance");
        Assert.True(Hero.GetStatusInfo().GetHeroWarPoint() > power);
        player.Shoot("passive");
        player.CompareWithFreshSignIn();

        VezProxyManager.GetGameProxy()!.ShowPopupUI(PopupUIType.LobbySkillUI);
        player.Click("Button_Reset");
        player.Click(Confirm);
        player.WaitForServer();
        Assert.Equal(points, Hero.GetAvailableSkillPoint());
        Assert.Equal(1, Hero.GetCreatureSkillData(PCSkillSet.SKILL2_LINK2)!.Level);
        SeeWhatNoTabOffers();
        player.WaitForServer();
        Assert.Equal(PCSkillSet.DEFENCE, Hero.GetEquippedSurvivalSkill(bHero: false)!.SkillSetType);
        player.CompareWithFreshSignIn();
    }

    [Theory]
    [MemberData(nameof(Languages))]
    public void A_raised_skill_a_bought_rage_and_a_spirit_are_fought_with(SystemLanguage language)
    {
        OpenSkills("Fury", language);
        var first = Hero.GetActiveSkillData(PCSkillSet.SKILL1_BASIC)!;
        for (var press = 0; press < 2; press++)
            Person.Seen<ActiveSkillModule>().Single().OnUIClickEnhance();
        player.WaitForServer();
        Assert.Equal(2, first.Level);
        player.Read("81% (+3%)");

        var rage = BuyRage();
        player.Cheat("setstory 5", "setzarn 10");
        VezNetworkManger.Web!.ReqPossessionHeroSummonMonster(Cinder);
        VezNetworkManger.Web.ReqPossessionHeroEquipMonster(Cinder);
        player.WaitForServer();
        player.CompareWithFreshSignIn();
        VezUIManager.Instance.HideAllPopupUI();
        player.Click("WorldMap");
        player.Click("Story");
        player.Click("Start");
        player.WaitFor("the battle", () =>
        {
            Trial.SkipTalk();
            return Trial.HasBegun && Person.CanClick("Skill_1");
        });
        Assert.Equal(0.81f, Fighter!.GetSkillDmgPer(first.TemplateId), 0.005f);

        Fighter.SetForceRagePointMax();
        Keep(Key.R, "rage", () => Fighter.IsRageMode());
        Keep(Key.K, "the rage skill", () => Fighter.CurSkillInfo == rage.Context);
        player.Watch(0.3f);
        player.ShootNow("raging");
        Keep(Key.E, "the spirit", () => Fighter?.PcInfo?.m_uID == Cinder);
        player.Watch(2);
        player.ShootNow("spirit");
    }

    RageSkill BuyRage()
    {
        var rage = Hero.RageSkillList.Single(skill => skill.PatternSkillContext.m_uGroupID == WhiteAnger);
        player.Click("Btn_Rage");
        player.Click<RageSkillItem>("the second rage", row => row.Alive && row.ITEM_ID == WhiteAnger);
        player.Shoot("rage");
        player.Click("Button_Guide");
        player.Click("Right");
        player.Shoot("guide");
        player.Click("Close");
        player.Click("Button_Preview");
        player.Watch(1.35f);
        player.ShootNow("movie");
        player.Click("Close");
        player.Click("Button_Buy");
        Agree(player);
        Assert.True(rage.IsOpened);
        Assert.Equal(0, VezDataManager.User.cash_point);
        player.Click("Button_Equip");
        player.Shoot("where");
        player.Click("Button_Enchant");
        player.Shoot("upgrade");
        while (rage.Level < rage.LevelMax)
        {
            Press("Button_Confirm");
            if (rage.Level == 1)
                player.Shoot("stronger");
            player.Click("Btn_Compose");
        }
        player.Read(NoAngrier);
        player.Click(Confirm);
        player.WaitForPopup(PopupUIType.LobbySkillUI); // the panel has closed
        Press("Equip_Btn");
        Assert.Equal(PCSkillSet.NONE, rage.SkillSetType); // whoever has raised it meanwhile says anew that it is to be placed
        player.Click("Button_Equip");
        Press("Equip_Btn");
        return rage;
    }

    void Press(string button)
    {
        player.Click(button);
        player.WaitForServer();
    }

    /// <summary>Presses a key until it has brought something.</summary>
    void Keep(Key key, string what, Func<bool> isSo)
    {
        for (var presses = 0; !isSo(); presses++)
        {
            Assert.True(presses < 600, $"{key} did not bring {what}");
            Trial.SkipTalk();
            player.Press(key);
        }
    }

    /// <summary>Opens a page that has been withdrawn, and that of dodging and guarding.</summary>
    void SeeWhatNoTabOffers()
    {
        var screen = Person.Seen<SkillPopupUI>().Single();
        screen.Show(null);
        player.Click(Arts);
        screen.TemporaryShutdownFatalModule(true);
        Agree(player);
        var first = Hero.GetActiveSkillData(PCSkillSet.SKILL1_BASIC);
        Assert.Contains(Person.Seen<ActiveSkillItem>(), slot => slot.Entity == first);

        var guard = Hero.ActiveSkillList.First(skill =>
            skill is { SkillSetType: PCSkillSet.DEFENCE, OwnerType: CharacterType.HERO });
        Person.Seen<ActiveSkillModule>().Single().OnModuleEnable(guard.TabType);
        player.Click<ActiveSkillItem>("the guard", slot => slot.Entity == guard);
        player.Shoot("escape");
        Person.Seen<ActiveSkillModule>().Single().OnUIClickEquip();
    }
}
