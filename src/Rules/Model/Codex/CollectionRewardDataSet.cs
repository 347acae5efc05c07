using Rules.Tables;

namespace Rules.Model;

/// <summary>The rewards for collecting one kind and grade of the codex. They are taken in their order.</summary>
public sealed class CollectionRewardDataSet
{
    public sealed class RewardData(CollectionRewardDataSet owner, CodexRewardInfo row)
    {
        public CodexRewardInfo RewardInfo => row;

        /// <summary>How much is collected.</summary>
        public int Count => owner.CollectCount;

        /// <summary>Enough is collected for it, whether or not it was taken.</summary>
        public bool IsComplate => Count >= row.m_iCollectValue;
    }

    /// <summary>By their order, from 1 on.</summary>
    public OrderedDictionary<int, RewardData> Rewards { get; } = [];

    /// <summary>The order of the last reward that was taken; 0 for none.</summary>
    public int ComplateOrder { get; private set; }

    public int CollectCount { get; private set; }

    /// <summary>What a row gives to that hero.</summary>
    public static (RewardType Type, uint Id, int Amount) RewardOf(CodexRewardInfo row, CharacterConstant hero) =>
        row.m_eCodexRewardType switch
        {
            CodexRewardType.TITLE => (RewardType.ITEMEQUIP, TitleOf(hero, (uint)row.m_iRewardValue), 0),
            CodexRewardType.GOLD => (RewardType.MONEY, (uint)MoneyType.GOLD, row.m_iRewardValue),
            CodexRewardType.CASH_BONUS => (RewardType.MONEY, (uint)MoneyType.CASH_BONUS, row.m_iRewardValue),
            _ => default,
        };

    /// <summary>Each hero has a row of its own for a title, so far behind the one that the table names.</summary>
    static uint TitleOf(CharacterConstant hero, uint title) =>
        hero <= CharacterConstant.RAI ? title + (uint)hero * 10_000_000 : title;

    public void AddRewardData(CodexRewardInfo info) => Rewards.TryAdd(info.m_iRewardOrder, new(this, info));

    public void SetCollectionCount(int count) => CollectCount = count;

    public void AddCollectionCount(int addCount) => CollectCount += addCount;

    public void SetComplateOrder(int order) => ComplateOrder = order;

    /// <summary>The next reward can be taken.</summary>
    public bool IsComplateCollection() => GetComplateRewardData() != null;

    public RewardData? GetComplateRewardData() =>
        Rewards.GetValueOrDefault(ComplateOrder + 1) is { IsComplate: true } next ? next : null;
}
