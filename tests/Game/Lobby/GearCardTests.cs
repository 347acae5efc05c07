/*
 * Checks the colours in which the gear preview card writes the two effect lines of a unique piece.
 * The hero is stripped and given three pieces before the lobby opens, then Light opens the card
 * for each and reduces its text to the colour names, which are compared in the order helmet,
 * boots, clothes.
 */
using Engine.UI;
using Game.UI.Framework;
using Game.UI.Inventory;
using Rules.Tables;

namespace Game.Tests;

public sealed class GearCardTests
{
    const long Helmet = 901, Boots = 902, Clothes = 903;

    /// <summary>The first line of a unique piece is a value, the second something that happens now and then.</summary>
    [Fact]
    public void What_a_unique_piece_gives_is_lit_when_it_counts()
    {
        using var lobby = new LobbyFixture(hero =>
        {
            // Gear from the new hero is taken away, so that only the pieces added below are owned.
            foreach (var own in hero.GetEquipItemData())
                hero.RemoveItem(own.item_idx);
            // The filter has to leave one row per slot: ToDictionary throws on a second row for
            // the same slot, and a slot without a row fails at the lookup.
            var morrow = Tables.ItemEquip.Collection.Values
                .Where(row => row is
                {
                    m_eAttribute: ItemAttribute.UNIQUE,
                    m_eGrade: GradeType.GRADE_HERO,
                    m_eCharacter: CharacterConstant.SINA,
                    m_eCodexLineType: CodexLineType.LINE8,
                })
                .ToDictionary(row => row.m_eEquipSlot, row => (int)row.m_uID);
            Wear(Helmet, ItemEquipSlotType.HELMET);
            Wear(Boots, ItemEquipSlotType.SHOES);
            // The clothes are not worn by the hero but by a possession. Both sides must name each
            // other: the item through PossessionIdx 9, the possession through its slot map.
            hero.AddItem(new()
            {
                ItemIdx = Clothes,
                ItemId = morrow[ItemEquipSlotType.ARMOR],
                Grade = 4,
                PreSetBit = (int)OvrinCommon.ITEM_PRESET.Possession,
                PossessionIdx = 9,
            }, false);
            hero.AddPossession(new()
            {
                PossessionIdx = 9,
                MonsterPcid = 2001,
                Grade = 4,
                IsEquipped = true,
                EquippedItemSlotMap = { [(int)PossessionMonsterEquipSlot.POSSESSION_ARMOR] = Clothes },
            });

            // Puts the piece into the preset that is selected now, which makes it worn.
            void Wear(long index, ItemEquipSlotType slot) => hero.AddItem(new()
            {
                ItemIdx = index,
                ItemId = morrow[slot],
                Grade = 4,
                PreSetBit = hero.SelectPresetId,
            }, false);
        });

        Assert.Equal(["orange orange", "grey grey", "orange grey"], new[] { Helmet, Boots, Clothes }.Select(Light));

        string Light(long piece)
        {
            const PopupUIType gearCard = PopupUIType.LobbyHeroInvenPreview_Equip;
            var card = VezUIManager.Instance.ShowSubPopupUI<ItemPreviewModule>(gearCard, piece)!;
            // The world has to run a little before the texts of the card are read.
            lobby.Play();
            var effects = card.GameObject.GetBelow<ItemAttributeView>()!.GameObject
                .GetAllBelow<Text>()
                .Single(text => text.Value.Contains("<color="));
            // Skip(1) drops what stands before the first tag: "<color=orange>a<color=grey>b" gives
            // "orange grey".
            return string.Join(' ', effects.Value.Split("<color=").Skip(1).Select(line => line.Split('>')[0]));
        }
    }
}
