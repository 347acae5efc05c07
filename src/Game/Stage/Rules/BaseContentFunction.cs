using Game.App;
using Game.Battle;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.Stage;

/// <summary>The rules of a content: all in which its battles differ from others. Its scene calls them, in this order.</summary>
public class BaseContentFunction
{
    /// <summary>What the result's button says that leads back to the content.</summary>
    public uint ResultContentStringID;

    /// <summary>Builds the stage. False if that can't be done.</summary>
    public virtual bool CheckContentSetting() => false;

    /// <summary>The actors are there.</summary>
    public virtual void OnInitScene() { }

    public virtual void OnStartBGM() { }

    /// <summary>The picture is there: it begins.</summary>
    public virtual void OnGameStart() => Content.ReleaseUnused();

    public virtual void OnMobDead(MonsterFsmLifeObject mob) { }

    public virtual void OnMobEscape(MonsterFsmLifeObject mob) { }

    public virtual void OnGameClear(bool bSuccess) { }

    public virtual PopupUIType FindResultPopupType() => PopupUIType.None;

    /// <summary>Whether that stage can be played.</summary>
    public virtual bool OnCheckProcess(uint templateID) => false;

    public virtual void OnRestart() { }

    public virtual void OnNext() { }

    public virtual void OnExit() { }

    // ---- The buttons of the result

    public virtual void OnClickEventToLobby() { }

    public virtual void OnClickEventToContents() { }

    public virtual void OnClickEventToNextStageInfo() { }

    public virtual void OnClickEventToRetry() { }

    public virtual void OnClickEventToStopRetry() { }

    public virtual void OnClickMainQuest() { }

    // ---- What several contents do

    /// <summary>Builds a stage whose fights bring their own monsters, and counts and loads those.</summary>
    protected static bool PrepareSpawnerStage() =>
        VezStageManager.Instance.InitStage() is { } sector
            && VezSpawnManager.Instance.PreloadMonster(sector.GameObject.GetAllBelow<SpawnMonster>());

    /// <param name="withOwnSounds">Also the sounds that belong to the place, if it has any: their controller has "_P"
    /// behind its name.</param>
    protected static void StartMusic(string szAudioPrefab, string szBGM, bool withOwnSounds = true)
    {
        var sounds = VezSoundManager.Instance;
        sounds.LoadAdditionalAudioController(szAudioPrefab);
        if (withOwnSounds && Content.Exists<Engine.Core.GameObject>(szAudioPrefab + "_P"))
            sounds.LoadAdditionalAudioController(szAudioPrefab + "_P");
        sounds.ChangeBGM(szBGM);
    }

    /// <summary>Leaves for the lobby, which opens that menu.</summary>
    protected static void EndStage(LobbyModeType toLobbyMode) => Bus?.EndStage(toLobbyMode);
}
