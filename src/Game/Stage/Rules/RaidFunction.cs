using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.Stage;

/// <summary>A raid is won with the fall of its boss's last form.</summary>
public sealed class RaidFunction : ChallengeFunction
{
    const uint ToTheRaids = 252030006;

    RaidInfo m_raidInfo = null!;

    protected override LobbyModeType Home => LobbyModeType.MODE_RAID_SELECT;

    public override bool CheckContentSetting()
    {
        m_raidInfo = Tables.RaidTemplate.FindContext(Now.SelectedRaidID)!;
        return m_raidInfo != null && PrepareSpawnerStage();
    }

    public override void OnStartBGM() =>
        StartMusic(m_raidInfo.m_szAudioPrefab, m_raidInfo.m_szBGM, withOwnSounds: false);

    public override void OnGameStart()
    {
        base.OnGameStart();
        ResultContentStringID = ToTheRaids;
        Now.RaidUnderAttackCount = 0;
        Screen?.InitTimaPanel(m_raidInfo.m_iTimeLimit);
        BeginPlay(ModeType.NONE);
    }

    public override PopupUIType FindResultPopupType() => PopupUIType.InGameRaidResultUI;

    public override bool OnCheckProcess(uint templateID) =>
        Tables.RaidTemplate.FindContext(templateID) is { } raid
            && MyHero.raidTicket >= raid.m_iConsumeRaidTicket;

    public override void OnRestart()
    {
        if (!Refuse.Room(RewardType.NONE, ChallengeRules.RoomForRaid)
            && !Refuse.If(!OnCheckProcess(Now.SelectedRaidID), Texts.NoRaidTickets))
            Web?.ReqStartRaid(Now.SelectedRaidID);
    }

    public override void OnClickEventToRetry() => EndStage(LobbyModeType.MODE_RAID_READY);

    protected override void Leave(LobbyModeType toLobbyMode)
    {
        base.Leave(toLobbyMode);
        Now.RaidDifficulty = RaidLevel.NORMAL;
    }
}
