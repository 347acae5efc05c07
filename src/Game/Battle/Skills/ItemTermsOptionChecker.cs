using Engine.Core;
using Game.App;
using Rules.Fight;

namespace Game.Battle;

/// <summary>Turns the options of a hero's items into conditions, whenever they hold.</summary>
public sealed class ItemTermsOptionChecker(GameObject goOwner)
{
    readonly List<(TermsOption Option, uint Condition)> m_listTermsOption = [];

    public void AddItemTermsOption(uint uiTermsOptionID, uint uiConditionID)
    {
        if (uiTermsOptionID == 0)
            return;
        var option = new TermsOption(uiTermsOptionID, goOwner);
        VezTermsOptionManager.Instance.RegisterTermsOption(option);
        m_listTermsOption.Add((option, uiConditionID));
    }

    public void Clear()
    {
        if (VezTermsOptionManager.IsInstance())
            foreach (var (option, _) in m_listTermsOption)
                VezTermsOptionManager.Instance.UnRegisterTermsOption(option);
        m_listTermsOption.Clear();
    }

    public void Update()
    {
        foreach (var (option, condition) in m_listTermsOption)
        {
            if (!option.CheckTerms() || condition == 0 || goOwner.Actor<SkillLifeObject>() is not { } owner)
                continue;
            if (option.FirstApply)
                owner.PlayItemConditionSpecialOnce(option.GetFirstApplyTermsType(), condition);
            else if (Tables.Condition.FindContext(condition) is { } row)
                owner.PlayItemCondition(row);
        }
    }
}
