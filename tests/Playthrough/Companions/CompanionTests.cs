using Engine.Graphics;
using Engine.Graphics.Particles;
using Engine.UI;
using Game.App;
using Game.Battle;
using Game.UI.Companions;
using Game.UI.Framework;
using Game.UI.Inventory;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;

namespace Playthrough.Tests;

/// <summary>Spirits, followers and their errands, from the lobby.</summary>
public sealed class CompanionTests : Journey
{
    const uint Cinder = 2001;
    const uint Moat = 2002;

    // Texts.
    const uint Followers = 1015;
    const uint ErrandsOfMenu = 1020;
    const uint IsAwake = 222000020;
    const uint StillAsleep = 222000021;
    const uint NobodyWalksWithYou = 250030003;

    /// <summary>The follower who walks with the hero, while the others run errands.</summary>
    const uint Company = 1;

    static readonly uint[] party = [2, 5, 6, 7];

    Person player = null!;

    static HeroData Hero => VezDataManager.Hero;

    void BeginRich(string name, SystemLanguage language) =>
        player = Begin($"{name}{language.ToString()[..2]}", CharacterConstant.SINA, language,
            "setlevel 40", "setstory 15", "setzarn 10",
            "addgold 900000000", "addcash 2000", "addmaterials 900", "addsouls 900");

    [Theory]
    [MemberData(nameof(Languages))]
    public void A_spirit_is_called_raised_and_dressed_and_a_piece_moves_to_another(SystemLanguage language)
    {
        BeginRich("Spirit", language);
        var sword = Hero.GetEquipItemData(ItemEquipSlotType.WEAPON)!.item_id;
        player.Cheat($"additem {sword}");
        OpenFromHero(Texts.Spirits);
        player.Shoot("none");
        Call(Moat);
        player.Click("Button_Awake"); // the notice that this is too early catches no click
        player.Click("Close");
        Call(Cinder);
        player.Click("Button_Equip");
        PassDialogs();
        Assert.Equal((int)Cinder, Hero.EquipedPossession?.iPCId);
        player.Shoot("equipped");
        SeeTheBadges();

        Promote();
        Awaken();
        var power = Hero.GetStatusInfo().GetHeroWarPoint();
        PutOn(sword, isTakenAway: false);
        Assert.True(Hero.GetStatusInfo().GetHeroWarPoint() > power);
        player.Click("Close");
        Pick<PossessionScrollItemModule>(Hero.GetPossession(Moat)!.TID);
        PutOn(sword, isTakenAway: true);
        Assert.Empty(Hero.GetPossession(Cinder)!.GetEquipItem!);
        Assert.Single(Hero.GetPossession(Moat)!.GetEquipItem!);
        player.Click("Button_Equip");
        PassDialogs();

        VezProxyManager.GetGameProxy()!.ShowPopupUI(PopupUIType.LobbyPossessionItem);
        player.Click<InvenScrollItem>("the sword", row => row.Alive && row.ITEM_ID == sword);
        player.Shoot("whole-screen");
        var step = Hero.GetPossession(Cinder)!.AwakeStep;
        player.CompareWithFreshSignIn();
        OpenFromHero(Texts.Spirits);
        var cinder = Hero.GetPossession(Cinder)!;
        Assert.Equal((5, step), (cinder.Grade, cinder.AwakeStep));
        player.Shoot("again");
    }

    [Fact]
    public void Spirits_that_have_come_leave_no_dot_after_a_sign_in()
    {
        BeginRich("All", SystemLanguage.English);
        foreach (var spirit in Hero.Spirits.ToList())
        {
            VezNetworkManger.Web!.ReqPossessionHeroSummonMonster(spirit.PcId);
            player.WaitForServer();
        }
        player.StartAgain();
        player.Watch(1);
        player.Shoot("lobby");
        Assert.All(Hero.Spirits, spirit => Assert.True(spirit.IsSommon));
        Assert.False(VezBadgeManager.Instance.GetValue(NoticeableType.Hero_Possession_Summonable));
    }

    void Call(uint spirit)
    {
        Pick<PossessionScrollItemModule>(Hero.GetPossession(spirit)!.TID);
        player.Shoot("picked");
        Assert.Contains(Person.Seen<LobbyPlayerLifeObject>(), model => model.PcInfo?.m_uID == spirit);
        player.Click("Button_Summon");
        player.Shoot("summon");
        Work("called");
        Assert.True(Hero.GetPossession(spirit)!.IsSommon);
    }

