/*
 * Dresses a compiled hero in changing helmets and weapons through EquipExChanger and looks at what
 * hangs on him after each change. The body comes from BodyCompilerTests.Compile, so it shares that
 * small skeleton and its moves.
 */
using Engine.Core;
using Engine.Graphics;
using Game.Battle;
using Rules.Tables;

namespace Tools.Tests;

public sealed class OutfitTests
{
    /// <summary>
    /// The body wears HELMET_01 and the first weapon from the start. The outfit Hero_HELMET_2
    /// brings a part that is also called HELMET_01, so old and new can't be told apart by name.
    /// </summary>
    const string Hero = """
        <Body plan="Small" moves="Small">
          <Solid on="Spine"/>
          <Part name="HELMET_01"><Solid on="Spine1"/></Part>
          <Weapon name="Hero_Weapon_1" hand="1" worn="true"><Solid/></Weapon>
          <Weapon name="Hero_Weapon_2"><Solid/></Weapon>
          <Outfit name="Hero_HELMET_2"><Part name="HELMET_01"><Solid on="Spine1"/></Part></Outfit>
        </Body>
        """;

    [Fact]
    public void Clothes_follow_the_heros_own_bones_and_give_way_to_the_next_ones()
    {
        using var project = BodyCompilerTests.Compile(Hero, "Player/Hero");
        _ = new World();
        var hero = EngineObject.Instantiate(Content.Load<GameObject>("Player/Hero")!);
        var changer = new EquipExChanger(hero);
        var hand = hero.Transform.FindDescendant("Bip001 Prop1")!;
        var before = hero.Transform.FindDescendant("HELMET_01");

        // Leaves the first look, returns to it and leaves it again, so each piece is both put on
        // and replaced.
        foreach (var look in new[] { 2, 1, 2 })
        {
            changer.Equip(Piece($"Hero_HELMET_{look}", ItemEquipSlotType.HELMET, ItemType.ITEM_HELMET));
            changer.Equip(Piece($"Hero_Weapon_{look},0", ItemEquipSlotType.WEAPON, ItemType.ITEM_WEAPON));

            // Single fails if the previous helmet is still there, as well as if the new one is
            // missing.
            var helmet = Assert.Single(hero.GetAllBelow<SkinnedMeshRenderer>(), r => r.Name == "HELMET_01");
            // A helmet bound to a skeleton of its own would not move with the hero, so each bone
            // must lead up to him.
            Assert.All(helmet.Bones, bone => Assert.Same(hero.Transform, bone.Root));
            var weapon = Assert.Single(hand.GameObject.GetAllBelow<MeshRenderer>());
            Assert.Equal($"Hero_Weapon_{look}(Clone)", weapon.Transform.Parent!.Name);
        }
        Assert.True(before == null); // what it came in is gone
    }

    static Rules.Model.OutfitData Piece(string model, ItemEquipSlotType slot, ItemType type) =>
        new(new ItemEquipInfo { m_szModelFile = model, m_eEquipSlot = slot, m_eSubClass = type, m_iAddModelFile = 1 });
}
