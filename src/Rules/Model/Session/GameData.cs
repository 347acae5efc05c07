using OvrinCommon;
using Rules.Tables;

namespace Rules.Model;

/// <summary>
/// What is going on since the game was started: what is played, what one screen hands to the next, what is new. Nothing of
/// it belongs to the account that the server keeps.
/// </summary>
public sealed partial class GameData
{
    public ModelNews News { get; } = new();

    /// <summary>Where the player plays, in two capital letters.</summary>
    public string CountryCode = "";

    // ---- What is played

    public ContentType GamePlayType;

    /// <summary>The row of the stage, by the kind of content.</summary>
    public uint CurrentStageID;

    /// <summary>Kept from one stage to the next while they follow each other.</summary>
    public eAutoMode eContinueAuto;
    public bool isStoryTalkPause;
    public bool isStoryTalkStart;
    public bool IsStageFirstClear;
    public ZarnStageContext? ZarnStageContext;
    public ZarnResultContext? ZarnResultContext;

    /// <summary>What stages that follow each other have brought.</summary>
    public readonly RewardSummary ZarnRewardSummary = new();
    public uint SelectedRaidID;

    /// <summary>The server's key of the reverse story's stage that is played; 0 if no server knows of it.</summary>
    public long ReverseStoryStartKey;

    /// <summary>The server's index of the raid that is played; the same below for the dungeon of the day.</summary>
    public long SelectedRaidIDX;
    public int RaidUnderAttackCount;

    /// <summary>The longest combo of the reverse story's stage that is played.</summary>
    public int BestCombo;
    public RaidLevel RaidDifficulty = RaidLevel.NORMAL;
    public uint SelectedDailyID;
    public long selectedDailyIDX;
    public ModeType selectedDailyMode;

    /// <summary>The duel's opponent.</summary>
    public OtherHeroInfo? PVPOpponentHero;
    public InfiniteTowerInfo? InfiniteInfo;

    /// <summary>The hero's numbers as the tower began with them.</summary>
    public OvrinCommon.StatusInfo? InfiniteWebState;
    public long InfiniteTowerStartKey;
    public bool IsInfiniteTowerGiveup;

    /// <summary>By the server's clock.</summary>
    public DateTime InfiniteTower_resetDate;
    public double InfiniteTower_resetDate_remain_time;

    ConsecutiveModeType m_consecutivePlayMode;

    public bool IsConsecutivePlaying => m_consecutivePlayMode != ConsecutiveModeType.No;

    public bool IsRepeatPlayMode => m_consecutivePlayMode == ConsecutiveModeType.Repeat;

    public bool IsSequencePlayMode => m_consecutivePlayMode == ConsecutiveModeType.Sequence;

    // ---- The link to other players

    /// <summary>What it is there for at the moment.</summary>
    public MatchingState PVP_MatchingState;

    /// <summary>The server has taken the player in.</summary>
    public bool IsPvPLogin;

    /// <summary>The next sign-in is at the server that has the room.</summary>
    public bool IsRePvPLogin => PVP_MatchingState == MatchingState.ServerChange;

    public bool IsWorldBossLogin => PVP_MatchingState == MatchingState.WorldBoss;

    /// <summary>The match is over, or was not to be. A party has nothing to do with that.</summary>
    public void EndMatch()
    {
        if (!IsWorldBossLogin)
            PVP_MatchingState = MatchingState.None;
    }

    // ---- What one screen leaves for another

    /// <summary>The piece before it is enhanced.</summary>
    public long lBeforeItemLevel;
    public float IBeforeItemValue;
    public ShopTapType MoveNormalShopTabType;
    public ShopTapType MoveSpecialShopTabType;
    public long PossessionModelSerialID;
    public long FollowerModelSerialID;
    public long RageSkillSelectIdx;
    public int PossessionPrevAwakeStep;
    public bool IsGuildPopupOpen;
    public bool IsOpendLobbyBottomMenu;
    public bool IsEventOpenByBanner;
    public bool IsNormalShopOpenByBanner;
    public bool IsSpecialShopOpenBySubsCheck;

    /// <summary>The mailbox.</summary>
    public readonly List<MailBox> m_PostList = [];

    /// <summary>Seconds until the minutes played are counted anew.</summary>
    public double AccessTimeExpireDateUtcSec;

    /// <summary>A login or another hero: nothing is played, picked or new.</summary>
    public void Clear()
    {
        (GamePlayType, CurrentStageID, m_consecutivePlayMode) = (ContentType.NONE, 0, ConsecutiveModeType.No);
        (ZarnStageContext, ZarnResultContext, PVPOpponentHero) = (null, null, null);
        ZarnRewardSummary.Clear();
        (SelectedRaidID, SelectedRaidIDX, SelectedDailyID, selectedDailyIDX, RaidUnderAttackCount) = (0, 0, 0, 0, 0);
        (RaidDifficulty, selectedDailyMode) = (RaidLevel.NORMAL, ModeType.NONE);
        (MoveNormalShopTabType, MoveSpecialShopTabType) = (ShopTapType.NONE, ShopTapType.NONE);
        ClearNew();
    }