    void Promote()
    {
        for (var grade = 2; grade <= 5; grade++)
        {
            var gold = Hero.gold;
            var price = Hero.GetPossession(Cinder)!.PossessionInfo.m_iPromotionGold;
            player.Click("Button_Promotion");
            if (grade == 3)
                player.Shoot("promotion");
            Work(grade == 3 ? "promoted" : null);
            Assert.Equal((grade, gold - price), (Hero.EquipedPossession!.iGrade, Hero.gold));
        }
    }

    /// <summary>Tries to wake it until it has both woken and slept on.</summary>
    void Awaken()
    {
        var seen = new HashSet<bool>();
        while (seen.Count < 2)
        {
            var step = Hero.EquipedPossession!.iAwakeStep;
            var gold = Hero.gold;
            player.Click("Button_Awake");
            if (seen.Count == 0)
                player.Shoot("awakening");
            player.Click("Button_Confirm");
            player.WaitForServer();
            var hasWoken = Hero.EquipedPossession!.iAwakeStep == step + 1;
            player.Read(hasWoken ? IsAwake : StillAsleep);
            Assert.True(Hero.gold < gold);
            if (seen.Add(hasWoken))
                player.Shoot(hasWoken ? "awake" : "asleep");
            player.Click("Btn_Compose");
        }
    }

    void PutOn(uint piece, bool isTakenAway)
    {
        player.Click("Button_Inventory");
        player.Click<InvenScrollItem>("the piece", row => row.Alive && row.ITEM_ID == piece);
        player.Shoot("piece");
        player.Click("the card's button", ButtonOfCard);
        if (isTakenAway)
            player.Click(Confirm);
        player.WaitForServer();
        player.Click("Button_Done");

        static RectTransform? ButtonOfCard() =>
            Person.Seen<PossessionItemPreviewModule>().Single().Transform.FindDescendant("Button_Equip") as RectTransform;
    }

    [Theory]
    [MemberData(nameof(Languages))]
    public void Followers_are_called_and_promoted_and_come_back_from_an_errand_while_the_game_is_closed(SystemLanguage language)
    {
        BeginRich("Pals", language);
        OpenFromHero(Followers);
        player.Shoot("none");
        foreach (var id in (uint[])[Company, .. party])
        {
            Pick<FollowerScrollItemModule>(id);
            player.Watch(1);
            player.Shoot("picked");
            Assert.Equal(new(1, 1, 1, 0.39f), ColorOfCircle);
            player.Click("Button_Summon");
            Result(id == Company ? "called" : null);
            if (id == Company)
                RaiseToTheTop();
            player.Click("Close");
        }
        player.Shoot("all");
        Assert.Equal(new(1, 0.89f, 0, 0.39f), ColorOfCircle);
        player.Click("Button_Errands");
        player.Shoot("board");
        player.Click("Button_Open");
        player.Click(Confirm);
        player.Click("Button_Renew");
        player.WaitForServer();
        Assert.Equal(2, Hero.RequestForFollowerMap.Values.Count(place => place.Opened));
        Assert.Equal(1, Hero.followerRequestRenewalCount);

        SendThem();
        player.Click("Button_Cancel");
        player.Click(Confirm);
        player.WaitForServer();
        Assert.DoesNotContain(Hero.FollowerDataList.Values, follower => follower.Requesting);
        SendThem();
        player.Shoot("running");
        player.CompareWithFreshSignIn();
        WelcomeThemBack();
    }

    [Theory]
    [MemberData(nameof(Languages))]
    public void The_fourth_follower_leaves_the_heros_side_for_an_errand(SystemLanguage language)
    {
        BeginRich("Four", language);
        foreach (var id in party)
        {
            VezNetworkManger.Web!.ReqSummonFollower((int)id);
            player.WaitForServer();
        }
        VezNetworkManger.Web!.ReqEquipFollower(Hero.GetFollower(party[0])!.IDX, true);
        PassDialogs();
        OpenFromHero(Followers);
        player.Click("Button_Errands");
        player.Click("the first place", FirstPlace);
        player.Click("Button_Choose");
        player.Shoot("three");
        player.Click("Button_Company");
        player.WaitFor("the fourth", () => Person.Seen<FollowerScrollItemModule>().Count(row => row.Alive) == Errands.Party);
        foreach (var id in party)
            Pick<FollowerScrollItemModule>(id);
        player.Shoot("four");
        player.Click("Button_Ok");
        player.Click("Button_Start");
        player.Click(Confirm);
        player.WaitForServer();
        Assert.Equal(Errands.Party, Hero.FollowerDataList.Values.Count(follower => follower.Requesting));
        Assert.Null(VezPlayerManager.Instance.GetFollower(party[0])); // nor does he walk on in the lobby
    }

