using Engine.Core;
using Game.App;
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
        m_joinPanel.SetActive(!Hero.IsJoinGuild());
    }

    public void OnUIClickJoinGuild() => VezProxyManager.GetGameProxy()?.GotoLobbyUI(LobbyModeType.MODE_GUILD);

    protected override IEnumerable<IMissionEntity> GetScrollDataHandler() => Hero.IsJoinGuild() ? Hero.GetQuestEntities(QuestDivision.GUILD) : [];
}
