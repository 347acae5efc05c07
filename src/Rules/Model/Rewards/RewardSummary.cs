using Rules.Tables;

namespace Rules.Model;

/// <summary>What a run of stages brought together, by kind and grade.</summary>
public sealed class RewardSummary
{
    public sealed class ValuePair
    {
        /// <summary>How many, or how much of a material.</summary>
        public int Count;

        /// <summary>A set piece, a unique one or a better rune is among them.</summary>
        public bool Flag;
    }

    readonly OrderedDictionary<RewardType, OrderedDictionary<GradeType, ValuePair>> m_data = [];

    /// <summary>Every reward of a kind; what can be counted stands once with its sum.</summary>
    public OrderedDictionary<RewardType, List<RewardInfo>> DicRepeatReward { get; } = [];

    /// <summary>The lines of one kind: one for each grade, from the lowest on.</summary>
    public OrderedDictionary<GradeType, ValuePair> this[RewardType type]
    {
        get
        {
            if (!m_data.TryGetValue(type, out var grades))
            {
                m_data[type] = grades = [];
                for (var grade = GradeType.GRADE_NORMAL; grade <= GradeType.GRADE_ANCIENT; grade++)
                    grades[grade] = new();
            }
            return grades;
        }
    }

    /// <summary>The hero holds the items and runes already.</summary>
    public void AddRewards(IEnumerable<RewardInfo> rewards, HeroData hero)
    {
        foreach (var reward in rewards)
            AddReward(reward, hero);
    }

    void AddReward(RewardInfo info, HeroData hero)
    {
        AddToList(info);
        if (!this[info.SavedType].TryGetValue(info.Grade, out var line))
            return;
        switch (info.SavedType)
        {
            case RewardType.MATERIAL:
                line.Count += info.Value;
                break;
            case RewardType.ITEMRUNE:
                line.Count++;
                line.Flag |= hero.GetRune(info.ServerIdx)?.context.m_eSubClass is RuneSubType.RARE or RuneSubType.EPIC;
                break;
            case RewardType.ITEMEQUIP:
                line.Count++;
                line.Flag |= hero.GetItem(info.ServerIdx)?.context.m_eAttribute > ItemAttribute.NORMAL;
                break;
        }
    }

    void AddToList(RewardInfo info)
    {
        if (!DicRepeatReward.TryGetValue(info.SavedType, out var all))
            DicRepeatReward[info.SavedType] = all = [];
        var same = all.FindIndex(reward => reward.TemplateID == info.TemplateID && reward.Value + info.Value != 0);
        if (same < 0)
            all.Add(info);
        else
            all[same] = info.WithValue(all[same].Value + info.Value);
    }

    public bool IsEmpty() => !m_data.Values.Any(grades => grades.Values.Any(line => line.Count > 0));

    public void Clear()
    {
        m_data.Clear();
        DicRepeatReward.Clear();
    }
}
