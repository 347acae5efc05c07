using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Modes;

/// <summary>
/// What stages that followed each other have brought, one kind at a time and the best first. The cell RewardScroll is
/// one.
/// </summary>
public sealed class RewradScrollModule : BaseInventoryModule<RewardInfo>
{
    public enum RepeatRewardType { ITEMEQUIP, ITEMRUNE, MATERIAL }

    public RepeatRewardType m_eRepeatRewardType;

    public override void OnEnter()
    {
        base.OnEnter();
        OnRefresh();
    }

    protected override IEnumerable<RewardInfo> GetScrollList()
    {
        var type = Enum.Parse<RewardType>(m_eRepeatRewardType.ToString());
        return ListSort(Now.ZarnRewardSummary.DicRepeatReward.GetValueOrDefault(type) ?? []);
    }

    public static IEnumerable<RewardInfo> ListSort(IEnumerable<RewardInfo> rewards) =>
        rewards.OrderByDescending(reward => reward.Grade).ThenBy(KindOf);

    static (int, int) KindOf(RewardInfo reward) => reward.SavedType switch
    {
        RewardType.ITEMEQUIP when Tables.ItemEquip.FindContext(reward.TemplateID) is { } item =>
            ((int)item.m_eSubClass, (int)item.m_eAttribute),
        RewardType.ITEMRUNE when Tables.ItemRune.FindContext(reward.TemplateID) is { } rune =>
            ((int)rune.m_eSubClass, (int)rune.m_eEquipSlot),
        _ => default,
    };
}
