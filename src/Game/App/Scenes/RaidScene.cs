using Game.Stage;
using Rules.Tables;

namespace Game.App;

public sealed class RaidScene : ChallengeScene
{
    public override SceneType GetSceneType() => SceneType.RaidScene;

    public static void Load(uint uRaidID)
    {
        Now.SetGamePlayInfo(ContentType.RAID, uRaidID);
        VezSceneManager.Instance.LoadScene(SceneType.RaidScene, uRaidID);
    }

    public override void InitScene() => Begin(new RaidFunction(), ePreLoadContentsType.RAID);

    protected override void OnResult(bool bClear) => EndRun(bClear, Now.SelectedRaidIDX, LobbyModeType.MODE_RAID_READY);

    public override void OnReRaid() => m_cContentFunction?.OnRestart();

    public override void OnPlayRaid(uint uRaidID) => Load(uRaidID);
}
