using Engine.Core;
using Rules.Model;

namespace Game.UI.Lobby;

/// <summary>What a tab of the missions shows: what can be taken, then what is under way, then what is done.</summary>
public abstract class MissionPanelBase : Component
{
    [Content] ClaimList<IMissionEntity> m_scrollModule = new();

    protected MissionData.TabType m_tabType;

    public void Enter(MissionData.TabType tabType)
    {
        m_tabType = tabType;
        GameObject.SetActive(true);
        m_scrollModule.OnEnter(() => GetScrollDataHandler().OrderBy(Rank).ThenBy(mission => mission.TemplateId));
    }

    public virtual void Refresh() => m_scrollModule.OnRefresh();

    protected override void OnFrame() => m_scrollModule.OnUpdate();

    protected abstract IEnumerable<IMissionEntity> GetScrollDataHandler();

    static int Rank(IMissionEntity mission) => mission.CurrentState switch
    {
        MissionData.State.RewardAcceptable => 0,
        MissionData.State.InProgress => 1,
        _ => 2,
    };
}