    /// <summary>The colour of the circle behind a follower, which tells his grade.</summary>
    static Color ColorOfCircle => Person.Seen<ParticleSystem>().Single(one => one.Name == "Rune_Magic_Main").Colors[0];

    void RaiseToTheTop()
    {
        player.Click("Button_Preview");
        player.Watch(1.4f);
        player.ShootNow("movie");
        player.Click("Close");
        player.Click("Button_Equip");
        PassDialogs();
        player.Click("Button_Promotion");
        player.Shoot("promotion");
        while (Hero.GetFollower(1u)!.Grade < GradeType.GRADE_ANCIENT)
            Work(Hero.GetFollower(1u)!.Grade == GradeType.GRADE_MAGIC ? "promoted" : null);
        var gold = Hero.gold;
        var stones = Hero.GetSoulStoneCount(1);
        player.Click("Button_Sell");
        player.Click("More");
        player.Click("More");
        player.Shoot("sale");
        player.Click("Button_Confirm");
        player.Click(Confirm);
        PassDialogs();
        Assert.Equal(gold + 1000, Hero.gold);
        Assert.Equal(stones - 2, Hero.GetSoulStoneCount(1));
        player.Click("Close");
        player.Click("Button_UnEquip");
        player.WaitForServer();
        player.Click("Button_Equip");
        PassDialogs();
    }

    void SendThem()
    {
        player.Click("the first place", FirstPlace);
        player.Click("Button_Choose");
        player.WaitFor("who walks with the hero", SaysThatPipStays);
        foreach (var id in party)
            Pick<FollowerScrollItemModule>(id);
        player.Shoot("picker");
        player.Click("Button_Ok");
        player.Click("Button_Start");
        player.Click(Confirm);
        player.WaitForServer();
        Assert.Equal(Errands.Party, Hero.FollowerDataList.Values.Count(follower => follower.Requesting));

        static bool SaysThatPipStays() =>
            Person.Sees("Pip walks with you and stays here.") || Person.Sees("핍은 함께 다니는 중이라 보낼 수 없습니다.");
    }

    void WelcomeThemBack()
    {
        player.StartAgain(() => server.Skip(TimeSpan.FromHours(8)));
        VezUIManager.Instance.HideAllPopupUI();
        var materials = Hero.MapMaterial.Values.Sum(stack => stack.Count);
        player.Click("More");
        player.Watch(1);
        player.Click(ErrandsOfMenu);
        player.Click("the first place", FirstPlace);
        player.Shoot("back");
        player.Click("Button_Finish");
        player.WaitForServer();
        player.Watch(0.5f);
        player.Shoot("reward");
        PassDialogs();
        Assert.True(Hero.MapMaterial.Values.Sum(stack => stack.Count) > materials);
        Assert.DoesNotContain(Hero.FollowerDataList.Values, follower => follower.Requesting);
        player.CompareWithFreshSignIn();
    }

    static RectTransform? FirstPlace() =>
        Person.Seen<FollowerRequestModule>().FirstOrDefault()?.Transform.GetChild(0) as RectTransform;

    void OpenFromHero(uint screen)
    {
        VezUIManager.Instance.HideAllPopupUI();
        player.Click("HeroInfo");
        player.Click(screen);
        player.WaitForServer();
    }

    void Pick<T>(uint id) where T : CompanionTile =>
        player.Click<T>($"the companion {id}", row => row.Alive && row.ITEM_ID == id);

    void Work(string? picture)
    {
        player.Click("Button_Confirm");
        Result(picture);
    }

    void Result(string? picture)
    {
        player.WaitForServer();
        if (picture != null)
            player.Shoot(picture);
        player.Click("Btn_Compose");
    }

    void PassDialogs()
    {
        player.WaitForServer();
        player.Watch(0.5f);
        while (VezUIManager.Instance.GetActivePopup() == PopupUIType.MsgOpenGet)
        {
            player.Click(Confirm);
            player.Watch(0.5f);
        }
    }

    void SeeTheBadges()
    {
        VezUIManager.Instance.HideAllPopupUI();
        player.Click("HeroInfo");
        player.Read(NobodyWalksWithYou);
        var badge = Person.Seen<PossessionEquipInfoUI>().Single().GameObject;
        Assert.Contains(badge.GetAllBelow<Portrait>(), portrait => portrait.GameObject.ActiveSelf);
        player.Shoot("badges");
        player.Click(Texts.Spirits);
        player.WaitForServer();
        Pick<PossessionScrollItemModule>(Hero.GetPossession(Cinder)!.TID);
    }
}
