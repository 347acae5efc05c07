using Rules.Tables;
using static Rules.Tables.MaterialSubType;

namespace Rules.Model;

/// <summary>What so many points of a category can be exchanged for.</summary>
public sealed record GachaBonusTier(uint Name, int Points, uint FirstGift, uint SecondGift)
{
    /// <summary>Rows of materials; one of each is given.</summary>
    public IEnumerable<uint> Gifts => SecondGift == 0 ? [FirstGift] : [FirstGift, SecondGift];
}

/// <summary>What client and server both know of wishes.</summary>
public static class GachaRules
{
    public const int MostPoints = 5000, SecondsToBless = 30;

    public static int Cards(this GachaStoreInfo offer) =>
        (int)(offer.m_eGachaType == GachaType.SINGLE ? GachaType.SINGLE : GachaType.MULTIPLE);

    /// <summary>The material that pays that way; none for ways that take no ticket.</summary>
    public static MaterialSubType TicketOf(GachaTicketType payment, GachaCategory category, GachaType size)
    {
        var (single, several) = (payment, category) switch
        {
            (_, GachaCategory.NONE) => default,
            (GachaTicketType.CHOICE, _) => (FREE_GACHA_CHOICE_SINGLE, FREE_GACHA_CHOICE_MULTIPLE),
            (GachaTicketType.TICKET, GachaCategory.EQUIP) => (FREE_GACHA_EQUIP_SINGLE, FREE_GACHA_EQUIP_MULTIPLE),
            (GachaTicketType.TICKET, GachaCategory.COSTUME) => (FREE_GACHA_COSTUME_SINGLE, FREE_GACHA_COSTUME_MULTIPLE),
            (GachaTicketType.TICKET, GachaCategory.SOUL_STONE_AND_MATERIAL) =>
                (FREE_GACHA_SOULSTONE_SINGLE, FREE_GACHA_SOULSTONE_MULTIPLE),
            _ => default,
        };
        return size == GachaType.SINGLE ? single : several;
    }

    public static ItemAttribute AttributeOf(RewardType type, uint id) => type switch
    {
        RewardType.ITEMEQUIP => VezTemplateManager.ItemEquip.FindContext(id)?.m_eAttribute,
        RewardType.ITEMCOSTUME => VezTemplateManager.ItemCostume.FindContext(id)?.m_eItemAttribute,
        _ => null,
    } ?? ItemAttribute.NONE;

    /// <summary>What the points of a category can be exchanged for, from the smallest on.</summary>
    public static GachaBonusTier[] Tiers(this GachaBonusInfo row) =>
    [
        new(row.m_uNameStringTIDRef1, row.m_iGachaPointValue1, row.m_uFirstStorageTIDRef1, row.m_uSecondStorageTIDRef1),
        new(row.m_uNameStringTIDRef2, row.m_iGachaPointValue2, row.m_uFirstStorageTIDRef2, row.m_uSecondStorageTIDRef2),
        new(row.m_uNameStringTIDRef3, row.m_iGachaPointValue3, row.m_uFirstStorageTIDRef3, row.m_uSecondStorageTIDRef3),
    ];

    /// <summary>The best exchange that so many points reach; none if they are too few.</summary>
    public static GachaBonusTier? TierFor(this GachaBonusInfo row, int points) =>
        row.Tiers().LastOrDefault(tier => tier.Points <= points);
}
