using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using OvrinCommon;

namespace Game.UI.Arena;

/// <summary>Who has felled whom, the latest on top. A line fades by itself.</summary>
public sealed class ArenaKillLogModule : Component
{
    [Record]
    public sealed class KillLogItem
    {
        public GameObject m_goRow = null!;
        public Text m_KillerNameText = null!, m_DeaderNameText = null!;
        public Image m_KillerNationalFlagIcon = null!, m_DeaderNationalFlagIcon = null!;
    }

    [Content] List<KillLogItem> m_KillLogList = [];
    [Content] Color m_BlueTeamTextColor, m_RedTeamTextColor;

    int m_CurrentCount;

    public void OnEnter()
    {
        m_CurrentCount = 0;
        m_KillLogList.ForEach(row => row.m_goRow.SetActive(false));
    }

    public void AddKillLog(PVPOtherHero killer, PVPOtherHero dead)
    {
        var row = m_KillLogList[m_CurrentCount++ % m_KillLogList.Count];
        Write(row.m_KillerNameText, row.m_KillerNationalFlagIcon, killer);
        Write(row.m_DeaderNameText, row.m_DeaderNationalFlagIcon, dead);
        row.m_goRow.Transform.SiblingIndex = 0;
        row.m_goRow.Replay();
    }

    void Write(Text name, Image flag, PVPOtherHero player)
    {
        var isOwnTeam = player.Team == VezDataManager.ArenaPVPData.MyArenaTeam;
        name.Value = player.HeroNickname;
        name.Color = isOwnTeam ? m_BlueTeamTextColor : m_RedTeamTextColor;
        flag.Sprite = GameData.GetNationalFlagIcon(player.CountryCode);
    }
}
