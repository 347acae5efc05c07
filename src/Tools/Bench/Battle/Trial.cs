using Engine.Core;
using Game.App;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Tools.Bench.Battle;

/// <summary>Sends a hero of just the right strength into a stage of the story, without a server. For benches and tests.</summary>
static class Trial
{
    // Of a hero's war point, the part that it has without any gear, and what each of these is at the first level.
    const float OwnPower = 48000, GearPower = 108000;
    static readonly (StatusType Stat, float Value)[] firstStats = [(StatusType.ATK, 1000), (StatusType.HP, 10000), (StatusType.DEF, 8000)];

    /// <summary>The stage is there, and the fade is over.</summary>
    public static bool HasBegun => VezSceneManager.CurrentScene is GameScene && !VezSceneManager.Instance.IsLoading && !AutoFade.isFade;

    /// <summary>From the title or another battle on.</summary>
    /// <param name="share">Of the strength that the stage asks for.</param>
    public static void SignIn(uint stage, CharacterConstant kind, float share = 1, bool withFollower = false)
    {
        var row = VezTemplateManager.Scenario.FindContext(stage, true)!;
        SignIn(kind, row.m_eModeType == ModeType.TUTORIAL ? 1 : row.m_uMonsterStatusTIDRef, row.m_iOfferPower, share, withFollower);
    }

    /// <summary>The same for a battle of any content, which asks for that level and power.</summary>
    public static void SignIn(CharacterConstant kind, uint level, int power, float share = 1, bool withFollower = false)
    {
        EngineObject.DestroyNow(VezNetworkManger.Web);
        var index = 1000L * (int)kind;
        var hero = NewHero.Create(kind, "Odessa", () => ++index, (int)Math.Min(level, (uint)VezTemplateManager.PCLevel.GetMaxLv(LevelType.CHARACTER)));
        if (withFollower)
            hero.FollowerList[hero.EquipFollowerIdx = ++index] = new() { FollowerIdx = index, FollowerId = 1, Grade = 1, Equipped = true };
        VezDataManager.NetData.SetUserData(new() { SessionId = "trial", UserIdx = 7, ActiveHeroIdx = hero.HeroIdx, HeroList = { hero } });
        foreach (var (stat, value) in firstStats)
            VezDataManager.Hero.GetStatusInfo().SetValue(stat, value * share * (power - OwnPower) / GearPower);
        VezTutorialManager.Instance.SetCompleteTutorialAll();
    }

    /// <summary>As the server's answer to its start would.</summary>
    public static void Open(uint stage, eAutoMode mode)
    {
        Dice.Seed((int)stage);
        VezDataManager.GameData.eContinueAuto = mode;
        VezDataManager.GameData.SetGamePlayInfo(ContentType.SCENARIO, stage);
        VezSceneManager.Instance.LoadScene(SceneType.GameScene, stage);
    }

    /// <summary>For each frame: nobody is here to read.</summary>
    public static void SkipTalk()
    {
        if (VezUIManager.Instance.GetActivePopup() == PopupUIType.TalkScriptPopupUI)
            VezProxyManager.GetGameProxy()!.OnTalkEscape();
    }
}
