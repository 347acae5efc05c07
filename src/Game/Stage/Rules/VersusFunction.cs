using Game.Model;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.Stage;

/// <summary>The rules of a fight between players: a bare stage, and hands that do everything themselves.</summary>
public abstract class VersusFunction(BattleType type) : BaseContentFunction
{
    public override bool CheckContentSetting()
    {
        Now.SetGamePlayInfo(ContentType.BATTLE, (uint)type);
        return VezStageManager.Instance.InitStage();
    }

    public override void OnStartBGM()
    {
        if (Tables.Battle.FindContext((uint)type) is { } row)
            StartMusic(row.m_szAudioPrefab, row.m_szBGM, withOwnSounds: false);
    }

    public override void OnGameStart()
    {
        base.OnGameStart();
        DisableAutoButton();
        DisableTimePanel();
    }

    static void DisableAutoButton()
    {
        VezControllerManager.Instance.EAutoMode = eAutoMode.Mode_None;
        UI.InGame.GameMainUI.Current?.GetUIObject().GetAutoPanelUI.Show(false);
    }

    static void DisableTimePanel() => UI.InGame.GameMainUI.Current?.GetUIObject().GetTimeUI.Show(false);

    public override bool OnCheckProcess(uint templateID) => true;
}
