using Game.App;
using Game.UI.Account;
using Rules.Fight;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.InGame;

/// <summary>The steps of the tutorial that end or begin with the end of a talk.</summary>
static class TalkLessons
{
    const float MovieDelay = 6;

    /// <summary>In the order in which they are asked. A step with a minus ends there, any other begins.</summary>
    static readonly int[] steps =
    [
        10010, 10020, -10021, 10022, 10030, 10050, 10060, -10080, 11010, -11020,
        -12000, 12010, -13000, 13010, -13011, 13011, 13012,
        -15020, 15021, -15025, 15030, 15050, -15080, 15090, 15110, 15120,
        -17000, 17010, 17040, -19000, 19010, 19060, 19070, -21000, 21010, 21030, -23000, 23010, 23020, 23030,
        -14000, 14010, -15000, 15010, -15300, 15310, 15320, 15330, 15340, 15350, 15360,
        -25000, 25010, 25020, 25030, -27000, 27010, 27040, 27050, 27060,
    ];

    public static void GoOnAfter(uint talk)
    {
        foreach (var step in steps)
            if (step < 0 ? Tutorials.CheckEndTutorial((uint)-step, TutoTermsType.TALK_END, true) != 0
                : Tutorials.CheckStartTutorial((uint)step, TutoTermsType.TALK_END, talk.ToString()))
                Prepare(step);
    }

    /// <summary>The fight stands still until the player has pressed what the lesson shows, so that is ready.</summary>
    static void Prepare(int step)
    {
        switch (step)
        {
            case 10010:
                Actors.SetForceRagePointMax();
                Report(AdjustEventType.TUTORIAL_CONTROL_ACTIVATE);
                break;
            case 10020:
                Report(AdjustEventType.TUTORIAL_ATTACK_ACTIVATE);
                break;
            case 10030:
                Actors.ReSetSkillSlotCoolTime(ActiveSlotType.EVA_SKILL);
                Report(AdjustEventType.TUTORIAL_SKILL_ACTIVATE);
                break;
            case 10050:
                Actors.ReSetSkillSlotCoolTime(ActiveSlotType.TAG);
                Report(AdjustEventType.TUTORIAL_TEAMSWITCH_ACTIVATE);
                break;
            case 10060:
                Actors.ReSetSkillSlotCoolTime(ActiveSlotType.SKILL_1ST);
                break;
            case -10080:
                TalkScriptPopupUI.HoldBattle(true);
                Actors.ResetAllMonsterSight();
                Tutorials.ShowChangeSceneUI();
                Report(AdjustEventType.TUTORIAL_STAGE_END);
                break;
            case 11010:
                Actors.SetForceRagePointMax();
                break;
            case -11020:
                Actors.PlayEventRaidMonsterOver();
                Tutorials.StartRoutine(VezTutorialManager.DelayPlayTutorialMovie(MovieDelay));
                break;
            case 13012:
                Bus?.OnRebindAttackButtonAnimator();
                Actors.SetForceRageModeDisable();
                break;
            case -25000 or 25020:
                Bus?.OnActiveLobbyBottomGroupAnimator(step > 0);
                break;
        }
    }

    static void Report(AdjustEventType what) => VezGameServicesManager.Instance.SetAdjustEvent(what);
}
