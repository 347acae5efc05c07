using System.Collections;
using Engine.Core;
using Game.UI.Account;
using Game.UI.Framework;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;

namespace Game.App;

/// <summary>
/// Leads new players by the hand. Whoever owns a moment of play tells it: <see cref="CheckStartTutorial"/> begins the
/// step that fits, <see cref="CheckEndTutorial"/> ends it. One step at a time; the server remembers finished groups.
/// </summary>
public sealed partial class VezTutorialManager : MonoSingleton<VezTutorialManager>
{
    const string None = "0";
    const int LastLoggedGroup = 4;
    const uint RewardText = 251010014;
    const uint FirstBattle = 10000, SecondBattle = 11000;
    const uint FirstEnchant = 15060, FirstCraft = 25050;

    static readonly uint[] stepsAfterStages = [12020, 13020, 14020, 15200];

    readonly HashSet<uint> m_completeSteps = [];
    readonly HashSet<int> m_completeGroups = [];
    uint m_uiCurID;

    /// <summary>Everything was declared done; the server's list changes nothing any more.</summary>
    public bool IsCheatComplete { get; private set; }

    /// <summary>What has happened so far, for error reports.</summary>
    public string LogMessage { get; private set; } = " CompleteTutorialGroupFromServer ";

    public bool IsTutorialOngoing() => m_uiCurID != 0;

    /// <summary>The step that runs began with the boss's fall.</summary>
    public bool IsAfterBoss =>
        m_uiCurID != 0 && Tables.Tutorial.FindContext(m_uiCurID)?.m_eStartCheck == TutoTermsType.BOSS_KILL;

    public bool IsTutorialOngoing(uint uiCurID) => m_uiCurID == uiCurID;

    public bool IsCompleteTutorial(uint uiID) => m_completeSteps.Contains(uiID);

    public bool IsCompleteTutorialGroup(int iGroupID) => m_completeGroups.Contains(iGroupID);

    /// <summary>
    /// The last of the groups that can't be passed by is still to come: such a player can neither fall nor give up.
    /// </summary>
    public bool IsBeginner
    {
        get
        {
            var last = Groups.Where(group => group <= (int)eGroupDefine.Force).DefaultIfEmpty().Max();
            return last != 0 && !IsCompleteTutorialGroup(last);
        }
    }

    /// <summary>Some lesson is still to come.</summary>
    public bool HasOpenGroups => !Groups.All(IsCompleteTutorialGroup);

    static bool IsOptional(TutorialInfo step) => step.m_iGroupID > (int)eGroupDefine.Force;

    // ---- Steps

    /// <summary>Begins a step if this is its moment, and answers whether it was.</summary>
    public bool CheckStartTutorial(uint uiID, TutoTermsType eStartTermsType, string szParam)
    {
        if (IsTutorialOngoing() || !Tables.Tutorial.Contains(uiID))
            return false;
        var step = Tables.Tutorial.FindContext(uiID)!;
        if (IsCompleteTutorialGroup(step.m_iGroupID)
            || IsCompleteTutorial(uiID)
            || (step.m_uPreID != 0 && !IsCompleteTutorial(step.m_uPreID))
            || step.m_eStartCheck != eStartTermsType
            || step.m_szTutoStartParam != szParam)
            return false;

        m_uiCurID = uiID;
        ShowStart(step);
        if (step.m_uTutorialMaterial != 0
            && MyHero.GetMaterialCount(step.m_uTutorialMaterial) < step.m_iTutorialMaterialValue)
            Web?.ReqTutorialCheckMaterial(uiID);
        if (step.m_iGroupID <= LastLoggedGroup)
            SetTutorialLogMessage($" STutorial - {uiID}");
        return true;
    }

    /// <summary><see cref="CheckStartTutorial"/> after some seconds of game time.</summary>
    public IEnumerator CheckDelayStartTutorial(float fDelayTime, uint uiID, TutoTermsType eStartTermsType,
        string szParam)
    {
        yield return Wait.Seconds(fDelayTime);
        CheckStartTutorial(uiID, eStartTermsType, szParam);
    }

    /// <summary>Ends the running step if it is this one, and answers its group; 0 if it was not.</summary>
    /// <param name="bServerSend">Tell the server of a finished group. Some requests carry the group themselves.</param>
    public int CheckEndTutorial(uint uiID, TutoTermsType eEndTermsType, bool bServerSend)
    {
        if (uiID == 0 || m_uiCurID != uiID)
            return 0;
        var step = Tables.Tutorial.FindContext(uiID, true)!;
        if (IsCompleteTutorialGroup(step.m_iGroupID) || IsCompleteTutorial(uiID) || step.m_eEndCheck != eEndTermsType)
            return 0;

        m_completeSteps.Add(uiID);
        if (step.m_iGroupComplete is 1 or 3)
            m_completeGroups.Add(step.m_iGroupID);
        if (step.m_iGroupComplete is 2 or 3 && bServerSend)
            Web?.ReqTutorialClear(uiID, step.m_iGroupID, false);
        ShowEnd(step);
        m_uiCurID = 0;
        if (step.m_iGroupID <= LastLoggedGroup)
            SetTutorialLogMessage($" ETutorial - {uiID}");
        return step.m_iGroupID;
    }

