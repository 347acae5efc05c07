using Engine.Core;
using Game.App;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Tools.Bench.Battle;

/// <summary>Sends a hero of just the right strength into a stage of the story, without a server. For benches and tests.</summary>
static class Trial
{
    /// <summary>
    /// The strength that a stage asks for, as tables have it: so much, and so much more for each first level's worth of
    /// growth.
    /// </summary>
    const float OwnPower = 10000, GearPower = 108000, Growth = 1.065f, LastLevel = 75;

    /// <summary>
    /// What honest players bring, who have runes, options and companions besides their gear: on the first level and on the last.
    /// <c>./tool fights</c> plays with those themselves.
    /// </summary>
    static readonly (StatusType Stat, float First, float Last)[] growing =
        [(StatusType.ATK, 1100, 1100), (StatusType.HP, 5800, 9700), (StatusType.DEF, 7600, 7600)];

    static readonly (StatusType Stat, float First, float Last)[] besides =
    [
        (StatusType.Critical, 0.05f, 0.23f), (StatusType.CriticalDmgPer, 1.5f, 2.4f),
        (StatusType.DefensePierce, 0, 0.1f), (StatusType.SkillAddDmgPer, 0, 0.35f),
        (StatusType.NormalMonDmgAdd, 0, 0.2f), (StatusType.EliteMonDmgAdd, 0, 0.25f),
        (StatusType.BossMonDmgAdd, 0, 0.4f), (StatusType.TotalMinusDmg, 0, 0.09f),
    ];

    /// <summary>The stage is there, and the fade is over.</summary>
    public static bool HasBegun =>
        VezSceneManager.CurrentScene is GameScene && !VezSceneManager.Instance.IsLoading && !AutoFade.isFade;

    /// <summary>From the title or another battle on.</summary>
    /// <param name="share">Of the strength that the stage asks for.</param>
    public static void SignIn(uint stage, CharacterConstant kind, float share = 1, bool withFollower = false)
    {
        var row = VezTemplateManager.Scenario.FindContext(stage, true)!;
        var level = row.m_eModeType == ModeType.TUTORIAL ? 1 : row.m_uMonsterStatusTIDRef;
        SignIn(kind, level, row.m_iOfferPower, share, withFollower);
    }

    /// <summary>The same for a battle of any content, which asks for that level and power.</summary>
    public static void SignIn(CharacterConstant kind, uint level, int power, float share = 1, bool withFollower = false)
    {
        EngineObject.DestroyNow(VezNetworkManger.Web);
        var index = 1000L * (int)kind;
        var last = VezTemplateManager.PCLevel.GetMaxLv(LevelType.CHARACTER);
        var hero = NewHero.Create(kind, "Odessa", () => ++index, Math.Min((int)level, last));
        if (withFollower)
        {
            hero.EquipFollowerIdx = ++index;
            hero.FollowerList[index] = new() { FollowerIdx = index, FollowerId = 1, Grade = 1, Equipped = true };
        }
        VezDataManager.NetData.SetUserData(new()
        {
            SessionId = "trial",
            UserIdx = 7,
            ActiveHeroIdx = hero.HeroIdx,
            HeroList = { hero },
        });
        var growth = (power * share - OwnPower) / GearPower;
        var way = Math.Clamp(MathF.Log(growth, Growth) / LastLevel, 0, 1);
        foreach (var (stat, atFirst, atLast) in growing)
            VezDataManager.Hero.GetStatusInfo().SetValue(stat, growth * float.Lerp(atFirst, atLast, way));
        foreach (var (stat, atFirst, atLast) in besides)
            VezDataManager.Hero.GetStatusInfo().SetValue(stat, float.Lerp(atFirst, atLast, way));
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
