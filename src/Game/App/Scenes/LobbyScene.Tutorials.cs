using System.Numerics;
using Game.UI.Arena;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.App;

/// <summary>The steps of the tutorial that begin in the lobby.</summary>
partial class LobbyScene
{
    const int SecondStage = 400;
    const uint Strengthening = 15060;
    const string Talks = "UI/Tutorial/Panel(LobbyTalks)";

    static readonly uint[] firstVictories = [12020, 13020, 14020];
    static readonly uint[] wearing = [15020, 15021, 15022];

    /// <summary>
    /// Completes the lessons of the first two stages for whoever has won those, whatever the server has heard of it.
    /// </summary>
    static void RepairTutorial()
    {
        if (MyHero.scenario_state.Count != 2 || Tutorials.IsCompleteTutorialGroup(SecondStage))
            return;
        Tutorials.SetForcCompleteTutorialGroup(13020, SecondStage, false);
        Web?.ReqClientErrorTxt("Tutorial Error(Stage2, NotCompleteGroup400)",
            $"Nickname - {MyHero.Nickname}{Tutorials.GetTutorialLogMessage()}");
    }

    static void StartTutorials()
    {
        if (!Tutorials.HasOpenGroups || !Tutorials.IsCompleteTutorialGroup((int)eGroupDefine.Battle))
            return;
        Tutorials.RewindOpenGroups();
        VezAssetBundleManager.Instantiate(Talks, Screens.GetTutorialPanel())?.Name = "Talks";
        var showsHero = false;
        if (Tutorials.IsBeginner && !LeadToFirstStages())
            showsHero = StartsGearLesson();
        LeadThroughZarn(showsHero);
    }

    /// <summary>Leads a beginner to the first stages, and answers whether one of them is still to be won.</summary>
    static bool LeadToFirstStages()
    {
        foreach (var step in firstVictories.Take(MyHero.scenario_state.Count))
            PassGroupOf(step);
        var isLed = Starts(12000, "0") || Starts(13000, "0") || Starts(14000, "0");
        if (!isLed)
            return MyHero.scenario_state.Count < firstVictories.Length;
        Bus?.ShowPopupUI(PopupUIType.LobbyWorldUI);
        Bus?.OnTutoForceShowStoryMode();
        return true;
    }

    /// <summary>
    /// The story's weapon is put on, and the first one is melted into it. A hero who has anything else is let off.
    /// </summary>
    static bool StartsGearLesson()
    {
        var weapons = MyHero.GetItemTypes.GetValueOrDefault(InventoryType.WEAPON, [])
            .OrderBy(item => item.grade).ToList();
        if (weapons is not [var old, var better]
            || old.grade == better.grade
            || MyHero.gold < old.context.m_iEnchantGold
            || weapons.Count(item => item.isEquip) != 1
            || !weapons.TrueForAll(IsUntouched))
        {
            PassGroupOf(Strengthening);
            return false;
        }
        if (better.isEquip)
            Array.ForEach(wearing, Tutorials.SetCompleteTutorial);
        return Starts(15000, "0");

        static bool IsUntouched(ItemData item) =>
            item is { level: 0, isLock: false, possession_Idx: 0, context.m_eAttribute: ItemAttribute.NORMAL }
            && BitOperations.PopCount((uint)item.preSetBit) <= (item.isEquip ? 1 : 0);
    }

    static void PassGroupOf(uint step)
    {
        if (Tables.Tutorial.FindContext(step) is { } row
            && !Tutorials.IsCompleteTutorialGroup(row.m_iGroupID))
            Tutorials.SetForcCompleteTutorialGroup(step, row.m_iGroupID, false);
    }

    /// <summary>
    /// Begins the lesson that the hero who is now played is due. Another hero may be further on the way, or not as far.
    /// </summary>
    public static void StartTutorialsOfChangedHero()
    {
        LeadThroughStory();
        LeadThroughZarn(false);
        LeadToWork();
    }

    /// <param name="showsHero">Whether a step has begun that points at the hero's page.</param>
    static void LeadThroughZarn(bool showsHero)
    {
        if (showsHero || Teaches(17000, ZarnCleared, CanSetRage) || Teaches(19000, ZarnCleared, CanCallSpirit))
            Bus?.OnTutoForceShowLobbyHeroInfo();
        if (Teaches(21000, ZarnCleared, BattlePopupUI.IsOpen(BattleType.DUEL)))
            Bus?.ShowPopupUI(PopupUIType.LobbyBattleUI);
        if (Teaches(23000, ZarnCleared))
            Bus?.ShowPopupUI(PopupUIType.LobbyChallengeUI);
    }

    /// <summary>Begins steps that point at the lobby itself, so that it has to be seen.</summary>
    static void StartTutorialsInSight()
    {
        LeadThroughStory();
        LeadToWork();
    }

    static void LeadThroughStory() => Teaches(15300, MyHero.scenario_state.Count, ZarnCleared == 0);

    static void LeadToWork()
    {
        if (Teaches(25000, ZarnCleared, CanCraft))
            Bus?.OnOpenLobbyBottomMenu();
        Teaches(27000, ZarnCleared, CanRaid);
    }

    static int ZarnCleared => MyHero.GetZarnClearCount();

    // The server gives the materials of a lesson, but no gold.

    static bool CanSetRage => MyHero.RageSkillList is [{ IsOpened: true, SkillSetType: PCSkillSet.NONE }, ..];

    static bool CanCallSpirit => MyHero is { EquipedPossession: null } hero
        && !hero.Spirits.Any(spirit => spirit.IsSommon)
        && hero.gold >= hero.Spirits.FirstOrDefault()?.PossessionInfo.m_iSummonGold;

    static bool CanRaid => Tables.RaidTemplate.Collection.Values
        .Any(raid => MyHero.ZarnStageInfoMap.ContainsKey((int)raid.m_uOpenZarnTIDRef));

    static bool CanCraft => MyHero.gold >= MyHero.GetProductionDataList(CraftSubType.MATERIAL)
        .MinBy(recipe => recipe.Info.m_iManufactureLevel)?.Info.m_iCraftGold;

    /// <summary>
    /// Begins a lesson if this is its moment; the screens that a battle has led back to make room for it. A hero who is
    /// past that, or lacks what it takes, is let off.
    /// </summary>
    static bool Teaches(uint step, int progress, bool isPossible = true)
    {
        var row = Tables.Tutorial.Collection.GetValueOrDefault(step);
        if (!Tutorials.IsCompleteTutorialGroup((int)eGroupDefine.Force)
            || Tutorials.IsTutorialOngoing()
            || !int.TryParse(row?.m_szTutoStartParam, out var moment))
            return false;
        if (progress > moment || progress == moment && !isPossible)
            Tutorials.PassLesson(step);
        if (!Starts(step, progress.ToString()))
            return false;
        Screens.HideAllPopupUI();
        return true;
    }

    static bool Starts(uint step, string parameter) =>
        Tutorials.CheckStartTutorial(step, TutoTermsType.LOBBY_ENTER, parameter);
}
