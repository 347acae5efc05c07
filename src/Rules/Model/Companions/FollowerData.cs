using Rules.Tables;

namespace Rules.Model;

/// <summary>One follower of the game, with the hero's own once it is summoned.</summary>
public sealed class FollowerData : BaseEntity
{
    const GradeType LastGrade = GradeType.GRADE_ANCIENT;

    readonly HeroData? hero;
    readonly GradeType m_baseGrade;

    Follower? m_follower;

    /// <summary>One that nobody has summoned yet. Throws when no table knows the id.</summary>
    public FollowerData(uint id, HeroData? hero = null)
    {
        this.hero = hero;
        FollowerInfo = VezTemplateManager.FollowerBase.FindContext(id, true)!;
        var firstPromotion = VezTemplateManager.FollowerPromotion.Collection.Values
            .FirstOrDefault(row => row.m_uGroupID == FollowerInfo.m_uFollowerPromotionTIDRef);
        m_baseGrade = firstPromotion?.m_eGrade ?? GradeType.GRADE_NORMAL;
    }

    public FollowerBaseInfo FollowerInfo { get; }

    /// <summary>The server's index; 0 until it is summoned.</summary>
    public override long IDX => m_follower?.FollowerIdx ?? 0;

    public override uint TID => FollowerInfo.m_uID;

    public int m_iOrder => FollowerInfo.m_iOrder;

    /// <summary>As long as the follower is not summoned, the grade of its first promotion.</summary>
    public GradeType Grade => m_follower != null ? (GradeType)m_follower.Grade : m_baseGrade;

    public bool IsSommon => m_follower != null;

    public bool IsEquipped
    {
        get => m_follower is { Equipped: true };
        set
        {
            if (m_follower != null)
                m_follower.Equipped = value;
        }
    }

    /// <summary>Away on a request.</summary>
    public bool Requesting
    {
        get => m_follower is { Requesting: true };
        set
        {
            if (m_follower != null)
                m_follower.Requesting = value;
        }
    }

    /// <summary>What a promotion to the next grade takes.</summary>
    public FollowerPromotionInfo? PromotionInfo => FollowerInfo.GetPromotionInfo(Grade);

    /// <summary>What the follower gives its hero at its grade.</summary>
    public FollowerBuffInfo? BuffInfo => FollowerInfo.GetBuffInfo(Grade);

    /// <summary>Takes what a reply told, also after each promotion. Another follower's is passed over.</summary>
    public void SetSummonFollower(Follower follower)
    {
        if ((uint)follower.FollowerId == TID)
            m_follower = follower;
    }

    /// <summary>Whether there are enough soul stones; gold is another matter.</summary>
    public bool GetIsSummonable() => !IsSommon && HasSoulStones(FollowerInfo.m_iSummonSoulStone);

    public bool GetIsPromotable() =>
        IsSommon && Grade < LastGrade && PromotionInfo is { } row && HasSoulStones(row.m_iPromotionSoulStone);

    bool HasSoulStones(int needed) => hero != null && hero.GetSoulStoneCount(FollowerInfo.m_uSoulStoneTIDRef) >= needed;
}
