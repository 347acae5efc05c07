using Engine.Core;
using Engine.UI;
using Game.Model;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>The tier that the hero is at of each chain of achievements, and how many tiers lie behind it.</summary>
public sealed class AchievePanelModule : MissionPanelBase
{
    [Content] Text m_textCount;

    public override void Refresh()
    {
        base.Refresh();
        var tiers = Tables.Achieve.Collection.Values.Where(row => row.m_bIsProgress).ToList();
        m_textCount.SetTextFormat(Texts.OutOf, tiers.Count(IsTaken), tiers.Count);

        static bool IsTaken(AchieveInfo tier) => MyHero.AchieveList.TryGetValue(tier.m_uGroupID, out var chain)
            && (chain.IsComplete || tier.m_uID < chain.TemplateId);
    }

    protected override IEnumerable<IMissionEntity> GetScrollDataHandler() => MyHero.AchieveList.Values;
}