    /// <summary>The group that a request completes, or 0. The server marks it along with what is asked.</summary>
    public int GroupEndedBy(MsgID request)
    {
        switch (request)
        {
            case MsgID.MsgEnchantItem:
                return EndLesson(FirstEnchant, AdjustEventType.TUTORIAL_ENCHANT_END);
            case MsgID.MsgManufactureItem:
                return EndLesson(FirstCraft, AdjustEventType.TUTORIAL_CRAFT_END);
            case MsgID.MsgClearScenario:
                foreach (var step in stepsAfterStages)
                {
                    CheckStartTutorial(step, TutoTermsType.STAGE_CLEAR, Now.CurrentStageID.ToString());
                    if (CheckEndTutorial(step, TutoTermsType.NONE, false) is not 0 and var group)
                        return group;
                }
                return 0;
            default:
                return 0;
        }
    }

    int EndLesson(uint step, AdjustEventType counted)
    {
        var group = CheckEndTutorial(step, TutoTermsType.BUTTON_CLICK, false);
        if (group != 0)
            VezGameServicesManager.Instance.SetAdjustEvent(counted);
        return group;
    }

    /// <summary>Gives up the step that runs, whose moment has passed. It may begin again.</summary>
    public void DropStep()
    {
        ReSetTutorialPrefab();
        m_uiCurID = 0;
    }

    /// <summary>The player does without the rest of the lesson that runs.</summary>
    void SkipLesson()
    {
        PassLesson(m_uiCurID);
        DropStep();
    }

    /// <summary>Completes the group of a step, and none of those before it.</summary>
    public void PassLesson(uint uiID)
    {
        if (Tables.Tutorial.Collection.GetValueOrDefault(uiID) is { } step
            && m_completeGroups.Add(step.m_iGroupID))
            Web?.ReqTutorialClear(uiID, step.m_iGroupID, false);
    }

    /// <summary>Groups that were left unfinished, as by a defeat, begin anew.</summary>
    public void RewindOpenGroups()
    {
        DropStep();
        m_completeSteps.RemoveWhere(id =>
            !IsCompleteTutorialGroup(Tables.Tutorial.FindContext(id, true)!.m_iGroupID));
    }

    // ---- Progress

    public void SetCompleteTutorial(uint uiID)
    {
        if (Tables.Tutorial.Contains(uiID))
            m_completeSteps.Add(uiID);
    }

    public void SetCompleteTutorialGroup(int iGroupID)
    {
        if (Groups.Contains(iGroupID))
            m_completeGroups.Add(iGroupID);
    }

    /// <summary>Passes by every group up to this one.</summary>
    /// <param name="bSkip">The player has skipped the first battle.</param>
    public void SetForcCompleteTutorialGroup(uint uiID, int iGroupID, bool bSkip)
    {
        m_completeGroups.UnionWith(Groups.Where(group => group <= iGroupID));
        Web?.ReqTutorialClear(uiID, iGroupID, bSkip);
        m_uiCurID = 0;
    }

    /// <summary>Forgets all progress, before the server's list is taken up.</summary>
    public void ReSetCompleteTutorial()
    {
        if (IsCheatComplete)
            return;
        m_completeSteps.Clear();
        m_completeGroups.Clear();
        m_uiCurID = 0;
    }

    public void SetCompleteTutorialGroupFromServer(int iGroupID)
    {
        SetTutorialLogMessage($"{iGroupID} ");
        SetCompleteTutorialGroup(iGroupID);
    }

    public void SetCompleteTutorialAll()
    {
        m_completeSteps.UnionWith(Tables.Tutorial.Collection.Keys);
        m_completeGroups.UnionWith(Groups);
        IsCheatComplete = true;
    }

    static IEnumerable<int> Groups => Tables.Tutorial.Collection.Values.Select(step => step.m_iGroupID);

    // ---- Around a login

    /// <summary>The first battle, the one after it, or the lobby: wherever this player has got to.</summary>
    public void SetTutorialSceneLoad()
    {
        foreach (var (step, stage) in (ReadOnlySpan<(uint, uint)>)[(FirstBattle, 10000), (SecondBattle, 20000)])
            if (CheckStartTutorial(step, TutoTermsType.CHAR_CREATE_PUSH, stage.ToString()))
            {
                if (step == FirstBattle)
                    VezGameServicesManager.Instance.SetAdjustEvent(AdjustEventType.TUTORIAL_STAGE_START);
                Now.SetGamePlayInfo(ContentType.TUTORIAL, stage);
                VezSceneManager.Instance.LoadScene(SceneType.GameScene, stage);
                return;
            }
        VezSceneManager.Instance.LoadScene(SceneType.LobbyScene, 0);
    }

    /// <summary>After some seconds of game time, whoever shows the tutorial's movie is told to.</summary>
    public static IEnumerator DelayPlayTutorialMovie(float fDelayTime)
    {
        yield return Wait.Seconds(fDelayTime);
        Bus?.OnPlayMovie("");
    }

    /// <summary>Has a later screen say that the server has paid for a step.</summary>
    public static void SetRewardReserveMessage(uint iID)
    {
        if (Tables.Tutorial.FindContext(iID) is not { } step)
            return;
        var reward = new RewardInfo(MoneyType.CASH, step.m_iRewardCash);
        Screens.ReserveMessage(new OpenGetMessage
        {
            iconPath = reward.IconPath,
            message = TemplateExtension.GetTextFormat(RewardText, reward.Name, reward.Value),
        });
    }

    // ---- Log

    public void SetTutorialLogMessage(string szMessage) => LogMessage += szMessage;

    public string GetTutorialLogMessage() =>
        LogMessage += $" IsCheatComplate - {IsCheatComplete} CurTutorialID - {m_uiCurID}";
}
