using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.Stage;

/// <summary>What the story and the first battle share: both are rows of the same table.</summary>
public abstract class StoryFunction : BaseContentFunction
{
    // The fade from the loading picture takes so long to get dark.
    const float StartSceneDelay = 1.8f;

    protected static ScenarioInfo? Row => Tables.Scenario.FindContext(Now.CurrentStageID);

    public override bool CheckContentSetting() => PrepareSpawnerStage();

    public override void OnStartBGM()
    {
        if (Row is { } row)
            StartMusic(row.m_szAudioPrefab, row.m_szBGM);
    }

    public override void OnClickEventToLobby() => EndStage(LobbyModeType.MODE_LOBBY);

    protected static void PlayStartScene(EventScene? scene)
    {
        if (!scene)
            return;
        scene.StartTime = StartSceneDelay;
        scene.PlayScene(false);
    }

    /// <summary>Opens a talk as soon as no cut-scene plays.</summary>
    protected static void ShowTalk(uint talk, ContentType of) =>
        Screens.ShowTalk(PopupUIType.TalkScriptPopupUI, Tables.Script.GetScriptGroupID(talk, of));

    /// <summary>The banner of the start, after the talk if there is one.</summary>
    internal static void ShowStart(uint talk, ContentType of)
    {
        if (Now.isStoryTalkStart = talk != 0)
            ShowTalk(talk, of);
        else
            Bus?.ShowPopupUI(PopupUIType.InGameStartUI);
    }
}
