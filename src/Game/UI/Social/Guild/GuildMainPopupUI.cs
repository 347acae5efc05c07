using Engine.Core;
using Engine.UI;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;
using static Game.UI.Social.SocialScreens;

namespace Game.UI.Social;

/// <summary>One of the two doors of the guild's hub.</summary>
[Record]
public sealed class GuildButtonContents
{
    public GameObject LockUIObject = null!;
    public Text LockUIText = null!;
}

/// <summary>The hub of guilds: a door to the guild, and one to the wars between guilds.</summary>
public sealed class GuildMainPopupUI : UIPopup
{
    public enum GuildContentsType
    {
        Guild = 0,
        GuildWar = 1,
        Max = 2,
    }

    const uint OpensAfterStage = 209000078, NeedsGuild = 256020001;
    const int Stage = (int)GuildLimitType.GUILD_BUTTON_OPEN_STAGE, Level = (int)GuildLimitType.GUILD_BUTTON_OPEN_LEVEL;

    [Content] List<GuildButtonContents> m_GuildContentsList = [];

    GuildContentsType m_eGuildContentsType;

    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyGuildMainPopupUI;

    public static bool IsShut => GuildRules.Awaits(MyHero.scenario_state.Count, MyHero.level) != GuildLimitType.NONE;

    /// <summary>What the hero has to do before guilds open; "" when they have.</summary>
    public static string WhyShut() => GuildRules.Awaits(MyHero.scenario_state.Count, MyHero.level) switch
    {
        GuildLimitType.NONE => "",
        GuildLimitType.GUILD_BUTTON_OPEN_STAGE when Tables.Scenario.FindContext(Stage, true) is { } stage =>
            Words(OpensAfterStage, Words(stage.m_uStageNumStringTIDRef), Words(stage.m_uStageNumStringTIDRef)),
        _ => Words(Texts.FromLevel, Level),
    };

    /// <summary>Asks for the hero's own guild or for others; the reply opens the window.</summary>
    public static void AskForGuild()
    {
        if (MyHero.IsJoinGuild())
            Web?.ReqGetMyGuildInfo(true);
        else
            Web?.ReqRecommendGuild();
    }

    /// <summary>The hero's standing in the arena is brought up to date.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        Web?.ReqEnterBattle(BattleType.TEAM);
    }

    protected override void OnShowPopup(object? obj)
    {
        ShowTitle(Texts.Guild);
        CheckLockContents();
    }

    public override void OnSetInactiveMoneyType() => CheckLockContents();

    void CheckLockContents()
    {
        Lock(GuildContentsType.Guild, WhyShut());
        Lock(GuildContentsType.GuildWar, MyHero.IsJoinGuild() ? "" : Words(NeedsGuild));

        void Lock(GuildContentsType door, string why)
        {
            m_GuildContentsList[(int)door].LockUIObject.SetActive(why != "");
            m_GuildContentsList[(int)door].LockUIText.Value = why;
        }
    }

    public void OnGuildButtonListener()
    {
        if (WhyShut() is not "" and var why)
            MessagePopupExtension.SystemDlg(why);
        else
            Enter(GuildContentsType.Guild);
    }

    public void OnGuildWarButtonListener()
    {
        if (!Refuse.Briefly(!MyHero.IsJoinGuild(), NeedsGuild))
            Enter(GuildContentsType.GuildWar);
    }

    void Enter(GuildContentsType door)
    {
        m_eGuildContentsType = door;
        AskForGuild();
    }

    public override void OnResShowGuildUI()
    {
        var isWar = m_eGuildContentsType == GuildContentsType.GuildWar;
        Bus?.ShowPopupUI(isWar ? PopupUIType.LobbyGuildPVPPopupUI : PopupUIType.LobbyGuildPopupUI);
    }
}

/// <summary>Says that guilds don't go to war.</summary>
public sealed class GuildPVPPopupUI : UIPopup
{
    public override PopupUIType GetPopupUIType() => PopupUIType.LobbyGuildPVPPopupUI;
}