    /// <summary>The context is a <see cref="Model.ZarnStageContext"/> for the Zarn dungeon, else the id of a row.</summary>
    public void SetGamePlayInfo(ContentType ePlayType, object? context)
    {
        GamePlayType = ePlayType;
        switch (context)
        {
            case ZarnStageContext stage when ePlayType == ContentType.ZARN:
                (ZarnStageContext, CurrentStageID) = (stage, stage.uID);
                break;
            case uint id when ePlayType is not (ContentType.NONE or ContentType.WORLDBOSS or ContentType.ZARN):
                CurrentStageID = id;
                if (ePlayType == ContentType.RAID)
                    SelectedRaidID = id;
                else if (ePlayType == ContentType.DAILY)
                    SelectedDailyID = id;
                break;
        }
    }

    public void StartConsecutivePlayMode(ConsecutiveModeType mode)
    {
        if (mode != ConsecutiveModeType.No)
            m_consecutivePlayMode = mode;
    }

    /// <summary>The player has asked for it. Nobody would fight without the automatic mode, so that is switched on, too.</summary>
    /// <param name="unlessChosen">The mode for a player who has not chosen one.</param>
    public void BeginConsecutivePlay(ConsecutiveModeType mode, eAutoMode unlessChosen)
    {
        StartConsecutivePlayMode(mode);
        if (eContinueAuto == eAutoMode.Mode_None)
            eContinueAuto = unlessChosen;
    }

    /// <summary>Before a single stage, and when a start has failed. It leaves the scene alone.</summary>
    public void CancelConsecutivePlay() => m_consecutivePlayMode = ConsecutiveModeType.No;

    /// <summary>The scene drops what it has begun, so that it doesn't start the next stage.</summary>
    public void StopConsecutivePlay()
    {
        if (!IsConsecutivePlaying)
            return;
        m_consecutivePlayMode = ConsecutiveModeType.No;
        News.ConsecutivePlayStopped?.Invoke();
    }

    /// <summary>Whoever runs the scenes knows it.</summary>
    public Func<bool> FindsLobby { private get; init; } = () => false;

    public bool IsInLobby => FindsLobby();

    /// <summary>Where the hero can take the spirit's form.</summary>
    public static bool IsGetSpiritScenarioStage() => false;

    public static bool IsGetSpiritInScenario() => true;

    public static bool IsGetSpiritInLobby() => true;

    // ---- Which clocks of tickets run; one stands still while the server is asked

    public bool isRemainStart_Stamina;
    public bool isRemainStart_Raid;
    public bool isRemainStart_WorldBoss;
    public bool isRemainStart_PVPTicket;
    public bool isRemainStart_TeamTicket;
    public bool isRemainStart_SyncDuelTicket;
    public bool isRemainStart_DailyTicket;
    public bool isRemainStart_InfiniteTicket;

    /// <summary>Goods that come back by themselves.</summary>
    public static bool HasClock(MoneyType type) => type is MoneyType.STAMINA or MoneyType.PVP_TICKET or MoneyType.TEAM_TICKET
        or MoneyType.RAID_TICKET or MoneyType.DAILY_TICKET or MoneyType.SYNC_DUEL_TICKET or MoneyType.WORLDBOSS_TICKET
        or MoneyType.INFINITE_TOWER_TICKET;

    public bool IsRemainStart(MoneyType type) => RemainStart(type);

    public void SetRemainStart(MoneyType type, bool runs) => RemainStart(type) = runs;

    ref bool RemainStart(MoneyType type)
    {
        switch (type)
        {
            case MoneyType.STAMINA: return ref isRemainStart_Stamina;
            case MoneyType.RAID_TICKET: return ref isRemainStart_Raid;
            case MoneyType.WORLDBOSS_TICKET: return ref isRemainStart_WorldBoss;
            case MoneyType.PVP_TICKET: return ref isRemainStart_PVPTicket;
            case MoneyType.TEAM_TICKET: return ref isRemainStart_TeamTicket;
            case MoneyType.SYNC_DUEL_TICKET: return ref isRemainStart_SyncDuelTicket;
            case MoneyType.DAILY_TICKET: return ref isRemainStart_DailyTicket;
            case MoneyType.INFINITE_TOWER_TICKET: return ref isRemainStart_InfiniteTicket;
            default: throw new ArgumentOutOfRangeException(nameof(type), type, "These goods have no clock");
        }
    }
}
