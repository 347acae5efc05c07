/*
 * Starts the stages of the story and rewards wins in them. The hero's ScenarioState gains one
 * entry with each first win, and its Count is the measure of progress: Start asks StoryRules with
 * it, and Clear takes a higher stage number for a first win. Start has to come before Clear, which
 * ends the run through Runs and relies on Start to have checked that the stage is open.
 */
using OvrinCommon;
using OvrinProtocol;
using Rules.Model;
using Rules.Tables;
using Server.Deeds;
using Server.Web;

namespace Server.Stages;

/// <summary>The stages of the story, one after the other.</summary>
[Family]
static class Story
{
    /// <summary>They cost nothing, so playing one again brings only this part of its gold and experience.</summary>
    const float ReplayShare = 0.25f;

    const int LastMagicStage = 8;

    /// <summary>
    /// The order counts: GearFor goes through it by stage number, one kind after the other.
    /// </summary>
    static readonly ItemType[] gifts =
    [
        ItemType.ITEM_WEAPON, ItemType.ITEM_ARMOR, ItemType.ITEM_HELMET, ItemType.ITEM_GLOVES, ItemType.ITEM_SHOES,
        ItemType.ITEM_PENDANT, ItemType.ITEM_RING, ItemType.ITEM_DECO,
    ];

    public static StartScenarioResponse Start(Call call, StartScenarioRequest request)
    {
        var stage = Find(request.ScenarioId);
        Call.Require(StoryRules.IsOpen(stage.m_uID, call.Hero.ScenarioState.Count), ErrorCode.NotClearScenario);
        var opener = (int)stage.m_uOpenZarnTIDRef;
        // An opener of 0 asks for nothing.
        Call.Require(opener == 0 || call.Hero.ZarnStageInfoMap.ContainsKey(opener), ErrorCode.MustClearZarnStage);
        Runs.Begin(call, ContentType.SCENARIO, request.ScenarioId);
        return new() { ScenarioId = request.ScenarioId, StatusInfo = Stats.Of(call) };
    }

    public static ClearScenarioResponse Clear(Call call, ClearScenarioRequest request)
    {
        Runs.End(call, ContentType.SCENARIO, request.ScenarioID, ErrorCode.ScenarioNotStarted);
        var stage = Find(request.ScenarioID);
        // With 4 entries, stage 5 is a first win and stage 4 a replay. This has to be read before
        // ScenarioState grows below.
        var isFirst = stage.m_uID > call.Hero.ScenarioState.Count;
        var share = isFirst ? 1 : ReplayShare;
        Rewards.Grant(call, Spoils.Gold(call, stage.m_iGold * share, HOT_TIME_EVENT_CONTENT.HotTimeEventStage));
        Levels.Gain(call, Spoils.Exp(call, stage.m_iExp * share, HOT_TIME_EVENT_CONTENT.HotTimeEventStage));
        if (isFirst)
        {
            call.Hero.ScenarioState.Add(StoryRules.Cleared);
            var materials = StoryRules.FirstRewards(stage).Select(gift => Reward.Material(gift.Material, gift.Count));
            Rewards.Grant(call, materials);
            // Without a fitting row in the table there is simply no gear.
            if (GearFor(call.Hero, stage) is { } gear)
                Rewards.Grant(call, RewardType.ITEMEQUIP, gear.m_uID, 1);
        }
        Progress.Count(call, AchieveType.STORY, reference: stage.m_uID);
        return call.Tell(new ClearScenarioResponse { IsFirstClear = isFirst, StatusInfo = Stats.Of(call) });
    }

    static ScenarioInfo Find(int id)
    {
        var stage = Tables.Scenario.Collection.GetValueOrDefault((uint)id);
        // Rows of other modes are refused just like an id that is missing.
        return stage is { m_eModeType: ModeType.STORY } ? stage : throw new Refusal(ErrorCode.WrongStage);
    }

    /// <summary>Piece by piece, the story dresses a hero who has not been to Zarn yet.</summary>
    static ItemEquipInfo? GearFor(Hero hero, ScenarioInfo stage)
    {
        // Stage 1 gives a weapon and stage 8 an ITEM_DECO; stage 9 starts over with a weapon, now
        // of the rare grade.
        var kind = gifts[(stage.m_uID - 1) % gifts.Length];
        var grade = stage.m_uID <= LastMagicStage ? GradeType.GRADE_MAGIC : GradeType.GRADE_RARE;
        return Tables.ItemEquip.Collection.Values.FirstOrDefault(item =>
            item.m_eCharacter == (CharacterConstant)hero.HeroId
            && item.m_eSubClass == kind
            && item.m_eGrade == grade
            && item.m_eAttribute == ItemAttribute.NORMAL);
    }
}
