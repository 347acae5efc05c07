using Game.App;
using Game.UI.Framework;
using Game.UI.InGame;
using Rules.Tables;

namespace Game.Stage;

/// <summary>What the rules of raids, rifts and towers share.</summary>
public abstract class ChallengeFunction : BaseContentFunction
{
    protected static GameMainUI? Screen => Screens.GetMainUI<GameMainUI>();

    /// <summary>The screen from which it was begun.</summary>
    protected abstract LobbyModeType Home { get; }

    /// <summary>The banner of the start, the clock of play, and the automatic mode as the player had it last.</summary>
    /// <param name="limit">Seconds of a stage whose task is said; a raid's is plain enough.</param>
    protected static void BeginPlay(ModeType goal, int limit = 0)
    {
        VezSpawnManager.Instance.SetGameMode(goal);
        Screen?.ShowTask(limit > 0 ? StageTask.Of(VezStageManager.FindResourcePath(), goal, limit) : null);
        Bus?.ShowPopupUI(PopupUIType.InGameStartUI);
        VezTimeManager.Instance.OnStartGameScene();
        ScenarioFunction.SetAutoMode();
    }

    public override void OnClickEventToLobby() => Leave(LobbyModeType.MODE_LOBBY);

    public override void OnClickEventToContents() => Leave(Home);

    public override void OnClickMainQuest() => EndStage(LobbyModeType.MODE_MAINQUEST);

    protected virtual void Leave(LobbyModeType toLobbyMode)
    {
        Now.StopConsecutivePlay();
        EndStage(toLobbyMode);
    }
}
