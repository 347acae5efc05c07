/*
 * Checks which models and textures the lobby's heroes are drawn with, and which effects surround a
 * partner with cores. A test starts a LobbyFixture, which can prepare the hero's data before the
 * lobby opens, then changes outfits through Players or moves to another place. Wear changes the
 * data alone; a model shows the change when its outfit is next put on or removed. ArmorOf compares
 * the outfit a model has noted with the mesh it really draws.
 */
using Engine.Graphics;
using Game.App;
using Game.Battle;
using Game.Render;
using Game.UI.Lobby;
using Rules.Model;
using Rules.Tables;
using static Game.Tests.LobbyFixture;

namespace Game.Tests;

public sealed class LobbyOutfitTests
{
    const int SinasArmor = 121225001;
    const int SinasSnowCoat = 221033002;
    const int RaisHat = 231023001;
    const ItemEquipSlotType Coat = ItemEquipSlotType.COSTUME_ARMOR;

    static VezPlayerManager Players => VezPlayerManager.Instance;

    [Fact]
    public void The_hero_wears_its_costume_over_its_gear_and_in_the_chosen_colour()
    {
        using var lobby = new LobbyFixture(hero => Wear(hero, color: 0));
        // This armour is Sina_ARMOR_2 when it shows. The costume is Sina_ARMOR_3, with the texture
        // Frost_1 for colour 0 and Frost_3 for colour 3.
        var gear = OutfitData.Find(ItemEquipSlotType.ARMOR, SinasArmor)!;
        Assert.Equal(("Sina_ARMOR_3", "Frost_1"), ArmorOf(Hero));

        // Outside the collection view the costume stays on top, so putting on gear changes nothing
        // to be seen.
        Players.EquipOutfit(gear, isCollectionView: false);
        Assert.Equal(("Sina_ARMOR_3", "Frost_1"), ArmorOf(Hero));

        // In the collection view the piece itself is shown, even over a costume.
        Players.EquipOutfit(gear, isCollectionView: true);
        Assert.Equal(("Sina_ARMOR_2", null), ArmorOf(Hero));

        // The new colour is in the data only; removing the viewed armour then makes the model
        // dress again from that data.
        Wear(VezDataManager.Hero, color: 3);
        Players.RemoveOutfit(ItemEquipSlotType.ARMOR);
        Assert.Equal(("Sina_ARMOR_3", "Frost_3"), ArmorOf(Hero));

        // The costume comes off while the hero is hidden. The default clothes that replace it must
        // come in hidden as well, or a part of an unseen hero would appear.
        Hero.SetVisible(false);
        VezDataManager.Hero.EquipCostume(1, false);
        Players.RemoveOutfit(Coat);
        Assert.Equal(("Sina_ARMOR_1", null), ArmorOf(Hero));
        Assert.DoesNotContain(Hero.GameObject.GetAllBelow<Renderer>(), renderer => renderer.Enabled);
    }

    [Fact]
    public void Another_players_hero_wears_what_fits_it_and_else_its_own_clothes()
    {
        using var lobby = new LobbyFixture();
        // Only the coat can be worn here: it covers the armour. The hat is another hero's, the
        // gloves carry an armour's number, the weapon's number does not fit either and a ring has
        // no model. Those slots fall back to the hero's own first models.
        var other = new OvrinCommon.PVPOtherHero
        {
            HeroIdx = 901,
            HeroId = (int)CharacterConstant.SINA,
            RenderItemIdMap =
            {
                [(int)Coat] = SinasSnowCoat,
                [(int)ItemEquipSlotType.ARMOR] = SinasArmor,
                [(int)ItemEquipSlotType.COSTUME_HELMET] = RaisHat,
                [(int)ItemEquipSlotType.GLOVES] = SinasArmor,
                [(int)ItemEquipSlotType.WEAPON] = 12345,
                [(int)ItemEquipSlotType.RING] = 1,
            },
        };
        VezDataManager.ArenaPVPData.UpdateArenaPvPOtherHeroList([other]);
        lobby.GoTo(ELobbySectorType.ArenaMatching, "Lobby/ArenaMatchingSector");
        Events.CreateMatchingPlayer(other);

        var model = Players.GetPlayer(901)!.Get<LobbyPlayerLifeObject>()!;
        Assert.Equal(["Sina_Weapon_1,Sina_Weapon_1L", "Sina_HELMET_1", "Sina_ARMOR_3", "Sina_GLOVES_1", "Sina_SHOES_1"],
            Enumerable.Range(1, 5).Select(slot => model.EquipSet[(OutfitSlot)slot]!.ModelPath));
        // Dressing the own hero must leave the other one alone, though both are the same
        // character.
        Players.EquipOutfit(OutfitData.Find(ItemEquipSlotType.ARMOR, SinasArmor)!, isCollectionView: true);
        Assert.Equal(("Sina_ARMOR_3", "Sina_ARMOR_2"), (ArmorOf(model).Model, ArmorOf(Hero).Model));
    }

