using Game.Tables;
using Game.UI.Framework;

namespace Game.App;

/// <summary>The steps of the tutorial that begin in the lobby.</summary>
partial class LobbyScene
{
    const int SecondStage = 400;

    /// <summary>Who has won the first two stages has been led through them, whatever the server has heard of it.</summary>
    static void RepairTutorial()
    {
        var tutorials = VezTutorialManager.Instance;
        if (VezDataManager.Hero.scenario_state.Count != 2 || tutorials.IsCompleteTutorialGroup(SecondStage))
            return;
        tutorials.SetForcCompleteTutorialGroup(13020, SecondStage, false);
        VezNetworkManger.Web?.ReqClientErrorTxt("Tutorial Error(Stage2, NotCompleteGroup400)",
            $"Nickname - {VezDataManager.Hero.Nickname}{tutorials.GetTutorialLogMessage()}");
    }

    static void StartTutorials()
    {
        var events = VezProxyManager.GetGameProxy();
        if (Starts(12000, "0") || Starts(13000, "0") || Starts(14000, "0"))
        {
            events?.ShowPopupUI(PopupUIType.LobbyWorldUI);
            events?.OnTutoForceShowStoryMode();
        }
        LeadThroughZarn(Starts(15000, "0"));
    }

    /// <summary>Another hero may be further on the way, or not as far.</summary>
    public static void StartTutorialsOfChangedHero()
    {
        LeadThroughStory();
        LeadThroughZarn(false);
        LeadToWork();
    }

    /// <param name="showsHero">Whether a step has begun that points at the hero's page.</param>
    static void LeadThroughZarn(bool showsHero)
    {
        var events = VezProxyManager.GetGameProxy();
        if (showsHero || Starts(17000, ZarnCleared) || Starts(19000, ZarnCleared))
            events?.OnTutoForceShowLobbyHeroInfo();
        if (Starts(21000, ZarnCleared))
            events?.ShowPopupUI(PopupUIType.LobbyBattleUI);
        if (Starts(23000, ZarnCleared))
            events?.ShowPopupUI(PopupUIType.LobbyChallengeUI);
    }

    /// <summary>Steps that point at the lobby itself, so that it has to be seen.</summary>
    static void StartTutorialsInSight()
    {
        LeadThroughStory();
        LeadToWork();
    }

    static void LeadThroughStory() => Starts(15300, VezDataManager.Hero.scenario_state.Count.ToString());

    static void LeadToWork()
    {
        if (Starts(25000, ZarnCleared))
            VezProxyManager.GetGameProxy()?.OnOpenLobbyBottomMenu();
        Starts(27000, ZarnCleared);
    }

    static string ZarnCleared => VezDataManager.Hero.GetZarnClearCount().ToString();

    static bool Starts(uint step, string parameter) => VezTutorialManager.Instance.CheckStartTutorial(step, TutoTermsType.LOBBY_ENTER, parameter);
}
