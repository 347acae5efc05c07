using Engine.Core;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Lobby;

/// <summary>The quests of guilds, or the way to a guild for who has none. Its tab is not offered.</summary>
public sealed class GuildPanelModule : MissionPanelBase
{
    [Content] GameObject m_joinPanel;

    public override void Refresh()
    {
        base.Refresh();
        m_joinPanel.SetActive(!MyHero.IsJoinGuild());
    }

    public void OnUIClickJoinGuild() => Bus?.GotoLobbyUI(LobbyModeType.MODE_GUILD);

    protected override IEnumerable<IMissionEntity> GetScrollDataHandler() =>
        MyHero.IsJoinGuild() ? MyHero.GetQuestEntities(QuestDivision.GUILD) : [];
}