    [Fact]
    public void Every_look_of_the_tables_can_be_put_on()
    {
        using var lobby = new LobbyFixture();
        List<OutfitData> looks =
        [
            .. Tables.ItemEquip.Collection.Values.Select(row => new OutfitData(row)),
            .. Tables.ItemCostume.Collection.Values.Select(row => new OutfitData(row)),
        ];
        // Looks that share a model are put on once, which spares repeated work. Their textures may
        // still differ, so these are checked at the end over the full list.
        foreach (var hero in looks.DistinctBy(look => look.ModelPath).GroupBy(look => look.Character))
        {
            // One model tries on all looks of its character in turn, so a part left over from the
            // look before would show in the counts below.
            var model = Spawner.SpawnImmediate(hero.Key, -1, eLobbyPlayerFsm.NIdle, true, 0)!;
            foreach (var look in hero)
            {
                model.EquipOutfit(look, isCollectionView: true);
                var skins = model.GameObject.GetAllBelow<SkinnedMeshRenderer>();
                Assert.Equal(5, skins.Count);
                // A missing bone would mean that a part doesn't fit the skeleton it was put on.
                Assert.All(skins, skin => Assert.DoesNotContain(null, skin.Bones));
                // Weapons are held as plain meshes, not skins, and Sina carries one in each of two
                // models.
                var weapons = model.GameObject.GetAllBelow<MeshRenderer>().Count(held => held.Name.Contains("_Weapon_"));
                Assert.Equal(hero.Key == CharacterConstant.SINA ? 2 : 1, weapons);
            }
        }
        Assert.All(looks.Select(look => look.TexturePath).Distinct().Except(["0"]),
            name => Assert.True(Base.Content.Exists<Texture>("Player/Texture/" + name), name));
    }

    [Theory]
    [InlineData(29, "")]
    [InlineData(35, "Growth_Motes")]
    [InlineData(40, "Growth_Circle Growth_Motes")]
    public void A_partners_cores_show_around_it_while_it_is_seen(int level, string effects)
    {
        using var lobby = new LobbyFixture(hero =>
        {
            for (var place = 1; place <= 3; place++)
                hero.core_Equipped[(CoreSlotType)place] = Core.Create(new OvrinCommon.Core
                {
                    CoreIdx = place,
                    CoreId = 2100 + place,
                    Level = level,
                    Equipped = true,
                });
            // Comes after the three cores are in place, since the set is worked out from them. At
            // level 29 it gives no effect, at 35 the motes, at 40 the circle too.
            hero.UpdateCoreSetInfo();
        });
        Assert.Equal(effects, Shown());
        // The partner is not among those shown in the raid room, so its effects must go with it
        // and return when it does.
        lobby.GoTo(ELobbySectorType.Raid, "Lobby/RaidRoom_1");
        Assert.Equal("", Shown());
        lobby.GoTo(ELobbySectorType.Previous);
        Events.ChangeLobbyCreature();
        lobby.Play();
        Assert.Equal(effects, Shown());

        // Sorted by name, so the order in which effects were made doesn't matter.
        static string Shown() => string.Join(" ", VezEffectManager.Instance.GameObject
            .GetAllBelow<ParticleScaler>()
            .Select(effect => effect.Name.Replace("(Clone)", ""))
            .Where(name => name.StartsWith("Growth"))
            .Order());
    }

    static void Wear(HeroData hero, uint color)
    {
        var coat = new OvrinCommon.Costume { CostumeIdx = 1, CostumeId = SinasSnowCoat, CostumeColor = color };
        // The costume has to be known to the hero before it can be put on by its index. A second
        // call uses index 1 again and so recolours the same costume.
        hero.UpdateCostume(Costume.Create(coat));
        hero.EquipCostume(1, true);
    }

    /// <summary>The armour that somebody is drawn with.</summary>
    static (string Model, string? Texture) ArmorOf(LobbyPlayerLifeObject one)
    {
        // Fails unless exactly one armour is drawn, so an old one left beneath the new is noticed.
        var skin = Assert.Single(one.GameObject.GetAllBelow<SkinnedMeshRenderer>(), skin => skin.Name == "ARMOR_01");
        var model = one.EquipSet[OutfitSlot.Armor]!.ModelPath;
        var template = VezAssetBundleManager.ResourcesLoad<Engine.Core.GameObject>("Player/" + model)!;
        Assert.Same(template.GetBelow<SkinnedMeshRenderer>(inactive: true)!.Mesh, skin.Mesh);
        // Gives null when the material has no texture, or one without a path.
        return (model, Path.GetFileName(skin.SharedMaterials[0].Texture?.Path));
    }
}
