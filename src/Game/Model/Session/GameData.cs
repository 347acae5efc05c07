using Rules.Model;
using Rules.Tables;
using MailBox = OvrinCommon.MailBox;

namespace Game.Model;

/// <summary>
/// What is going on since the game was started: what is played, and what one screen hands to the next. Nothing of it
/// belongs to the account that the server keeps.
/// </summary>
public sealed partial class GameData : GameSession
{
    // ---- What is played

    public ContentType GamePlayType;

    /// <summary>The row of the stage that is played, in the table of its kind of content.</summary>
    public uint CurrentStageID;

    /// <summary>How much the hero does alone, kept from one stage to the next.</summary>
    public eAutoMode eContinueAuto;
    public bool isStoryTalkPause;
    public bool isStoryTalkStart;
    public bool IsStageFirstClear;
    public ZarnStageContext? ZarnStageContext;
    public ZarnResultContext? ZarnResultContext;

    /// <summary>What stages that follow each other have brought.</summary>
    public readonly RewardSummary ZarnRewardSummary = new();

    /// <summary>The server's key of the reverse story's stage that is played; 0 if no server knows of it.</summary>
    public long ReverseStoryStartKey;

    /// <summary>The server's index of the raid that is played.</summary>
    public long SelectedRaidIDX;
    public int RaidUnderAttackCount;

    /// <summary>The longest combo of the reverse story's stage that is played.</summary>
    public int BestCombo;
    public RaidLevel RaidDifficulty = RaidLevel.NORMAL;
    public uint SelectedDailyID;
    /// <summary>The server's index of the rift that is played.</summary>
    public long selectedDailyIDX;
    public ModeType selectedDailyMode;

    /// <summary>The duel's opponent.</summary>
    public OtherHeroInfo? PVPOpponentHero;
    public InfiniteTowerInfo? InfiniteInfo;

    /// <summary>The hero's numbers as the tower began with them.</summary>
    public OvrinCommon.StatusInfo? InfiniteWebState;
    public long InfiniteTowerStartKey;
    public bool IsInfiniteTowerGiveup;

    ConsecutiveModeType m_consecutivePlayMode;

    public bool IsConsecutivePlaying => m_consecutivePlayMode != ConsecutiveModeType.No;

    public bool IsRepeatPlayMode => m_consecutivePlayMode == ConsecutiveModeType.Repeat;

    public bool IsSequencePlayMode => m_consecutivePlayMode == ConsecutiveModeType.Sequence;

    // ---- The link to other players

    /// <summary>What the link to other players is there for at the moment.</summary>
    public MatchingState PVP_MatchingState;

    /// <summary>The server of matches and parties has taken the player in.</summary>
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

    /// <summary>The level of the piece before it is enhanced.</summary>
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

    /// <summary>The mailbox, and when it was listed.</summary>
    public readonly List<MailBox> m_PostList = [];
    public double PostListedAt;

    /// <summary>After a login, or for another hero: nothing is played, picked or new.</summary>
    public override void Clear()
    {
        base.Clear();
        GamePlayType = ContentType.NONE;
        CurrentStageID = 0;
        m_consecutivePlayMode = ConsecutiveModeType.No;
        ZarnStageContext = null;
        ZarnResultContext = null;
        PVPOpponentHero = null;
        ZarnRewardSummary.Clear();
        SelectedRaidIDX = 0;
        SelectedDailyID = 0;
        selectedDailyIDX = 0;
        RaidUnderAttackCount = 0;
        RaidDifficulty = RaidLevel.NORMAL;
        selectedDailyMode = ModeType.NONE;
        MoveNormalShopTabType = ShopTapType.NONE;
        MoveSpecialShopTabType = ShopTapType.NONE;
    }

    /// <param name="context">The <see cref="Rules.Model.ZarnStageContext"/> for the Zarn dungeon, the id of the row (a
    /// <see cref="uint"/>) for any other stage. The world boss has neither.</param>
    public void SetGamePlayInfo(ContentType ePlayType, object? context)
    {
        GamePlayType = ePlayType;
        switch (ePlayType)
        {
            case ContentType.NONE or ContentType.WORLDBOSS:
                break;
            case ContentType.ZARN:
                CurrentStageID = (ZarnStageContext = (ZarnStageContext)context!).uID;
                break;
            default:
                CurrentStageID = (uint)context!;
                if (ePlayType == ContentType.RAID)
                    SelectedRaidID = CurrentStageID;
                else if (ePlayType == ContentType.DAILY)
                    SelectedDailyID = CurrentStageID;
                break;
        }
    }

    public void StartConsecutivePlayMode(ConsecutiveModeType mode)
    {
        if (mode != ConsecutiveModeType.No)
            m_consecutivePlayMode = mode;
    }

    /// <summary>
    /// The player has asked for it. Nobody would fight without the automatic mode, so that is switched on, too.
    /// </summary>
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

    /// <summary>Where the hero can take the spirit's form.</summary>
    public static bool IsGetSpiritScenarioStage() => false;

    public static bool IsGetSpiritInScenario() => true;

    public static bool IsGetSpiritInLobby() => true;
}
