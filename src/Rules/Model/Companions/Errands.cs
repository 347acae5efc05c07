using Rules.Tables;

namespace Rules.Model;

/// <summary>What errands cost and give. The board foretells by it, and the server acts by it.</summary>
public static class Errands
{
    /// <summary>So many followers go on one, no more and no less.</summary>
    public const int Party = 4;

    /// <summary>Cash for other errands, after so many renewals on this day.</summary>
    public static int GetRenewalPrice(int renewals) => renewals < 1 ? 0 : 10 << Math.Min(renewals - 1, 3);

    /// <summary>Cash for bringing them home at once.</summary>
    public static int GetFinishPrice(FollowerRequestInfo row, double secondsLeft) =>
        secondsLeft > 0 ? Math.Max(1, (int)(secondsLeft / row.m_iRequestTime * row.m_iCompleteCash)) : 0;

    /// <summary>One of them is lucky. So this is how likely they bring the reward of a grade.</summary>
    /// <param name="party">The grades of all who go.</param>
    /// <param name="size">How many will have been chosen. Some are still out on errands that took fewer.</param>
    public static int GetPercent(IEnumerable<int> party, int grade, int size = Party) =>
        party.Count(one => one == grade) * 100 / size;

    /// <summary>What they bring; 0 for nothing.</summary>
    public static (uint Material, int Count) Draw(FollowerRequestInfo row, IReadOnlyList<int> party, Random random) =>
        GetReward(row, party[random.Next(party.Count)]);

    /// <summary>The material that followers of a grade may bring; 0 for none.</summary>
    public static (uint Material, int Count) GetReward(FollowerRequestInfo row, int grade) => grade switch
    {
        1 => (row.m_uRewardRandomBoxMaterialTIDRef1, row.m_iRewardValue1),
        2 => (row.m_uRewardRandomBoxMaterialTIDRef2, row.m_iRewardValue2),
        3 => (row.m_uRewardRandomBoxMaterialTIDRef3, row.m_iRewardValue3),
        4 => (row.m_uRewardRandomBoxMaterialTIDRef4, row.m_iRewardValue4),
        5 => (row.m_uRewardRandomBoxMaterialTIDRef5, row.m_iRewardValue5),
        6 => (row.m_uRewardRandomBoxMaterialTIDRef6, row.m_iRewardValue6),
        _ => default,
    };
}
